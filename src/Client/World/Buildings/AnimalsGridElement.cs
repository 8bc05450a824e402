namespace Client;

/// <summary>A home of animals. Each lives in a room of its own.</summary>
public abstract class AnimalsGridElement : BuildingGridElement
{
    readonly List<Animal> animals = [];
    Picture? shown;

    public IReadOnlyList<Animal> Animals => animals;

    /// <summary>The player stands at it, so each animal speaks for itself.</summary>
    public bool IsVisited { get; set; }

    protected abstract List<int> Residents { get; }

    /// <summary>How many of the last residents are still in the air.</summary>
    protected int Coming { get; set; }

    /// <summary>What one of them has or wants, for those who pass by; null when all are content.</summary>
    protected virtual Picture? Call
    {
        get
        {
            foreach (var animal in animals)
                if (animal.Call is { } call) return call;
            return null;
        }
    }

    /// <summary>Lets in whoever lives here by the save, and out who does not.</summary>
    public void ShowAnimals()
    {
        if (isTempBuilding || buildingState != BuildingState.Normal) return;
        foreach (var gone in animals.Where(animal => !Residents.Contains(animal.id)).ToList())
        {
            animals.Remove(gone);
            gone.Node.Destroy();
        }
        foreach (var id in Residents.SkipLast(Coming))
            if (!animals.Exists(animal => animal.id == id)) animals.Add(MoveIn(id));
    }

    internal override void Take(BuildObjectPlayerState saved, BuildObjectGameData plan)
    {
        base.Take(saved, plan);
        ShowAnimals();
    }

    protected abstract Animal MoveIn(int id);

    List<Bounds> Rooms =>
        [.. View.Children[0].Children.Where(mark => mark.Name.StartsWith("NM")).Select(mark => mark.Get<MeshView>()!.Bounds)];

    protected Bounds RoomOf(int resident) => Rooms is var rooms ? rooms[resident % rooms.Count] : default;

    /// <summary>All that lies inside the fence and before the scenery.</summary>
    public Bounds Ground { get; private set; }

    protected T MoveIn<T>(int id, string kind) where T : Animal, new()
    {
        var room = RoomOf(animals.Count);
        Ground = Rooms.Aggregate((all, next) => new(Vector3.Min(all.Min, next.Min), Vector3.Max(all.Max, next.Max)));
        var animal = new Node(kind, Node.Parent).Add<T>();
        animal.Settle(this, id, kind, room);
        return animal;
    }

    protected override void OnUpdate()
    {
        var now = IsVisited || isTempBuilding || buildingState != BuildingState.Normal ? null : Call;
        if (now == shown) return;
        shown = now;
        Offer(now == null ? [] : [now]);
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

    /// <summary>Before all wishes, whoever could move in now.</summary>
    protected override Picture? Call
    {
        get
        {
            var animals = ((HabitatGameData)data).getAnimalIds();
            if (Residents.Count >= animals.Count) return base.Call;
            var next = (ZooAnimalGameData)AppModel.GameData.getOneOfAnimals(animals[Residents.Count])!;
            var cards = next.getRequiredCards();
            return next.getRequiredLevel() <= AppModel.GetMyLevel() && OwnRules.Held(cards.getItemId()) >= cards.getAmount()
                ? Pictures.OfAnimal(next.getId(), joint: "Neck") : base.Call;
        }
    }

    /// <summary>A new animal is on its way. With it come people who want to see it.</summary>
    public void Welcome(ZooAnimalGameData animal)
    {
        const float Near = 62;
        var place = RoomOf(Residents.Count - 1).Center with { Y = 0 };
        Coming++;
        var back = CameraController.I.Approach(place, Near);
        Delivery.Bring(this, Pictures.ViewOfAnimal(animal.getId()), place, () =>
        {
            ParticlesUtils.FlyPopulation(place, animal.getVisitors(), 0, isWorld: true);
            ParticlesUtils.FlyExp(place, animal.getExpBonus(), ParticlesUtils.DELAYS[1], isWorld: true);
            Coming--;
            if (this.Exists()) ShowAnimals();
        }, () =>
        {
            if (StatesController.I.state is DefaultState) back();
        });
    }

    protected override void Tapped() => StatesController.I.SetState(CloseUpState.At(this, HabitatScreen.At(this)));

    protected override Animal MoveIn(int id) =>
        MoveIn<ZooAnimal>(id, AppModel.PlayerState.getPublicState().getOneOfZooAnimals(id)!.getDataId());
}

public sealed class AnimalFarmGridElement : AnimalsGridElement
{
    protected override List<int> Residents => ((AnimalFarmPlayerState)state).getAnimals();

    /// <summary>Who has something to give comes before those who are hungry.</summary>
    protected override Picture? Call
    {
        get
        {
            foreach (var animal in Animals)
                if (animal is FarmAnimal { IsReady: true }) return animal.Call;
            return base.Call;
        }
    }

    protected override void Tapped()
    {
        SoundsUtils.PlaySound(ViewId + "_Click");
        StatesController.I.SetState(CloseUpState.At(this, FarmScreen.At(this)));
    }

    protected override Animal MoveIn(int id) =>
        MoveIn<FarmAnimal>(id, AppModel.PlayerState.getPublicState().getOneOfFarmAnimals(id)!.getDataId());
}
