namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of services that list the contents of rewards. The service keeps running, and opens its window again for
/// each list.
/// </summary>
public abstract class RewardListService<T> : BaseService
    where T : IPanel, new()
{
    /// <summary>The panel while it is loading or shown, otherwise null.</summary>
    protected T? mPanel { get; private set; }

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 0)
            ShowAwardPanel(varStore.Get<List<string>>() ?? []);
    }

    protected override void OnStop() => OnCloseHandler(null);

    /// <summary>Shows the contents of these rewards.</summary>
    /// <param name="strAwardList">The ids of the rewards.</param>
    public void ShowAwardPanel(List<string> strAwardList) => ShowAwardPanel(RewardItems.CellsOf(strAwardList));

    public virtual void ShowAwardPanel(List<AwardItemCellData> list)
    {
        var panel = Helper.GUI.ShowPanelHigher<T>(VarStores.Of(list));
        if (panel is null || ReferenceEquals(panel, mPanel))
            return;
        mPanel = panel;
        panel.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, OnCloseHandler);
    }

    /// <summary>Closes the window. Returns false if there was none.</summary>
    public bool Back()
    {
        if (mPanel is null)
            return false;
        OnCloseHandler(null);
        return true;
    }

    void OnCloseHandler(BubbleEventBase? e)
    {
        if (mPanel is null)
            return;
        mPanel = null;
        Helper.GUI.DestroyPanel<T>();
    }
}
