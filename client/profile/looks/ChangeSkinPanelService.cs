namespace Ordovan.GameLogic.Service;

/// <summary>Looks of the player's city, flag, ships and marches: some are everybody's, the others are bought and can be raised.</summary>
public sealed class ChangeSkinPanelService : WindowService<ChangeSkinPanel>
{
    readonly OuterStyleRecord mOuterStyleRecord = new();

    public bool CanUse(int id) => GetOuterStyle(id) is not null;
    public OuterStyle? GetOuterStyle(int id) => mOuterStyleRecord.GetOuterStyle(id);
    public City? GetCity(string uid) => API.DataService.Get<CityInfoService>()?.GetCityByUID(uid);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mOuterStyleRecord, () => Shown?.UpdateSel());
        // Fragments pay for a look from its era on, silver always.
        foreach (var change in (EventDefine[])[EventDefine.OnWorldTrendChange, EventDefine.CapitalRecord_Change, EventDefine.MaterialInfoDataView_Change])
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
        // Where the new look of the city's inside shows.
        panel.AddEventListener(ChangeSkinPanel.CLICK_INNER_CITY, static _ => API.GoToTools.GoToBuilding());
    }

    static void Send(VarStore order) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_STYLE, order);
}
