using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The stages in which an alliance becomes a nation, with the requirements of each.</summary>
public sealed class GuildStateConfSerializer : Serializer<GuildStateConfInfo>, ITableFile
{
    public static string FileName => "GuildStateConf";

    Dictionary<int, GuildStateConfInfo>? byGuildState;

    public int Count => mArrays?.Length ?? 0;

    public GuildStateConfInfo? GetDetailInfo(int index) => mArrays.At(index);

    public GuildStateConfInfo? GetGuildStateConfInfoByState(int State) =>
        mArrays.Find(ref byGuildState, State, static row => row.GuildState);
}

[MemoryPackable]
public sealed partial class GuildStateConfInfo
{
    public int ID { get; set; }
    public int OpenEra { get; set; }
    public int GuildLevel { get; set; }
    public int UpgradeNextToLimit { get; set; }
    public int UpgradeFamousCityCount { get; set; }
    public int GuildState { get; set; }
    public int RankLimit { get; set; }
    public UpgradeAttckGuild? UpgradeAttckGuild { get; set; }
    public int DowngradeFamousCityCount { get; set; }
    public int GuildMemberAdd { get; set; }
    public string Desc { get; set; } = "";
    public string Icon { get; set; } = "";
    public string PlayerEffect { get; set; } = "";
    public II_ItemInfo? FamousLevelLimit { get; set; }
}

/// <summary>How many alliances of which level must be defeated, written as level:count;level:count.</summary>
[MemoryPackable]
public sealed partial class UpgradeAttckGuild : CustomItemInfo
{
    public int ID { get; set; }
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

[MemoryPackable]
public sealed partial class UpgradeGuildItemInfo
{
    public int EliCount { get; set; }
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
