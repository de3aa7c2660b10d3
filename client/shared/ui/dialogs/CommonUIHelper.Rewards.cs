namespace Ordovan.GameLogic.UI;

// Functions that show the rewards that the player has won.
public sealed partial class CommonUIHelper
{
    /// <summary>Shows rewards in the reward panel.</summary>
    /// <param name="strAward">Ids of the table "Reward".</param>
    public void ShowAwardPanel(List<string> strAward)
    {
        if (EnsureRunning(Award))
            Award.ShowAwardPanel(strAward);
    }

    /// <inheritdoc cref="ShowAwardPanel(List{string})"/>
    public void ShowAwardPanel(List<AwardItemCellData> list)
    {
        if (EnsureRunning(Award))
            Award.ShowAwardPanel(list);
    }

    /// <inheritdoc cref="ShowAwardPanel(List{string})"/>
    /// <param name="itemDic">The number of each item, by the item's id.</param>
    public void ShowAwardPanelByItem(Dictionary<string, int> itemDic)
    {
        if (EnsureRunning(Award))
            Award.ShowAwardPanel(itemDic);
    }

    /// <summary>Shows rewards. Several entries of the same item are added up.</summary>
    public void ShowAwardPanel(List<ItemInfo>? list)
    {
        if (list is null)
            return;
        var counts = new Dictionary<string, int>();
        foreach (var item in list)
            if (item.ItemID is { } id)
                counts[id] = counts.GetValueOrDefault(id) + item.Count;
        ShowAwardPanelByItem(counts);
    }

    /// <summary>Shows rewards: some as in <see cref="RevealHeroes"/>, the rest in the reward panel.</summary>
    public void ShowAwardPanel(Dictionary<string, int>? obtainDic)
    {
        if (obtainDic is null || Tables.Get<HeroSerializer>() is null || Tables.Get<DItemPicSer>() is null)
            return;
        var cells = RevealHeroes(obtainDic.Select(static item => new AwardItemCellData(item.Key, item.Value)));
        if (cells.Count > 0)
            ShowAwardPanel(cells);
    }

    /// <summary>
    /// Reveals the heroes among the rewards one by one, and the cards with which heroes evolve.
    /// </summary>
    /// <returns>The other rewards.</returns>
    public List<AwardItemCellData> RevealHeroes(IEnumerable<AwardItemCellData> rewards)
    {
        var others = new List<AwardItemCellData>();
        foreach (var reward in rewards)
            if (
                (Card_Type?)Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(reward.Id)?.ItemType
                is not (Card_Type.HeroCard or Card_Type.EvolveCard)
            )
                others.Add(reward);
            else if (API.DataService.Running<GeneralInfoService>() is { } heroes)
                GetHeroCradPanelService.Reveal(HeroCardSouce.RewardGet, heroes.GetCard(reward.Id));
        return others;
    }

    public void ShowWorldTreasureAwardPanel(string content, Dictionary<string, int> rewardDic)
    {
        if (EnsureRunning(WorldTreasureAward))
            WorldTreasureAward.ShowAwardPanel(rewardDic, content);
    }

    /// <summary>
    /// Shows the content of a small treasure. The server sends its items and its place in two messages, so this is
    /// called for each of them: once with only the list, and once with an empty list.
    /// </summary>
    public void ShowWorldTreasureAwardPanel(
        List<AwardItemCellData> list,
        int posX,
        int posY,
        int resType,
        int resLv,
        string heroUid,
        string heroConfig
    )
    {
        if (EnsureRunning(WorldTreasureAward))
            WorldTreasureAward.ShowAwardPanel(list, posX, posY, resType, resLv, heroUid, heroConfig);
    }

    /// <summary>
    /// Shows the player's share of a great treasure. This is called once with only the items, and once with the other
    /// data and an empty list.
    /// </summary>
    public void ShowBigTreasureAwardPanel(List<AwardItemCellData> list, BigTreasureRewardData? bigTreasureRewardData)
    {
        if (EnsureRunning(WorldTreasureAward))
            WorldTreasureAward.ShowAwardPanel(list, bigTreasureRewardData);
    }
}
