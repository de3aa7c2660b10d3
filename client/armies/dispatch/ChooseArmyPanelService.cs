namespace Ordovan.GameLogic.Service;

/// <summary>Lets the player choose one of his armies for what a <see cref="ChooseArmyLogicBase"/> describes.</summary>
public sealed class ChooseArmyPanelService : WindowService<ChooseArmyPanel>
{
    ChooseArmyLogicBase? mChooseArmy;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 0) mChooseArmy = varStore.GetObject(0) as ChooseArmyLogicBase;
        Listen(EventDefine.ArmyInfoDataView_Change, _ => ShowArmy());
        Listen(EventDefine.GeneralInfoDataView_Change, _ => ShowArmy());
    }

    protected override void OnPanel(ChooseArmyPanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ => ShowArmy());
        panel.On<ArmyItem>(ChooseArmyPanel.CLICK_SHOWARMYGENERAL, OnChosen);
        panel.AddEventListener(ChooseArmyPanel.CLICK_CREATE_ARMY, static _ => API.UIService.Open<ArmyPanelService>());
    }

    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        mChooseArmy?.Destroy();
        API.UIService.OpenGround<MainPanelService>(VarStores.Of(true));
    }

    void ShowArmy()
    {
        if (Shown is not { } panel || mChooseArmy is not { } logic) return;
        var armies = API.DataService.Get<ArmyInfoService>();
        var rows = logic is ChooseArmyLogicWorldMap march ? armies?.GetArmyGeneralsUID().Select(march.Reach)
            : armies?.GetCityArmys(BuildingWindows.CityUID)?.Select(army => new ArmyItem(army, FighterHelper.Reachable, 0, logic));
        // Whoever is free and well comes first, then who is there soonest.
        panel.ShowArmy(logic.Title, [.. (rows ?? []).OrderBy(static row => row.army.GetMoveStatus()).ThenBy(static row => row.army.Status).ThenBy(static row => row.Timer)]);
    }

    void OnChosen(ArmyItem row)
    {
        if (mChooseArmy is not { } logic) return;
        if (logic is ChooseArmyLogicWorldMap)
        {
            API.UIService.Open<ChooseArmySurePanelService>(VarStores.Of(row, logic));
            return;
        }
        API.UIService.Close(this);
        logic.OnSendChooseArmy(VarStores.Of(row, (int)logic.MarchT, 0));
        logic.Destroy();
    }
}
