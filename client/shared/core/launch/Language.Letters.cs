namespace Ordovan.Launch;

public static partial class Language
{
    /// <summary>Whether the player's language is written from right to left.</summary>
    public static bool IsRightToLeft => LanguageVersion is LanguageType.Arab or LanguageType.Persian;

    /// <summary>
    /// Whether the language has its own digits. Texts show them automatically, but pictures of digits don't.
    /// </summary>
    public static bool HasOwnDigits => LanguageVersion == LanguageType.Persian;

    /// <summary>Returns the language code that fonts need to select the right letter shapes.</summary>
    static string FontLanguageOf(LanguageType type) =>
        type switch
        {
            LanguageType.China => "zh-Hans",
            LanguageType.ChinaZh_Hant => "zh-Hant",
            LanguageType.Japan => "ja",
            LanguageType.Persian => "fa",
            _ => GetShortLanguage(type),
        };
}
