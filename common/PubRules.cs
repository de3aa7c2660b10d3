namespace Common;

/// <summary>How guests of the tavern deal with a lord. Their windows say what the server keeps to.</summary>
public static class PubRules
{
    /// <summary>What one can say to a guest or give him, by the table of it.</summary>
    public const int Oath = 1, Greet = 2, Ale = 3, Feast = 4, Blade = 5, Debt = 6, Dice = 7, Favour = 8;

    /// <summary>After so many exchanges a guest who was not won leaves.</summary>
    public const int Tries = 3;

    /// <summary>
    /// Great heroes who have come to like the player may be invited, one of them in so many seconds, for a fresh map or the silver that
    /// "PubStarLevel" names.
    /// </summary>
    public const int Great = 5;
    public const long Pause = 15 * 86400;
    public const string FreshMap = "WorldRefreshCard";

    /// <summary>So many letters a day go out to the realm, and to the provinces.</summary>
    public const int MostToRealm = 100, MostToProvinces = 20;

    /// <summary>How many letters are still free today. Some may be written only so often a day, and paid ones count too.</summary>
    /// <param name="most">0 for those without a limit.</param>
    public static int FreeLetters(int free, int writtenFree, int most, int written) => Math.Min(free - writtenFree, most > 0 ? most - written : free);

    /// <summary>Whether one more letter may go out today. A limit of 0 is none.</summary>
    /// <param name="mostOfAll">The limit of all letters that go the same way together.</param>
    public static bool MayWrite(int most, int written, int mostOfAll, int writtenOfAll) =>
        (most <= 0 || written < most) && (mostOfAll <= 0 || writtenOfAll < mostOfAll);

    /// <summary>How a day's next change of guests is paid: first for nothing, then for copper, or silver in its place, then for silver.</summary>
    public const int FreshForNothing = 1, FreshForCopper = 2, FreshForCopperInSilver = 3, FreshForSilver = 4;

    /// <param name="times">How often the guests were changed today.</param>
    public static int FreshBy(int times, int free, int forCopper) => times < free ? FreshForNothing : times < free + forCopper ? FreshForCopper
        : FreshForSilver;

    /// <summary>The first guests stay until one of them has joined.</summary>
    /// <param name="topics">What one can say to a guest.</param>
    public static bool MayChange(string topics) => !topics.Split(';').Contains($"{Oath}");
}
