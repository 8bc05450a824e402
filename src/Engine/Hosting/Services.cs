namespace Engine;

/// <summary>What a platform offers beside window and sound. Null where there is no such thing.</summary>
public static class Services
{
    public static ICloud? Cloud { get; set; }
    public static INotices? Notices { get; set; }
    public static IFilms? Films { get; set; }
    public static IStore? Store { get; set; }
    public static IMail? Mail { get; set; }

    /// <summary>Opens the page on what happens to the player's data, and the one on what he agrees to.</summary>
    public static Action? Privacy { get; set; }
    public static Action? Terms { get; set; }

    static Services() => Host.Begins += Reset;

    internal static void Reset() => (Cloud, Notices, Films, Store, Mail, Privacy, Terms) = (null, null, null, null, null, null, null);
}

/// <summary>Shows messages outside of the window.</summary>
public interface INotices
{
    void Show(Notice notice);
}

/// <summary>Short films for which the player gets something.</summary>
public interface IFilms
{
    /// <summary>Answers in a later frame whether he has watched it to its end.</summary>
    void Play(Action<bool> ended);
}

/// <summary>Where the game comes from, and where one can say how one likes it.</summary>
public interface IStore
{
    string Name { get; }
    void OpenPage();

    /// <summary>Sells something for real money. Answers in a later frame with the payment's number; null when nothing was paid.</summary>
    void Buy(string product, Action<string?> paid);
}

/// <summary>Letters to those who made the game.</summary>
public interface IMail
{
    /// <summary>Opens a letter that has begun. False where nothing can send one.</summary>
    bool Write(string subject, string text);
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
