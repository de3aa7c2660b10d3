namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the looks of the player's cities, flag, ships and marches. Some are free for everybody, some are
/// sold, and some can be upgraded.
/// </summary>
public sealed class ChangeSkinPanelService : WindowService<ChangeSkinPanel>
{
    /// <summary>The kind of looks to show first. Without arguments it is the inside of the city.</summary>
    public sealed record Arguments(STYLE_TYPE Kind);

    readonly OuterStyleRecord mOuterStyleRecord = new();

    /// <summary>Returns a look that the player owns, with its level, or null if they don't own it.</summary>
    public OuterStyle? GetOuterStyle(int id) => mOuterStyleRecord.GetOuterStyle(id);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mOuterStyleRecord, () => Shown?.UpdateSel());
        // Update the prices when the player's money or fragments change. A new era matters too, because in some eras
        // players can't pay with fragments.
        ListenToAll(
            () => Shown?.UpdateSel(),
            EventDefine.OnWorldTrendChange,
            EventDefine.CapitalRecord_Change,
            EventDefine.MaterialInfoDataView_Change
        );
    }

    protected override void OnPanel(ChangeSkinPanel panel)
    {
        // Each kind of look has its own order for buying. Upgrades and resets have one order for all kinds.
        panel.On<StyleConfInfo>(ChangeSkinPanel.BUY_EVENT, static look =>
            Helper.Net.Send(LookRules.Purchases[look.Type], look.ID)
        );
        panel.On<StyleConfInfo>(ChangeSkinPanel.Upgrade, static look =>
            Helper.Net.Send(
                StyleOrders.CS_SUB_MSG_STYLE_UPDATE,
                new ChangeLookLevel { Look = look.ID, Kind = look.Type }
            )
        );
        panel.On<StyleConfInfo>(ChangeSkinPanel.Reset, static look =>
            Helper.Net.Send(
                StyleOrders.CS_SUB_MSG_STYLE_RESET,
                new ChangeLookLevel { Look = look.ID, Kind = look.Type }
            )
        );
        panel.On<STYLE_TYPE, int>(ChangeSkinPanel.USE_EVENT, static (kind, look) =>
            Helper.Net.Send(StyleOrders.CS_SUB_MSG_CHANGE_STYLE, new UseLook { Kind = kind, Look = look })
        );
        // Go to the city, to show its new look from inside.
        panel.On(ChangeSkinPanel.CLICK_INNER_CITY, static () => API.GoToTools.GoToBuilding());
    }

    // ---------- not in use

    /// <summary>Returns whether the player owns this look, not whether it is free for everybody.</summary>
    public bool CanUse(int id) => GetOuterStyle(id) is not null;

    public City? GetCity(string uid) => API.DataService.Running<CityInfoService>()?.GetCityByUID(uid);
}
