namespace Client.World;

/// <summary>The shape of a tile among its neighbours, by the name of its model.</summary>
public static class TilePattern
{
    /// <summary>
    /// The side cells and the corners behind them, clockwise: row and column from the tile. Side i lies between the corners i and i + 1.
    /// </summary>
    static readonly (string Name, int Row, int Col)[]
        sides = [("Top", 0, 1), ("Right", 1, 0), ("Bottom", 0, -1), ("Left", -1, 0)],
        corners = [("TopLeft", -1, 1), ("TopRight", 1, 1), ("BottomRight", 1, -1), ("BottomLeft", -1, -1)];

    /// <param name="laid">Whether a tile lies so many rows and columns away.</param>
    public static string Of(Func<int, int, bool> laid)
    {
        var side = Array.ConvertAll(sides, at => laid(at.Row, at.Col));
        var corner = Array.ConvertAll(corners, at => laid(at.Row, at.Col));
        var filled = corner.Count(lies => lies);
        switch (side.Count(lies => lies))
        {
            case 0: return "RoadSingle";
            case 1: return "RoadEnd" + sides[(Array.IndexOf(side, true) + 2) % 4].Name;
            case 2 when side[0] && side[2]: return "RoadStraightVertical";
            case 2 when side[1] && side[3]: return "RoadStraightHorizontal";
            case 2:
                var turn = Enumerable.Range(0, 4).First(i => side[i] && side[(i + 3) % 4]);
                return (corner[turn] ? "RoadCorner" : "RoadTurn") + corners[turn].Name;
            case 3:
                var stem = (Array.IndexOf(side, false) + 2) % 4;
                var kind = (corner[stem], corner[(stem + 1) % 4]) switch
                {
                    (true, true) => "NoCorners",
                    (true, false) => "NoLeft",
                    (false, true) => "NoRight",
                    _ => ""
                };
                return $"RoadTriangle{kind}{sides[stem].Name}";
            default:
                return filled switch
                {
                    0 => "RoadCross",
                    1 => "Road4WayNoCorner" + corners[Array.IndexOf(corner, true)].Name,
                    2 when corner[0] && corner[2] => "Road4WayNo2CornersDiagonalTopRight",
                    2 when corner[1] && corner[3] => "Road4WayNo2CornersDiagonalTopLeft",
                    2 => "Road4WayNo2Corners" + sides[(Enumerable.Range(0, 4).First(i => corner[i] && corner[(i + 1) % 4]) + 2) % 4].Name,
                    3 => "Road4WayNo3Corners" + corners[Array.IndexOf(corner, false)].Name,
                    _ => "RoadCenter",
                };
        }
    }
}
