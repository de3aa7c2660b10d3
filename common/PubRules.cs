namespace Common;

/// <summary>
/// Rules for guests of the tavern, whom players can win as heroes. The client shows them, and the server applies them.
/// </summary>
public static class PubRules
{
    // What a player can say or give to a guest, by the ids of its table.
    public const int Oath = 1;
    public const int Greet = 2;
    public const int Ale = 3;
    public const int Feast = 4;
    public const int Blade = 5;
    public const int Debt = 6;
    public const int Dice = 7;
    public const int Favour = 8;

    /// <summary>Number of exchanges after which a guest leaves who was not won.</summary>
    public const int Tries = 3;

    /// <summary>
    /// The colour from which on heroes can be invited directly, if they like the player. It is possible once within
    /// <see cref="Pause"/> seconds, for the item <see cref="FreshMap"/> or for the silver that the table "PubStarLevel"
    /// names.
    /// </summary>
    public const int Great = HeroGrades.Great;
    public const long Pause = 15 * ServerDays.Seconds;
    public const string FreshMap = "WorldRefreshCard";

    /// <summary>The maximum number of invitations a day to the whole realm.</summary>
    public const int MostToRealm = 100;

    /// <summary>The maximum number of invitations a day to the provinces.</summary>
    public const int MostToProvinces = 20;

    /// <summary>
    /// Returns how many invitations are still free today. If there is a daily limit, paid ones use it up, too.
    /// </summary>
    /// <param name="most">The daily limit, or 0 for none.</param>
    public static int FreeLetters(int free, int writtenFree, int most, int written) =>
        Math.Min(free - writtenFree, most > 0 ? most - written : free);

    /// <summary>Returns whether another invitation can be sent today. A limit of 0 means none.</summary>
    /// <param name="mostOfAll">The limit for all invitations that are sent the same way.</param>
    public static bool MayWrite(int most, int written, int mostOfAll, int writtenOfAll) =>
        (most <= 0 || written < most) && (mostOfAll <= 0 || writtenOfAll < mostOfAll);

    // How the day's next change of guests is paid: first for free, then with copper (or silver instead), and then with
    // silver.
    public const int FreshForNothing = 1;
    public const int FreshForCopper = 2;
    public const int FreshForCopperInSilver = 3;
    public const int FreshForSilver = 4;

    /// <param name="times">How often the guests were changed today.</param>
    public static int FreshBy(int times, int free, int forCopper) =>
        times < free ? FreshForNothing
        : times < free + forCopper ? FreshForCopper
        : FreshForSilver;

    /// <summary>
    /// Returns whether the guests can be changed. The very first ones stay until one of them has joined the player.
    /// </summary>
    /// <param name="topics">What can be said to a guest, as ids between semicolons.</param>
    public static bool MayChange(string topics) => !topics.Split(';').Contains($"{Oath}");
}
