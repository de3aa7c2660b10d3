using System.Globalization;
using static Common.ChooseProvinceResult;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the window in which players create their role, and choose its province or its old nation.
/// </summary>
public sealed class CreatPowerPanelService : WindowService<CreatPowerPanel>
{
    /// <summary>Whether the map already has its provinces, so that later messages only update them.</summary>
    bool mIsNextProvince;

    bool hasRequestedProvinces;

    /// <summary>Starts the service, but only with the reason why the window opens.</summary>
    public override bool Start(VarStore? varStore) => varStore is not null && base.Start(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        Receive<ProvinceRooms>(SC_CreateRole.SC_SUB_MSG_REQUEST_REGIION_INFO, OnReciveProvinceInfo);
        Receive<ChooseProvinceResult>(SC_CreateRole.SC_SUB_MSG_SET_BORN_AREA, OnProvinceChosen);
        Receive(SC_CreateRole.SC_SUB_MSG_CREATE_ROLE_SUCCESS, OnMustChooseProvince);
        Receive<NewCityPlace>(ServerMsgDefine.SERVER_CUSTOMMSG_MIGRATE, OnMigrateHandler);
        Listen(EventDefine.ScreenSize_Change, RefreshCurrentUI);
        Listen(API.Role.Back, () => EnterIfCityExists());
    }

    protected override void OnPanel(CreatPowerPanel panel)
    {
        panel.On<string, int>(CreatPowerPanel.CreateRole, CreateRole);
        panel.On(CreatPowerPanel.SEND_PROVINCE_STATE_REQUEST, OnRequestProvinceState);
        panel.On<int, SceneManager.CreateSceneType>(CreatPowerPanel.SEND_PROVINCE_CHOOSE_REQUEST, OnRequestChooseID);
        panel.On(CreatPowerPanel.SEND_VARGANT_REQUEST, OnVargantRequest);
        panel.On(CreatPowerPanel.FindPlace, RequestPlace);
    }

    void RefreshCurrentUI(ObjectEvent e) => Shown?.OnRefreshHeroPanel();

    // ---------- to the server

    /// <summary>Creates the role, at place 0 of the account's list because each account has only one.</summary>
    static void CreateRole(string name, int portrait) =>
        Helper.Net.CreateRole(VarStores.Of(0, new WideText(name), portrait));

    /// <summary>
    /// Requests the provinces. The first request is repeated after each reconnect, because its answer may have been
    /// lost.
    /// </summary>
    void OnRequestProvinceState()
    {
        if (hasRequestedProvinces)
            RequestProvinces();
        else
            Request(RequestProvinces);
        hasRequestedProvinces = true;
    }

    static void RequestProvinces() => Helper.Net.Send(CS_CreateRole.CS_SUB_MSG_REQUEST_REGIION_INFO);

    /// <summary>Sends the chosen province. If the player founds a city again, this needs a different request.</summary>
    static void OnRequestChooseID(int province, SceneManager.CreateSceneType reason)
    {
        if (reason is SceneManager.CreateSceneType.CityMove or SceneManager.CreateSceneType.Reborn)
            Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, province);
        else
            Helper.Net.Send(CS_CreateRole.CS_SUB_MSG_SET_BORN_AREA, province);
    }

    /// <summary>Moves the main city to a random place in its province.</summary>
    static void OnVargantRequest() => Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN);

    /// <summary>Asks for a new place for the main city, which the player has lost.</summary>
    static void RequestPlace() => Helper.Net.Send(C2S_CONVERTCITY_MSG.CS_SUB_MSG_RANMDOM_CITY);

    // ---------- from the server

    void OnReciveProvinceInfo(ProvinceRooms list)
    {
        if (mIsNextProvince)
        {
            Shown?.RefreshStateInfo(list);
            return;
        }
        WorldMapManager.CreateRoleInitMap();
        Shown?.GetProvinceState(list);
        mIsNextProvince = true;
    }

    void OnMustChooseProvince()
    {
        var mustJoinNation = API.GameFunc.GetUpdateModuleGameFuncSate(
            SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_MODULE
        );
        Shown?.ShowMapOrName(
            mustJoinNation ? SceneManager.CreateSceneType.JoinCountry : SceneManager.CreateSceneType.AlreadyCreateRole
        );
    }

    /// <summary>Enters the game, or tells the player why they can't settle in the province.</summary>
    void OnProvinceChosen(ChooseProvinceResult result)
    {
        if (result == CREATE_ROLE_SUCCESS)
        {
            EnterGame();
            return;
        }
        if (result == CREATE_ROLE_EXIST_MAIN_CITY && EnterIfCityExists())
            return;
        if (FindObstacleKey(result) is not { } obstacle)
        {
            LogHelper.LogWarning("server give resultType is error!");
            return;
        }
        if (result == CREATE_ROLE_FAILED_NONE)
            GameDataCollection.Instance.EndCollect(DataCollectionEvent.create_role, result: false);
        API.CommonUI.ShowSystemText(API.Text.GetUIString(obstacle));
        // Other players may have been faster. Update the map, so that it shows where there is still room.
        if (mIsNextProvince)
            RequestProvinces();
    }

    /// <summary>
    /// Returns the key of the text that says why the player can't settle in a province. Returns null for a success, and
    /// for results that this client doesn't know.
    /// </summary>
    static string? FindObstacleKey(ChooseProvinceResult result) =>
        result switch
        {
            CREATE_ROLE_FAILED_PROVINCE => "CreateRole_ProvinceNotExist",
            CREATE_ROLE_FAILED_CROWDED => "CreateRole_ProvinceIsFull",
            CREATE_ROLE_CUR_PRIV_UNLOCK => "CreateRole_province_unlock",
            CREATE_ROLE_EXIST_MAIN_CITY => "CreateRole_province_EXIST_MAIN_CITY",
            CREATE_ROLE_FAILED_ANCIENT => "CreateRole_province_FAILED_ANCIENT",
            // The server never sends the following results.
            CREATE_ROLE_FAILED_NONE => "CreateRole_ProvinceFail",
            CREATE_ROLE_FAILED_LOGIN => "CreateRole_AlreadyHas",
            CREATE_ROLE_NO_BORN_POS => "CreateRole_provinceNoPos",
            CREATE_ROLE_CUR_PRIV_NO_POS => "CreateRole_provinceLevelNoPos",
            CREATE_ROLE_CUR_NO_CONF => "CreateRole_province_NO_CONF",
            CREATE_ROLE_FAILED_RANDOM => "CreateRole_province_NO_random",
            CREATE_ROLE_FAILED_GRID => "CreateRole_province_NO_grid",
            CREATE_ROLE_FAILED_CITY => "CreateRole_province_NO_city",
            CREATE_ROLE_FAILED_UID => "CreateRole_province_NO_uid",
            CREATE_ROLE_MORE_CITY => "CreateRole_province_MORE_CITY",
            CREATE_ROLE_FAILED_MAIN_CITY => "CreateRole_province_FAILED_MAIN_CITY",
            CREATE_ROLE_FAILED_SACITY_OCCUPY => "CreateRole_province_FAILED_SACITY_OCCUPY",
            CREATE_ROLE_FAILED_SACITY => "CreateRole_province_FAILED_SACITY",
            CREATE_ROLE_FAILED_PROTECT => "CreateRole_province_FAILED_PROTECT",
            _ => null,
        };

    /// <summary>
    /// Enters the game if the city already exists. This happens when the connection broke before the answer to the
    /// choice had arrived.
    /// </summary>
    static bool EnterIfCityExists()
    {
        if (API.Scene.CurSceneType != SceneType.CreatScene || !API.Role.IsMainCityExist)
            return false;
        EnterGame();
        return true;
    }

    /// <summary>
    /// Opens the map for a player who has just got their city. At later logins, <see cref="NetLoginConnect"/> does so.
    /// </summary>
    static void EnterGame()
    {
        API.DataService.Open<GameTimeService>();
        API.DataService.Open<WorldRegionService>();
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.create_role, result: true);
        API.Event.Send(EventDefine.Scene_Switch, VarStores.Of(SceneType.MainScene));
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_CONTINUE_ON_READY);
        var role = API.Role;
        Helper.Sdk.TrackChannel.ChannelTrackCreateRole(
            rolename: role.Name,
            roleid: role.UniqueId,
            serverid: Config.serverId,
            servername: Config.serverName,
            extra: role.RoleCreateTime.ToString(CultureInfo.InvariantCulture)
        );
    }

    /// <summary>Shows the new position of the player's city on the map.</summary>
    static void OnMigrateHandler(NewCityPlace place)
    {
        if (API.UIService.StateRunning<CreatPowerPanelService>())
            API.UIService.Close<CreatPowerPanelService>();
        API.GoToTools.GoToTile(place.X, place.Y);
    }

    // ---------- not in use

    CreatPowerPanel? mCreatePowerPanel => Shown;

    /// <summary>
    /// Does nothing when the player selects a region's tab, because the panel itself shows the region.
    /// </summary>
    public static void SelectArea(VarStore? area) { }
}
