using System.Globalization;

namespace Ordovan.Launch;

public static partial class Language
{
    /// <summary>The position of the percent sign.</summary>
    enum Percent
    {
        /// <summary>Behind the number, with a space: 5 %.</summary>
        Apart = 0,

        /// <summary>Directly behind the number: 5%.</summary>
        Behind = 1,

        /// <summary>Before the number: %5.</summary>
        Before = 2,
    }

    const string NonBreakingSpace = "\u00A0";

    /// <summary>
    /// How each language formats numbers and dates. The program doesn't include the system's culture data, so that
    /// texts look the same on every computer.
    /// </summary>
    static readonly Dictionary<LanguageType, CultureInfo> cultures = new()
    {
        [LanguageType.English] = CreateCulture(".", ",", Percent.Behind, "yyyy-MM-dd"),
        [LanguageType.China] = CreateCulture(".", ",", Percent.Behind, "yyyy-MM-dd"),
        [LanguageType.ChinaZh_Hant] = CreateCulture(".", ",", Percent.Behind, "yyyy/MM/dd"),
        [LanguageType.Japan] = CreateCulture(".", ",", Percent.Behind, "yyyy/MM/dd"),
        [LanguageType.Russia] = CreateCulture(",", NonBreakingSpace, Percent.Apart, "dd.MM.yyyy"),
        [LanguageType.Spain] = CreateCulture(",", ".", Percent.Apart, "dd/MM/yyyy"),
        [LanguageType.France] = CreateCulture(",", NonBreakingSpace, Percent.Apart, "dd/MM/yyyy"),
        [LanguageType.Germany] = CreateCulture(",", ".", Percent.Apart, "dd.MM.yyyy"),
        [LanguageType.Turkey] = CreateCulture(",", ".", Percent.Before, "dd.MM.yyyy"),
        [LanguageType.Portugal] = CreateCulture(",", ".", Percent.Behind, "dd/MM/yyyy"),
        [LanguageType.Persian] = CreateCulture(".", ",", Percent.Behind, "yyyy/MM/dd"),
    };

    /// <summary>
    /// The number and date format of the player's language. For data that programs read, use the invariant culture
    /// instead.
    /// </summary>
    public static CultureInfo Culture => cultures.GetValueOrDefault(LanguageVersion) ?? cultures[defaultLanguage];

    /// <summary>Whether the language groups large amounts by ten thousands instead of thousands.</summary>
    public static bool CountsInTenThousands =>
        LanguageVersion is LanguageType.China or LanguageType.ChinaZh_Hant or LanguageType.Japan;

    /// <summary>Formats a share as a percentage in the player's language.</summary>
    /// <param name="share">The share, where 1 is 100%.</param>
    public static string PercentOf(double share, int decimals = 0) => share.ToString("P" + decimals, Culture);

    /// <summary>Formats a date in the calendar of the player's language.</summary>
    public static string DateOf(DateTime time)
    {
        if (LanguageVersion == LanguageType.Persian)
        {
            var calendar = new PersianCalendar();
            return string.Create(
                CultureInfo.InvariantCulture,
                $"{calendar.GetYear(time):0000}/{calendar.GetMonth(time):00}/{calendar.GetDayOfMonth(time):00}"
            );
        }
        return time.ToString(Culture.DateTimeFormat.ShortDatePattern, CultureInfo.InvariantCulture);
    }

    static CultureInfo CreateCulture(string decimals, string thousands, Percent percent, string date)
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        var numbers = culture.NumberFormat;
        numbers.NumberDecimalSeparator = decimals;
        numbers.PercentDecimalSeparator = decimals;
        numbers.NumberGroupSeparator = thousands;
        numbers.PercentGroupSeparator = thousands;
        numbers.PercentPositivePattern = (int)percent;
        numbers.PercentNegativePattern = (int)percent;
        culture.DateTimeFormat.ShortDatePattern = date;
        return CultureInfo.ReadOnly(culture);
    }
}
