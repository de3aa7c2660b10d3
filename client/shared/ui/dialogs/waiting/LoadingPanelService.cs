namespace Ordovan.GameLogic.Service;

/// <summary>The service of the loading screen. All loads share one panel, which is hidden in between.</summary>
public sealed class LoadingPanelService : BaseService
{
    const float Whole = 100;

    LoadingPanel? panel;
    float mCaheCur, mCaheTotal;
    /// <summary>Whether loading is still in progress. It can finish before the panel has been created.</summary>
    bool wanted;
    Routine? ending;

    public bool IsShow => wanted && panel?.IsShow() == true;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        panel = Helper.GUI.ShowPanelHighest<LoadingPanel>(varStore, false);
        Hear(panel, DispatchEventDefine.PANELEVENT_SHOW, _ => OnPanelShowHandler());
        return wanted = true;
    }

    public void ActiveLoading(VarStore? varStore)
    {
        wanted = true;
        API.UpdateFrame.StopRoutine?.Invoke(ending);
        Progress(0, Whole);
        if (panel is { UIPrefab: not null }) panel.OnShow(varStore);
        API.NextFrame.Next(Cover);
    }

    public void Progress(float cur, float total)
    {
        (mCaheCur, mCaheTotal) = (cur, total);
        if (panel?.IsShow() == true) panel.Progress(cur, total);
    }

    /// <summary>Shows a text instead of the percentage, until the next progress.</summary>
    public void Say(string text)
    {
        if (panel?.IsShow() == true) panel.Say(text);
    }

    /// <summary>Hides the panel as soon as the scene below it can be drawn.</summary>
    public void UnActiveLoading(VarStore? varStore)
    {
        API.UpdateFrame.StopRoutine?.Invoke(ending);
        ending = API.UpdateFrame.StartRoutine?.Invoke(GpuUploads.Uncover(() =>
        {
            wanted = false;
            Progress(0, Whole);
            panel?.OnHide();
        }));
    }

    void Cover(VarStore? varStore) => GpuUploads.Covered = IsShow;

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        API.UpdateFrame.StopRoutine?.Invoke(ending);
        GpuUploads.Covered = false;
        panel = null;
        wanted = false;
        mCaheCur = 0;
        mCaheTotal = 0;
        Helper.GUI.HidePanel<LoadingPanel>();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        Helper.GUI.DestroyPanel<LoadingPanel>();
        return true;
    }

    void OnPanelShowHandler()
    {
        if (!wanted)
        {
            panel!.OnHide();
            return;
        }
        panel!.Progress(mCaheCur, mCaheTotal);
        API.NextFrame.Next(Cover);                              // on the first load, the panel wasn't ready for the call in ActiveLoading()
    }
}
