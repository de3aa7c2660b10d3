namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which the player chooses between a few options. Further questions wait until the current one is
/// closed, so the service keeps running.
/// </summary>
public sealed class UISelPanelService : BaseService
{
    readonly Queue<List<UISelCellData>> waiting = [];
    UISelPanel? mPanel;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<List<UISelCellData>>() is { } choices)
            ShowSelPanel(choices);
    }

    /// <summary>Lets the player choose between several options.</summary>
    /// <param name="about">An explanation that is shown above the choices.</param>
    public void ShowSelPanel(IEnumerable<UISelCellData> choices, string about = "")
    {
        if (Status == ServiceBaseManager.Stoped)
            Start(null);
        var question = choices.ToList();
        if (about.Length > 0)
            question.Insert(0, new(about, null, IsChoice: false));
        Ask(question);
    }

    /// <summary>Shows a question, or lets it wait until the current one is closed.</summary>
    void Ask(List<UISelCellData> question)
    {
        if (mPanel is not null)
        {
            waiting.Enqueue(question);
            return;
        }
        mPanel = Helper.GUI.ShowPanelHigher<UISelPanel>(VarStores.Of(question));
        mPanel?.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, OnClose);
    }

    protected override void OnStop()
    {
        waiting.Clear();
        OnClose(null);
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
