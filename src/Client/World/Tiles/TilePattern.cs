namespace Client.World;

/// <summary>Finds the model that connects a tile with its neighbors.</summary>
public static class TilePattern
{
    /// <summary>
    /// The neighboring cells at the sides and corners, clockwise, as row and column from the tile. Side i lies between corners i and i + 1.
    /// </summary>
    static readonly (string Name, int Row, int Col)[]
        sides = [("Top", 0, 1), ("Right", 1, 0), ("Bottom", 0, -1), ("Left", -1, 0)],
        corners = [("TopLeft", -1, 1), ("TopRight", 1, 1), ("BottomRight", 1, -1), ("BottomLeft", -1, -1)];

    /// <summary>Name of the model that connects a tile with its neighbors. It also says how the tile is turned.</summary>
    /// <param name="hasTile">Tells whether there is a tile this many rows and columns away.</param>
    public static string GetName(Func<int, int, bool> hasTile)
    {
        var sideTiles = Array.ConvertAll(sides, neighbor => hasTile(neighbor.Row, neighbor.Col));
        var cornerTiles = Array.ConvertAll(corners, neighbor => hasTile(neighbor.Row, neighbor.Col));
        var cornerCount = cornerTiles.Count(isFilled => isFilled);
        switch (sideTiles.Count(isFilled => isFilled))
        {
            case 0: return "RoadSingle";
            case 1: return "RoadEnd" + sides[(Array.IndexOf(sideTiles, true) + 2) % 4].Name;
            case 2 when sideTiles[0] && sideTiles[2]: return "RoadStraightVertical";
            case 2 when sideTiles[1] && sideTiles[3]: return "RoadStraightHorizontal";
            case 2:
                var cornerIndex = Enumerable.Range(0, 4).First(i => sideTiles[i] && sideTiles[(i + 3) % 4]);
                return (cornerTiles[cornerIndex] ? "RoadCorner" : "RoadTurn") + corners[cornerIndex].Name;
            case 3:
                var stemIndex = (Array.IndexOf(sideTiles, false) + 2) % 4;
                var variant = (cornerTiles[stemIndex], cornerTiles[(stemIndex + 1) % 4]) switch
                {
                    (true, true) => "NoCorners",
                    (true, false) => "NoLeft",
                    (false, true) => "NoRight",
                    _ => ""
                };
                return $"RoadTriangle{variant}{sides[stemIndex].Name}";
            default:
                return cornerCount switch
                {
                    0 => "RoadCross",
                    1 => "Road4WayNoCorner" + corners[Array.IndexOf(cornerTiles, true)].Name,
                    2 when cornerTiles[0] && cornerTiles[2] => "Road4WayNo2CornersDiagonalTopRight",
                    2 when cornerTiles[1] && cornerTiles[3] => "Road4WayNo2CornersDiagonalTopLeft",
                    2 => "Road4WayNo2Corners"
                        + sides[(Enumerable.Range(0, 4).First(i => cornerTiles[i] && cornerTiles[(i + 1) % 4]) + 2) % 4].Name,
                    3 => "Road4WayNo3Corners" + corners[Array.IndexOf(cornerTiles, false)].Name,
                    _ => "RoadCenter",
                };
        }
    }
}
