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

    /// <summary>The error that ended the last failed batch.</summary>
    public static ErrorDto getLastError() => error;

    /// <param name="setClock">Is called before each command, with the command's time.</param>
    /// <returns>False when a command failed. Those before it stay done, and those after it did not run.</returns>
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
