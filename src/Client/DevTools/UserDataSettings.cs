using System.Text.RegularExpressions;
using com.bcv.sdk.dto.generated;

namespace Client.DevTools;

/// <summary>Accounts with which developers can play as somebody else. Each has a name.</summary>
static partial class UserDataSettings
{
    /// <summary>The names of all saved accounts.</summary>
    public static IEnumerable<string> Users => LocalDataSaver.GetUsers();

    /// <summary>Saves an account. The game does not switch to it.</summary>
    /// <returns>The mistake in it, after which nothing is saved; an empty text if there is none.</returns>
    public static string Create(string name, string userId, string accessCode)
    {
        (string Name, string Text, Regex Pattern)[] fields =
            [("Name", name, GetNamePattern()), ("User ID", userId, GetNamePattern()), ("Access Code", accessCode, GetAccessCodePattern())];
        if (Array.Find(fields, field => string.IsNullOrWhiteSpace(field.Text)) is { Name: { } emptyField })
            return $"{emptyField} can't be empty";
        if (Array.Find(fields, field => !field.Pattern.IsMatch(field.Text)) is { Name: { } invalidField })
            return $"{invalidField} have unexpected symbols";
        // Most systems treat "Anna" and "anna" as the same file.
        if (Users.Contains(name, StringComparer.OrdinalIgnoreCase)) return "File with same name exist";
        LocalDataSaver.SaveUser(new AuthSignupResponseDto().setId(userId).setAccessCode(accessCode), name);
        return "";
    }

    /// <summary>Makes this the account of the device, and restarts the game with it.</summary>
    public static void Select(AuthSignupResponseDto profile)
    {
        LocalDataSaver.SaveUser(profile);
        AppModel.User = profile;
        AppModel.Restart();
    }

    /// <summary>True if the game runs with this account.</summary>
    public static bool IsSelected(AuthSignupResponseDto profile) =>
        AppModel.User is { } currentUser
            && (currentUser.getId(), currentUser.getAccessCode()) == (profile.getId(), profile.getAccessCode());

    /// <summary>Matches names and ids. They can only have characters that are allowed in the name of a file.</summary>
    [GeneratedRegex(@"^[A-Za-z0-9_-]+\z")]
    private static partial Regex GetNamePattern();

    /// <summary>Matches access codes. Servers create them, and no file is named after them, so more characters are allowed.</summary>
    [GeneratedRegex(@"^[\w\-. ]+\z")]
    private static partial Regex GetAccessCodePattern();
}
