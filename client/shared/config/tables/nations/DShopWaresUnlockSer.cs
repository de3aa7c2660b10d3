namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The additional goods of a nation's shop, by the number of famous cities that the nation holds.</summary>
public sealed partial class DShopWaresUnlockSer : XmlSerializer<DShopWaresUnlockInfo>, ITableFile
{
    public static string FileName => GetXMLName("ShopWaresUnlock");

    protected override DShopWaresUnlockInfo Read(XMLNode row) => new(row);

    /// <summary>
    /// Returns the rows for a type of world. If it has none, those of the latest type before it are used.
    /// </summary>
    public List<DShopWaresUnlockInfo> GetShopWaresUnlockInfoList(int worldType) =>
        mArrays.All(
            WorldTypes.LatestChange((mArrays ?? []).Select(static row => row.WorldType), worldType),
            static (row, world) => row.WorldType == world
        );
}

/// <summary>The additional goods of a nation's shop from a number of famous cities on.</summary>
public sealed class DShopWaresUnlockInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>How many famous cities the nation must hold.</summary>
    public int WonderCount { get; } = Int(row, "@WonderCount");

    /// <summary>The goods that this number of cities unlocks: ids of the table Reward, separated by commas.</summary>
    public string AwardID { get; } = Text(row, "@AwardID");

    /// <summary>The first world type in which the row applies.</summary>
    public int WorldType { get; } = Int(row, "@WorldType");

    // ---------- not in use

    /// <summary>How many more goods are chosen at random for the shop.</summary>
    public int AddPlainShopCount { get; } = Int(row, "@AddPlainShopCount");
}
