using System.Text;
using System.Text.RegularExpressions;

namespace Ordovan.GameLogic.Manager;

/// <summary>
/// All texts that players see, by key, in the client's language, and also the constants of the game. A key without a
/// text is returned as it is, so that panels show which text is missing. The texts are in several folders below
/// content/texts, and most folders have their own method here: GetUIString reads UiString, GetSysString reads
/// SystemString.
/// </summary>
public sealed partial class TextManager
{
    /// <summary>The non-breaking space.</summary>
    const char NonBreakingSpace = '\u00A0';

    readonly TextTable mNameStringDict = new();
    readonly TextTable mRegionStringDict = new();
    readonly TextTable mUIStringDict = new();
    readonly TextTable mSystemStringDict = new();
    readonly TextTable TaskStringDict = new();
    readonly TextTable mBuffStringDict = new();

    // Not in use: nothing loads texts into these two tables.
    readonly TextTable mItemNameStringDict = new();
    readonly TextTable mDialogStringDict = new();
    readonly List<string> mFilterWords = [];
    GameConfigSerializer? mGameConfigSerializer;

    /// <summary>The words that names and messages must not contain.</summary>
    public List<string> FilterList => mFilterWords;

    public void Init(ConfigLoader loader)
    {
        AddTexts(loader, mSystemStringDict, "SystemString");
        AddTexts(loader, mUIStringDict, "UiString");
        loader.AddCall(LoadGameConfig);
        AddTexts(loader, mNameStringDict, "NameString");
        AddTexts(loader, mBuffStringDict, "BuffString");
        AddTexts(loader, TaskStringDict, "TaskString");
        AddTexts(loader, mRegionStringDict, "RegionString");
        loader.AddCall(LoadFilterWords);
    }

    public string GetUIString(string key) => JoinTexts(mUIStringDict, key);

    public string GetUIString(string key, params ReadOnlySpan<object?> args)
    {
        var text = Format(mUIStringDict, key, args);
        return IsDuration(key) ? text.Replace(' ', NonBreakingSpace) : text;
    }

    public string GetSysString(string key) => JoinTexts(mSystemStringDict, key);

    public string GetSysString(string key, params ReadOnlySpan<object?> args) => Format(mSystemStringDict, key, args);

    /// <summary>
    /// Returns the text for an error code of a server, the platform or a store. New codes may not have a text yet.
    /// </summary>
    public string GetErrorString(object code) =>
        mSystemStringDict.TryGet($"ErrorCode{code}", out var text)
            ? ConvertDesc(text)
            : GetSysString("ErrorCode_Other", code.ToString());

    public string GetTaskString(string key) => JoinTexts(TaskStringDict, key);

    public string GetTaskString(string key, params ReadOnlySpan<object?> args) => Format(TaskStringDict, key, args);

    public string GetBuffString(string key) => JoinTexts(mBuffStringDict, key);

    public string GetRegionString(string key) => JoinTexts(mRegionStringDict, key);

    /// <summary>Returns the text of a place, or null if it has none.</summary>
    public string? FindRegionString(string key)
    {
        var text = JoinTexts(mRegionStringDict, key);
        return text == key ? null : text;
    }

    /// <summary>Returns the name of the region to which a province belongs.</summary>
    /// <param name="regionId">The id of the province.</param>
    public string GetRegionName(int regionId) => GetRegionNameByID(Realm.RegionOf(regionId));

    /// <summary>Returns the name of a region.</summary>
    /// <param name="regionId">The id of the region itself, not of one of its provinces.</param>
    public string GetRegionNameByID(int regionId) => JoinTexts(mRegionStringDict, PlaceNames.Region(regionId));

    /// <summary>
    /// Returns the name for a key. A key can consist of several parts, separated by "#". A part without a text is kept
    /// as it is.
    /// </summary>
    public string GetNameString(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        if (!key.Contains('#'))
            return JoinTexts(mNameStringDict, key);
        var joined = new StringBuilder();
        foreach (var part in key.Split('#'))
            joined.Append(JoinTexts(mNameStringDict, part));
        return joined.ToString();
    }

    /// <summary>Returns the text from the first table that contains the key, or the key itself if none does.</summary>
    public string GetStringPlus(string key)
    {
        if (string.IsNullOrEmpty(key))
            return key;
        return
            mNameStringDict.TryGet(key, out var text)
            || mUIStringDict.TryGet(key, out text)
            || mSystemStringDict.TryGet(key, out text)
            || mItemNameStringDict.TryGet(key, out text)
            || mRegionStringDict.TryGet(key, out text)
            || TaskStringDict.TryGet(key, out text)
            || mBuffStringDict.TryGet(key, out text)
            ? text
            : key;
    }

    /// <summary>
    /// Returns a text with values filled in. Unlike the overload without values, it only searches the system texts and
    /// then the texts of windows. The server's messages use it, so a key can have one text for them and another for
    /// windows.
    /// </summary>
    public string GetStringPlus(string key, params ReadOnlySpan<object?> args)
    {
        if (string.IsNullOrEmpty(key))
            return key;
        return Format(mSystemStringDict.TryGet(key, out _) ? mSystemStringDict : mUIStringDict, key, args);
    }

    /// <summary>
    /// Returns a constant of the game, or the key itself if it has no value, so that tolerant parsers use their
    /// default.
    /// </summary>
    public string GetGameConfigString(string key) =>
        string.IsNullOrEmpty(key) ? key : mGameConfigSerializer?.GetGameConfigById(key) ?? key;

    /// <summary>Returns a whole number from the constants of the game, or the fallback if it is missing.</summary>
    public int GetGameConfigInt(string key, int fallback = 0) => Tolerant.Int(GetGameConfigString(key), fallback);

    /// <summary>Returns a decimal number from the constants of the game, or the fallback if it is missing.</summary>
    public float GetGameConfigFloat(string key, float fallback = 0) =>
        Tolerant.Float(GetGameConfigString(key), fallback);

    /// <summary>Replaces {pack,position,...} with the value from a city property pack.</summary>
    public string ConvertDesc(string content) =>
        content.Contains('{') ? PackValue().Replace(content, CapText) : content;

    /// <summary>Adds the texts of a file to a table.</summary>
    /// <param name="text">The content of the file.</param>
    public void ReadString(string text, TextTable table) => table.Read(text);

    /// <summary>Adds the lines of a text to a list. Empty lines are skipped, and lines must end with CR LF.</summary>
    public void ReadStringToList(string text, List<string> list) =>
        list.AddRange(text.Split("\r\n", StringSplitOptions.RemoveEmptyEntries));

    public void ClearAllData()
    {
        ReadOnlySpan<TextTable> tables =
        [
            mNameStringDict,
            mRegionStringDict,
            mUIStringDict,
            mSystemStringDict,
            mItemNameStringDict,
            mDialogStringDict,
            TaskStringDict,
            mBuffStringDict,
        ];
        foreach (var table in tables)
            table.Clear();
        mFilterWords.Clear();
        mGameConfigSerializer?.Destroy();
        mGameConfigSerializer = null;
    }

    /// <summary>
    /// Returns whether the text of this key is a duration, such as "3 d 2 h". A line break must not separate its
    /// numbers from their units.
    /// </summary>
    static bool IsDuration(string key) =>
        key.StartsWith("TimeType", StringComparison.Ordinal) || key == "TimeDaysClock";

    /// <summary>
    /// Returns the text of a key. A key can consist of several, separated by "#", whose texts are joined.
    /// </summary>
    string JoinTexts(TextTable table, string key)
    {
        if (string.IsNullOrEmpty(key))
            return key;
        if (!key.Contains('#'))
            return table.TryGet(key, out var text) ? ConvertDesc(text) : key;
        var joined = new StringBuilder();
        foreach (var part in key.Split('#', StringSplitOptions.RemoveEmptyEntries))
            if (table.TryGet(part, out var text))
                joined.Append(ConvertDesc(text));
        return joined.Length == 0 ? key : joined.ToString();
    }

    /// <summary>
    /// Formats a text with arguments. For {0:>} the argument is a text key, and its text is inserted.
    /// </summary>
    string Format(TextTable table, string key, ReadOnlySpan<object?> args)
    {
        if (string.IsNullOrEmpty(key) || !table.TryGet(key, out var text))
            return key;
        if (args.IsEmpty)
            return text;
        var values = args.ToArray();
        for (var i = 0; i < values.Length; i++)
            values[i] = text.Contains($"{{{i}:>", StringComparison.Ordinal)
                ? GetStringPlus(values[i]?.ToString() ?? "")
                : Wording.Argument(values[i]);
        try
        {
            return string.Format(Language.Culture, ConvertDesc(text), values);
        }
        catch (FormatException e)
        {
            LogHelper.LogError(key, "-->", values.Length, "--->", e.Message);
            return "";
        }
    }

    /// <summary>
    /// Returns the value from a city property pack that replaces a placeholder, or an empty text if there is none.
    /// </summary>
    static string CapText(Match match)
    {
        var pack = DSerMgr.Ins.GetCityPropPackInfo(Tolerant.Int(match.Groups[1].Value));
        var index = Tolerant.Int(match.Groups[2].Value) - 1;
        var exists = (uint)index < (uint)(pack.PropList?.Count ?? 0);
        return exists ? Wording.Exact((decimal)pack.PropList![index].PropVaule) : "";
    }

    [GeneratedRegex(@"\{(\d+),(\d+),(\d+)\}")]
    private static partial Regex PackValue();

    void AddTexts(ConfigLoader loader, TextTable table, string name) =>
        loader.AddCall(completed => Helper.Asset.LoadAssetAsync(ResourceDefine.LanguagePath + name, (asset, _, _) =>
            {
                table.Clear();
                if (asset is not TextAsset)
                    LogHelper.LogWarning("Config error , not found ", name, "!");
                // The server may offer a language that has no texts in this build. English is better than showing the
                // keys.
                var texts =
                    asset as TextAsset
                    ?? Helper.Asset.LoadAsset<TextAsset>($"Languages/{Language.defaultLanguage}/Language/{name}");
                if (texts is not null)
                {
                    ReadString(texts.Text, table);
                    Helper.Asset.UnLoadAsset(texts);
                }
                completed();
            }));

    void LoadFilterWords(OnActionCallback completed) =>
        Helper.Asset.LoadAssetAsync(
            LaunchInfo.bInternet ? ResourceDefine.FilterEuropePath : ResourceDefine.FilterAsiaPath,
            (asset, _, _) =>
            {
                mFilterWords.Clear();
                if (asset is TextAsset words)
                {
                    ReadStringToList(words.Text, mFilterWords);
                    Helper.Asset.UnLoadAsset(words);
                }
                else
                    LogHelper.LogWarning("Config error , not found Filter!");
                completed();
            }
        );

    void LoadGameConfig(OnActionCallback completed) =>
        API.Serial.GetSerializerAsync<GameConfigSerializer>(
            (_, table, _) =>
            {
                if (table is GameConfigSerializer config)
                    mGameConfigSerializer = config;
                completed();
            }
        );

    // ---------- not in use

    public string GetBuffString(string key, params ReadOnlySpan<object?> args) => Format(mBuffStringDict, key, args);
}
