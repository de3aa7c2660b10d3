namespace Common;

/// <summary>Rules for founding and joining alliances.</summary>
public static class JoinRules
{
    /// <summary>The setting with the price for founding an alliance, in copper.</summary>
    public const string FoundingPriceSetting = "BuildGuildCoin";

    /// <summary>
    /// Returns how many seconds players must wait after leaving an alliance, before they can join or found another one.
    /// </summary>
    /// <param name="isPeace">Whether the era of peace lasts.</param>
    /// <param name="setting">Reads a number from the game's settings.</param>
    public static int SecondsToWait(bool isPeace, Func<string, int> setting) =>
        isPeace ? setting("PeaceEraGuildCD") * 60 : setting("OtherEraGuildCD") * 3600;
}
