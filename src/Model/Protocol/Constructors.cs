namespace com.bcv.sdk.dto.generated;

public partial class ErrorDto
{
    public ErrorDto() { }

    public ErrorDto(int code, string message = "") => (this.code, this.message) = (code, message);
}

public partial class SessionServerInfoDto
{
    public SessionServerInfoDto() { }

    /// <summary>Describes a server that is running: its <see cref="active"/> is true.</summary>
    public SessionServerInfoDto(int port, string address, double load, string version) =>
        (this.port, this.address, this.load, this.version, active) = (port, address, load, version, true);
}

public partial class SessionVersionState
{
    public SessionVersionState() { }

    public SessionVersionState(string gd, string ps, string sd, string handlers, string controllers) =>
        (this.gd, this.ps, this.sd, this.handlers, this.controllers) = (gd, ps, sd, handlers, controllers);
}
