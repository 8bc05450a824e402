using com.bcv.qx.shared_session.analytics;

namespace Rules.Tests.Played;

/// <summary>An analytics service that reads all reports and remembers the levels that were reached.</summary>
sealed class LevelReports : IntegratedAnalytic, IDisposable
{
    public LevelReports(AllGameData data) : base(data) => subscribe();

    public List<int> Levels { get; } = [];

    public void Dispose() => unsubscribe();

    protected override void onLevelUp(PlayerProgress progress, Dictionary<string, int> balances) => Levels.Add(progress.Level);
}
