using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The game's tunable constants as texts.</summary>
public sealed class GameConfigSerializer : Serializer<GameconfigInfo>, ITableFile
{
    public static string FileName => "GameConfig";

    Dictionary<string, GameconfigInfo>? mGameConfigDic;

    public GameconfigInfo[]? mGameConfigs => mArrays;

    /// <summary>
    /// Returns a constant, or the key itself if there is none, so that tolerant parsers use their default. The last row
    /// of a key applies.
    /// </summary>
    public string GetGameConfigById(string strId) =>
        mArrays.FindLast(ref mGameConfigDic, strId, static row => row.ID) is { Value.Length: > 0 } row
            ? row.Value
            : strId;
}

[MemoryPackable]
public sealed partial class GameconfigInfo
{
    public string ID { get; set; } = "";
    public string Value { get; set; } = "";
}
