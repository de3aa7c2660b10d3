namespace Ordovan.GameLogic.Service;

/// <summary>The overlay of the tutorial, which is dark except for what the player should click.</summary>
public sealed class GuidePanelService : WindowService<GuidePanel>
{
    /// <summary>The last marker that was requested. It is shown once the panel has been created.</summary>
    VarStore? mVarStore;
    bool bShow;
    bool blocked;

    protected override GuidePanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelGuide<GuidePanel>();

    protected override void OnStart(VarStore? varStore) =>
        (mVarStore, bShow) = (varStore?.GetCount() > 0 ? varStore : null, false);

    protected override void OnPanel(GuidePanel panel)
    {
        panel.On(GuidePanel.ONCLICK_OVER, OnClickOver);
        if (panel.UIPrefab is not null)
            OnShowPanel();
        else
            panel.On(DispatchEventDefine.PANELEVENT_SHOW, OnShowPanel);
    }

    void OnShowPanel()
    {
        bShow = true;
        if (blocked)
            CantClick();
        if (mVarStore is { } sign)
            Shown?.ShowGuide(sign);
    }

    /// <summary>
    /// Shows the marker. Arguments: the step, its panel, and the height, width and middle of the target on that panel's
    /// canvas. If something must be dragged, the same three values for its starting point follow.
    /// </summary>
    public void ShowGuide(VarStore store)
    {
        mVarStore = store;
        if (bShow)
            Shown?.ShowGuide(store);
    }

    public void RemoveGuide(GuidestepInfo step)
    {
        mVarStore = null;
        Shown?.RemoveGuide(step);
    }

    /// <summary>Blocks all clicks until the marker is in place.</summary>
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

    static void OnClickOver()
    {
        if (API.DataService.Running<GuideDataService>() is not { } guide)
            return;
        guide.OnSendEndGuideToSvr();
        guide.EndCurGuide();
    }
}
