using static Art.Around;

namespace Art;

/// <summary>Fences and hedges. The middle of the cell lies in the origin; they reach to its border where they go on.</summary>
static class Fences
{
    static readonly (string Piece, Sides Open)[] pieces =
    [
        ("", Sides.Left | Sides.Right), ("Side", Sides.All & ~Sides.Right), ("Corner", Sides.Top | Sides.Left), ("Cross", Sides.All),
    ];

    public static readonly Model[] Rows =
    [
        .. Kind("Wall", Post(), Rails()),
    ];

    /// <summary>All pieces of a kind: something in the middle, and an arm to each side on which it goes on.</summary>
    /// <param name="arm">Reaches from the origin half a cell along +Z.</param>
    static IEnumerable<Model> Kind(string name, Sculpt middle, Sculpt arm) =>
        from p in pieces
        select new Model(name + p.Piece, Budget.Decoration, () =>
        {
            var fence = new Sculpt().Add(middle, (0, 0, 0));
            for (var i = 0; i < 4; i++)
                if (p.Open.Has(i)) fence.Add(arm, (0, 0, 0), turn: double.RadiansToDegrees(Math.Atan2(Ways[i].X, Ways[i].Y)));
            return fence.Lay();
        });

    static Sculpt Post() => new Sculpt()
        .Tube([(0, 0, 0), (0, 1.3, 0)], [0.24, 0.2], DarkWood, open: true)
        .Cap((0, 1.28, 0), (0.28, 0.26, 0.28), Cream.Darker(0.05f), (0, 1, 0), 110);

    /// <summary>Two round rails, with a post after a third of a cell, so that posts stand evenly over all cells.</summary>
    static Sculpt Rails() => new Sculpt()
        .Add(Post(), (0, 0, Cell / 3))
        .Tube([(0, 0.95, 0), (0, 0.95, Cell / 2)], 0.1, Wood, open: true)
        .Tube([(0, 0.5, 0), (0, 0.5, Cell / 2)], 0.1, Wood, open: true);
}
