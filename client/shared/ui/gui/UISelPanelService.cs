namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which the player chooses between a few options. Further questions wait until the current one is
/// closed, so the service keeps running.
/// </summary>
public sealed class UISelPanelService : BaseService
{
    readonly Queue<VarStore> waiting = [];
    UISelPanel? mPanel;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        if (varStore?.GetCount() > 0)
            ShowSelPanel(varStore);
        return true;
    }

    /// <param name="choices">Three values for each choice: title, action, red point.</param>
    /// <param name="about">An explanation that is shown above the choices.</param>
    public void ShowSelPanel(VarStore? choices, string about = "")
    {
        if (choices is null)
            return;
        if (Status == ServiceBaseManager.Stoped)
            Start(null);
        var question = VarStores.Of(about);
        question.Append(choices);
        Ask(question);
    }

    void Ask(VarStore question)
    {
        if (mPanel is not null)
        {
            waiting.Enqueue(question);
            return;
        }
        mPanel = Helper.GUI.ShowPanelHigher<UISelPanel>(question);
        mPanel?.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, OnClose);
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        waiting.Clear();
        OnClose(null);
        return true;
    }

    void OnClose(BubbleEventBase? e)
    {
        if (mPanel is null)
            return;
        mPanel = null;
        Helper.GUI.DestroyPanel<UISelPanel>();
        if (waiting.TryDequeue(out var next))
            Ask(next);
    }
}
