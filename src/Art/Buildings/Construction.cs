namespace Art;

/// <summary>What a building site is put together from, cell by cell. Floors are centred in their cell, walls stand on its +Z edge,
/// corners in its (+X, +Z) corner.</summary>
static class Construction
{
    static readonly Budget Piece = new(60, 160);

    public static readonly Model[] Rows =
    [
        new("Construction_Floor01", Piece, () => Floor().Repeat(3, (s, i) => s.Disc((i * 1.4 - 1.2, 0.11, i % 2 * 1.6 - 0.9), 0.34, Soil.Darker()))),
        new("Construction_Floor02", Piece, () => Floor().Box((0.3, 0.12, -0.2), (3, 0.08, 2.4), Stone, round: 0, turn: (0, 12, 0))),
        new("Construction_Floor03", Piece, () => Floor().Pair((s, side) => s.Box((side * 0.9, 0.12, 0.2), (0.5, 0.08, 4.2), Wood, round: 0, turn: (0, side * 4, 0)))),
        new("Construction_Planks", Piece, () => new Sculpt().Repeat(4, (s, i) => s.Box((i % 2 * 0.5 - 0.25, 0.1 + i * 0.2, 0), (0.6, 0.2, 3), i % 2 == 0 ? Wood : Wood.Lighter(), round: 0, turn: (0, i * 7 - 8, 0)))),
        new("Construction_Bricks", Piece, () => new Sculpt().Repeat(5, (s, i) => s.Box((i % 3 * 0.75 - 0.75 + i / 3 * 0.35, 0.25 + i / 3 * 0.5, 0), (0.68, 0.48, 1.2), Red.Lighter(0.12f), round: 0))),
        new("Construction_Sacks", Piece, () => new Sculpt().Repeat(3, (s, i) => s.Cap((i % 2 * 1.1 - 0.5, i / 2 * 0.5, i / 2 * 0.2), (0.75, 0.6, 0.5), Cream.Darker(0.06f), (0, 1, 0)))),
        new("Construction_Bucket", Piece, () => new Sculpt().Lathe((0, 0, 0), [(0.42, 0), (0.6, 0.9), (0, 0.75)], [Blue, White])),
        new("Construction_Wall01", Piece, () => Frame().Box((0, 1.7, 0), (4.4, 0.18, 0.2), Wood, round: 0, turn: (0, 0, 32))),
        new("Construction_Wall02", Piece, () => Frame().Repeat(3, (s, i) => s.Box((0, 0.5 + i * 0.62, 0), (4.6, 0.5, 0.16), i % 2 == 0 ? Wood.Lighter() : Wood, round: 0))),
        new("Construction_Corner", Piece, Post),
        new("Construction_WallDone01", Piece, () => Board(Wall)),
        new("Construction_WallDone02", Piece, () => Board(Wall).Box((0, 1.9, 0), (1.8, 1.5, 0.5), White, round: 0).Box((0, 1.9, 0), (1.4, 1.1, 0.56), Glass, round: 0)),
        new("Construction_CornerDone", Piece, () => new Sculpt().Box((0, 1.8, 0), (0.6, 3.6, 0.6), White, round: 0.05)),
        new("Construction_Ribbon", Piece, () => new Sculpt().Pair((s, side) => s.Tube([(side * 2.4, 0, 0), (side * 2.4, 1.6, 0)], 0.08, White, open: true)).Box((0, 1.3, 0), (4.8, 0.36, 0.08), Red, round: 0)),
    ];

    static Sculpt Floor() => new Sculpt().Box((0, 0.05, 0), (5, 0.1, 5), Soil.Lighter(0.2f), round: 0);

    static Sculpt Post() => new Sculpt().Box((0, 1.8, 0), (0.4, 3.6, 0.4), Wood, round: 0).Box((0, 3.6, 0), (0.6, 0.24, 0.6), Yellow, round: 0);

    static Sculpt Frame() => new Sculpt().Pair((s, side) => s.Box((side * 2.2, 1.6, 0), (0.24, 3.2, 0.24), Wood, round: 0)).Box((0, 3.2, 0), (5, 0.24, 0.3), Wood, round: 0);

    static Sculpt Board(Color color) => new Sculpt().Box((0, 1.7, 0), (5, 3.4, 0.36), color, round: 0).Box((0, 0.3, 0), (5, 0.6, 0.46), Red.Lighter(0.3f), round: 0);
}
