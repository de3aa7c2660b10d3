namespace Ordovan.GameLogic.Service;

/// <summary>
/// Lets the player choose one of his armies for what a <see cref="ChooseArmyLogicBase"/> describes. So far armies go to places in the
/// city only.
/// </summary>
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
        var armies = API.DataService.Get<ArmyInfoService>()?.GetCityArmys(BuildingWindows.CityUID) ?? [];
        // Whoever is free and well comes first.
        var byState = armies.OrderBy(static army => army.GetMoveStatus()).ThenBy(static army => army.Status);
        panel.ShowArmy([.. byState.Select(army => new ArmyItem(army, 1, 0, logic))]);
    }

    void OnChosen(ArmyItem row)
    {
        if (mChooseArmy is not { } logic) return;
        API.UIService.Close(this);
        logic.OnSendChooseArmy(VarStores.Of(row, (int)logic.MarchT, 0));
        logic.Destroy();
    }
}
