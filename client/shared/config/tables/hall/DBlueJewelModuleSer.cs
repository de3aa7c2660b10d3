namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The gifts of a partner's game hall. One row of the file contains both those that don't depend on the level of
/// membership, and the daily gifts for each level.
/// </summary>
public sealed partial class DBlueJewelModuleSer : XmlSerializer<DBlueJewelModuleInfo>, ITableFile
{
    public static string FileName => GetXMLName("BlueJewelModule");

    BJGiftInfo[]? mBJArrays;

    protected override DBlueJewelModuleInfo Read(XMLNode row) => new(row);

    public override void OnLogicExportXml(int iMaxRows, int iRow, XMLNode table)
    {
        foreach (var terms in table.GetNodeList("Base") ?? [])
            Append(Read(terms));
        if (table.GetNodeList("BJGiftInfo") is [var levels, ..])
            mBJArrays = [.. (levels.GetNodeList("Item") ?? []).Select(static gift => new BJGiftInfo(gift))];
    }

    public DBlueJewelModuleInfo[]? GetData() => mArrays;

    public BJGiftInfo[]? GetBJLevelReward() => mArrays is { Length: > 0 } ? mBJArrays : null;
}

/// <summary>The gifts of the game hall that don't depend on the level of membership.</summary>
public sealed class DBlueJewelModuleInfo(XMLNode row) : DInfoBase
{
    /// <summary>The welcome gift for members of the partner's game hall, as an id in the table Reward.</summary>
    public string NewHandAwardId { get; } = Text(row, "@NewHandAwardId");

    /// <summary>The welcome gift for all players of the partner's game hall, as an id in the table Reward.</summary>
    public string NewHandAwardIdForQQ { get; } = Text(row, "@NewHandAwardIdForQQ");

    /// <summary>The daily gift for all players of the partner's game hall, as an id in the table Reward.</summary>
    public string EverydayIdForQQ { get; } = Text(row, "@EverydayIdForQQ");

    /// <summary>The gifts for members of the partner's game hall, as the player's level and the reward.</summary>
    public List<IS_ItemInfo> PlayerLevelGift { get; } = ParseListII<IS_ItemInfo>(Text(row, "@PlayerLevelGift"), ',');

    /// <summary>The gifts for all players of the partner's game hall who reach a level, as level and reward.</summary>
    public List<II_ItemInfo> PlayerLevelGiftForQQ { get; } =
        ParseListII<II_ItemInfo>(Text(row, "@PlayerLevelGiftForQQ"), ',');
}

/// <summary>The daily gifts of the game hall for one level of membership.</summary>
public sealed class BJGiftInfo(XMLNode row) : DInfoBase
{
    /// <summary>The level of the membership in the partner's game hall.</summary>
    public int BJLevel { get; } = Int(row, "@BJLevel");

    /// <summary>The daily gift for game hall members of this level, as an id in the table Reward.</summary>
    public string NormalId { get; } = Text(row, "@NormalId");

    /// <summary>The additional daily gift for luxury members of the game hall, as an id in the table Reward.</summary>
    public string LuxuryId { get; } = Text(row, "@LuxuryId");

    /// <summary>The additional daily gift for yearly members of the game hall, as an id in the table Reward.</summary>
    public string YearCardId { get; } = Text(row, "@YearCardId");

    // ---------- not in use: the table has no such columns

    public string Config { get; } = Text(row, "@Config");
    public int ReloadProp { get; } = Int(row, "@ReloadProp");
    public int ReloadRec { get; } = Int(row, "@ReloadRec");
}
