namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the looks of the player's city, flag, ships and marches. Some are free for all. The others are
/// bought and can be upgraded.
/// </summary>
public sealed class ChangeSkinPanelService : WindowService<ChangeSkinPanel>
{
    readonly OuterStyleRecord mOuterStyleRecord = new();

    public bool CanUse(int id) => GetOuterStyle(id) is not null;

    public OuterStyle? GetOuterStyle(int id) => mOuterStyleRecord.GetOuterStyle(id);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mOuterStyleRecord, () => Shown?.UpdateSel());
        // The era decides whether fragments can pay for a look. Silver always can.
        foreach (
            var change in (EventDefine[])
                [
                    EventDefine.OnWorldTrendChange,
                    EventDefine.CapitalRecord_Change,
                    EventDefine.MaterialInfoDataView_Change,
                ]
        )
            Listen(change, _ => Shown?.UpdateSel());
    }

    protected override void OnPanel(ChangeSkinPanel panel)
    {
        panel.On(ChangeSkinPanel.BUY_EVENT, order =>
        {
            var id = order.GetInt(1);
            Spending.Send(panel.Orders, () => GetOuterStyle(id)?.Level, () => Send(order));
        });
        panel.On(ChangeSkinPanel.USE_EVENT, Send);
        // Go to the city, to show its new look from inside.
        panel.On(ChangeSkinPanel.CLICK_INNER_CITY, static () => API.GoToTools.GoToBuilding());
    }

    static void Send(VarStore order) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_STYLE, order);

    // ---------- not in use

    public City? GetCity(string uid) => API.DataService.Get<CityInfoService>()?.GetCityByUID(uid);
}
