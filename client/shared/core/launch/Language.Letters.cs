namespace Ordovan.Launch;

public static partial class Language
{
    /// <summary>Its lines begin at the right.</summary>
    public static bool BeginsRight => LanguageVersion is LanguageType.Arab or LanguageType.Persian;

    /// <summary>Texts show them by themselves, pictures of digits don't.</summary>
    public static bool HasOwnDigits => LanguageVersion == LanguageType.Persian;

    /// <summary>The code by which fonts know the shapes of a language's letters.</summary>
    static string LettersOf(LanguageType type) => type switch
    {
        LanguageType.China => "zh-Hans",
        LanguageType.ChinaZh_Hant => "zh-Hant",
        LanguageType.Japan => "ja",
        LanguageType.Persian => "fa",
        _ => GetShortLanguage(type),
    };
}
