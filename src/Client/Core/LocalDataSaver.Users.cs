using System.Security.Cryptography;
using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Core;

// The account that plays on this device, and further accounts of developers.
public static partial class LocalDataSaver
{
    const string UserFile = "userData.json";

    /// <summary>The account that plays on this device. The first start creates one.</summary>
    public static AuthSignupResponseDto LoadUser()
    {
        if (FindUser() is { } existing) return existing;
        var user = new AuthSignupResponseDto().setId("4AB" + CreateRandomDigits()).setAccessCode(CreateRandomDigits()).setCountry("UA");
        SaveUser(user);
        return user;

        static string CreateRandomDigits() => $"{RandomNumberGenerator.GetInt32(9_999_999, 90_000_000)}";
    }

    /// <summary>The stored account; null when there is none.</summary>
    internal static AuthSignupResponseDto? FindUser() => Files.Read(UserFile, text =>
        JsonUtils.DeserializeJson<AuthSignupResponseDto>(text) is { } user && !string.IsNullOrEmpty(user.getId()) ? user : null);

    /// <summary>Restarts the game with a new account and a new zoo. The files of the old ones are set aside.</summary>
    internal static void ForgetUser()
    {
        CrossplatformCloud.RemoveAccount();
        AppModel.User = null;
        ReplaceSave(null);
        ExternalTutorialStorage.Clean();
        SetAsideAllVersions(UserFile);
    }

    public static void SaveUser(AuthSignupResponseDto user) => Files.Write(UserFile, JsonUtils.SerializeJson(user));

    public static void RemoveUser() => Files.Delete(UserFile);

    // Developers store further accounts under names of letters, digits, "_" and "-".
    const string NamedUserFileFormat = "userData{0}.json";

    public static IEnumerable<string> GetUsers() =>
        Files.List()
            .Where(file => file.StartsWith("userData", StringComparison.Ordinal) && file.EndsWith(".json", StringComparison.Ordinal))
            .Select(file => file["userData".Length..^".json".Length]).Where(name => name != "");

    public static AuthSignupResponseDto? LoadUser(string name) =>
        Files.Read(string.Format(NamedUserFileFormat, name), JsonUtils.DeserializeJson<AuthSignupResponseDto>);

    public static void SaveUser(AuthSignupResponseDto user, string name) =>
        Files.Write(string.Format(NamedUserFileFormat, name), JsonUtils.SerializeJson(user));

    public static void RemoveUser(string name) => Files.Delete(string.Format(NamedUserFileFormat, name));
}
