namespace Ordovan.GameLogic.Service;

/// <summary>Shows the chosen army once more, and sends it. The windows close when it marches; after a refusal the player can choose again.</summary>
public sealed class ChooseArmySurePanelService : WindowService<ChooseArmySurePanel>
{
    const int LongWay = 3600;
    const string ArrivalTimer = nameof(ChooseArmySurePanelService);

    ArmyItem? mArmyInfo;
    ChooseArmyLogicBase? logic;
    bool sent;

    ArmyInfo? Army => API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(mArmyInfo?.army.strUID);
    bool Marches => Army is { } army && army.GetMoveStatus() != ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;

    /// <param name="varStore">The army's <see cref="ArmyItem"/>, and the order.</param>
    protected override void OnStart(VarStore? varStore)
    {
        (mArmyInfo, logic, sent) = (varStore?.GetObject(0) as ArmyItem, varStore?.GetObject(1) as ChooseArmyLogicBase, false);
        Listen(EventDefine.ArmyInfoDataView_Change, _ => Refresh());
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Refresh());
        Helper.Timer.CreateRepeatTimer(ArrivalTimer, 1, _ => ShowArrival());
        AtEnd(static () => Helper.Timer.DestroyTimer(ArrivalTimer));
    }

    protected override void OnPanel(ChooseArmySurePanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ => Refresh());
        panel.AddEventListener(ChooseArmySurePanel.ONSURECHOOSEARMY, _ => Ask());
    }

    void Refresh()
    {
        if (sent && Marches) OnSureChooseArmy();
        else if (Shown is { } panel && mArmyInfo is { } row && logic is { } order && Army is { } army)
        {
            var heroes = API.DataService.Running<GeneralInfoService>()?.GetGeneralByArmyUID(army.strUID) ?? [];
            panel.ShowArmy(row with { army = army }, NameOf(row.TargetPos), order, heroes);
            ShowArrival();
        }
    }

    void ShowArrival()
    {
        if (mArmyInfo is { } row) Shown?.ShowArrival(row.Timer);
    }

    /// <summary>What grows there, or who lives there.</summary>
    static string NameOf(IntVector2 place)
    {
        var map = WorldMapManager.Instance;
        if (map.WorldBuild.GetBuildInfo(place.x, place.y) is { } building) return building.Name;
        if (map.GetTileByDataCoord(place.x, place.y) is not { resId: > 0 } field) return "";
        return API.Text.GetUIString(API.Serial.GetSerializer<ResourcesBlockSerializer>()?.GetBlockName(field.resId, field.resLevel) ?? "");
    }

    void Ask()
    {
        if (mArmyInfo is not { } row) return;
        if (row.Timer <= LongWay) Send();
        else Spending.Ask(API.Text.GetUIString("UIChooseArmy41", API.Tools.ConvertSecondToDate(row.Timer)), () => Marches, Send);
    }

    void Send()
    {
        if (Shown is not { } panel || mArmyInfo is not { } row || logic is not { } order) return;
        sent = true;
        Spending.Send(panel.MarchButton, () => Marches, () => order.OnSendChooseArmy(VarStores.Of(row, (int)order.MarchT, 0)));
        API.Sound.PlayUIAudio("UI_Procession");
    }

    /// <summary>It marches.</summary>
    void OnSureChooseArmy()
    {
        API.UIService.Close(this);
        if (!API.Setting.NotCloseChoArmyPanel && API.UIService.StateRunning<ChooseArmyPanelService>()) API.UIService.Close<ChooseArmyPanelService>();
        API.UIService.OpenGround<MainPanelService>(VarStores.Of(true));
    }
}
