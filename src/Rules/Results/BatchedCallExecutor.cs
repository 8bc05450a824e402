using com.bcv.sdk.dto;
using com.bcv.sdk.dto.generated;
using Records;

namespace com.bcv.sdk.helpers;

/// <summary>Runs a recorded batch of commands, each at its own time.</summary>
public static class BatchedCallExecutor
{
    /// <summary>The last error. Each failure overwrites this one object.</summary>
    static readonly ErrorDto error = new();
    /// <summary>The time at which the batch begins, in Unix milliseconds.</summary>
    static long ts;

    /// <summary>Sets the time at which the next batch begins, in Unix milliseconds.</summary>
    public static void setCurTimeMillis(long ts) => BatchedCallExecutor.ts = ts;
    /// <summary>The time that was set for the beginning of the batch. It does not advance.</summary>
    public static long getCurTimeMillis() => ts;

    /// <summary>
    /// The error that ended the last failed batch. It stays after a success, and the next failure overwrites the same object.
    /// </summary>
    public static ErrorDto getLastError() => error;

    /// <summary>
    /// Runs the commands in their order, until one is refused. Its error is then in <see cref="getLastError"/>.
    /// <see cref="setCurTimeMillis"/> must have set the time at which the batch begins.
    /// </summary>
    /// <param name="callExecutor">Runs one command.</param>
    /// <param name="setClock">Called before each command, with the command's time in Unix milliseconds.</param>
    /// <param name="startOffset">The offset, in milliseconds, of a command that runs exactly when the batch begins.</param>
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
