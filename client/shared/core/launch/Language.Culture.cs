using System.Globalization;

namespace Ordovan.Launch;

public static partial class Language
{
    enum Percent { Apart = 0, Behind = 1, Before = 2 }
    const string Space = "\u00A0";

    /// <summary>The system's own tables are left out of the program, so that it reads the same on each.</summary>
    static readonly Dictionary<LanguageType, CultureInfo> cultures = new()
    {
        [LanguageType.English] = Writes(".", ",", Percent.Behind, "yyyy-MM-dd"),
        [LanguageType.China] = Writes(".", ",", Percent.Behind, "yyyy-MM-dd"),
        [LanguageType.ChinaZh_Hant] = Writes(".", ",", Percent.Behind, "yyyy/MM/dd"),
        [LanguageType.Japan] = Writes(".", ",", Percent.Behind, "yyyy/MM/dd"),
        [LanguageType.Russia] = Writes(",", Space, Percent.Apart, "dd.MM.yyyy"),
        [LanguageType.Spain] = Writes(",", ".", Percent.Apart, "dd/MM/yyyy"),
        [LanguageType.France] = Writes(",", Space, Percent.Apart, "dd/MM/yyyy"),
        [LanguageType.Germany] = Writes(",", ".", Percent.Apart, "dd.MM.yyyy"),
        [LanguageType.Turkey] = Writes(",", ".", Percent.Before, "dd.MM.yyyy"),
        [LanguageType.Portugal] = Writes(",", ".", Percent.Behind, "dd/MM/yyyy"),
        [LanguageType.Persian] = Writes(".", ",", Percent.Behind, "yyyy/MM/dd"),
    };

    /// <summary>How the player's language writes numbers and dates. What machines read stays in the invariant culture.</summary>
    public static CultureInfo Culture => cultures.GetValueOrDefault(LanguageVersion) ?? cultures[defaultLanguage];

    /// <summary>Large amounts are told in ten thousands, not in thousands.</summary>
    public static bool CountsInTenThousands => LanguageVersion is LanguageType.China or LanguageType.ChinaZh_Hant or LanguageType.Japan;

    /// <param name="share">1 for all of it.</param>
    public static string PercentOf(double share, int decimals = 0) => share.ToString("P" + decimals, Culture);

    /// <summary>The calendar of the player's language.</summary>
    public static string DateOf(DateTime time)
    {
        if (LanguageVersion == LanguageType.Persian)
        {
            var calendar = new PersianCalendar();
            return string.Create(CultureInfo.InvariantCulture, $"{calendar.GetYear(time):0000}/{calendar.GetMonth(time):00}/{calendar.GetDayOfMonth(time):00}");
        }
        return time.ToString(Culture.DateTimeFormat.ShortDatePattern, CultureInfo.InvariantCulture);
    }

    static CultureInfo Writes(string decimals, string thousands, Percent percent, string date)
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        var numbers = culture.NumberFormat;
        (numbers.NumberDecimalSeparator, numbers.PercentDecimalSeparator) = (decimals, decimals);
        (numbers.NumberGroupSeparator, numbers.PercentGroupSeparator) = (thousands, thousands);
        (numbers.PercentPositivePattern, numbers.PercentNegativePattern) = ((int)percent, (int)percent);
        culture.DateTimeFormat.ShortDatePattern = date;
        return CultureInfo.ReadOnly(culture);
    }
}
