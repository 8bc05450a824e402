namespace com.bcv.qx.shared_session.handlers;

/// <summary>The rules for collecting data about a player, which depend on country and age.</summary>
public class Privacy : SessionHandler
{
    /// <summary>The id of the rules for every country that has none of its own.</summary>
    public const string COUNTRY_OTHER = "OTHER";

    /// <summary>A country's permission for analytics or trackers that holds for adults only.</summary>
    const int AllowedForAdults = 1;
    /// <summary>A country's permission for analytics or trackers that holds at any age. Any other number forbids them.</summary>
    const int AllowedForEveryone = 2;

    public Privacy(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    /// <summary>
    /// The player's country code, such as "DE". Countries without rules of their own have those of <see cref="COUNTRY_OTHER"/>.
    /// </summary>
    string Country => state.getPrivateState().getPrivateUserInfo().getCountry();
    /// <summary>The player's age in years; 0 until the player has entered it.</summary>
    int Age => state.getPrivateState().getPrivateUserInfo().getAge();

    /// <summary>Whether the player counts as a child in the player's country. True until the player has entered an age.</summary>
    public bool isChild() => isChild(Country, Age);

    /// <summary>
    /// Whether somebody of this age counts as a child in this country. An age of 0 means that the player has not entered it, and counts as
    /// a child.
    /// </summary>
    public bool isChild(string country_code, int user_age) => user_age == 0 || user_age < FindCountryRules(country_code).getChildAge();

    /// <summary>Whether European data protection law holds in the player's country.</summary>
    public bool isGDPR() => isGDPR(Country);
    /// <summary>Whether European data protection law holds in this country.</summary>
    public bool isGDPR(string country_code) => FindCountryRules(country_code).getGdpr();

    /// <summary>Whether the game may collect analytics about the player, by the player's country and age.</summary>
    public bool isAnalyticsEnabled() => isAnalyticsEnabled(Country, Age);
    /// <summary>Whether the game may collect analytics about somebody of this country and age. An age of 0 is that of a child.</summary>
    public bool isAnalyticsEnabled(string country_code, int user_age) =>
        IsAllowed(FindCountryRules(country_code).getAnalytics(), country_code, user_age);

    /// <summary>Whether trackers are allowed for the player, by the player's country and age.</summary>
    public bool isTrackerEnabled() => isTrackerEnabled(Country, Age);
    /// <summary>Whether trackers are allowed for somebody of this country and age. An age of 0 is that of a child.</summary>
    public bool isTrackerEnabled(string country_code, int user_age) =>
        IsAllowed(FindCountryRules(country_code).getTracker(), country_code, user_age);

    /// <summary>Whether a permission holds at this age.</summary>
    /// <param name="permission">Allowed for adults, allowed for everyone, or any other number for nobody.</param>
    bool IsAllowed(int permission, string country, int age) =>
        permission == AllowedForEveryone || permission == AllowedForAdults && !isChild(country, age);

    /// <summary>The country's own rules, else those for all other countries.</summary>
    CountryPrivacyGameData FindCountryRules(string country) =>
        data.getProfile().getOneOfCountries(country) ?? data.getProfile().getOneOfCountries(COUNTRY_OTHER)!;
}
