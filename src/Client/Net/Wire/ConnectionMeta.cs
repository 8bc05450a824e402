using System.Diagnostics;
using System.Globalization;
using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Net;

/// <summary>When a request was created, sent, answered and failed: details for error reports. They contain no secrets.</summary>
/// <param name="startSessionTime">When the last session began, in Unix milliseconds; 0 before the first one.</param>
public sealed class ConnectionMeta(NetworkRequest request, IRecord record, long startSessionTime)
{
    const string TIME_FORMAT = "dd/MM/yyyy HH:mm:ss:fff";

    /// <summary>When the request was created, in Unix milliseconds.</summary>
    readonly long requestCreatedTime = SessionTools.getUnixtimestamp();

    /// <summary>The calls that led to the request.</summary>
    readonly string baseStackTrace = new StackTrace(1).ToString();

    /// <summary>When the request was passed to its transport, in Unix milliseconds; 0 before that.</summary>
    long onSocketPutTimestamp;

    /// <summary>When the answer or an error came, in Unix milliseconds; 0 before that.</summary>
    long onAnswerGetTimestamp;

    /// <summary>When the request failed, in Unix milliseconds; 0 if it has not.</summary>
    long onErrorGainedTimestamp;

    /// <summary>Milliseconds from the creation of the request to its failure. Only valid after the failure.</summary>
    internal long WaitMilliseconds => onErrorGainedTimestamp - requestCreatedTime;

    /// <summary>
    /// Notes the current time as that of sending. Called when the request is passed to its transport, which may send it later.
    /// </summary>
    public void SetOnSocketPutTimestamp() => onSocketPutTimestamp = SessionTools.getUnixtimestamp();

    /// <summary>Notes the current time as that of the answer, which may be an error.</summary>
    public void SetOnAnswerGetTimestamp() => onAnswerGetTimestamp = SessionTools.getUnixtimestamp();

    /// <summary>Notes the current time as that of the failure.</summary>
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

    /// <summary>The time in UTC for a report, or "never" for 0.</summary>
    static string FormatTime(long timestamp) =>
        timestamp == 0 ? "never" : DateTimeOffset.FromUnixTimeMilliseconds(timestamp).ToString(TIME_FORMAT, CultureInfo.InvariantCulture);
}
