namespace Ordovan.GameLogic.Service;

/// <summary>The overlay of the tutorial: dark but for what the player shall touch.</summary>
public sealed class GuidePanelService : WindowService<GuidePanel>
{
    /// <summary>The last sign, until the panel is there.</summary>
    VarStore? mVarStore;
    bool bShow, blocked;

    protected override GuidePanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelGuide<GuidePanel>();

    protected override void OnStart(VarStore? varStore) => (mVarStore, bShow) = (varStore?.GetCount() > 0 ? varStore : null, false);

    protected override void OnPanel(GuidePanel panel)
    {
        panel.AddEventListener(GuidePanel.ONCLICK_OVER, OnClickOver);
        if (panel.UIPrefab is not null) OnShowPanel();
        else panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ => OnShowPanel());
    }

    void OnShowPanel()
    {
        bShow = true;
        if (blocked) CantClick();
        if (mVarStore is { } sign) Shown?.ShowGuide(sign);
    }

    /// <summary>
    /// The step, its panel, and height, width and middle of the target on that panel's canvas; for what is dragged also those of where it begins.
    /// </summary>
    public void ShowGuide(VarStore store)
    {
        mVarStore = store;
        if (bShow) Shown?.ShowGuide(store);
    }

    public void RemoveGuide(GuidestepInfo step)
    {
        mVarStore = null;
        Shown?.RemoveGuide(step);
    }

    /// <summary>No touch reaches anything until the sign is in its place.</summary>
    public void CantClick()
    {
        blocked = true;
        Shown?.CantClick();
    }

    public void CanClick()
    {
        blocked = false;
        Shown?.CanClick();
    }

    static void OnClickOver(BubbleEventBase e)
    {
        if (API.DataService.Running<GuideDataService>() is not { } guide) return;
        guide.OnSendEndGuideToSvr();
        guide.EndCurGuide();
    }
}
