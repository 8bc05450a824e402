namespace com.bcv.sdk.helpers;

/// <summary>How something ended: a flag, and for a failure its code and English text.</summary>
public class ExecutionResult(bool state, int errorCode, string errorMessage)
{
    protected bool state = state;
    protected int errorCode = errorCode;
    protected string errorMessage = errorMessage;

    public ExecutionResult(bool state) : this(state, 0, "") { }
    public ExecutionResult(int errorCode, string errorMessage) : this(false, errorCode, errorMessage) { }

    public bool getState() => state;
    public void setState(bool value) => state = value;
    public int getErrorCode() => errorCode;
    public void setErrorCode(int value) => errorCode = value;
    public string getErrorMessage() => errorMessage;
    public void setErrorMessage(string value) => errorMessage = value;
}

/// <summary>The answer of every rule command.</summary>
public class SessionHandlerResult : ExecutionResult
{
    public SessionHandlerResult(bool state) : base(state) { }
    public SessionHandlerResult(int errorCode, string errorMessage) : base(errorCode, errorMessage) { }
    public SessionHandlerResult(bool state, int errorCode, string errorMessage) : base(state, errorCode, errorMessage) { }

    /// <summary>
    /// This answer when it refuses, else null. A command hands it on: <c>if (paid.Refusal is { } refusal) return refusal;</c>
    /// </summary>
    public SessionHandlerResult? Refusal => state ? null : this;
}

/// <summary>An outcome that carries what was made.</summary>
public class FunctionResult<T> : ExecutionResult
{
    T? data;

    public FunctionResult(T? data) : base(true) => this.data = data;
    public FunctionResult(int errorCode, string errorMessage) : base(errorCode, errorMessage) { }

    public T? getData() => data;
    public void setData(T? data) => this.data = data;

    /// <summary>What was made, or the failure in the form that commands answer with.</summary>
    public object? asControllerResult() => state ? data : new SessionHandlerResult(errorCode, errorMessage);
}
