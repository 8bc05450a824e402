namespace Art;

/// <summary>A basket on the shelf of a shop. The good that drops into it is attached to the joint "Product".</summary>
static class ShelfBasket
{
    const int MaxTriangles = 1000;

    /// <summary>The point on which a good rests in the basket.</summary>
    static readonly Xyz bottom = (0, 0.06, 0.06);

    /// <summary>Creates the baskets of a shop: their mesh, their only clip, and a skin for each good and for an empty basket.</summary>
    /// <param name="cloth">The colour of the cloth on the bottom.</param>
    public static CharacterData Create(Color cloth) => new(BuildBasket(cloth).Build(DetailLevel.Near, MaxTriangles),
        [new(ShopInteriors.DropClip, 1, false, DropGood)],
        Models.Families["goods"].Where(good => good.Budget == TriangleBudget.Item)
            .ToDictionary(good => good.Name, good => new Outfit().Put("Product", () => good.NearMesh, scale: 0.2f))
            .Append(new("", new())).ToDictionary());

    static MeshBuilder BuildBasket(Color cloth) => new MeshBuilder()
        .Joint("Basket", (0, 0, 0)).Joint("Product", bottom, "Basket")
        .Add(Baskets.WovenBasket(1, 1.3, 0.62, 3), (0, 0, 0), scale: 0.28, joint: "Basket")
        .Ruffle((0, 0.14, 0), (0.36, 0.04, 0.36), 9, 0.1, cloth, (0, 1, 0), 90, "Basket");

    /// <summary>The good falls into the basket, which gives way and springs back.</summary>
    static void DropGood(Pose pose, float t)
    {
        const float FallSeconds = 0.3f;
        var (fall, springSeconds) = (Math.Min(1, t / FallSeconds), Math.Max(0, t - FallSeconds));
        var squash = MathF.Exp(-7 * springSeconds) * MathF.Sin(20 * springSeconds);
        pose["Product"].Move(y: ShopInterior.DropStart.Y * (1 - fall * fall), z: -ShopInterior.DropStart.Z * (1 - fall));
        pose["Basket"].Scale(1 + 0.15f * squash, 1 - 0.3f * squash, 1 + 0.15f * squash);
    }
}
