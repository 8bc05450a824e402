using Client.Catalogues;
using Client.Deeds;
using Client.Widgets;

namespace Client.World;

/// <summary>A home of animals. Each lives in a room of its own.</summary>
public abstract class AnimalsGridElement : BuildingGridElement
{
    readonly List<Animal> animals = [];

    /// <summary>The figures of those who stand in a home that is moved.</summary>
    readonly List<Node> carried = [];

    public IReadOnlyList<Animal> Animals => animals;

    /// <summary>The player stands at it, so each animal speaks for itself.</summary>
    public bool IsVisited
    {
        get;
        set
        {
            field = value;
            ShowSign();
        }
    }

    protected abstract List<int> Residents { get; }

    /// <summary>How many of the last residents are still in the air. Their home stays where they expect it.</summary>
    protected int Coming
    {
        get;
        set => IsSelectable = (field = value) == 0;
    }

    /// <summary>What they have or want, for those who pass by.</summary>
    protected abstract IEnumerable<Picture> Calls { get; }

    protected sealed override IEnumerable<Picture> Waiting => IsVisited ? [] : Calls;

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

    /// <summary>They stand still while their home is moved, and go about again from there.</summary>
    void Carry(bool home)
    {
        if (!home)
        {
            foreach (var animal in animals)
            {
                var figure = animal.Node.Child("View")!;
                figure.SetParent(View, keepWorld: true);
                carried.Add(figure);
                animal.Node.Destroy();
            }
            animals.Clear();
            return;
        }
        ShowAnimals();
        foreach (var (animal, figure) in animals.Zip(carried))
            (animal.Node.Position, animal.Node.Forward) =
                (figure.Position with { Y = animal.Node.Position.Y }, Vector3.TransformNormal(Vector3.UnitZ, figure.World) with { Y = 0 });
        foreach (var figure in carried) figure.Destroy();
        carried.Clear();
    }
}

public sealed class HabitatGridElement : AnimalsGridElement
{
    protected override List<int> Residents => ((HabitatPlayerState)state).getAnimals();

    /// <summary>Whoever could move in now.</summary>
    public ZooAnimalGameData? Guest
    {
        get
        {
            var animals = ((HabitatGameData)data).getAnimalIds();
            if (Residents.Count >= animals.Count) return null;
            var next = (ZooAnimalGameData)AppModel.GameData.getOneOfAnimals(animals[Residents.Count])!;
            var cards = next.getRequiredCards();
            return next.getRequiredLevel() <= AppModel.GetMyLevel() && OwnRules.Held(cards.getItemId()) >= cards.getAmount() ? next : null;
        }
    }

    /// <summary>Before all wishes, who could move in. All are shown as soon as the player can fulfil one.</summary>
    protected override IEnumerable<Picture> Calls => Guest is { } guest ? [Pictures.HeadOf(guest.getId())]
        : Animals.Any(animal => animal.Call != null) ? Animals.OfType<ZooAnimal>().Where(animal => animal.Wish != "")
            .Select(animal => Pictures.OfItem(animal.Wish)) : [];

    /// <summary>A new animal is on its way. With it come people who want to see it.</summary>
    public void Welcome(ZooAnimalGameData animal)
    {
        const float Near = 62;
        var place = RoomOf(Residents.Count - 1).Center with { Y = 0 };
        Coming++;
        var back = CameraController.I.Approach(place, Near);
        Delivery.Bring(this, Pictures.ViewOfAnimal(animal.getId()), place, () =>
        {
            ParticlesUtils.FlyPopulation(place, animal.getVisitors(), isWorld: true);
            ParticlesUtils.FlyExp(place, animal.getExpBonus(), ParticlesUtils.DELAYS[1], isWorld: true);
            Coming--;
            if (!this.Exists()) return;
            ShowAnimals();
            StepOut(Animals[^1], place);
        }, () =>
        {
            if (StatesController.I.state is DefaultState) back();
        });
    }

    /// <summary>Who is too tall for his box has crouched in it, and stands up as the lid rises.</summary>
    static void StepOut(Animal guest, Vector3 place)
    {
        const float Inside = 4.2f;
        guest.Node.Position = place with { Y = guest.Node.Position.Y };
        guest.Node.LocalScale = new(Math.Min(1, Inside / guest.Tall));
        guest.Node.ScaleTo(Vector3.One, Delivery.Lowering, guest).Curve = Curve.InQuad;
    }

    protected override void Tapped() => StatesController.I.SetState(CloseUpState.At(this, Doors.Habitat.To(this)));

    /// <summary>Everybody gets what he wants as long as there is some of it. A guest is invited inside.</summary>
    protected override bool Serve()
    {
        if (Guest != null || !Animals.Any(animal => animal.Call != null)) return false;
        foreach (var animal in Animals.OfType<ZooAnimal>())
            if (animal is { IsBusy: false, Call: not null }) animal.Tapped();
        return true;
    }

    protected override Animal MoveIn(int id) =>
        MoveIn<ZooAnimal>(id, AppModel.PlayerState.getPublicState().getOneOfZooAnimals(id)!.getDataId());
}

public sealed class AnimalFarmGridElement : AnimalsGridElement
{
    protected override List<int> Residents => ((AnimalFarmPlayerState)state).getAnimals();

    /// <summary>Who lives here.</summary>
    public FarmAnimalGameData Kind =>
        (FarmAnimalGameData)AppModel.GameData.getOneOfAnimals(((AnimalFarmGameData)data).getFarmAnimalDataId())!;

    /// <summary>What one more costs, as long as there is room.</summary>
    public PriceGameData? NextPrice => Kind.getPriceRequirements() is var prices && Residents.Count < prices.Count
        ? prices[Residents.Count] : null;

    /// <summary>
    /// Who has something to give comes before those who are hungry. When all are busy and the barn still has none of it, one more
    /// could move in.
    /// </summary>
    protected override IEnumerable<Picture> Calls
    {
        get
        {
            var herd = Animals.OfType<FarmAnimal>().ToList();
            if (herd.Exists(animal => animal.IsReady)) herd.RemoveAll(animal => !animal.IsReady);
            else if (herd.TrueForAll(animal => !animal.IsHungry) && IsScarce) return [Pictures.HeadOf(Kind.getId())];
            return herd.Select(animal => animal.Call).OfType<Picture>();
        }
    }

    bool IsScarce => NextPrice is { } price && OwnRules.Held(Kind.getCraftedItem()) == 0 && OwnRules.Pays(price);

    /// <summary>Takes what all of them have, or feeds those who are hungry. Who could move in is bought inside.</summary>
    protected override bool Serve()
    {
        var (herd, refused) = (Animals.OfType<FarmAnimal>().ToList(), false);
        if (herd.TrueForAll(static animal => animal.Call == null)) return false;
        var ready = herd.FindAll(static animal => animal.IsReady);
        foreach (var animal in ready.Count > 0 ? ready : herd.Where(static animal => animal.Call != null))
        {
            if (animal.IsReady) animal.Collect(Stop(Refusals.Full));
            else animal.Feed(Stop(Refusals.Log));
            if (refused) break;
        }
        FarmAnimal.EndStroke();
        return true;

        Action<SessionHandlerResult> Stop(Action<SessionHandlerResult> tell) => refusal =>
        {
            refused = true;
            tell(refusal);
        };
    }

    protected override void Tapped()
    {
        SoundsUtils.PlaySound(ViewId + "_Click");
        StatesController.I.SetState(CloseUpState.At(this, Doors.Farm.To(this)));
    }

    protected override Animal MoveIn(int id) =>
        MoveIn<FarmAnimal>(id, AppModel.PlayerState.getPublicState().getOneOfFarmAnimals(id)!.getDataId());
}
