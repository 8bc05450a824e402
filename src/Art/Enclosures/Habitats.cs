namespace Art;

static class Habitats
{
    public static readonly Model[] Rows =
    [
        Row("Habitat_Lion", new(6, 5) { Inside = Savannah }),
    ];

    static Model Row(string name, Enclosure home) => new(name, Budget.Building, home.Build) { Turn = 90 };

    static void Savannah(Sculpt s, Enclosure home)
    {
        s.Add(Ground.Patch(5, 3.4, Sand.Lighter(0.2f)), (-4, 0.13, 5))
         .Add(Ground.Patch(3.4, 2.4, Sand.Darker(0.06f)), (8, 0.13, 5.5))
         .Add(Ground.Patch(3, 2.2, Sand.Darker(0.06f)), (0, 0.13, -7))
         .Add(Ground.Cave("CDB493"), (-home.Right + 5, 0.1, -home.Front + 3.6), turn: 20)
         .Add(Ground.Pond(7.5, 5.5), (home.Right - 6, 0.05, -home.Front + 4.6))
         .Add(Ground.Tuft(Grass), (-1.5, 0.1, -8))
         .Add(Ground.Tuft(Grass), (-12.5, 0.1, 1))
         .Add(Ground.Tuft(Grass), (2.2, 0.1, 9.4));
        for (var i = 0; i < 4; i++) Enclosure.Room(i + 1, (-13 + i * 6.7, -1), (-7 + i * 6.7, 10))(s);
    }
}
