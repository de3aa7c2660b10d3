namespace Ordovan.GameLogic.Service;

/// <summary>The service of the loading screen. All loads share one panel, which is hidden in between.</summary>
public sealed class LoadingPanelService : BaseService
{
    const float FullProgress = 100;

    LoadingPanel? panel;
    float mCaheCur;
    float mCaheTotal;

    /// <summary>Whether loading is still in progress. It can finish before the panel has been created.</summary>
    bool isLoading;

    Routine? closing;

    public bool IsShow => isLoading && panel?.IsShow() == true;

    protected override void OnStart(VarStore? varStore)
    {
        panel = Helper.GUI.ShowPanelHighest<LoadingPanel>(varStore, fadeOut: false);
        ListenTo(panel, DispatchEventDefine.PANELEVENT_SHOW, _ => OnPanelShowHandler());
        isLoading = true;
    }

    /// <summary>Shows the loading screen.</summary>
    public void ActiveLoading(VarStore? varStore = null)
    {
        isLoading = true;
        API.UpdateFrame.StopRoutine?.Invoke(closing);
        Progress(0, FullProgress);
        if (panel is { UIPrefab: not null })
            panel.OnShow(varStore);
        API.NextFrame.Next(UpdateCovered);
    }

    public void Progress(float cur, float total)
    {
        mCaheCur = cur;
        mCaheTotal = total;
        if (panel?.IsShow() == true)
            panel.Progress(cur, total);
    }

    /// <summary>Shows a text instead of the percentage, until the next progress.</summary>
    public void ShowText(string text)
    {
        if (panel?.IsShow() == true)
            panel.ShowText(text);
    }

    /// <summary>Hides the panel as soon as the scene below it can be drawn.</summary>
    /// <param name="varStore">Ignored.</param>
    public void UnActiveLoading(VarStore? varStore = null)
    {
        API.UpdateFrame.StopRoutine?.Invoke(closing);
        closing = API.UpdateFrame.StartRoutine?.Invoke(
            GpuUploads.Uncover(() =>
            {
                isLoading = false;
                Progress(0, FullProgress);
                panel?.OnHide();
            })
        );
    }

    void UpdateCovered(VarStore? varStore) => GpuUploads.Covered = IsShow;

    protected override void OnStop()
    {
        API.UpdateFrame.StopRoutine?.Invoke(closing);
        GpuUploads.Covered = false;
        panel = null;
        isLoading = false;
        mCaheCur = 0;
        mCaheTotal = 0;
        Helper.GUI.HidePanel<LoadingPanel>();
    }

    protected override void OnDestroy() => Helper.GUI.DestroyPanel<LoadingPanel>();

    void OnPanelShowHandler()
    {
        if (!isLoading)
        {
            panel!.OnHide();
            return;
        }
        panel!.Progress(mCaheCur, mCaheTotal);
        // Update this again: on the first load, the panel wasn't visible yet when ActiveLoading() did so.
        API.NextFrame.Next(UpdateCovered);
    }
}
