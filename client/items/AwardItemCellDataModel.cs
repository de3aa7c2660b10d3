using ConditionType = Ordovan.GameLogic.UI.AwardItemData.ConditionType;

namespace Ordovan.GameLogic.UI;

/// <summary>The conversion of rewards, drops and items from their ids into rows for lists.</summary>
public static class AwardItemCellDataModel
{
    /// <summary>Adds the items of the given rewards to the list.</summary>
    /// <param name="combineItemNum">Whether equal items in the whole list become one row.</param>
    public static List<AwardItemData> GetAwardItemCellData(
        List<string>? strAwardList,
        List<AwardItemData>? list,
        bool combineItemNum
    )
    {
        list ??= [];
        if (strAwardList is null || strAwardList.Count == 0)
            return list;
        foreach (var id in strAwardList)
            GetAwardItemCellData(DSerMgr.Ins.GetAwardConfigInfo(id), list);
        if (combineItemNum)
            CombineEqualItems(list);
        return list;
    }

    /// <summary>Adds all items of a reward to the list.</summary>
    public static void GetAwardItemCellData(DRewardInfo? awardConfigInfo, List<AwardItemData>? list)
    {
        if (awardConfigInfo is not { } reward || list is null)
            return;
        Add(reward.Resource, ConditionType.Resource, GetItemConfig);
        Add(reward.CardFavor, ConditionType.CardFavor, GetHeroItem);
        Add(reward.Hero, ConditionType.Hero, GetHeroItem);
        Add(reward.Buffer, ConditionType.Buffer, GetBuffItem);
        Add(reward.Item, ConditionType.Item, FindRow);
        Add(reward.Capital, ConditionType.Capital, GetItemConfig);

        void Add(AwardItemGroup group, ConditionType condition, Func<string, int, AwardItemData?> createRow)
        {
            foreach (var item in group.List)
                if (createRow(item.ItemID ?? "", item.Count) is { } row)
                {
                    row.mConditionType = condition;
                    list.Add(row);
                }
        }
    }

    /// <summary>Adds an item to the list, unless no table knows it.</summary>
    public static void GetAwardItemCellData(string itemID, int count, List<AwardItemData>? list)
    {
        if (FindRow(itemID, count) is { } row)
            list?.Add(row);
    }

    /// <summary>
    /// Adds everything that these drop groups can contain to the list, and returns it. If one group is missing, nothing
    /// is added.
    /// </summary>
    public static List<AwardItemData> GetDropItemCellData(
        List<int>? dropIDList,
        List<AwardItemData>? awardList,
        bool combineItemNum
    )
    {
        awardList ??= [];
        if (dropIDList is null || Tables.Get<DDropGroupSerializer>() is not { } drops)
            return awardList;
        if (Tables.Get<DItemGroupSerializer>() is not { } groups)
            return awardList;
        var possibleItems = new List<DItemGroupInfo.SubItem>();
        foreach (var id in dropIDList)
        {
            if (drops.GetByItemGroupID(id) is not { } drop)
                return awardList;
            foreach (var entry in drop.ItemGroupList)
                if (groups.GetByItemGroupID(entry.ItemName) is { } group)
                    possibleItems.AddRange([
                        .. group.PrimaryItemsList,
                        .. group.AffilateItemsList,
                        .. group.RandomItemsList,
                    ]);
        }
        foreach (var item in possibleItems)
            if (GetItemConfig(item.itemSubTypeStr, item.rewardAmount) is { } row)
            {
                row.WeightPercent = item.rewardAmountPercent;
                awardList.Add(row);
            }
        if (combineItemNum)
            CombineEqualItems(awardList);
        return awardList;
    }

    /// <summary>Returns the row for an item, or null if the tables don't know it.</summary>
    public static AwardItemData? GetItemConfig(string strItemID, int Count)
    {
        if (FindTableRow(strItemID, "GetItemConfig Faild Item ID:") is not { } row)
            return null;
        var picture = "Textures/Item/" + (row.Photo is { Length: > 0 } photo ? photo : row.Icon);
        return new(row.ID, row.Name ?? "", -1, ItemKinds.GetKind(row.Name), picture, row.Desc ?? "", Count);
    }

    /// <summary>Returns the row for a hero or a card, or null if the tables don't know it.</summary>
    public static AwardItemData? GetHeroItem(string strHeroID, int Count)
    {
        if (FindTableRow(strHeroID, "GetHeroItem Faild HeroID :") is not { } row)
            return null;
        var isHero = row.ItemType == (int)Card_Type.HeroCard;
        var (name, color) = isHero ? ("HeroSuit_" + row.CharacterSuitID, row.Color) : (row.ID, -1);
        return new(row.ID, name, color, ItemType.Hero, "Textures/Card/" + row.ImgBg, row.Name ?? "", Count);
    }

    /// <summary>Returns the row for a bonus, or null if the table doesn't know it.</summary>
    public static AwardItemData? GetBuffItem(string strBufferID, int Count)
    {
        if (strBufferID.Length == 0)
            return null;
        if (Tables.Get<BufferSerializer>()?.GetBufferInfo(strBufferID) is { } row)
        {
            var texts = new AwardItemCellData(strBufferID, Count);
            return new(
                row.BuffID,
                texts.ItemName,
                -1,
                ItemType.Buff,
                "Textures/Buff/" + row.BuffIcon,
                texts.ItemDesc,
                Count
            );
        }
        LogHelper.LogWarning("GetBuffItem Faild HeroID :", strBufferID);
        return null;
    }

    /// <summary>
    /// Returns whether the player has too little of the item, resource or money in a row. For anything else, such as a
    /// hero, the result is false.
    /// </summary>
    public static bool BeNoStatics(AwardItemData? awardItem)
    {
        if (awardItem is null)
            return false;
        var owned = awardItem.mConditionType switch
        {
            ConditionType.Item => API
                .DataService.Running<MaterialInfoService>()
                ?.GetMaterialCardCount(awardItem.ItemID),
            ConditionType.Resource => API.DataService.Running<ResourceInfoService>() is not { } stocks
                ? null
                : awardItem.itemType switch
                {
                    ItemType.Crop => stocks.Crop,
                    ItemType.Wood => stocks.Wood,
                    ItemType.Metal => stocks.Metal,
                    ItemType.Stone => stocks.Stone,
                    _ => null,
                },
            ConditionType.Capital => API.DataService.Running<CapitalService>() is not { } money
                ? null
                : awardItem.itemType switch
                {
                    ItemType.Silver => money.Silver,
                    ItemType.Copper => money.Copprer,
                    _ => null,
                },
            _ => (long?)null,
        };
        return owned < awardItem.ItemCount;
    }

    static AwardItemData? FindRow(string id, int count) =>
        GetItemConfig(id, count) ?? GetHeroItem(id, count) ?? GetBuffItem(id, count);

    static DSuperItemInfo? FindTableRow(string id, string warning)
    {
        if (id.Length == 0)
            return null;
        var row = DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(id);
        if (row is null)
            LogHelper.LogWarning(warning, id);
        return row;
    }

    static void CombineEqualItems(List<AwardItemData> list)
    {
        var firstRows = new Dictionary<string, AwardItemData>();
        list.RemoveAll(row =>
        {
            if (firstRows.TryAdd(row.ItemID, row))
                return false;
            firstRows[row.ItemID].ItemCount += row.ItemCount;
            return true;
        });
    }
}
