using System.Globalization;

namespace Ordovan.GameLogic.Manager;

/// <summary>How amounts, prices, levels, places and times read: the same in every window.</summary>
public static class Wording
{
    const double LongestDecimal = 1e28;

    /// <summary>Short from a thousand on, such as 13.5k.</summary>
    public static string Amount(long amount) => API.Tools.CurrencyToString(amount, false);

    /// <summary>In full. Large ones have the player's mark between the thousands.</summary>
    public static string Whole(long amount) => IsLarge(amount) ? amount.ToString("N0", Language.Culture) : amount.ToString(CultureInfo.InvariantCulture);

    /// <summary>So many out of so many, as in 3 / 20.</summary>
    public static string Of(long some, long all) => $"{Whole(some)} / {Whole(all)}";

    /// <summary>With as many decimals as it has, up to two.</summary>
    public static string Decimal(double number) => number.ToString(IsLarge(number) ? "#,0.##" : "0.##", Language.Culture);

    /// <summary>Four digits are read at a glance: the mark comes with the fifth.</summary>
    static bool IsLarge(double number) => Math.Abs(number) >= 10_000;

    /// <summary>What a text says in the place of this value: all amounts pass here. Numbers that only name something come as a string.</summary>
    public static object? Argument(object? value) => value switch
    {
        int number when IsLarge(number) => Whole(number),
        long number when IsLarge(number) => Whole(number),
        float number when Math.Abs(number) < LongestDecimal => Exact((decimal)number),
        double number when Math.Abs(number) < LongestDecimal => Exact((decimal)number),
        _ => value,
    };

    /// <summary>0.7 times 100 is 70, not 70.00001: with the digits that the number really has.</summary>
    public static string Exact(decimal number) => number.ToString(IsLarge((double)number) ? "#,0.#######" : "0.#######", Language.Culture);

    /// <param name="share">1 for all of it.</param>
    public static string Share(double share, int decimals = 0) => Language.PercentOf(share, decimals);
    /// <param name="number">The one before the sign; a decimal shows when there is one.</param>
    public static string Percent(double number) => Math.Round(number, 1) is var shown && shown % 1 == 0 ? Share(shown / 100) : Share(shown / 100, 1);

    /// <summary>Links are darker there than over the night blue of windows.</summary>
    public static string OnPaper(string text) => text.Replace("#72BD6AFF", "#1E6A35FF");

    /// <summary>What comes each hour.</summary>
    public static string Hourly(long amount) => API.Text.GetUIString("UIRedeploy6", amount);

    /// <summary>What there is, and what it takes: green when that is enough, else red. What takes nothing needs no comparison.</summary>
    public static string Cost(long has, long needed) => needed <= 0 ? "0"
        : API.Text.GetUIString(has < needed ? "StaticsFontColorRed2" : "StaticsFontColorGreen", $"{Amount(Math.Max(0, has))} / {Amount(Math.Max(0, needed))}");

    /// <summary>As "300 wood".</summary>
    public static string Some(object amount, string thing) => API.Text.GetUIString("UI_Amount", amount, thing);

    /// <summary>
    /// What a row of the table of rewards holds. In short: a mark between thousands would make a place of them, as 12,500.
    /// </summary>
    public static string Reward(string id) => DSerMgr.Ins.GetRewardItemInfoList(id) is { Count: > 0 } items
        ? List(items.Select(static item => API.Text.GetUIString("UI_BuyNum", Amount(item.Count), API.Text.GetNameString(item.ItemID))))
        : API.Text.GetNameString(id);

    /// <summary>Several things in a row, with the comma of the player's language between them.</summary>
    public static string List(IEnumerable<string> things) =>
        things.Aggregate("", static (before, thing) => before.Length == 0 ? thing : API.Text.GetUIString("UI_List", before, thing));

    public static string Level(string name, object level) => API.Text.GetUIString("ui_landinfo_cityname", name, level);

    /// <summary>A place of the map: plain land has no level, and free land no owner.</summary>
    public static string Land(string name, string level, string owner) => (level, owner) switch
    {
        ("", "") => name,
        ("", _) => API.Text.GetUIString("UICollectOwned", owner, name),
        (_, "") => Level(name, level),
        _ => API.Text.GetUIString("UICollectName2", owner, name, level),
    };

    /// <summary>Armies that stand or march together: all of one lord, or his and how many more.</summary>
    public static string Armies(string lord, IReadOnlyCollection<string> lords) => lords.Count < 2 ? lord
        : lords.All(other => other == lord) ? $"{lord} × {lords.Count}" : $"{lord} + {lords.Count - 1}";

    /// <summary>Only what stands before the brackets: Chinese and Japanese have their own.</summary>
    public static string BeforeBrackets(string text) => text.IndexOfAny(['(', '（']) is > 0 and var at ? text[..at].TrimEnd() : text;

    /// <summary>A name, and what is said of it.</summary>
    public static string Said(string name, object what) => API.Text.GetUIString("UI_Said", name, what);

    public static string Place(int x, int y) => $"({x},{y})";
    /// <summary>Where nobody knows who lives.</summary>
    public static string HiddenPlace => API.Text.GetUIString("UI_QuestionMask") is var unknown ? $"({unknown},{unknown})" : "";
    public static string Place(string name, int x, int y) => $"{name} {Place(x, y)}";

    /// <param name="seconds">Of the server's clock, as for all that follow.</param>
    public static string Day(long seconds) => Language.DateOf(GameTime.ConvertSecsToServerDataTime(seconds));
    public static string Date(long seconds) => $"{Day(seconds)} {Minute(seconds)}";
    public static string Minute(long seconds) => When(seconds, "HH:mm");
    public static string Clock(long seconds) => When(seconds, "HH:mm:ss");

    /// <summary>How long: days and hours, hours and minutes, or minutes.</summary>
    public static string Span(long seconds) => API.UITools.GetTimeContent2(seconds);
    /// <summary>How long something will take once it begins: two units are enough to plan by.</summary>
    public static string Work(long seconds) => seconds < 3600 && seconds % 60 > 0 ? API.Tools.ConvertSecondToDate(seconds) : Span(seconds);

    static string When(long seconds, string form) => GameTime.ConvertSecsToServerDataTime(seconds).ToString(form, CultureInfo.InvariantCulture);
}
