using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The game's settings that can be changed without programming, as texts.</summary>
public sealed class GameConfigSerializer : Serializer<GameconfigInfo>, ITableFile
{
    public static string FileName => "GameConfig";

    Dictionary<string, GameconfigInfo>? mGameConfigDic;

    /// <summary>All settings.</summary>
    public GameconfigInfo[]? mGameConfigs => mArrays;

    /// <summary>
    /// Returns the value of a setting. If there is none, returns its name, which parsers then replace by their default.
    /// If several rows have the same name, the last one applies.
    /// </summary>
    public string GetGameConfigById(string strId) =>
        mArrays.FindLast(ref mGameConfigDic, strId, static row => row.ID) is { Value.Length: > 0 } row
            ? row.Value
            : strId;
}

/// <summary>A setting of the game, with its value.</summary>
[MemoryPackable]
public sealed partial class GameconfigInfo
{
    public string ID { get; set; } = "";
    public string Value { get; set; } = "";
}
