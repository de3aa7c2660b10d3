using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DItemGroupSerializer"/>.</summary>
public sealed class ItemGroupConfSerializer : Serializer<ItemGroupConfInfo>, ITableFile
{
    public static string FileName => "ItemGroupConf";

    // ---------- not in use

    Dictionary<int, ItemGroupConfInfo>? byItemGroupID;

    public ItemGroupConfInfo? GetByItemGroupID(int itemGroupID) =>
        mArrays.Find(ref byItemGroupID, itemGroupID, static row => row.ItemGroupID);
}

[MemoryPackable]
public sealed partial class ItemGroupConfInfo
{
    public int ID { get; set; }

    /// <summary>The number by which drops refer to the group.</summary>
    public int ItemGroupID { get; set; }

    /// <summary>The guaranteed items, written as kind:id:amount;kind:id:amount.</summary>
    public string PrimaryItems { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string AffilateItems { get; set; } = "";

    public enum ItemType
    {
        Res,
        Currency,
        Goods,
        Redif,
    }

    public enum ItemSubType
    {
        None = -1,
        RoleExp,
        Crop,
        Wood,
        Metal,
        Stone,
        Hero,
        Build,
        Copper,
        Buff,
        GuildExp,
        Silver,
        InfantryRedif,
        CavalryRedif,
        ArcherRedif,
    }

    public class PrimaryItem
    {
        /// <summary>The kind of the item.</summary>
        public ItemType itemType { get; set; }

        /// <summary>The kind of resource, currency or reserves. None for other items.</summary>
        public ItemSubType itemSubType { get; set; }

        /// <summary>The id of the item, hero, reserves, resource or currency.</summary>
        public string itemSubTypeStr { get; set; } = "";

        /// <summary>The amount that the player gets.</summary>
        public int rewardAmount { get; set; }
    }

    public sealed class AffilateItem : PrimaryItem
    {
        /// <summary>How likely the player gets the item, relative to the other possible ones.</summary>
        public int rewardAmountPercent { get; set; }
    }

    public static ItemSubType GetItemSubType(string? rewardType) =>
        rewardType switch
        {
            "Copper" => ItemSubType.Copper,
            "Silver" => ItemSubType.Silver,
            "ResCrop" => ItemSubType.Crop,
            "ResWood" => ItemSubType.Wood,
            "ResMetal" => ItemSubType.Metal,
            "ResStone" => ItemSubType.Stone,
            "CityResInfantry" => ItemSubType.InfantryRedif,
            "CityResCavalry" => ItemSubType.CavalryRedif,
            "CityResArcher" => ItemSubType.ArcherRedif,
            _ => ItemSubType.None,
        };

    // ---------- not in use

    static void Fill(PrimaryItem item, string[] parts)
    {
        item.itemType = (ItemType)Tolerant.Int(parts[0]);
        item.itemSubType = GetItemSubType(parts[1]);
        item.itemSubTypeStr = parts[1];
        item.rewardAmount = Tolerant.Int(parts[2]);
    }

    /// <summary>
    /// Parses kind:name:amount. An empty text changes nothing. With any other format the item keeps its defaults.
    /// </summary>
    public static void ParsePrimary(string? strPrimaryItems, ref PrimaryItem? primaryItem)
    {
        if (string.IsNullOrEmpty(strPrimaryItems))
            return;
        primaryItem ??= new();
        if (strPrimaryItems.Split(':') is { Length: 3 } parts)
            Fill(primaryItem, parts);
    }

    /// <summary>Parses kind:name:amount:percent.</summary>
    public static void ParseAffilate(string? strAffilateItems, ref AffilateItem? affilateItem)
    {
        if (string.IsNullOrEmpty(strAffilateItems))
            return;
        affilateItem ??= new();
        if (strAffilateItems.Split(':') is not { Length: 4 } parts)
            return;
        Fill(affilateItem, parts);
        affilateItem.rewardAmountPercent = Tolerant.Int(parts[3]);
    }
}
