namespace Ordovan.GameLogic.Service;

/// <summary>The window that shows received items for a moment, then lets them fly to their counters.</summary>
public sealed partial class RewardPanelService : RewardListService<RewardPanel>
{
    List<AwardItemCellData> shown = [];

    public void ShowAwardPanel(Dictionary<string, int> itemDic) =>
        ShowAwardPanel([.. itemDic.Select(static item => new AwardItemCellData(item.Key, item.Value))]);

    /// <summary>
    /// Shows a list. It replaces the list that is already shown. While the panel is still loading, the new items are
    /// added to that list instead.
    /// </summary>
    public override void ShowAwardPanel(List<AwardItemCellData> list)
    {
        if (list.Count == 0 || IsTalentBook(list))
            return;
        if (mPanel is not null && !Helper.GUI.HasPanel<RewardPanel>())
        {
            // The panel is still loading and will show the list that it was given, so add to that one.
            shown.AddRange(list);
            return;
        }
        shown = [.. list];
        base.ShowAwardPanel(shown);
    }

    /// <summary>
    /// Returns whether this is a single book of talents. It has its own window, which the server opens.
    /// </summary>
    static bool IsTalentBook(List<AwardItemCellData> list) =>
        list is [{ strID: { } id, ItemCount: 1 }]
        && Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(id)?.ItemType == (int)Card_Type.TalentBook;
}
