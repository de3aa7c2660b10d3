namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Gifts for subscribers of a partner service. One row of the file contains both the general terms and the gifts of
/// each level.
/// </summary>
public sealed class DBlueJewelModuleSer : XmlSerializer<DBlueJewelModuleInfo>, ITableFile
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

    // ---------- not in use

    public DBlueJewelModuleInfo? GetByNewHandAwardId(string newhandawardid) =>
        mArrays.First(newhandawardid, static (row, key) => row.NewHandAwardId == key);

    public DBlueJewelModuleInfo? GetByNewHandAwardIdForQQ(string newhandawardidforqq) =>
        mArrays.First(newhandawardidforqq, static (row, key) => row.NewHandAwardIdForQQ == key);

    public DBlueJewelModuleInfo? GetByEverydayIdForQQ(string everydayidforqq) =>
        mArrays.First(everydayidforqq, static (row, key) => row.EverydayIdForQQ == key);
}

public sealed class DBlueJewelModuleInfo(XMLNode row) : DInfoBase
{
    public string NewHandAwardId { get; } = Text(row, "@NewHandAwardId");
    public string NewHandAwardIdForQQ { get; } = Text(row, "@NewHandAwardIdForQQ");
    public string EverydayIdForQQ { get; } = Text(row, "@EverydayIdForQQ");
    public List<IS_ItemInfo> PlayerLevelGift { get; } = ParseListII<IS_ItemInfo>(Text(row, "@PlayerLevelGift"), ',');
    public List<II_ItemInfo> PlayerLevelGiftForQQ { get; } =
        ParseListII<II_ItemInfo>(Text(row, "@PlayerLevelGiftForQQ"), ',');
}

public sealed class BJGiftInfo(XMLNode row) : DInfoBase
{
    public int BJLevel { get; } = Int(row, "@BJLevel");
    public string NormalId { get; } = Text(row, "@NormalId");
    public string LuxuryId { get; } = Text(row, "@LuxuryId");
    public string YearCardId { get; } = Text(row, "@YearCardId");
    public string Config { get; } = Text(row, "@Config");
    public int ReloadProp { get; } = Int(row, "@ReloadProp");
    public int ReloadRec { get; } = Int(row, "@ReloadRec");
}
