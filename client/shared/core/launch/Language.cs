namespace Ordovan.Launch;

/// <summary>The client's language, and its codes in other systems.</summary>
public static partial class Language
{
    /// <summary>The languages of the game. Most are named after a country.</summary>
    public enum LanguageType
    {
        /// <summary>Simplified Chinese.</summary>
        China = 0,
        English = 1,
        Russia = 2,
        NorthAmerica = 3,
        Thailand = 4,

        /// <summary>Traditional Chinese.</summary>
        ChinaZh_Hant = 5,
        Korea = 6,
        Japan = 7,
        Indonesia = 8,
        Vietnam = 9,
        Spain = 10,
        France = 11,
        Germany = 12,

        /// <summary>Arabic.</summary>
        Arab = 13,
        Turkey = 14,
        Portugal = 15,
        Persian = 16,
    }

    /// <summary>The preferences key of the player's choice.</summary>
    public const string LanguageKey = "ordv_Language";

    public const LanguageType defaultLanguage = LanguageType.English;

    /// <summary>The languages that have their own texts.</summary>
    public static readonly IReadOnlyList<LanguageType> Languages =
    [
        .. Common.Languages.All.Select(static language => (LanguageType)language.Number),
    ];

    /// <summary>
    /// The language that the game uses now. It differs from <see cref="sysLanguageVersion"/> if the game has no texts
    /// for that one, or if the player has chosen another since the start.
    /// </summary>
    public static LanguageType LanguageVersion
    {
        get;
        set
        {
            field = value;
            Fonts.Language = FontLanguageOf(value);
            Canvases.IsRightToLeft = IsRightToLeft;
        }
    } = defaultLanguage;

    /// <summary>
    /// The language that the player had chosen before this start, or the system's language if they hadn't chosen one,
    /// even if the game has no texts for it. -1 if the system's language couldn't be read.
    /// </summary>
    public static LanguageType sysLanguageVersion { get; set; } = defaultLanguage;

    static Language() => StaticState.OnReset(() => LanguageVersion = sysLanguageVersion = defaultLanguage);

    /// <summary>The languages by their ISO code, without a script or region.</summary>
    static readonly Dictionary<string, LanguageType> locales = new(StringComparer.OrdinalIgnoreCase)
    {
        ["zh"] = LanguageType.China,
        ["en"] = LanguageType.English,
        ["ru"] = LanguageType.Russia,
        ["ja"] = LanguageType.Japan,
        ["ko"] = LanguageType.Korea,
        ["vi"] = LanguageType.Vietnam,
        ["th"] = LanguageType.Thailand,
        ["id"] = LanguageType.Indonesia,
        ["es"] = LanguageType.Spain,
        ["fr"] = LanguageType.France,
        ["de"] = LanguageType.Germany,
        ["tr"] = LanguageType.Turkey,
        ["pt"] = LanguageType.Portugal,
        ["fa"] = LanguageType.Persian,
    };

    /// <summary>
    /// The scripts and regions of a locale that mean traditional Chinese characters, unless it also contains "Hans".
    /// </summary>
    static readonly string[] traditionalRegions = ["Hant", "TW", "HK", "MO"];

    /// <summary>
    /// Returns the number of the language for a locale such as "pt_BR", or of English if the game doesn't know it.
    /// </summary>
    public static int GetAndroidLanguge(string? code) => (int)(OfLocale(code) ?? LanguageType.English);

    /// <summary>
    /// Returns the language for a locale such as "pt_BR", "zh-Hant-HK" or "de", or null if the game doesn't know it.
    /// </summary>
    public static LanguageType? OfLocale(string? code)
    {
        var parts = (code ?? "").Split('_', '-');
        if (!locales.TryGetValue(parts[0], out var language))
            return null;
        return language == LanguageType.China && !parts.Contains("Hans") && parts.Any(traditionalRegions.Contains)
            ? LanguageType.ChinaZh_Hant
            : language;
    }

    /// <summary>
    /// Returns the language itself if the game has texts for it, otherwise English. Despite the name, it isn't a path.
    /// </summary>
    public static LanguageType GetLocalLanguagePath(LanguageType type) =>
        Languages.Contains(type) ? type : LanguageType.English;

    /// <summary>Returns the game's own short code for a language, such as "cn" for Chinese.</summary>
    public static string GetShortLanguage(LanguageType type) =>
        type switch
        {
            LanguageType.China => "cn",
            LanguageType.Russia => "ru",
            LanguageType.Thailand => "th",
            LanguageType.ChinaZh_Hant => "tw",
            LanguageType.Korea => "ko",
            LanguageType.Japan => "jp",
            LanguageType.Indonesia => "id",
            LanguageType.Spain => "es",
            LanguageType.France => "fr",
            LanguageType.Germany => "de",
            LanguageType.Arab => "ar",
            LanguageType.Turkey => "tr",
            LanguageType.Portugal => "pt",
            LanguageType.Persian => "ps",
            _ => "en",
        };

    /// <summary>Returns the language code for the translation service.</summary>
    public static string GetTranslateShortName(LanguageType type) =>
        type switch
        {
            LanguageType.China => "zh-CHS",
            LanguageType.ChinaZh_Hant => "zh-CHT",
            LanguageType.Japan => "ja",
            LanguageType.Persian => "fa",
            _ => GetShortLanguage(type),
        };

    /// <summary>Returns the language's folder on the update server, or an empty text if it has none.</summary>
    public static string GetDownloadCountryName() =>
        LanguageVersion == LanguageType.Arab || Languages.Contains(LanguageVersion)
            ? LanguageVersion.ToString().ToLowerInvariant()
            : "";

    /// <summary>
    /// Switches to the player's saved or system language if the server offers it, even if it has no texts here.
    /// </summary>
    public static void CorrectLanguageType(IReadOnlyDictionary<int, string> map)
    {
        if (map.ContainsKey((int)sysLanguageVersion))
            LanguageVersion = sysLanguageVersion;
    }

    // ---------- not in use

    public static string GetSteamWebApiLanguageCode(string? name) => storeLanguages.GetValueOrDefault(name ?? "", "en");

    public static void SetSDKLanguage(string lan) { }

    static readonly Dictionary<string, string> storeLanguages = new()
    {
        ["english"] = "en",
        ["schinese"] = "zh-CN",
        ["japanese"] = "ja",
        ["tchinese"] = "zh-TW",
        ["russian"] = "ru",
        ["spanish"] = "es",
        ["french"] = "fr",
        ["german"] = "de",
        ["arabic"] = "ar",
        ["turkish"] = "tr",
        ["portuguese"] = "pt",
    };
}
