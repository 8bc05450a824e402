namespace com.bcv.sdk.dto;

/// <summary>Marks what travels between client and server, and the tuning of the generated content.</summary>
public interface Dto;
