namespace Engine;

/// <summary>What a platform offers beside window and sound. Null where there is no such thing, as on a desktop.</summary>
public static class Services
{
    public static ICloud? Cloud { get; set; }
}

/// <summary>A few entries that follow the player from device to device.</summary>
public interface ICloud
{
    /// <summary>Signs the player in and fetches his entries. Answers in a later frame whether they are there.</summary>
    void Open(Action<bool> answered);

    /// <summary>Empty for an entry that is missing.</summary>
    string GetText(string key);

    /// <summary>0 for an entry that is missing.</summary>
    long GetNumber(string key);

    void Set(string key, string text);
    void Set(string key, long number);
}
