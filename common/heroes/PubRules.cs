namespace Common;

/// <summary>How a player pays when other guests take the place of those in the pub.</summary>
public enum GuestChangePrice
{
    /// <summary>The player pays nothing, because the first changes of a day are free.</summary>
    Free = 1,

    /// <summary>The player pays in copper.</summary>
    Copper = 2,

    /// <summary>The other guests cost copper, but the player pays in silver, because they lack the copper.</summary>
    SilverForCopper = 3,

    /// <summary>The player pays in silver, because the cheaper changes of the day are used up.</summary>
    Silver = 4,
}

/// <summary>How a player pays for a letter that brings guests to the pub.</summary>
public enum LetterPayment
{
    /// <summary>The player can't send the letter, because it isn't free and can't be bought.</summary>
    None,

    /// <summary>The player pays with a <see cref="PubRules.FreshMap"/>.</summary>
    Map,

    /// <summary>The letter is free.</summary>
    Free,

    /// <summary>The player pays the price from the table "PubCardPackConf".</summary>
    Money,
}

/// <summary>
/// Rules for guests of the pub, whom players can win over. The client shows them, and the server applies them.
/// </summary>
public static class PubRules
{
    // The text keys of refusals.
    public const string LettersLeft = "UIRecruit029"; // "Letters left today: {0}"
    public const string NoFreeLetter = "UIRecruit031"; // "No free rounds left today"

    // The things that a player can say or give to a guest, by their ids in the table "InteractiveType".
    public const int Oath = 1;
    public const int Greet = 2;
    public const int Ale = 3;
    public const int Feast = 4;
    public const int Blade = 5;
    public const int Debt = 6;
    public const int Dice = 7;
    public const int Errand = 8;

    /// <summary>The number of guests who fit at the table.</summary>
    public const int Seats = 5;

    /// <summary>The number of exchanges after which guests leave if they haven't joined the player.</summary>
    public const int ExchangesUntilLeaving = 3;

    // ---------- old friends: great heroes who trust the player a little, and can be invited without a letter

    const long InvitationPause = 15 * ServerDays.Seconds;

    /// <summary>
    /// Returns whether a guest is one of those who can be invited without a letter. They must also be a friend, and
    /// their card must still be useful to the player.
    /// </summary>
    /// <param name="hasEvolved">Whether the player has this hero in a later form. The old one can't be invited any
    /// more.</param>
    public static bool CanBeInvited(Card_Type guest, int quality, bool hasEvolved) =>
        guest == Card_Type.HeroCard && quality >= HeroQuality.Great && !hasEvolved;

    /// <summary>Returns whether a guest already trusts the player a little.</summary>
    public static bool IsFriend(int trust) => trust > 0;

    /// <summary>
    /// Returns the time from which on the player can invite another great hero without a letter, in seconds since 1970.
    /// </summary>
    /// <param name="lastInvitation">When the player last invited such a hero, or 0.</param>
    public static long NextInvitation(long lastInvitation) => lastInvitation + InvitationPause;

    /// <summary>
    /// The item that pays for inviting a great hero without a letter, or for a letter that brings guests from the whole
    /// realm.
    /// </summary>
    public const string FreshMap = "WorldRefreshCard";

    // ---------- letters

    const int MaxLettersToRealm = 100;

    // So far, players can't reach this limit, because the table "PubCardPackConf" allows fewer letters to the region.
    const int MaxLettersToRegion = 20;

    /// <summary>
    /// Returns how many letters a player can send to a place in a day, and how many they have sent today. Both are 0
    /// for places without such a limit.
    /// </summary>
    /// <param name="sentToRealm">How many letters the player has sent to the whole realm today.</param>
    /// <param name="sentToRegion">How many letters the player has sent to the region today.</param>
    public static (int Max, int Sent) LimitOfPlace(CARD_PACK_SOURCE place, int sentToRealm, int sentToRegion) =>
        place switch
        {
            CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE => (MaxLettersToRealm, sentToRealm),
            CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE => (MaxLettersToRegion, sentToRegion),
            _ => (0, 0),
        };

    /// <summary>
    /// Returns how many more letters the player can send for free today, to bring guests to the pub. If there is a
    /// daily limit, paid letters use it up, too.
    /// </summary>
    /// <param name="dailyLimit">The daily limit, or 0 for none.</param>
    public static int FreeLetters(int freePerDay, int sentFree, int dailyLimit, int sent) =>
        Math.Min(freePerDay - sentFree, dailyLimit > 0 ? dailyLimit - sent : freePerDay);

    /// <summary>Returns whether another letter can be sent today. A limit of 0 allows any number of letters.</summary>
    /// <param name="ofPlace">See <see cref="LimitOfPlace"/>.</param>
    public static bool CanSendLetter(int dailyLimit, int sent, (int Max, int Sent) ofPlace) =>
        (dailyLimit <= 0 || sent < dailyLimit) && (ofPlace.Max <= 0 || ofPlace.Sent < ofPlace.Max);

    /// <summary>
    /// Returns how the player pays for a letter. Maps are only for letters to the whole realm, and are used up first.
    /// </summary>
    /// <param name="canBuy">Whether letters of this kind can be bought for money.</param>
    public static LetterPayment PaymentFor(CARD_PACK_SOURCE place, int maps, bool isFree, bool canBuy)
    {
        if (place == CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE && maps > 0)
            return LetterPayment.Map;
        if (isFree)
            return LetterPayment.Free;
        return canBuy ? LetterPayment.Money : LetterPayment.None;
    }

    // ---------- other guests instead of those at the table

    /// <summary>
    /// Returns whether the player can change the guests at the table. They can't as long as a guest would join for
    /// free.
    /// </summary>
    /// <param name="topics">What the player can say to each of the guests, for <see cref="ReadTopics"/>.</param>
    public static bool CanChangeGuests(List<string> topics) => topics.Count > 0 && !topics.Exists(JoinsForFree);

    /// <summary>
    /// Returns how the player pays for the next change of guests: the first ones of a day are free, the next ones cost
    /// copper, all others silver.
    /// </summary>
    /// <param name="times">How often the player has changed the guests today.</param>
    /// <param name="setting">Reads a number from the game's settings.</param>
    public static GuestChangePrice PriceOfGuestChange(int times, Func<string, int> setting)
    {
        var free = setting("FreshFree");
        if (times < free)
            return GuestChangePrice.Free;
        return times < free + setting("FreshCopper") ? GuestChangePrice.Copper : GuestChangePrice.Silver;
    }

    /// <summary>Returns how much copper or silver the other guests cost.</summary>
    /// <param name="setting">Reads a number from the game's settings.</param>
    public static int AmountOf(GuestChangePrice price, Func<string, int> setting) =>
        price switch
        {
            GuestChangePrice.Copper => setting("CopperCost"),
            GuestChangePrice.SilverForCopper => setting("SilverCount"),
            GuestChangePrice.Silver => setting("FreshSilver"),
            _ => 0,
        };

    // ---------- topics: what the player can say or give to a guest

    /// <summary>Reads a list of topics, whose ids are separated by semicolons.</summary>
    public static List<int> ReadTopics(string topics) =>
        [.. topics.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static id => Numbers.Read(id))];

    public static string WriteTopics(IEnumerable<int> topics) => string.Join(';', topics);

    /// <summary>
    /// Returns whether a guest joins for free. Only the player's very first guests do, until one of them has joined.
    /// </summary>
    /// <param name="topics">What the player can say to the guest, for <see cref="ReadTopics"/>.</param>
    public static bool JoinsForFree(string topics) => ReadTopics(topics).Contains(Oath);
}
