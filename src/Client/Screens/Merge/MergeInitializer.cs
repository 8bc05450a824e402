using Client.Deeds;
using Client.Net;

namespace Client.Screens;

/// <summary>Asks for what the workshop lives on: who wants something, who comes after him, and what the store has.</summary>
/// <remarks>Answers may come late, twice or never. Each adds only what is missing by then.</remarks>
sealed class MergeInitializer : Component
{
    /// <summary>Old goods stay until the workshop opens, so that a player who comes back finds all as it was.</summary>
    static bool IsEmpty => PieceLore.Save.getMergeStore().getBuyableItems() is not { Count: > 0 };

    protected override void OnStart() => Ask();

    /// <summary>Also when the workshop opens: then nothing stays empty that was not answered before.</summary>
    public static void Ask()
    {
        if (PieceLore.Save.getCurrentTasks().Count == 0) AskTasks();
        else if (PieceLore.Save.getNextTasks().Count < PieceLore.Save.getCurrentTasks().Count) AskNextTasks();
        else Restock();
    }

    static void AskTasks() => AppNetwork.Session(OwnRules.Merge).GetMergeTasks(tasks =>
    {
        Check(OwnRules.Merge.setMergeTasks(tasks?.FindAll(task => PieceLore.Save.getOneOfCurrentTasks(task.getId()) == null)));
        AskNextTasks();
    });

    /// <summary>Who is served leaves his place to the next one, so there must always be one.</summary>
    static void AskNextTasks() => AppNetwork.Session(OwnRules.Merge).GetNextMergeTasks(tasks =>
    {
        Check(OwnRules.Merge.setNextMergeTasks(tasks?.FindAll(task => PieceLore.Save.getOneOfNextTasks(task.getId()) == null)));
        Restock();
    });

    static void Restock()
    {
        if (!IsEmpty) return;
        AppNetwork.Session(OwnRules.MergeStore).RefreshStore(items =>
        {
            if (IsEmpty) Check(OwnRules.MergeStore.setStoreItems(items));
        });
    }

    static void Check(SessionHandlerResult done)
    {
        if (!done.getState()) Refusals.Log(done);
    }
}
