namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The treasure hunts that an alliance can pay for. Each lets treasures appear near the members' cities.
/// </summary>
public sealed class GuildFindTreSerializer : XmlSerializer<GuildFindTreInfo>, IWorldFile
{
    public static string FileName => WorldIndex("GuildFindTre");

    Dictionary<int, GuildFindTreInfo>? byID;

    protected override GuildFindTreInfo Read(XMLNode row) => new(row);

    /// <summary>
    /// Returns the available treasure hunts. Those in new land are left out until new land is switched on.
    /// </summary>
    public List<GuildFindTreInfo> GetDataByType() =>
        mArrays.All(
            API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWLAND),
            static (row, newLand) => newLand || row.IsNewLandOpen != TableFlag.Yes
        );

    public GuildFindTreInfo? GetDataByID(int id) => mArrays.FindLast(ref byID, id, static row => row.ID);
}

/// <summary>A treasure hunt that an alliance can pay for.</summary>
public sealed class GuildFindTreInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public string Name { get; } = Text(row, "@Name");

    /// <summary>1 if the treasure hunt is in new land. The table has no such column.</summary>
    public int IsNewLandOpen { get; } = Int(row, "@IsNewLandOpen");

    /// <summary>The price of the treasure hunt in alliance orders.</summary>
    public int NeedGuildOrder { get; } = Int(row, "@NeedGuildOrder");

    /// <summary>How many famous cities the alliance must hold to start the treasure hunt.</summary>
    public int SCiytCount { get; } = Int(row, "@SCiytCount");

    /// <summary>
    /// Which famous cities count: 0 for all, 1 for those in new land, another number for the rest. The table has no
    /// such column, so all count.
    /// </summary>
    public int ConditionType { get; } = Int(row, "@CondType");

    /// <summary>The text key about where the treasures appear.</summary>
    public string RangeStr { get; } = Text(row, "@Range");

    /// <summary>The text key of the treasure hunt's description.</summary>
    public string DescStr { get; } = Text(row, "@Desc");

    /// <summary>The levels of the treasures that appear.</summary>
    public int[] Finds { get; } =
    [
        .. Text(row, "@Finds")
            .Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static find => Tolerant.Int(find.Split(':')[^1])),
    ];
}
