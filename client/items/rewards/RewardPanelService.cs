namespace Ordovan.GameLogic.Service;

/// <summary>Shows for a moment what the player has got, and lets it fly to where it is counted.</summary>
public sealed class RewardPanelService : BaseService
{
    RewardPanel? mPanel;
    List<AwardItemCellData> shown = [];

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        if (varStore?.GetCount() > 0) ShowAwardPanel(varStore.GetObject(0) as List<string> ?? []);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        OnCloseHandler(null);
        return true;
    }

    /// <param name="strAwardList">Ids of rewards.</param>
    public void ShowAwardPanel(List<string> strAwardList)
    {
        var list = new List<AwardItemCellData>();
        GetAwardItemCellData(strAwardList, list);
        ShowAwardPanel(list);
    }

    public void ShowAwardPanel(Dictionary<string, int> itemDic) =>
        ShowAwardPanel([.. itemDic.Select(static item => new AwardItemCellData(item.Key, item.Value))]);

    /// <summary>Takes the place of what shows already.</summary>
    public void ShowAwardPanel(List<AwardItemCellData> list)
    {
        if (list.Count == 0) return;
        if (mPanel is not null && !Helper.GUI.HasPanel<RewardPanel>())
        {
            // On its way still, and it comes with the list that it was given.
            shown.AddRange(list);
            return;
        }
        shown = [.. list];
        var panel = Helper.GUI.ShowPanelHigher<RewardPanel>(VarStores.Of(shown));
        if (panel is null || panel == mPanel) return;
        mPanel = panel;
        panel.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, OnCloseHandler);
    }

    /// <summary>Adds what the rewards of these ids hold, money first.</summary>
    public void GetAwardItemCellData(List<string> strAwardList, List<AwardItemCellData> list)
    {
        foreach (var id in strAwardList)
        {
            if (DSerMgr.Ins.GetAwardConfigInfo(id) is not { } reward) continue;
            ReadOnlySpan<AwardItemGroup> groups = [reward.Capital, reward.Resource, reward.CardFavor, reward.Hero, reward.Buffer, reward.Item];
            foreach (var group in groups)
                foreach (var item in group.List)
                    if (item.ItemID is { Length: > 0 } thing) list.Add(new(thing, item.Count));
        }
    }

    void OnCloseHandler(BubbleEventBase? e)
    {
        if (mPanel is null) return;
        mPanel = null;
        Helper.GUI.DestroyPanel<RewardPanel>();
    }
}
