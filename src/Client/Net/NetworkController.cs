using Records;

namespace Client.Net;

/// <summary>Whether a request waits in the queue, was sent, or is answered. A dropped request gets no answer any more.</summary>
enum RequestState { QUEUE, ACTIVE, COMPLETED, DROPPED }

/// <summary>A queue of requests, of which one at a time is sent and waits for its answer. Callbacks come in a later frame.</summary>
/// <param name="onTimeout">Called when an answer takes too long, which mostly means a broken connection.</param>
sealed class NetworkController(ANetwork network, Action onTimeout)
{
    /// <summary>How long an answer may take. Pauses of the game do not count.</summary>
    internal const float TimeoutSeconds = 15;

    /// <summary>The request fails after this number of timeouts in a row.</summary>
    const int MaxTimeouts = 4;

    sealed record QueuedRequest(NetworkRequest Request, IRecord Record, Action<IRecord>? OnAnswer, Action<ConnectionError> OnError)
    {
        public ConnectionMeta Meta { get; } = new(Request, Record, AppNetwork.I.startSessionTime);
    }

    readonly Queue<QueuedRequest> queue = new();

    /// <summary>The request that was sent and waits for its answer.</summary>
    QueuedRequest? active;

    /// <summary>Completed when the answer to the active request has come.</summary>
    PendingRequest? pending;

    /// <summary>When the active request was sent, on the game's clock.</summary>
    double startTime;

    /// <summary>The same time in Unix milliseconds, which also go on during a pause.</summary>
    long sentTimestamp;

    int timeoutCount;

    /// <summary>Seconds since the current request was sent, or 0 if none is waiting for its answer.</summary>
    public double SecondsWithoutAnswer => active == null ? 0 : Clock.Time - startTime;

    /// <summary>True when all requests are answered.</summary>
    public bool IsIdle => active == null && queue.Count == 0;

    /// <summary>True if a request of this kind waits in the queue or for its answer.</summary>
    public bool Contains(NetworkRequest request) => active?.Request == request || queue.Any(queued => queued.Request == request);

    public void Send(IRecord record, Action<IRecord>? onAnswer, Action<ConnectionError> onError)
    {
        queue.Enqueue(new(NetworkRequest.ForRecord(record), record, onAnswer, onError));
        AppNetwork.ReportRequestState(record, RequestState.QUEUE);
    }

    /// <summary>Drops all requests without calling back.</summary>
    public void Clear()
    {
        if (active != null) AppNetwork.ReportRequestState(active.Record, RequestState.DROPPED);
        foreach (var queued in queue) AppNetwork.ReportRequestState(queued.Record, RequestState.DROPPED);
        queue.Clear();
        (active, pending) = (null, null);
    }

    /// <summary>Sends the whole queue at once without waiting for answers, when the game ends or restarts.</summary>
    public void SendAllNow()
    {
        while (queue.TryDequeue(out var queued)) network.Send(queued.Request, queued.Record);
    }

    /// <summary>Sends the next request, or checks whether the current one is answered or late. Called once per frame.</summary>
    public void Update()
    {
        if (active == null)
        {
            if (!queue.TryDequeue(out active)) return;
            startTime = Clock.Time;
            sentTimestamp = Clock.UtcMs;
            timeoutCount = 0;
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
