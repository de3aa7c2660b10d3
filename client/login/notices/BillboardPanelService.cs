namespace Ordovan.GameLogic.Service;

/// <summary>The notice board with news from the developers. It is shown before the login.</summary>
public sealed class BillboardPanelService : WindowService<BillboardPanel>
{
    int ActivityType;
    int ActivityIndex;

    protected override BillboardPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<BillboardPanel>(varStore);

    /// <param name="varStore">The type and index of the notice to show first.</param>
    protected override void OnStart(VarStore? varStore) =>
        (ActivityType, ActivityIndex) = varStore?.GetCount() >= 2 ? (varStore.GetInt(0), varStore.GetInt(1)) : (0, 0);

    protected override void OnPanel(BillboardPanel panel) =>
        panel.On<Config.ActivityInfo>(ActivityCellItem.ClickActivity, OnChosen);

    protected override void OnShown(BillboardPanel panel) => FreshPanel();

    /// <summary>Shows the notices. This is also called when new ones have arrived.</summary>
    public void FreshPanel()
    {
        Config.SetActivityRead(ActivityType, ActivityIndex);
        List<Config.ActivityInfo> entries = [.. Config.AnnouncementDic.Values, .. Config.ActivityDic.Values];
        foreach (var entry in entries)
            entry.Select = entry.Type == ActivityType && entry.Index == ActivityIndex;
        if (mPanel is null)
            return;
        var current = entries.Find(static entry => entry.Select) ?? entries.FirstOrDefault();
        if (current is not null)
        {
            current.Select = true;
            mPanel.SetCurrent(current);
        }
        mPanel.SetList(entries);
    }

    void OnChosen(Config.ActivityInfo entry)
    {
        ActivityType = entry.Type;
        ActivityIndex = entry.Index;
        FreshPanel();
    }
}
