namespace Client.World;

/// <summary>Base of the buildings in which animals live. Each animal has a room of its own.</summary>
public abstract class AnimalsGridElement : BuildingGridElement
{
    /// <summary>The animals that are shown, oldest first.</summary>
    readonly List<Animal> animals = [];

    /// <summary>The models of the animals while the player moves their enclosure; empty at other times.</summary>
    readonly List<Node> carriedViews = [];

    /// <summary>The animals that are shown, oldest first. Those that are still on their way are missing.</summary>
    public IReadOnlyList<Animal> Animals => animals;

    /// <summary>
    /// True while the camera stands close to it. Each animal then has a sign of its own, and the building has none. Setting it updates the
    /// building's sign.
    /// </summary>
    public bool IsInCloseUp
    {
        get;
        set
        {
            field = value;
            ShowSign();
        }
    }

    /// <summary>Ids of the animals that live here according to the save.</summary>
    protected abstract List<int> AnimalIds { get; }

    /// <summary>
    /// How many of the newest animals are still on their way, and therefore not shown. Until it is 0 again, the building cannot be moved.
    /// </summary>
    protected int ArrivingCount
    {
        get;
        set => IsSelectable = (field = value) == 0;
    }

    /// <summary>
    /// Pictures for the building's sign: what the animals have or need, or the head of another animal that the player can add.
    /// </summary>
    protected abstract IEnumerable<Picture> AnimalSignPictures { get; }

    protected sealed override IEnumerable<Picture> SignPictures => IsInCloseUp ? [] : AnimalSignPictures;

    /// <summary>
    /// Creates the animals that live here according to the save but are not shown yet, and removes those that live here no more. Animals
    /// that are still on their way are left out. Does nothing for a preview or an unfinished building.
    /// </summary>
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

    /// <summary>Connects the building with its state in another save, and shows the animals of that save.</summary>
    internal override void ReplaceState(BuildObjectPlayerState saved, BuildObjectGameData buildingData)
    {
        base.ReplaceState(saved, buildingData);
        ShowAnimals();
    }

    /// <summary>Creates an animal that lives here. The caller adds it to the list of animals.</summary>
    /// <param name="id">The animal's id in the save.</param>
    protected abstract Animal CreateAnimal(int id);

    /// <summary>
    /// The bounds of each room, in the world, also while the building is pressed flat: the animals are not. The model marks a room with a
    /// part whose name begins with "NM".
    /// </summary>
    List<Bounds> RoomBounds
    {
        get
        {
            return [.. View.Children[0].Children.Where(marker => marker.Name.StartsWith("NM"))
                .Select(marker => marker.Get<MeshView>()!.Bounds).Select(room => new Bounds(Unpress(room.Min), Unpress(room.Max)))];

            Vector3 Unpress(Vector3 position) =>
                position with { Y = Node.Position.Y + (position.Y - Node.Position.Y) / Node.LocalScale.Y };
        }
    }

    /// <summary>The bounds of an animal's room, in the world. If there are more animals than rooms, some share a room.</summary>
    /// <param name="animalIndex">Position in the list of animals, from 0 on.</param>
    protected Bounds GetRoom(int animalIndex)
    {
        var rooms = RoomBounds;
        return rooms[animalIndex % rooms.Count];
    }

    /// <summary>
    /// The ground on which animals can walk: the bounds of all rooms together, in the world. Measured when the first animal needs it, and
    /// again after the building was moved.
    /// </summary>
    public Bounds WalkArea => walkArea ??=
        RoomBounds.Aggregate((all, next) => new(Vector3.Min(all.Min, next.Min), Vector3.Max(all.Max, next.Max)));

    /// <summary>See <see cref="WalkArea"/>. Null before it is measured.</summary>
    Bounds? walkArea;

    /// <summary>The nearest position that is so far from the fence, or in the middle if there is none.</summary>
    internal Vector3 KeepInside(Vector3 position, float margin) =>
        new(Animal.ClampOrCenter(position.X, WalkArea.Min.X + margin, WalkArea.Max.X - margin), position.Y,
            Animal.ClampOrCenter(position.Z, WalkArea.Min.Z + margin, WalkArea.Max.Z - margin));

    /// <summary>Where tufts of grass grow on the ground, in the world.</summary>
    public IEnumerable<Vector3> GrassPositions =>
        View.Children[0].Children.Where(marker => marker.Name == "Grass").Select(marker => marker.Position);

    /// <summary>Parts of the ground that animals leave free, because something will stand there.</summary>
    readonly List<Bounds> reservedGround = [];

    /// <summary>Sends all animals away from a part of the ground. They leave it free until <see cref="ReleaseGround"/>.</summary>
    public void ClearGround(Bounds area)
    {
        reservedGround.Add(area);
        foreach (var animal in animals) animal.MakeWay();
    }

    /// <summary>Animals may walk again on ground that was cleared.</summary>
    public void ReleaseGround(Bounds area) => reservedGround.Remove(area);

    /// <summary>True if no animal stands in a part of the ground.</summary>
    public bool IsGroundClear(Bounds area) => !animals.Exists(animal => animal.IsTouching(area));

    /// <summary>The parts of the ground that animals leave free now.</summary>
    internal IReadOnlyList<Bounds> ReservedGround => reservedGround;

    /// <summary>
    /// Creates an animal of the class T in the next room. The caller adds it to the list of animals.
    /// </summary>
    /// <param name="id">The animal's id in the save.</param>
    /// <param name="dataId">The species: the animal's id in the game data.</param>
    protected T CreateAnimal<T>(int id, string dataId) where T : Animal, new()
    {
        var room = GetRoom(animals.Count);
        var animal = new Node(dataId, Node.Parent).Add<T>();
        animal.MoveInto(this, id, dataId, room);
        return animal;
    }

    /// <summary>Shows the animals, and has them follow when the player opens or moves the building.</summary>
    protected override void OnInitialized()
    {
        OnBuildingFinished += ShowAnimals;
        OnPickedUp += _ => CarryAnimals();
        OnPutDown += _ => ReleaseAnimals();
        ShowAnimals();
    }

    /// <summary>Removes the animals too, since they are no children of this node.</summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        foreach (var animal in animals)
            if (animal.Exists()) animal.Node.Destroy();
    }

    /// <summary>
    /// Called when the player lifts the enclosure. Removes the animals, but keeps their models, which stand still in it while it moves.
    /// </summary>
    void CarryAnimals()
    {
        foreach (var animal in animals)
        {
            var view = animal.Node.FindChild("View")!;
            view.SetParent(View, keepWorld: true);
            carriedViews.Add(view);
            animal.Node.Destroy();
        }
        animals.Clear();
        walkArea = null;
    }

    /// <summary>Called when the enclosure stands again. Creates the animals again, where their models were carried.</summary>
    void ReleaseAnimals()
    {
        ShowAnimals();
        foreach (var (animal, view) in animals.Zip(carriedViews))
            (animal.Node.Position, animal.Node.Forward) =
                (view.Position with { Y = animal.Node.Position.Y },
                    Vector3.TransformNormal(Vector3.UnitZ, view.WorldMatrix) with { Y = 0 });
        foreach (var view in carriedViews) view.Destroy();
        carriedViews.Clear();
    }
}
