using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DAllianceBuildSer"/>.</summary>
public sealed class AllianceBuildSerializer : Serializer<AlliancebuildInfo>, ITableFile
{
    public static string FileName => "AllianceBuild";

    /// <summary>All buildings.</summary>
    public AlliancebuildInfo[]? mAllianceBuilds => mArrays;

    // ---------- not in use

    DictionaryEx<int, AlliancebuildInfo>? mAlliancebuildInfoDic;

    public DictionaryEx<int, AlliancebuildInfo> GetDic() =>
        mArrays.Ordered(ref mAlliancebuildInfoDic, static row => row.ID);

    public AlliancebuildInfo? GetAlliancebuildInfo(int mType) => GetDic().GetValueOrDefault(mType);
}

[MemoryPackable]
public sealed partial class AlliancebuildInfo
{
    public int ID { get; set; }

    /// <summary>The text key of the building's name.</summary>
    public string Name { get; set; } = "";

    /// <summary>The name of the building's picture.</summary>
    public string TextureName { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string BuildDesc { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public int GuildLevel { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int BuffProp { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int GuildPostion { get; set; }

    /// <summary>The lowest number of soldiers in an army that works on the building.</summary>
    public int ArmySoliders { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int GridLevel { get; set; }

    /// <summary>The text key of the message that the building needs other land.</summary>
    public string NeedRes { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public int NeedResType { get; set; }
    public bool CanLevelUp { get; set; }

    /// <summary>The text key of how many of these buildings the alliance can have.</summary>
    public string Condition { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string Consume { get; set; } = "";

    /// <summary>The visual effect on the map while armies work on the building.</summary>
    public string EffectID { get; set; } = "";

    /// <summary>Not in use: whether the alliance can build it now.</summary>
    public bool CanBuild { get; set; } = true;
}
