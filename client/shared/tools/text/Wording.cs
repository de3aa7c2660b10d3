using System.Globalization;

namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The formats of amounts, prices, levels, places and times, so that they look the same in all panels.
/// </summary>
public static class Wording
{
    const double MaxExactNumber = 1e28;

    /// <summary>Shortens a large amount, for example 13500 to 13.5k.</summary>
    public static string Amount(long amount) => API.Tools.CurrencyToString(amount, force: false);

    /// <summary>Formats the whole amount. Large ones get the thousands separator of the player's language.</summary>
    public static string FullAmount(long amount) =>
        IsLarge(amount) ? amount.ToString("N0", Language.Culture) : amount.ToString(CultureInfo.InvariantCulture);

    /// <summary>Formats a part and its total, for example 3 / 20.</summary>
    public static string PartOf(long part, long total) => $"{FullAmount(part)} / {FullAmount(total)}";

    /// <summary>Formats a number with up to two decimals, without trailing zeros.</summary>
    public static string Decimal(double number) =>
        number.ToString(IsLarge(number) ? "#,0.##" : "0.##", Language.Culture);

    /// <summary>
    /// Returns whether a number needs a thousands separator. Numbers with four digits are easy to read without it.
    /// </summary>
    static bool IsLarge(double number) => Math.Abs(number) >= 10_000;

    /// <summary>
    /// Formats a value before it is inserted into a text. Numbers are treated as amounts, so pass ids and similar
    /// numbers as strings.
    /// </summary>
    public static object? Argument(object? value) =>
        value switch
        {
            int number when IsLarge(number) => FullAmount(number),
            long number when IsLarge(number) => FullAmount(number),
            float number when Math.Abs(number) < MaxExactNumber => Exact((decimal)number),
            double number when Math.Abs(number) < MaxExactNumber => Exact((decimal)number),
            _ => value,
        };

    /// <summary>
    /// Formats a number with its exact digits. Otherwise 0.7 times 100 would become 70.00001 instead of 70.
    /// </summary>
    public static string Exact(decimal number) =>
        number.ToString(IsLarge((double)number) ? "#,0.#######" : "0.#######", Language.Culture);

    /// <summary>Formats a share as a percentage in the player's language.</summary>
    /// <param name="share">The share, where 1 is 100%.</param>
    public static string Share(double share, int decimals = 0) => Language.PercentOf(share, decimals);

    /// <summary>
    /// Formats a percentage in the player's language, with one decimal if it isn't a whole number. Pass 50 for 50%.
    /// </summary>
    public static string Percent(double number)
    {
        var rounded = Math.Round(number, 1);
        return Share(rounded / 100, decimals: rounded % 1 == 0 ? 0 : 1);
    }

    /// <summary>
    /// Makes the links in a text darker. Use this on paper backgrounds, because the usual colour is meant for dark blue
    /// panels.
    /// </summary>
    public static string OnPaper(string text) => text.Replace("#72BD6AFF", "#1E6A35FF");

    /// <summary>Formats an amount per hour.</summary>
    public static string Hourly(long amount) => API.Text.GetUIString("UIRedeploy6", amount);

    /// <summary>
    /// Formats the player's amount and the required one, green if it is enough and red if not. If nothing is required,
    /// only 0 is shown.
    /// </summary>
    public static string Cost(long amount, long needed)
    {
        if (needed <= 0)
            return "0";
        var colorKey = amount < needed ? "StaticsFontColorRed2" : "StaticsFontColorGreen";
        return API.Text.GetUIString(colorKey, $"{Amount(Math.Max(0, amount))} / {Amount(needed)}");
    }

    /// <summary>Formats an amount with its name, for example "300 wood".</summary>
    public static string AmountOf(object amount, string name) => API.Text.GetUIString("UI_Amount", amount, name);

    /// <summary>
    /// Lists the contents of a reward. The amounts are shortened, because with a thousands separator the game would
    /// take them for map positions, for example 12,500.
    /// </summary>
    public static string Reward(string id) =>
        DSerMgr.Ins.GetRewardItemInfoList(id) is { Count: > 0 } items
            ? List(
                items.Select(static item =>
                    API.Text.GetUIString("UI_BuyNum", Amount(item.Count), HeroManager.GetName(item.ItemID))
                )
            )
            : API.Text.GetNameString(id);

    /// <summary>Joins several names with the comma of the player's language.</summary>
    public static string List(IEnumerable<string> names) =>
        names.Aggregate("", static (list, name) =>
            list.Length == 0 ? name : API.Text.GetUIString("UI_List", list, name)
        );

    /// <summary>Returns a name with its level, such as "Castle, level 5".</summary>
    public static string Level(string name, object level) => API.Text.GetUIString("ui_landinfo_cityname", name, level);

    /// <summary>Describes a place on the map. Plain land has no level, and free land has no owner.</summary>
    public static string Land(string name, string level, string owner) =>
        (level, owner) switch
        {
            ("", "") => name,
            ("", _) => API.Text.GetUIString("UICollectOwned", owner, name),
            (_, "") => Level(name, level),
            _ => API.Text.GetUIString("UICollectName2", owner, name, level), // "{1} of {0}, level {2}"
        };

    /// <summary>
    /// Describes the owners of armies that stand or march together: "Anna × 3" if all three armies are Anna's, or
    /// "Anna + 2" if two armies have joined hers and not all are her own.
    /// </summary>
    /// <param name="lord">The owner who is named.</param>
    /// <param name="lords">The owner of each army, including the named one.</param>
    public static string Armies(string lord, IReadOnlyCollection<string> lords)
    {
        if (lords.Count < 2)
            return lord;
        var areAllTheirs = lords.All(other => other == lord);
        return areAllTheirs ? $"{lord} × {lords.Count}" : $"{lord} + {lords.Count - 1}";
    }

    /// <summary>Returns the text before the brackets, which are different characters in Chinese and Japanese.</summary>
    public static string BeforeBrackets(string text)
    {
        var bracket = text.IndexOfAny(['(', '（']);
        return bracket > 0 ? text[..bracket].TrimEnd() : text;
    }

    /// <summary>Joins a name with information about it, for example "Owls: 120".</summary>
    public static string Labelled(string name, object information) =>
        API.Text.GetUIString("UI_Said", name, information);

    public static string Place(int x, int y) => $"({x},{y})";

    /// <summary>The text for a position that the player doesn't know.</summary>
    public static string HiddenPlace
    {
        get
        {
            var questionMark = API.Text.GetUIString("UI_QuestionMask");
            return $"({questionMark},{questionMark})";
        }
    }

    public static string Place(string name, int x, int y) => $"{name} {Place(x, y)}";

    // ---------- times (the parameter of the first four methods is a server timestamp)

    public static string Day(long seconds) => Language.DateOf(GameTime.ConvertSecsToServerDataTime(seconds));

    /// <summary>Returns the date with hours and minutes, in the server's time.</summary>
    public static string Date(long seconds) => $"{Day(seconds)} {HourAndMinute(seconds)}";

    public static string HourAndMinute(long seconds) => Format(seconds, "HH:mm");

    public static string Clock(long seconds) => Format(seconds, "HH:mm:ss");

    /// <summary>Formats a duration as days and hours, hours and minutes, or minutes.</summary>
    public static string Duration(long seconds) => API.UITools.GetTimeContent2(seconds);

    /// <summary>
    /// Formats the duration of an action that the player may start. Unlike <see cref="Duration"/>, it includes the
    /// seconds if the duration is below an hour.
    /// </summary>
    public static string PreciseDuration(long seconds)
    {
        const int minute = 60;
        const int hour = 60 * minute;
        return seconds < hour && seconds % minute > 0 ? API.Tools.ConvertSecondToDate(seconds) : Duration(seconds);
    }

    /// <summary>
    /// Formats a duration to the minute, even if it is longer than a day. Less than a minute is shown as one minute.
    /// </summary>
    public static string DurationToTheMinute(long seconds)
    {
        var time = TimeSpan.FromSeconds(Math.Max(0, seconds));
        return time switch
        {
            // "{0} d {1} h {2} min"
            { Days: > 0 } => API.Text.GetUIString("TimeType9", time.Days, time.Hours, time.Minutes),
            { Hours: > 0 } => API.Text.GetUIString("TimeType6", time.Hours, time.Minutes), // "{0} h {1} min"
            _ => API.Text.GetUIString("TimeType7", Math.Max(1, time.Minutes)), // "{0} min"
        };
    }

    static string Format(long seconds, string form) =>
        GameTime.ConvertSecsToServerDataTime(seconds).ToString(form, CultureInfo.InvariantCulture);
}
