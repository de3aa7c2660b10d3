namespace Ordovan.GameLogic.UI;

/// <summary>A row that an item icon can show even if the tables of items don't know its id.</summary>
public interface IItemRow
{
    string ItemID { get; }
    int ItemCount { get; }
    ItemType itemType { get; }
    string ItemResPath { get; }
    string ItemNameStr { get; }
    int Color { get; }
}

/// <summary>An item of a reward or drop, with its data from the tables.</summary>
public sealed class AwardItemData : IItemRow, IRowAbout
{
    /// <summary>The part of the reward that the item comes from.</summary>
    public enum ConditionType
    {
        None = 0,

        /// <summary>Money.</summary>
        Capital = 1,
        Resource = 2,

        /// <summary>Heroes whose trust in the player grows. No reward contains any.</summary>
        CardFavor = 3,
        Item = 4,
        Hero = 5,

        /// <summary>A buff.</summary>
        Buffer = 6,
    }

    /// <summary>The <see cref="Color"/> of an item without a quality.</summary>
    public const int NoQuality = -1;

    /// <summary>The part of the reward that the item comes from.</summary>
    public ConditionType mConditionType { get; set; }
    public string ItemResPath { get; private set; } = "";
    public string ItemDesc { get; set; } = "";
    public int ItemCount { get; set; }
    public string ItemID { get; set; } = "";

    /// <summary>The text key of the item's name. For a buff, it is the name itself.</summary>
    public string ItemNameStr { get; set; } = "";
    public ItemType itemType { get; set; }

    /// <summary>
    /// The item's chance on a wheel of fortune, from 0 to 1, or its weight among other drops. 0 or less if it has none.
    /// </summary>
    public float WeightPercent { get; set; }

    /// <summary>
    /// Whether the player can't win the item at the moment, either because it comes as a gift or because they have
    /// enough.
    /// </summary>
    public bool Missing { get; set; }

    /// <summary>The item's quality, or <see cref="NoQuality"/>.</summary>
    public int Color { get; set; } = NoQuality;

    /// <summary>Whether this is the last item of a price, so that no plus sign follows.</summary>
    public bool BeLast { get; set; }

    object IRowAbout.About => (ItemID, ItemNameStr, ItemCount);

    public AwardItemData() { }

    public AwardItemData(
        string itemID,
        string nameStr,
        int color,
        ItemType type,
        string resPath,
        string desc,
        int count
    )
    {
        ItemID = itemID;
        ItemNameStr = nameStr;
        Color = color;
        itemType = type;
        ItemDesc = desc;
        ItemCount = count;
        ItemResPath = ConvertResPath(resPath);
    }

    /// <summary>Returns the path of the item's picture, or an empty string if the item has no name.</summary>
    public string ConvertResPath(string resPath) =>
        string.IsNullOrEmpty(ItemNameStr) ? "" : ItemKinds.GetPicture(resPath, ItemNameStr);

    // ---------- not in use

    /// <summary>The item's id is in <see cref="ItemID"/>.</summary>
    public string StrID { get; set; } = "";
}
