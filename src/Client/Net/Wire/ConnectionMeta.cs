using System.Diagnostics;
using System.Globalization;
using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Net;

/// <summary>When a request was created, sent, answered and failed: details for error reports. They contain no secrets.</summary>
public sealed class ConnectionMeta(NetworkRequest request, IRecord record, long startSessionTime)
{
    const string TIME_FORMAT = "dd/MM/yyyy HH:mm:ss:fff";

    readonly long requestCreatedTime = SessionTools.getUnixtimestamp();
    readonly string baseStackTrace = new StackTrace(1).ToString();
    long onSocketPutTimestamp, onAnswerGetTimestamp, onErrorGainedTimestamp;

    /// <summary>Milliseconds from the creation of the request to its failure.</summary>
    internal long WaitMilliseconds => onErrorGainedTimestamp - requestCreatedTime;

    /// <summary>Called when the request is passed to its transport, which may send it later.</summary>
    public void SetOnSocketPutTimestamp() => onSocketPutTimestamp = SessionTools.getUnixtimestamp();
    public void SetOnAnswerGetTimestamp() => onAnswerGetTimestamp = SessionTools.getUnixtimestamp();
    public void SetOnErrorGainedTimestamp() => onErrorGainedTimestamp = SessionTools.getUnixtimestamp();

    public override string ToString() => $"""
        !!!!! ConnectionMeta OBJECT !!!!!
        requestType: {request.RecordName}
        responseType: {request.AnswerType.Name}
        command: {request.Command}
        url: {request.Route}

        startSessionTime: {FormatTime(startSessionTime)}
        sessionTimestamp: {FormatTime(startSessionTime + ((record as GameplayDto)?.getSessionDelta() ?? 0))}
        requestCreatedTime: {FormatTime(requestCreatedTime)}
        onSocketPutTimestamp: {FormatTime(onSocketPutTimestamp)}
        onAnswerGetTimestamp: {FormatTime(onAnswerGetTimestamp)}
        onErrorGainedTimestamp: {FormatTime(onErrorGainedTimestamp)}

        ==========baseStackTrace==========
        {baseStackTrace}

        """;

    static string FormatTime(long timestamp) =>
        timestamp == 0 ? "never" : DateTimeOffset.FromUnixTimeMilliseconds(timestamp).ToString(TIME_FORMAT, CultureInfo.InvariantCulture);
}
