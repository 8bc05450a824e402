namespace Art;

/// <summary>Names of the markers where visitors can sit. By them, the game tells the kinds of seats apart.</summary>
public static class SeatMarkers
{
    /// <summary>The names of all seats begin with this.</summary>
    public const string Prefix = "Seat";

    /// <summary>A seat to which people come from any side.</summary>
    public const string Stool = Prefix;

    /// <summary>A seat to which people come from the front.</summary>
    public const string Bench = Prefix + " Bench";

    /// <summary>The beginning of the name of a seat that moves. The name ends with that of its joint.</summary>
    public const string Swing = Prefix + " Swing";
}
