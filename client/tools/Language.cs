/*
 * Holds the language of the game, which starts as English and can be set only from inside the
 * class.
 */
namespace Ordovan.Launch.Utils;

public enum LanguageType
{
    China, English, Russia, NorthAmerica, Thailand, ChinaZh_Hant, Korea, Japan, Indonesia, Vietnam, Spain, France, Germany, Arab, Turkey, Portugal, Persian,
}

public static class Language
{
    /// <summary>
    /// Without the initializer this would be China, the enum's zero value.
    /// </summary>
    public static LanguageType LanguageVersion { get; private set; } = LanguageType.English;

    public static void Init() { }
    /// <summary>Takes the system's language when the update server offers it.</summary>
    public static void CorrectLanguageType(IReadOnlyDictionary<int, string> offered) { }
}
