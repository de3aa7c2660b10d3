namespace Ordovan.GameLogic.Service;

/// <summary>Nobody opens it yet. Lists what rewards hold. It runs on, and shows its window anew for each list.</summary>
public sealed class AwardPanelService : BaseService
{
    AwardPanel? mPanel;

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

    public void ShowAwardPanel(List<string> strAwardList)
    {
        var list = new List<AwardItemCellData>();
        API.CommonUI.GetAward(strAwardList, list);
        mPanel = Helper.GUI.ShowPanelHigher<AwardPanel>(VarStores.Of(list));
        mPanel?.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, OnCloseHandler);
    }

    void OnCloseHandler(BubbleEventBase? e)
    {
        if (mPanel is null) return;
        mPanel = null;
        Helper.GUI.DestroyPanel<AwardPanel>();
    }
}
