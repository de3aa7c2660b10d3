namespace Ordovan.GameLogic.UI;

/// <summary>
/// An item and its amount, as reward panels show it. Entries without an item id bring their own name and picture.
/// </summary>
public sealed class AwardItemCellData : IRowAbout
{
    /// <summary>The path of the item's picture; empty if the item has an id.</summary>
    public string ItemResPath { get; set; } = "";
    public string ItemDesc { get; set; }

    /// <summary>The amount of the item, or the duration of a bonus in hours.</summary>
    public int ItemCount { get; set; }

    /// <summary>The name of an item without an id.</summary>
    public string ItemName { get; set; } = "";

    /// <summary>The item's id; empty for entries that bring their own name and picture.</summary>
    public string strID { get; set; } = "";
    public ItemType itemType { get; set; }

    public AwardItemCellData(string itemName, ItemType type, string resPath, string desc, int count)
    {
        ItemName = itemName;
        itemType = type;
        ItemDesc = desc;
        ItemCount = count;
        ItemResPath = ConvertResPath(resPath);
    }

    public AwardItemCellData(string strID, int count)
    {
        // Bonuses are in no table of items, so take name, picture and text from the bonus itself. Their amount is a
        // duration in hours.
        if (
            Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(strID) is null
            && API.Buff?.GetBufferInfo(strID) is { } bonus
        )
        {
            ItemName = API.Text.GetBuffString(bonus.Name);
            itemType = ItemType.Buff;
            ItemCount = count;
            ItemDesc = $"{API.Text.GetBuffString(bonus.BuffDes)} ({Wording.Duration(count * TimeSpan.SecondsPerHour)})";
            ItemResPath = ConvertResPath(ResourceDefine.BuffIcon + bonus.BuffIcon);
            return;
        }
        this.strID = strID;
        ItemCount = count;
        itemType = ItemKinds.GetKind(strID);
        ItemDesc = HeroManager.Instance.GetDesc(strID);
    }

    /// <summary>The item's id in the tables, or its name if it has no id.</summary>
    public string Id => strID.Length > 0 ? strID : ItemName;

    object IRowAbout.About => (Id, ItemCount);

    /// <summary>Returns the path of the item's picture. Items found on the map have a folder of their own.</summary>
    public string ConvertResPath(string resPath) => ItemKinds.GetPicture(resPath, ItemName);
}
