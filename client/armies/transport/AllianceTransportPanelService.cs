namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which the player loads an army with goods for a fort or a city. It is opened with the army's
/// <see cref="ArmyItem"/>.
/// </summary>
public sealed partial class AllianceTransportPanelService : WindowService<AllianceTransportPanel>
{
    ArmyItem? chosen;
    long capacity;

    /// <summary>
    /// The free room at the target for each kind of goods, or null until the server has sent it. Kinds that are missing
    /// here can't be sent to the target.
    /// </summary>
    Dictionary<int, long>? spaceByKind;

    ArmyInfo? Army => API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(chosen?.army.strUID);
    bool IsMarching => Army is { IsAtHome: false };

    protected override void OnStart(VarStore? varStore)
    {
        chosen = varStore?.Get<ArmyItem>();
        FollowHome();
        Receive<StoredGoodsList>(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES, OnStores);
        Listen(EventDefine.ArmyInfoDataView_Change, e =>
        {
            if (API.DataService.Running<ArmyInfoService>()?.IsGone(e, chosen?.army.strUID) == true)
                RequestClose();
            if (!IsMarching)
                return;
            API.Sound.PlayUIAudio(MarchKind.Of(MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT).Sound);
            CloseWindows();
        });
        // The army's number of soldiers arrives after those of its heroes.
        ListenToAll(
            OncePerFrame(ShowArmy),
            EventDefine.GeneralInfoDataView_Change,
            EventDefine.ArmyInfoDataView_Change
        );
        // Wait for the next frame, because the other services must learn about the change first. One of them provides
        // the army's city.
        ListenToAll(
            OncePerFrame(ShowGoods),
            EventDefine.ResourceRecord_Change,
            EventDefine.CityReserves_Change,
            EventDefine.ArmyInfoDataView_Change
        );
        Helper.Timer.CreateRepeatTimer(nameof(AllianceTransportPanelService), 1, _ =>
        {
            if (chosen is { } row)
                Shown?.ShowArrival(row.Way.Seconds);
        });
        AtEnd(static () => Helper.Timer.DestroyTimer(nameof(AllianceTransportPanelService)));
        RequestOften(RequestCapacity);
    }

    protected override void OnPanel(AllianceTransportPanel panel)
    {
        panel.On(AllianceTransportPanel.GoHome, () =>
        {
            if (chosen is not { army: var army } || API.Scene.CurSceneType != SceneType.MainScene)
                return;
            CloseWindows();
            ArmyPanelService.ShowHome(army);
        });
        panel.On(AllianceTransportPanel.CLICK_SURE, () =>
        {
            if (chosen is { } row)
                SingleRequest.Send(
                    panel.SendButton,
                    () => IsMarching,
                    () => row.Plan.Send(new(row, Refill: false) { Goods = panel.ChosenGoods })
                );
        });
    }

    protected override void OnShown(AllianceTransportPanel panel)
    {
        ShowArmy();
        ShowGoods();
    }

    void ShowArmy()
    {
        if (chosen is not { } row || Army is not { } army)
            return;
        // The row still has the army as it was when the player chose it.
        row = row with { army = army };
        Shown?.ShowArmy(
            row,
            GeneralInfoService.FindByUID(army.generalUID),
            row.Plan.WorldBuildInfo is { } target ? RedeployPanel.GetTitle(target) : ""
        );
    }

    void RequestCapacity()
    {
        if (chosen is not { } row)
            return;
        API.DataService.Running<MarchTransPortService>()
            ?.QueryTransPortLimit(row.army.strUID, limit =>
            {
                capacity = limit;
                ShowGoods();
            });
        Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, row.TargetPos.ToMapPoint());
    }

    void OnStores(StoredGoodsList stores)
    {
        spaceByKind = stores.Goods.ToDictionary(
            static goods => goods.Kind,
            static goods => Math.Max(0, goods.Capacity - goods.Amount)
        );
        ShowGoods();
    }

    void ShowGoods() =>
        Shown?.ShowResource(
            capacity,
            spaceByKind?.ToDictionary(static kind => kind.Key, kind => (GetAvailable(kind.Key), kind.Value))
        );

    /// <summary>
    /// Returns the available amount of a kind. Resources belong to the player, reserves to the city where the army is
    /// based.
    /// </summary>
    long GetAvailable(int kind)
    {
        if (Recruits.ClassOfReserve(kind) is not { } soldierClass)
            return API.DataService.Running<ResourceInfoService>()?.Src((ResType)kind) ?? 0;
        if (
            Army is not { } army
            || API.DataService.Running<CityInfoService>()?.mCityVODic.GetValueOrDefault(army.strCityUID) is not { } home
        )
            return 0;
        return home.CountReserves(soldierClass);
    }

    void CloseWindows()
    {
        API.UIService.Close(this);
        if (API.UIService.StateRunning<ChooseArmyPanelService>())
            API.UIService.Close<ChooseArmyPanelService>();
        API.UIService.OpenGround<MainPanelService>();
    }
}
