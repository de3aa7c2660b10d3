using ConditionType = Ordovan.GameLogic.UI.AwardItemData.ConditionType;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The contents of rewards and drops, as rows for lists. Tables and messages name a reward by its id in the table
/// "Reward".
/// </summary>
public static class RewardItems
{
    /// <summary>Returns the items of these rewards. The money of each reward comes last.</summary>
    public static List<AwardItemData> Of(params IEnumerable<string?> rewards) =>
        [.. rewards.SelectMany(static reward => Of(DSerMgr.Ins.GetAwardConfigInfo(reward)))];

    /// <summary>Returns the items of a reward, or an empty list for null.</summary>
    public static List<AwardItemData> Of(DRewardInfo? reward)
    {
        var items = new List<AwardItemData>();
        if (reward is null)
            return items;
        Add(reward.Resource, ConditionType.Resource, CreateItem);
        Add(reward.CardFavor, ConditionType.CardFavor, CreateHero);
        Add(reward.Hero, ConditionType.Hero, CreateHero);
        Add(reward.Buffer, ConditionType.Buffer, CreateBonus);
        Add(reward.Item, ConditionType.Item, Find);
        Add(reward.Capital, ConditionType.Capital, CreateItem);
        return items;

        void Add(AwardItemGroup group, ConditionType condition, Func<string, int, AwardItemData?> createRow)
        {
            foreach (var item in group.List)
                if (createRow(item.ItemID ?? "", item.Count) is { } row)
                {
                    row.mConditionType = condition;
                    items.Add(row);
                }
        }
    }

    /// <summary>
    /// Returns the items of these rewards as entries for reward panels. The money of each reward comes first.
    /// </summary>
    public static List<AwardItemCellData> CellsOf(params IEnumerable<string?> rewards) =>
        [
            .. rewards
                .Select(static reward => DSerMgr.Ins.GetAwardConfigInfo(reward))
                .OfType<DRewardInfo>()
                .SelectMany(CellsOf),
        ];

    /// <inheritdoc cref="CellsOf(IEnumerable{string})"/>
    public static IEnumerable<AwardItemCellData> CellsOf(DRewardInfo reward) =>
        from part in new[]
        {
            reward.Capital,
            reward.Resource,
            reward.CardFavor,
            reward.Hero,
            reward.Buffer,
            reward.Item,
        }
        from item in part.List
        where item.ItemID is { Length: > 0 }
        select new AwardItemCellData(item.ItemID!, item.Count);

    /// <summary>
    /// Returns everything that these drop groups can contain, or an empty list if one of the groups is missing.
    /// </summary>
    public static List<AwardItemData> OfDrops(params IEnumerable<int> dropGroups)
    {
        if (Tables.Get<DDropGroupSerializer>() is not { } drops || Tables.Get<DItemGroupSerializer>() is not { } groups)
            return [];
        var possibleItems = new List<DItemGroupInfo.SubItem>();
        foreach (var id in dropGroups)
        {
            if (drops.GetByItemGroupID(id) is not { } drop)
                return [];
            foreach (var entry in drop.ItemGroupList)
                if (groups.GetByItemGroupID(entry.ItemName) is { } group)
                    possibleItems.AddRange([
                        .. group.PrimaryItemsList,
                        .. group.AffilateItemsList,
                        .. group.RandomItemsList,
                    ]);
        }
        var items = new List<AwardItemData>();
        foreach (var item in possibleItems)
            if (CreateItem(item.itemSubTypeStr, item.rewardAmount) is { } row)
            {
                row.WeightPercent = item.rewardAmountPercent;
                items.Add(row);
            }
        return items;
    }

    /// <summary>Adds up equal items, so that each has only one row.</summary>
    public static List<AwardItemData> AddUp(List<AwardItemData> items)
    {
        var firstRows = new Dictionary<string, AwardItemData>();
        items.RemoveAll(row =>
        {
            if (firstRows.TryAdd(row.ItemID, row))
                return false;
            firstRows[row.ItemID].ItemCount += row.ItemCount;
            return true;
        });
        return items;
    }

    /// <summary>
    /// Returns whether the player has too little of the item, resource or money in a row of a reward. For anything
    /// else, such as a hero, the result is false.
    /// </summary>
    public static bool IsLacking(AwardItemData item)
    {
        var owned = item.mConditionType switch
        {
            ConditionType.Item => API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(item.ItemID),
            ConditionType.Resource or ConditionType.Capital => ShopGoods.FindOwned(item.ItemID),
            _ => null,
        };
        return owned < item.ItemCount;
    }

    // ---------- single rows

    /// <summary>Returns the row for any item, hero or bonus, or null if no table knows it.</summary>
    public static AwardItemData? Find(string id, int count) =>
        CreateItem(id, count) ?? CreateHero(id, count) ?? CreateBonus(id, count);

    /// <summary>Returns the row for an item, or null if the tables don't know it.</summary>
    internal static AwardItemData? CreateItem(string id, int count)
    {
        if (FindTableRow(id, "GetItemConfig Faild Item ID:") is not { } row)
            return null;
        var picture = "Textures/Item/" + (row.Photo is { Length: > 0 } photo ? photo : row.Icon);
        return new(
            row.ID,
            row.Name ?? "",
            AwardItemData.NoQuality,
            ItemKinds.GetKind(row.Name),
            picture,
            row.Desc ?? "",
            count
        );
    }

    /// <summary>Returns the row for a hero or a card, or null if the tables don't know it.</summary>
    internal static AwardItemData? CreateHero(string id, int count)
    {
        if (FindTableRow(id, "GetHeroItem Faild HeroID :") is not { } row)
            return null;
        var isHero = row.ItemType == (int)Card_Type.HeroCard;
        var (name, color) = isHero ? ("HeroSuit_" + row.CharacterSuitID, row.Color) : (row.ID, AwardItemData.NoQuality);
        return new(row.ID, name, color, ItemType.Hero, "Textures/Card/" + row.ImgBg, row.Name ?? "", count);
    }

    /// <summary>Returns the row for a bonus, or null if the table doesn't know it.</summary>
    internal static AwardItemData? CreateBonus(string id, int count)
    {
        if (id.Length == 0)
            return null;
        if (Tables.Get<BufferSerializer>()?.GetBufferInfo(id) is { } row)
        {
            var texts = new AwardItemCellData(id, count);
            return new(
                row.BuffID,
                texts.ItemName,
                AwardItemData.NoQuality,
                ItemType.Buff,
                "Textures/Buff/" + row.BuffIcon,
                texts.ItemDesc,
                count
            );
        }
        LogHelper.LogWarning("GetBuffItem Faild HeroID :", id);
        return null;
    }

    static DSuperItemInfo? FindTableRow(string id, string warning)
    {
        if (id.Length == 0)
            return null;
        var row = DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(id);
        if (row is null)
            LogHelper.LogWarning(warning, id);
        return row;
    }
}
