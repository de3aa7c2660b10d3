/*
 * Keeps one loading panel between Start and Stop, and hides or shows it as loads come and go. The
 * last progress is stored on each call, whether or not the panel can take it. When the panel
 * reports that it is shown, the handler either hands it those stored numbers or hides it again.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>One panel serves every load; in between it is hidden.</summary>
public sealed class LoadingPanelService : BaseService
{
    const float Whole = 100;

    LoadingPanel? panel;
    float mCaheCur, mCaheTotal;
    /// <summary>A load may end before the panel is there.</summary>
    bool wanted;

    public bool IsShow => wanted && panel?.IsShow() == true;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        panel = Helper.GUI.ShowPanelHighest<LoadingPanel>(varStore, false);
        panel?.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, OnPanelShowHandler);
        // A start counts as a wanted load, without ActiveLoading.
        return wanted = true;
    }

    public void ActiveLoading(VarStore? varStore)
    {
        wanted = true;
        Progress(0, Whole);
        // Without its prefab the panel is not shown here; OnPanelShowHandler catches up when its
        // event comes.
        if (panel is { UIPrefab: not null }) panel.OnShow(varStore);
    }

    public void Progress(float cur, float total)
    {
        (mCaheCur, mCaheTotal) = (cur, total);
        if (panel?.IsShow() == true) panel.Progress(cur, total);
    }

    public void UnActiveLoading(VarStore? varStore)
    {
        wanted = false;
        Progress(0, Whole);
        panel?.OnHide();
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        // Has to come before the next step, which drops the reference.
        panel?.RemoveEventListener(DispatchEventDefine.PANELEVENT_SHOW, OnPanelShowHandler);
        (panel, wanted, mCaheCur, mCaheTotal) = (null, false, 0, 0);
        Helper.GUI.HidePanel<LoadingPanel>();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        Helper.GUI.DestroyPanel<LoadingPanel>();
        return true;
    }

    void OnPanelShowHandler(BubbleEventBase e)
    {
        if (wanted) panel!.Progress(mCaheCur, mCaheTotal);
        else panel!.OnHide();
    }
}
