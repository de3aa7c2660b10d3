namespace Ordovan.GameLogic.UI;

/// <summary>A row that an item icon can show even when the tables do not know its id.</summary>
public interface IItemRow
{
    string ItemID { get; }
    int ItemCount { get; }
    ItemType itemType { get; }
    string ItemResPath { get; }
    string ItemNameStr { get; }
    int Color { get; }
}

/// <summary>One thing of a reward or a drop, with all that the tables say of it.</summary>
public sealed class AwardItemData : IItemRow, IRowAbout
{
    /// <summary>The part of the reward that it came from.</summary>
    public enum ConditionType { None = 0, Capital = 1, Resource = 2, CardFavor = 3, Item = 4, Hero = 5, Buffer = 6 }

    public ConditionType mConditionType { get; set; }
    public string ItemResPath { get; private set; } = "";
    public string ItemDesc { get; set; } = "";
    public int ItemCount { get; set; }
    public string ItemID { get; set; } = "";
    public string ItemNameStr { get; set; } = "";
    public ItemType itemType { get; set; }
    public string StrID { get; set; } = "";
    /// <summary>Above 0 when it only may come.</summary>
    public float WeightPercent { get; set; }
    /// <summary>No draw brings it now: it comes as a gift, or the player needs no more of it.</summary>
    public bool Missing { get; set; }
    /// <summary>The quality; -1 without one.</summary>
    public int Color { get; set; } = -1;
    /// <summary>For lists: nothing follows it.</summary>
    public bool BeLast { get; set; }
    object IRowAbout.About => (ItemID, ItemNameStr, ItemCount);

    public AwardItemData() { }

    public AwardItemData(string itemID, string nameStr, int color, ItemType type, string resPath, string desc, int count)
    {
        ItemID = itemID;
        ItemNameStr = nameStr;
        Color = color;
        itemType = type;
        ItemDesc = desc;
        ItemCount = count;
        ItemResPath = ConvertResPath(resPath);
    }

    public string ConvertResPath(string resPath) => string.IsNullOrEmpty(ItemNameStr) ? "" : ItemKinds.PictureOf(resPath, ItemNameStr);
}
