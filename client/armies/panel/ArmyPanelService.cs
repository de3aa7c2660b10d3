namespace Ordovan.GameLogic.Service;

/// <summary>The service for the list of the player's armies. It opens the editor for existing and new ones.</summary>
public sealed class ArmyPanelService : WindowService<ArmyPanel>
{
    Action queueRefresh = static () => { };

    static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();

    protected override void OnStart(VarStore? varStore)
    {
        // A fight changes an army and all of its heroes.
        queueRefresh = OncePerFrame(Refresh);
        ListenToAll(
            queueRefresh,
            EventDefine.ArmyInfoDataView_Change,
            EventDefine.GeneralInfoDataView_Change,
            EventDefine.CityReserves_Change,
            EventDefine.ResourceRecord_Change
        );
        Follow(RolePropertyManager.CREATEARMYMAXCOUNTS, queueRefresh);
        Follow(RolePropertyManager.DISABLEAutoDefend, queueRefresh);
        API.DataService.Running<ForceIncreaseDataService>()?.QueryFreeTalentState();
    }

    protected override void OnPanel(ArmyPanel panel)
    {
        panel.On(ArmyPanel.CREATARMY, CreatArmyHandler);
        panel.On<ArmyItemCellData>(ArmyPanel.QUERYARMYINFO, static cell =>
        {
            if (Armies?.GetArmyInfoByUID(cell.mGeneral?.strArmyID) is { } army)
                Edit(army);
        });
        panel.On<bool>(ArmyPanel.SetAutoDefence, static isOn =>
        {
            // The order says whether to switch the defence off.
            var isOff = isOn ? 0 : 1;
            Helper.Net.Send(BattleQueueOrders.CS_SUB_MSG_AUTO_DEFEND_SETTING, isOff);
        });
        panel.On(ArmyPanel.SHOWFORCEINCREASE, () => API.UIService.Open<ForceIncreasePanelService>());
        panel.On(ArmyPanel.SHOWREDIFSOURCE, () =>
        {
            API.UIService.Open<SoliderSourcePanelService>();
            API.UIService.Close(this);
        });
    }

    protected override void OnShown(ArmyPanel panel) => Refresh();

    void Refresh() => Shown?.FreshPanel(ArmyTotals.Calculate(), GetAllArmyGenerals());

    /// <summary>Refreshes the list of armies in the next frame.</summary>
    public void RefreshUI() => queueRefresh();

    /// <summary>Updates the player's power and leaves the rest of the window as it is.</summary>
    public void RefreshForce() => Shown?.RefreshForce();

    /// <summary>
    /// Returns all armies of the player. Those of the main city come first, and those with the same home are sorted by
    /// slot.
    /// </summary>
    public static List<ArmyItemCellData> GetAllArmyGenerals() =>
        [
            .. (Armies?.GetArmies() ?? [])
                .Select(static army => new ArmyItemCellData(army))
                .Where(static cell => cell.mGeneral is not null)
                .OrderByDescending(static cell => cell.CityUID == API.Role.MainCityUID)
                .ThenBy(static cell => cell.CityUID, StringComparer.Ordinal)
                .ThenBy(static cell => cell.army!.ContainerPos),
        ];

    static void CreatArmyHandler()
    {
        if (Armies is not { } armies)
            return;
        if (armies.ArmyCount >= API.Role.CreateArmyMaxCount)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(ArmyRules.TooManyArmies));
        else if (armies.GetEmptyArmy() is not { } emptyArmy)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("CreateArmyMaxCount01")); // "Your cities have no room…"
        else
            API.UIService.Open<FormationService>(new ArmyToEdit("", emptyArmy.strUID));
    }

    /// <summary>
    /// Shows the army's home on the map. If that is the main city and it has no place on the map, opens the window
    /// where the player can choose one.
    /// </summary>
    public static void ShowHome(ArmyInfo army)
    {
        if (army.HasNoPlace)
            API.UIService.Open<CityPanleService>();
        else
            WorldMapManager.Instance.MoveTo(army.nReturnX, army.nReturnY, openCard: false);
    }

    /// <summary>
    /// Opens the editor for an army. There is a separate one for armies that live in a fort or barracks of the
    /// alliance.
    /// </summary>
    public static void Edit(ArmyInfo army)
    {
        var armyToEdit = new ArmyToEdit(army.strCityUID, army.strUID);
        if (army.ArmyPos is ARMY_POS.GUILD_FORT or ARMY_POS.GUILD_BARRACKS)
            API.UIService.Open<FortFormationSvr>(armyToEdit);
        else
            API.UIService.Open<FormationService>(armyToEdit);
    }
}
