using com.bcv.sdk.dto;
using com.bcv.sdk.dto.generated;
using Records;

namespace com.bcv.sdk.helpers;

/// <summary>Runs a recorded batch of commands, each at its own time.</summary>
public static class BatchedCallExecutor
{
    static readonly ErrorDto error = new();
    static long ts;

    public static void setCurTimeMillis(long ts) => BatchedCallExecutor.ts = ts;
    public static long getCurTimeMillis() => ts;

    /// <summary>Why the last failed batch stopped.</summary>
    public static ErrorDto getLastError() => error;

    /// <param name="setClock">Sets the clock of the command that follows.</param>
    /// <returns>False when a command failed: those behind it did not run, those before it stay done.</returns>
    public static bool executeBatchedCall<T>(IEnumerable<BatchedDtoItem<T>> calls, Func<T, SessionHandlerResult> callExecutor,
        Action<long> setClock, long startOffset)
        where T : class, IRecord
    {
        foreach (var call in calls)
        {
            setClock(ts + call.offset - startOffset);
            if (callExecutor(call.dto!) is var result && !result.getState())
            {
                error.setCode(result.getErrorCode()).setMessage(result.getErrorMessage());
                return false;
            }
        }
        return true;
    }
}
