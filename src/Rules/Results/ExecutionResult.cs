namespace com.bcv.sdk.helpers;

/// <summary>Success or failure. A failure has a code and an English message.</summary>
public class ExecutionResult(bool state, int errorCode, string errorMessage)
{
    /// <summary>True for a success.</summary>
    protected bool state = state;
    /// <summary>The code of a failure. 0 for a success, but some failures have it too.</summary>
    protected int errorCode = errorCode;
    /// <summary>The English message of a failure; empty for a success.</summary>
    protected string errorMessage = errorMessage;

    /// <summary>Creates a success, or a failure with the code 0 and no message.</summary>
    public ExecutionResult(bool state) : this(state, 0, "") { }
    /// <summary>Creates a failure.</summary>
    public ExecutionResult(int errorCode, string errorMessage) : this(false, errorCode, errorMessage) { }

    /// <summary>Whether this is a success.</summary>
    public bool getState() => state;
    /// <summary>Turns the result into a success or a failure. The code and the message stay.</summary>
    public void setState(bool value) => state = value;
    /// <summary>The code of a failure. 0 for a success, but some failures have it too.</summary>
    public int getErrorCode() => errorCode;
    /// <summary>Sets only the code: a success stays a success.</summary>
    public void setErrorCode(int value) => errorCode = value;
    /// <summary>The English message of a failure; empty for a success.</summary>
    public string getErrorMessage() => errorMessage;
    /// <summary>Sets only the message: a success stays a success.</summary>
    public void setErrorMessage(string value) => errorMessage = value;
}

/// <summary>The result of every rule.</summary>
public class SessionHandlerResult : ExecutionResult
{
    public SessionHandlerResult(bool state) : base(state) { }
    public SessionHandlerResult(int errorCode, string errorMessage) : base(errorCode, errorMessage) { }
    public SessionHandlerResult(bool state, int errorCode, string errorMessage) : base(state, errorCode, errorMessage) { }

    /// <summary>
    /// This result if it is a refusal, else null. A rule passes refusals on like this: <c>if (paid.Refusal is { } refusal) return
    /// refusal;</c>
    /// </summary>
    public SessionHandlerResult? Refusal => state ? null : this;
}

/// <summary>A result with a value.</summary>
public class FunctionResult<T> : ExecutionResult
{
    /// <summary>The value of a success; the default value after a failure.</summary>
    T? data;

    public FunctionResult(T? data) : base(true) => this.data = data;
    public FunctionResult(int errorCode, string errorMessage) : base(errorCode, errorMessage) { }

    /// <summary>The value of a success; the default value after a failure.</summary>
    public T? getData() => data;
    /// <summary>Replaces the value. A failure stays a failure.</summary>
    public void setData(T? data) => this.data = data;

    /// <summary>The value of a success, or the failure as a new <see cref="SessionHandlerResult"/>.</summary>
    public object? asControllerResult() => state ? data : new SessionHandlerResult(errorCode, errorMessage);
}
