namespace Client.World;

/// <summary>A home of animals. Each lives in a room of its own.</summary>
public abstract class AnimalsGridElement : BuildingGridElement
{
    readonly List<Animal> animals = [];

    /// <summary>The figures of those who stand in a home that is moved.</summary>
    readonly List<Node> carriedViews = [];

    public IReadOnlyList<Animal> Animals => animals;

    /// <summary>The player stands at it, so each animal speaks for itself.</summary>
    public bool IsInCloseUp
    {
        get;
        set
        {
            field = value;
            ShowSign();
        }
    }

    protected abstract List<int> AnimalIds { get; }

    /// <summary>How many of the last residents are still in the air. Their home stays where they expect it.</summary>
    protected int ArrivingCount
    {
        get;
        set => IsSelectable = (field = value) == 0;
    }

    /// <summary>What they have or want, for those who pass by.</summary>
    protected abstract IEnumerable<Picture> AnimalSignPictures { get; }

    protected sealed override IEnumerable<Picture> SignPictures => IsInCloseUp ? [] : AnimalSignPictures;

    /// <summary>Lets in whoever lives here by the save, and out who does not.</summary>
    public void ShowAnimals()
    {
        if (isTempBuilding || buildingState != BuildingState.Normal) return;
        foreach (var removed in animals.Where(animal => !AnimalIds.Contains(animal.id)).ToList())
        {
            animals.Remove(removed);
            removed.Node.Destroy();
        }
        foreach (var id in AnimalIds.SkipLast(ArrivingCount))
            if (!animals.Exists(animal => animal.id == id)) animals.Add(CreateAnimal(id));
    }

    internal override void ReplaceState(BuildObjectPlayerState saved, BuildObjectGameData buildingData)
    {
        base.ReplaceState(saved, buildingData);
        ShowAnimals();
    }

    protected abstract Animal CreateAnimal(int id);

    List<Bounds> RoomBounds =>
        [.. View.Children[0].Children.Where(marker => marker.Name.StartsWith("NM")).Select(marker => marker.Get<MeshView>()!.Bounds)];

    protected Bounds GetRoom(int animalIndex)
    {
        var rooms = RoomBounds;
        return rooms[animalIndex % rooms.Count];
    }

    /// <summary>All that lies inside the fence and before the scenery.</summary>
    public Bounds WalkArea { get; private set; }

    protected T CreateAnimal<T>(int id, string dataId) where T : Animal, new()
    {
        var room = GetRoom(animals.Count);
        WalkArea = RoomBounds.Aggregate((all, next) => new(Vector3.Min(all.Min, next.Min), Vector3.Max(all.Max, next.Max)));
        var animal = new Node(dataId, Node.Parent).Add<T>();
        animal.MoveInto(this, id, dataId, room);
        return animal;
    }

    protected override void OnInitialized()
    {
        OnBuildingFinished += ShowAnimals;
        OnPickedUp += _ => UpdateCarriedAnimals(false);
        OnPutDown += _ => UpdateCarriedAnimals(true);
        ShowAnimals();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        foreach (var animal in animals)
            if (animal.Exists()) animal.Node.Destroy();
    }

    /// <summary>They stand still while their home is moved, and go about again from there.</summary>
    void UpdateCarriedAnimals(bool isPutDown)
    {
        if (!isPutDown)
        {
            foreach (var animal in animals)
            {
                var view = animal.Node.FindChild("View")!;
                view.SetParent(View, keepWorld: true);
                carriedViews.Add(view);
                animal.Node.Destroy();
            }
            animals.Clear();
            return;
        }
        ShowAnimals();
        foreach (var (animal, view) in animals.Zip(carriedViews))
            (animal.Node.Position, animal.Node.Forward) =
                (view.Position with { Y = animal.Node.Position.Y },
                    Vector3.TransformNormal(Vector3.UnitZ, view.WorldMatrix) with { Y = 0 });
        foreach (var view in carriedViews) view.Destroy();
        carriedViews.Clear();
    }
}
