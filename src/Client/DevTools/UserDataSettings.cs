using System.Text.RegularExpressions;
using com.bcv.sdk.dto.generated;

namespace Client.DevTools;

/// <summary>Accounts for trying the game as somebody else, each under a name.</summary>
static partial class UserDataSettings
{
    public static IEnumerable<string> Users => LocalDataSaver.GetUsers();

    /// <summary>Keeps an account. Returns what is wrong with it, or nothing.</summary>
    public static string Create(string name, string userId, string accessCode)
    {
        (string Name, string Text, Regex Pattern)[] fields =
            [("Name", name, GetNamePattern()), ("User ID", userId, GetNamePattern()), ("Access Code", accessCode, GetAccessCodePattern())];
        if (Array.Find(fields, field => string.IsNullOrWhiteSpace(field.Text)) is { Name: { } emptyField })
            return $"{emptyField} can't be empty";
        if (Array.Find(fields, field => !field.Pattern.IsMatch(field.Text)) is { Name: { } invalidField })
            return $"{invalidField} have unexpected symbols";
        // Most systems take "Anna" and "anna" for one file.
        if (Users.Contains(name, StringComparer.OrdinalIgnoreCase)) return "File with same name exist";
        LocalDataSaver.SaveUser(new AuthSignupResponseDto().setId(userId).setAccessCode(accessCode), name);
        return "";
    }

    /// <summary>Goes on as this user.</summary>
    public static void Select(AuthSignupResponseDto profile)
    {
        LocalDataSaver.SaveUser(profile);
        AppModel.User = profile;
        AppModel.Restart();
    }

    public static bool IsSelected(AuthSignupResponseDto profile) =>
        AppModel.User is { } currentUser
            && (currentUser.getId(), currentUser.getAccessCode()) == (profile.getId(), profile.getAccessCode());

    /// <summary>What can be part of a file's name.</summary>
    [GeneratedRegex(@"^[A-Za-z0-9_-]+\z")]
    private static partial Regex GetNamePattern();

    /// <summary>Servers make these up, and no file is named after them.</summary>
    [GeneratedRegex(@"^[\w\-. ]+\z")]
    private static partial Regex GetAccessCodePattern();
}
