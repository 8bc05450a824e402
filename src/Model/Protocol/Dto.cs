namespace com.bcv.sdk.dto;

/// <summary>Marks all records that are sent between client and server, and the tuning records of generated content.</summary>
public interface Dto;
