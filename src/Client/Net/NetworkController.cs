using Records;

namespace Client.Net;

/// <summary>
/// Whether a request waits in the queue, was sent, or is answered or has failed. A dropped request gets no answer any more.
/// </summary>
enum RequestState { QUEUE, ACTIVE, COMPLETED, DROPPED }

/// <summary>
/// A queue of requests, of which one at a time is sent and waits for its answer. The owner calls <see cref="Update"/> once per frame:
/// there, requests are sent and callbacks are called.
/// </summary>
/// <param name="network">The transport that sends the requests.</param>
/// <param name="onTimeout">
/// Called after 15, 30 and 45 seconds without an answer, which mostly means a broken connection. After a minute the request fails instead.
/// </param>
sealed class NetworkController(ANetwork network, Action onTimeout)
{
    /// <summary>How long an answer may take. Pauses of the game do not count.</summary>
    internal const float TimeoutSeconds = 15;

    /// <summary>The request fails after this number of timeouts: after a minute.</summary>
    const int MaxTimeouts = 4;

    /// <summary>A request with its callbacks. It notes the time of its creation for error reports.</summary>
    sealed record QueuedRequest(NetworkRequest Request, IRecord Record, Action<IRecord>? OnAnswer, Action<ConnectionError> OnError)
    {
        /// <summary>When this request was created, sent and answered, for error reports.</summary>
        public ConnectionMeta Meta { get; } = new(Request, Record, AppNetwork.I.startSessionTime);
    }

    /// <summary>The requests that are not sent yet, oldest first.</summary>
    readonly Queue<QueuedRequest> queue = new();

    /// <summary>The request that was sent and waits for its answer; null if there is none.</summary>
    QueuedRequest? active;

    /// <summary>The transport's part of the active request. It is done when the answer or an error has come.</summary>
    PendingRequest? pending;

    /// <summary>When the active request was sent, in seconds of the game's clock.</summary>
    double startTime;

    /// <summary>When the active request was sent, in Unix milliseconds. Unlike the game's clock, these also go on during a pause.</summary>
    long sentTimestamp;

    /// <summary>How many times the active request has waited for another 15 seconds.</summary>
    int timeoutCount;

    /// <summary>Seconds since the current request was sent, or 0 if none is waiting for its answer.</summary>
    public double SecondsWithoutAnswer => active == null ? 0 : Clock.Time - startTime;

    /// <summary>True when all requests are answered.</summary>
    public bool IsIdle => active == null && queue.Count == 0;

    /// <summary>True if a request of this kind waits in the queue or for its answer.</summary>
    public bool Contains(NetworkRequest request) => active?.Request == request || queue.Any(queued => queued.Request == request);

    /// <summary>Adds a request to the end of the queue, and returns at once. <see cref="Update"/> sends it.</summary>
    /// <param name="onAnswer">Called with the answer; it may be null.</param>
    /// <param name="onError">Called instead if the request fails. Neither is called if the request is dropped.</param>
    public void Send(IRecord record, Action<IRecord>? onAnswer, Action<ConnectionError> onError)
    {
        queue.Enqueue(new(NetworkRequest.ForRecord(record), record, onAnswer, onError));
        AppNetwork.ReportRequestState(record, RequestState.QUEUE);
    }

    /// <summary>Drops all requests without calling back, even the one that was already sent.</summary>
    public void Clear()
    {
        if (active != null) AppNetwork.ReportRequestState(active.Record, RequestState.DROPPED);
        foreach (var queued in queue) AppNetwork.ReportRequestState(queued.Record, RequestState.DROPPED);
        queue.Clear();
        (active, pending) = (null, null);
    }

    /// <summary>
    /// When the game ends or restarts: passes the whole queue to the transport without waiting for answers. Nobody is called back, and the
    /// queue is empty then. <see cref="ANetwork.DisconnectGracefully"/> must follow, so that the requests really reach the server.
    /// </summary>
    public void SendAllNow()
    {
        while (queue.TryDequeue(out var queued)) network.Send(queued.Request, queued.Record);
    }

    /// <summary>
    /// Sends the next request, or checks whether the current one is answered or late, and calls back. After four timeouts the request
    /// fails. Called once per frame.
    /// </summary>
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

    /// <summary>Ends the active request, so that the next one can be sent, and calls back with the answer or the error.</summary>
    /// <param name="answer">Null if the request has failed.</param>
    /// <param name="error">The reason for a failure; null if it is unknown.</param>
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
