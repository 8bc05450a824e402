namespace Client.Tests.Evening;

public class FirstHourTests : PlayedDay
{
    const long Minute = 60_000;
    const int Hour = 60;

    /// <summary>So often animals ask for something in an hour, and so many minutes one does without that at most.</summary>
    const int Wishes = 12, Longest = 14;

    /// <summary>Something floats over the zoo or lies on the fields that a finger can do.</summary>
    protected static bool HasWork => Ui.Root.AllDown<ScalableTooltipObject>().Exists(tip => tip.Node.GetDown<Button>() != null)
        || BuildingsController.I.GetBuildings<FieldGridElement>().Any(bed => !bed.IsGrowing);

    /// <summary>A house could be built, or an animal would come, if the player had what that takes.</summary>
    static bool HasGoal => Enum.GetValues<PlayerValueType>().Where(type => type != PlayerValueType.BuildsDecorating).SelectMany(Offer.Of)
        .Any(offer => offer.IsFree) || BuildingsController.I.GetBuildings<HabitatGridElement>().Any(home =>
            ((HabitatGameData)home.data).getAnimalIds().ElementAtOrDefault(home.Animals.Count) is { } next
            && ((ZooAnimalGameData)AppModel.GameData.getOneOfAnimals(next)!).getRequiredLevel() <= AppModel.GetMyLevel());

    /// <summary>Whoever has to answer has done it.</summary>
    protected virtual void Settles() { }

    [Fact]
    public void There_is_always_something_to_do_somebody_who_waits_and_something_to_save_for()
    {
        var (newcomer, began, cared) = (new Newcomer(Hand), AppModel.GetTimestamp(), new SortedSet<long>());
        while (AppModel.GetTimestamp() - began < Hour * Minute)
        {
            Settles();
            var now = $"after {(AppModel.GetTimestamp() - began) / Minute} minutes, at level {AppModel.GetMyLevel()}";
            Assert.True(HasWork, $"Nothing is left to do {now}.");
            Assert.True(HasGoal, $"Nothing is left to save for {now}.");
            newcomer.Round(hasty: false);
            cared.UnionWith(Save.getZooAnimals().Where(animal => animal.getCareQueuePos() > 0).Select(animal => animal.getCareTimer()));
        }
        var moments = cared.Append(began + Hour * Minute).ToList();
        Assert.True(cared.Count >= Wishes, $"Animals wanted something only {cared.Count} times.");
        Assert.InRange(moments.Zip(moments.Skip(1), (one, next) => next - one).Max(), 0, Longest * Minute);
    }
}
