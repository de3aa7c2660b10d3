namespace Ordovan.GameLogic.UI;

/// <summary>Older names of the functions in <see cref="RewardItems"/>.</summary>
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
        list.AddRange(RewardItems.Of(strAwardList));
        return combineItemNum ? RewardItems.AddUp(list) : list;
    }

    public static void GetAwardItemCellData(DRewardInfo? awardConfigInfo, List<AwardItemData>? list) =>
        list?.AddRange(RewardItems.Of(awardConfigInfo));

    public static void GetAwardItemCellData(string itemID, int count, List<AwardItemData>? list)
    {
        if (RewardItems.Find(itemID, count) is { } row)
            list?.Add(row);
    }

    /// <summary>Adds everything that these drop groups can contain to the list.</summary>
    /// <inheritdoc cref="GetAwardItemCellData(List{string}, List{AwardItemData}, bool)"/>
    public static List<AwardItemData> GetDropItemCellData(
        List<int>? dropIDList,
        List<AwardItemData>? awardList,
        bool combineItemNum
    )
    {
        awardList ??= [];
        var items = RewardItems.OfDrops(dropIDList ?? []);
        awardList.AddRange(items);
        return combineItemNum && items.Count > 0 ? RewardItems.AddUp(awardList) : awardList;
    }

    public static AwardItemData? GetItemConfig(string strItemID, int Count) => RewardItems.CreateItem(strItemID, Count);

    public static AwardItemData? GetHeroItem(string strHeroID, int Count) => RewardItems.CreateHero(strHeroID, Count);

    public static AwardItemData? GetBuffItem(string strBufferID, int Count) =>
        RewardItems.CreateBonus(strBufferID, Count);

    public static bool BeNoStatics(AwardItemData? awardItem) =>
        awardItem is not null && RewardItems.IsLacking(awardItem);
}
