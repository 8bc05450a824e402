namespace com.bcv.sdk.dto;

/// <summary>Marks what client and server send to each other.</summary>
public interface Dto;
