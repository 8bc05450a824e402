using Client.Widgets;

namespace Client.World;

/// <summary>The screens that things of the zoo open.</summary>
static class Doors
{
    public static readonly Door<ProductionGridElement> Shop = new();
    public static readonly Door<HabitatGridElement> Habitat = new();
    public static readonly Door<AnimalFarmGridElement> Farm = new();
    public static readonly Door<FieldGridElement> Field = new();
    public static readonly Door<ExpansionGridElement> Plot = new();
    public static readonly Door<DecorationsSelectedState> Sale = new();
    public static readonly Door<NeighborEventGameData> FoundPresent = new();
}
