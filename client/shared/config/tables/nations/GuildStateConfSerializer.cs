using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The ranks of alliances, most of which are nations, with the requirements of each.</summary>
public sealed class GuildStateConfSerializer : Serializer<GuildStateConfInfo>, ITableFile
{
    public static string FileName => "GuildStateConf";

    Dictionary<int, GuildStateConfInfo>? byGuildState;

    /// <summary>Not in use: the number of rows, which is one more than there are ranks.</summary>
    public int Count => mArrays?.Length ?? 0;

    /// <summary>Not in use: returns the row at this position in the table, from 0.</summary>
    public GuildStateConfInfo? GetDetailInfo(int index) => mArrays.At(index);

    public GuildStateConfInfo? GetGuildStateConfInfoByState(int State) =>
        mArrays.Find(ref byGuildState, State, static row => row.GuildState);
}

/// <summary>The requirements and advantages of one rank.</summary>
[MemoryPackable]
public sealed partial class GuildStateConfInfo
{
    public int ID { get; set; }

    /// <summary>The era from which alliances can reach this rank.</summary>
    public int OpenEra { get; set; }

    /// <summary>The level that the alliance needs to reach this rank.</summary>
    public int GuildLevel { get; set; }

    /// <summary>Whether the famous cities must be next to each other. The table has no such column.</summary>
    public int UpgradeNextToLimit { get; set; }

    /// <summary>How many famous cities the alliance needs to reach this rank.</summary>
    public int UpgradeFamousCityCount { get; set; }

    /// <summary>The number of the rank, as in the enum GuildLevel.</summary>
    public int GuildState { get; set; }

    /// <summary>
    /// 1 if an alliance can only reach this rank while no other alliance from its region has more famous cities.
    /// </summary>
    public int RankLimit { get; set; }

    /// <summary>The alliances that must have been beaten, by their rank.</summary>
    public UpgradeAttckGuild? UpgradeAttckGuild { get; set; }

    /// <summary>How many famous cities the nation needs to stay at this rank.</summary>
    public int DowngradeFamousCityCount { get; set; }

    /// <summary>How many more members the alliance can have at this rank than its level allows.</summary>
    public int GuildMemberAdd { get; set; }
    public string Desc { get; set; } = "";
    public string Icon { get; set; } = "";

    /// <summary>The effect of this rank on all members: a row of the table EffectType.</summary>
    public string PlayerEffect { get; set; } = "";

    /// <summary>How many famous cities of this or a higher level the alliance needs, written as count:level.</summary>
    public II_ItemInfo? FamousLevelLimit { get; set; }
}

/// <summary>How many alliances of which rank must be defeated, written as rank:count;rank:count.</summary>
[MemoryPackable]
public sealed partial class UpgradeAttckGuild : CustomItemInfo
{
    /// <summary>Not in use: the id of the condition.</summary>
    public int ID { get; set; }

    /// <summary>The number of alliances to beat, for each rank.</summary>
    public List<UpgradeGuildItemInfo> List { get; set; } = [];

    public override void SetValue(string? strValue) => SetItem(strValue);

    public void SetItem(string? table) =>
        List = [
            .. (table?.Split(';', StringSplitOptions.RemoveEmptyEntries) ?? []).Select(text => new UpgradeGuildItemInfo(
                text
            )),
        ];

    // ---------- not in use

    public bool HasItem() => List.Count > 0;
}

/// <summary>How many alliances of one rank must be beaten, written as rank:count.</summary>
[MemoryPackable]
public sealed partial class UpgradeGuildItemInfo
{
    /// <summary>How many alliances of this rank must be beaten.</summary>
    public int EliCount { get; set; }

    /// <summary>The rank of the beaten alliances, as in the enum GuildLevel.</summary>
    public int GuildLevel { get; set; }

    [MemoryPackConstructor]
    public UpgradeGuildItemInfo() { }

    public UpgradeGuildItemInfo(string strUpgradeGuildItemInfo)
    {
        if (strUpgradeGuildItemInfo.Split(':') is [var level, var count])
        {
            GuildLevel = Tolerant.Int(level);
            EliCount = Tolerant.Int(count);
        }
    }
}
