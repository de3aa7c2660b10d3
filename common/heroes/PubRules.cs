namespace Common;

/// <summary>How a player pays when other guests take the place of those in the pub.</summary>
public enum FreshGuestsPrice
{
    /// <summary>The fresh guests cost nothing.</summary>
    Free = 1,

    /// <summary>The player pays in copper.</summary>
    Copper = 2,

    /// <summary>The fresh guests cost copper, but the player pays in silver, because they lack the copper.</summary>
    SilverForCopper = 3,

    /// <summary>The player pays in silver, once the cheaper chances of the day are used up.</summary>
    Silver = 4,
}

/// <summary>
/// Rules for guests of the pub, whom players can win over. The client shows them, and the server applies them.
/// </summary>
public static class PubRules
{
    // The things that a player can say or give to a guest, by their ids in the table "InteractiveType".
    public const int Oath = 1;
    public const int Greet = 2;
    public const int Ale = 3;
    public const int Feast = 4;
    public const int Blade = 5;
    public const int Debt = 6;
    public const int Dice = 7;
    public const int Errand = 8;

    /// <summary>The number of exchanges after which guests leave if they haven't joined the player.</summary>
    public const int ExchangesUntilLeaving = 3;

    // ---------- old friends: great heroes whom the player has met, and can invite without a letter

    /// <summary>
    /// The seconds that a player must wait after inviting a great hero whom they have met, before they can invite
    /// another.
    /// </summary>
    public const long InvitationPause = 15 * ServerDays.Seconds;

    /// <summary>
    /// The item that pays for inviting a great hero whom the player has met, or for a letter that brings guests from
    /// the whole realm.
    /// </summary>
    public const string FreshMap = "WorldRefreshCard";

    // ---------- letters

    /// <summary>
    /// The largest number of letters a day with which a player can bring guests from the whole realm.
    /// </summary>
    public const int MaxLettersToRealm = 100;

    /// <summary>The largest number of letters a day with which a player can bring guests from their region.</summary>
    public const int MaxLettersToRegion = 20;

    /// <summary>
    /// Returns how many more letters the player can send for free today, to bring guests to the pub. If there is a
    /// daily limit, paid letters use it up, too.
    /// </summary>
    /// <param name="dailyLimit">The daily limit, or 0 for none.</param>
    public static int FreeLetters(int freePerDay, int sentFree, int dailyLimit, int sent) =>
        Math.Min(freePerDay - sentFree, dailyLimit > 0 ? dailyLimit - sent : freePerDay);

    /// <summary>Returns whether another letter can be sent today. A limit of 0 allows any number of letters.</summary>
    /// <param name="limitOfPlace">The limit for all letters to the same place, such as the region.</param>
    public static bool CanSendLetter(int dailyLimit, int sent, int limitOfPlace, int sentToPlace) =>
        (dailyLimit <= 0 || sent < dailyLimit) && (limitOfPlace <= 0 || sentToPlace < limitOfPlace);

    // ---------- fresh guests

    /// <summary>
    /// Returns how the player pays for the next fresh guests: the first ones of a day are free, the next ones cost
    /// copper, all others silver.
    /// </summary>
    /// <param name="times">How often the player has had fresh guests today.</param>
    /// <param name="setting">Reads a number from the game's settings.</param>
    public static FreshGuestsPrice PriceOfFreshGuests(int times, Func<string, int> setting)
    {
        var free = setting("FreshFree");
        if (times < free)
            return FreshGuestsPrice.Free;
        return times < free + setting("FreshCopper") ? FreshGuestsPrice.Copper : FreshGuestsPrice.Silver;
    }

    /// <summary>Returns how much copper or silver fresh guests cost.</summary>
    /// <param name="setting">Reads a number from the game's settings.</param>
    public static int AmountOf(FreshGuestsPrice price, Func<string, int> setting) =>
        price switch
        {
            FreshGuestsPrice.Copper => setting("CopperCost"),
            FreshGuestsPrice.SilverForCopper => setting("SilverCount"),
            FreshGuestsPrice.Silver => setting("FreshSilver"),
            _ => 0,
        };

    /// <summary>
    /// Returns whether a guest joins for free. Only the player's very first guests do, until one of them has joined.
    /// </summary>
    /// <param name="topics">The ids of what the player can say to the guest, separated by semicolons.</param>
    public static bool JoinsForFree(string topics) => topics.Split(';').Contains($"{Oath}");
}
