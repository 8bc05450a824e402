using Records;

namespace Client.Net;

/// <summary>Whether a request waits, is under way or has its answer; one that is dropped never gets it.</summary>
enum RequestState { QUEUE, ACTIVE, COMPLETED, DROPPED }

/// <summary>Requests wait here for each other: one is under way at a time. Whoever asked hears of it in a later frame.</summary>
/// <param name="onTimeout">Called when there is still no answer, which mostly means a broken connection.</param>
sealed class NetworkController(ANetwork network, Action onTimeout)
{
    /// <summary>Seconds until an answer is late, and how often it may be. A pause does not count.</summary>
    internal const float TimeoutSeconds = 15;
    const int MaxTimeouts = 4;

    sealed record QueuedRequest(NetworkRequest Request, IRecord Record, Action<IRecord>? OnAnswer, Action<ConnectionError> OnError)
    {
        public ConnectionMeta Meta { get; } = new(Request, Record, AppNetwork.I.startSessionTime);
    }

    readonly Queue<QueuedRequest> queue = new();
    QueuedRequest? active;
    PendingRequest? pending;
    double startTime;
    long sentTimestamp;
    int timeoutCount;

    /// <summary>Seconds that the request under way has been without an answer.</summary>
    public double SecondsWithoutAnswer => active == null ? 0 : Clock.Time - startTime;

    /// <summary>All requests have their answers.</summary>
    public bool IsIdle => active == null && queue.Count == 0;

    public bool Contains(NetworkRequest request) => active?.Request == request || queue.Any(queued => queued.Request == request);

    public void Send(IRecord record, Action<IRecord>? onAnswer, Action<ConnectionError> onError)
    {
        queue.Enqueue(new(NetworkRequest.ForRecord(record), record, onAnswer, onError));
        AppNetwork.ReportRequestState(record, RequestState.QUEUE);
    }

    /// <summary>Nobody hears of what waited.</summary>
    public void Clear()
    {
        if (active != null) AppNetwork.ReportRequestState(active.Record, RequestState.DROPPED);
        foreach (var queued in queue) AppNetwork.ReportRequestState(queued.Record, RequestState.DROPPED);
        queue.Clear();
        (active, pending) = (null, null);
    }

    /// <summary>Hands over all that waits, where nobody can wait for answers any more.</summary>
    public void SendAllNow()
    {
        while (queue.TryDequeue(out var queued)) network.Send(queued.Request, queued.Record);
    }

    public void Update()
    {
        if (active == null)
        {
            if (!queue.TryDequeue(out active)) return;
            (startTime, sentTimestamp, timeoutCount) = (Clock.Time, Clock.UtcMs, 0);
            AppNetwork.ReportRequestState(active.Record, RequestState.ACTIVE);
            active.Meta.SetOnSocketPutTimestamp();
            pending = network.Send(active.Request, active.Record);
        }
        else if (pending is not { IsDone: false })
        {
            active.Meta.SetOnAnswerGetTimestamp();
            FinishActive(pending?.Result, pending?.Error);
        }
        else if (SecondsWithoutAnswer < TimeoutSeconds * (timeoutCount + 1)) return;
        else if (++timeoutCount < MaxTimeouts) onTimeout();
        else FinishActive(null, new TimeOutError(Math.Max(0, Clock.UtcMs - sentTimestamp - (long)(1000 * SecondsWithoutAnswer))));
    }

    void FinishActive(IRecord? answer, ConnectionError? error)
    {
        var finished = active!;
        (active, pending) = (null, null);
        AppNetwork.ReportRequestState(finished.Record, RequestState.COMPLETED);
        if (answer != null)
        {
            finished.OnAnswer?.Invoke(answer);
            return;
        }
        finished.Meta.SetOnErrorGainedTimestamp();
        finished.OnError((error ?? new(0, "Unknown error")) with { Meta = finished.Meta });
    }
}
