namespace Client;

/// <summary>A home of animals. Each lives in a room of its own.</summary>
public abstract class AnimalsGridElement : BuildingGridElement
{
    readonly List<Animal> animals = [];

    public IReadOnlyList<Animal> Animals => animals;

    protected abstract List<int> Residents { get; }

    /// <summary>Lets in whoever lives here by the save, and out who does not.</summary>
    public void ShowAnimals()
    {
        if (isTempBuilding || buildingState != BuildingState.Normal) return;
        foreach (var gone in animals.Where(animal => !Residents.Contains(animal.id)).ToList())
        {
            animals.Remove(gone);
            gone.Node.Destroy();
        }
        foreach (var id in Residents)
            if (!animals.Exists(animal => animal.id == id)) animals.Add(MoveIn(id));
    }

    protected abstract Animal MoveIn(int id);

    protected T MoveIn<T>(int id, string kind) where T : Animal, new()
    {
        var rooms = View.Children[0].Children.Where(mark => mark.Name.StartsWith("NM")).ToList();
        var room = rooms[animals.Count % rooms.Count].Get<MeshView>()!.Bounds;
        var animal = new Node(kind, Node.Parent).Add<T>();
        animal.Settle(id, kind, room);
        return animal;
    }

    protected override void Begin()
    {
        OnBuildingFinished += ShowAnimals;
        OnPickedUp += _ => Carry(false);
        OnPutDown += _ => Carry(true);
        ShowAnimals();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        foreach (var animal in animals)
            if (animal.Exists()) animal.Node.Destroy();
    }

    /// <summary>They wait out of sight while their home is moved, and move in again.</summary>
    void Carry(bool home)
    {
        foreach (var animal in animals) animal.Node.Destroy();
        animals.Clear();
        if (home) ShowAnimals();
    }
}

public sealed class HabitatGridElement : AnimalsGridElement
{
    protected override List<int> Residents => ((HabitatPlayerState)state).getAnimals();

    protected override Animal MoveIn(int id) => MoveIn<ZooAnimal>(id, AppModel.PlayerState.getPublicState().getOneOfZooAnimals(id)!.getDataId());
}

public sealed class AnimalFarmGridElement : AnimalsGridElement
{
    protected override List<int> Residents => ((AnimalFarmPlayerState)state).getAnimals();

    protected override Animal MoveIn(int id) => MoveIn<FarmAnimal>(id, AppModel.PlayerState.getPublicState().getOneOfFarmAnimals(id)!.getDataId());
}
