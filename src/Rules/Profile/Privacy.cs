namespace com.bcv.qx.shared_session.handlers;

/// <summary>Which data the game may collect about a player, by country and age.</summary>
public class Privacy : SessionHandler
{
    /// <summary>The id of the rules for every country that has none of its own.</summary>
    public const string COUNTRY_OTHER = "OTHER";

    // Values in the rules of a country that allow analytics and trackers. Any other value forbids them.
    const int AllowedForAdults = 1;
    const int AllowedForEveryone = 2;

    public Privacy(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    string Country => state.getPrivateState().getPrivateUserInfo().getCountry();
    int Age => state.getPrivateState().getPrivateUserInfo().getAge();

    public bool isChild() => isChild(Country, Age);

    /// <summary>An age of 0 means that the player has not entered it. Such a player counts as a child.</summary>
    public bool isChild(string country_code, int user_age) => user_age == 0 || user_age < FindCountryRules(country_code).getChildAge();

    public bool isGDPR() => isGDPR(Country);
    public bool isGDPR(string country_code) => FindCountryRules(country_code).getGdpr();

    public bool isAnalyticsEnabled() => isAnalyticsEnabled(Country, Age);
    public bool isAnalyticsEnabled(string country_code, int user_age) =>
        IsAllowed(FindCountryRules(country_code).getAnalytics(), country_code, user_age);

    public bool isTrackerEnabled() => isTrackerEnabled(Country, Age);
    public bool isTrackerEnabled(string country_code, int user_age) =>
        IsAllowed(FindCountryRules(country_code).getTracker(), country_code, user_age);

    bool IsAllowed(int permission, string country, int age) =>
        permission == AllowedForEveryone || permission == AllowedForAdults && !isChild(country, age);

    CountryPrivacyGameData FindCountryRules(string country) =>
        data.getProfile().getOneOfCountries(country) ?? data.getProfile().getOneOfCountries(COUNTRY_OTHER)!;
}
