/*
 * Keeps the AllianceBuild rows in binary form and finds one by ID through the dictionary that
 * GetDic builds from mArrays and holds in a field.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DAllianceBuildSer"/>.</summary>
public sealed class AllianceBuildSerializer : Serializer<AlliancebuildInfo>, ITableFile
{
    public static string FileName => "AllianceBuild";

    public AlliancebuildInfo[]? mAllianceBuilds => mArrays;

    // ---------- not in use

    DictionaryEx<int, AlliancebuildInfo>? mAlliancebuildInfoDic;

    public DictionaryEx<int, AlliancebuildInfo> GetDic() =>
        mArrays.Ordered(ref mAlliancebuildInfoDic, static row => row.ID);

    /// <summary>
    /// mType is matched with row.ID, the key of GetDic; an ID that no row has gives null.
    /// </summary>
    public AlliancebuildInfo? GetAlliancebuildInfo(int mType) => GetDic().GetValueOrDefault(mType);
}

[MemoryPackable]
public sealed partial class AlliancebuildInfo
{
    /// <summary>
    /// MemoryPack stores members in the order of their declaration and without names, so moving or
    /// removing a property here makes existing data unreadable or shifts its values.
    /// </summary>
    public int ID { get; set; }
    public string Name { get; set; } = "";
    public string TextureName { get; set; } = "";
    public string BuildDesc { get; set; } = "";
    public int GuildLevel { get; set; }
    public int BuffProp { get; set; }
    public int GuildPostion { get; set; }
    public int ArmySoliders { get; set; }
    public int GridLevel { get; set; }
    public string NeedRes { get; set; } = "";
    public int NeedResType { get; set; }
    public bool CanLevelUp { get; set; }
    public string Condition { get; set; } = "";
    public string Consume { get; set; } = "";
    public string EffectID { get; set; } = "";

    public bool CanBuild { get; set; } = true;
}
