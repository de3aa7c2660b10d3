namespace Ordovan.GameLogic.Service;

/// <summary>The window of the login screen with the notices, which are news about the server and the game.</summary>
public sealed class BillboardPanelService : WindowService<BillboardPanel>
{
    /// <summary>Not in use: the notice to show first.</summary>
    public sealed record Arguments(int Type, int Index);

    // The notice that is shown.
    int ActivityType;
    int ActivityIndex;

    protected override BillboardPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<BillboardPanel>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        var arguments = varStore?.Get<Arguments>();
        ActivityType = arguments?.Type ?? 0;
        ActivityIndex = arguments?.Index ?? 0;
    }

    protected override void OnPanel(BillboardPanel panel) =>
        panel.On<Config.ActivityInfo>(ActivityCellItem.ClickActivity, OnNoticeClick);

    protected override void OnShown(BillboardPanel panel) => FreshPanel();

    /// <summary>Shows the notices. This is also called when new ones have arrived.</summary>
    public void FreshPanel()
    {
        if (Shown is not { } panel)
            return;
        List<Config.ActivityInfo> entries = [.. Config.AnnouncementDic.Values, .. Config.ActivityDic.Values];
        var current = entries.Find(entry => entry.Type == ActivityType && entry.Index == ActivityIndex)
            ?? entries.FirstOrDefault();
        foreach (var entry in entries)
            entry.Select = entry == current;
        if (current is not null)
        {
            Config.SetActivityRead(current.Type, current.Index);
            panel.SetCurrent(current);
        }
        panel.SetList(entries);
    }

    void OnNoticeClick(Config.ActivityInfo entry)
    {
        ActivityType = entry.Type;
        ActivityIndex = entry.Index;
        FreshPanel();
    }
}
