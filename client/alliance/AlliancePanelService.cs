namespace Ordovan.GameLogic.Service;

/// <summary>The main window of the player's alliance, which leads to all its other windows.</summary>
public sealed class AlliancePanelService : AllianceWindowService<AlliancePanel>
{
    const int First = 3;

    /// <summary>Cities, buildings and land of the alliance.</summary>
    public List<AllianceCityInfo> CityList { get; } = [];

    static AllianceService? Hub => API.DataService.Running<AllianceService>();

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.SC_GUILD_GUILD_INFO, e =>
        {
            if (e.data is { } args)
                Shown?.OnAllianceInfo(AllianceInfo.Read(args));
        });
        Listen(EventDefine.SC_GUILD_RESPONSE_POS_INFO, e =>
        {
            if (e.data is { } args)
                Shown?.OnAlliancePosition(args);
        });
        Listen(EventDefine.SC_GUILD_NOTICE_RESULT, OnNoticeResult);
        Listen(EventDefine.SC_GUILD_REQUEST_GUILD_CITY_INFO, OnResponseCityList);
        Listen(EventDefine.SC_GUILD_QUERY_GRID, OnResponseGridList);
        Follow(RolePropertyManager.GUILDSTATE, () => Shown?.UpdateUIString());
        // The player's donations also raise the alliance's total.
        Follow(RolePropertyManager.CONTRIBUTIONTOTAL, OnQueryAllianceInfo);
        FollowRequests(OnQueryAllianceInfo);
        FollowOrders(OnQueryAllianceInfo);
        FollowMembers(OnQueryAllianceInfo);
        FollowMembers(OnQueryAlliancePosition);
        FollowMembers(QueryCityInfo);
        Request(OnQueryAllianceInfo);
        Request(OnQueryAlliancePosition);
        Request(QueryCityInfo);
    }

    protected override void OnPanel(AlliancePanel panel)
    {
        panel.On(AlliancePanel.SEND_CSMSG_ALLIANCE, static order =>
            Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_GUILD, order)
        );
        panel.On<AllianceInfo>(AlliancePanel.ON_CLICK_MEMBER, static info =>
            API.UIService.Open<AllianceMemberService>(VarStores.Of(info))
        );
        panel.On<AllianceInfo>(AlliancePanel.ON_CLICK_DIPLOMACY, static info =>
            API.UIService.Open<AllianceDiplomacyPanelService>(VarStores.Of(info))
        );
        panel.On<AllianceInfo>(AlliancePanel.ON_CLICK_SETTING, static info =>
            API.UIService.Open<AllianceSettingService>(VarStores.Of(info))
        );
        OpenOnClick<AllianceAuthorService>(AlliancePanel.ON_CLICK_AUTHOR);
        OpenOnClick<AllianceLogPanelService>(AlliancePanel.ON_CLICK_LOG);
        OpenOnClick<AllianceCityPanelService>(AlliancePanel.ON_CLICK_CITY);
        OpenOnClick<AllianceBuildNationService>(AlliancePanel.ON_CLICK_NATION);
        OpenOnClick<AllianceBattlePanelService>(AlliancePanel.ON_CLICK_ALLI_BATTLE);

        void OpenOnClick<T>(int button)
            where T : BaseService => panel.On(button, static () => API.UIService.Open<T>());
    }

    public void OnQueryAllianceInfo() => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);

    public void OnQueryAlliancePosition() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_INFO);

    /// <summary>
    /// Asks for the alliance's cities and buildings, and for its land. The server answers each separately.
    /// </summary>
    public void QueryCityInfo()
    {
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO);
        Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_GUILD_GRID);
    }

    void OnNoticeResult(ObjectEvent e)
    {
        if (e.data is not { } args || Shown is not { } panel)
            return;
        var done = args.GetInt(First) == 1;
        panel.OnNoticeResult(args.GetWideStr(First + 1), done);
        API.CommonUI.ShowMsgBox(API.Text.GetUIString(done ? "AlliancePanel7" : "AlliancePanel8"));
    }

    void OnResponseCityList(ObjectEvent e)
    {
        const int values = 6;
        if (e.data is not { } args || Hub is not { } hub)
            return;
        var places = new List<AllianceCityInfo>();
        for (var at = First + 1; at + values <= args.GetCount(); at += values)
        {
            var id = args.GetInt(at);
            var kind = args.GetInt(at + 2);
            places.Add(
                new()
                {
                    ID = id,
                    Type = kind,
                    CoordX = args.GetInt(at + 3),
                    CorrdY = args.GetInt(at + 4),
                    Level = args.GetInt(at + 5),
                    strType = hub.GetStrTypeByCityType(kind),
                    NaturalName = (CityType)kind switch
                    {
                        CityType.CONF_CITY_TYPE_A or CityType.CONF_CITY_TYPE_B or CityType.CONF_CITY_TYPE_S =>
                            hub.GetCityNameByID(id),
                        CityType.CONF_CITY_TYPE_BRIDGE or CityType.CONF_CITY_TYPE_PORT => API.UITools.GetBuildName(
                            (CityType)kind
                        ),
                        _ => args.GetWideStr(at + 1),
                    },
                }
            );
        }
        ReplaceCities(places, areBuildings: true);
    }

    /// <summary>
    /// Replaces either the buildings or the land in the list. The other part stays, so that the list doesn't jump
    /// between the two answers.
    /// </summary>
    void ReplaceCities(List<AllianceCityInfo> places, bool areBuildings)
    {
        CityList.RemoveAll(place => place.isBuilding == areBuildings);
        CityList.InsertRange(areBuildings ? 0 : CityList.Count, places);
        Shown?.OnResponseCityList(CityList);
        API.UIService.Running<AllianceCityPanelService>()?.ShowCities();
    }

    void OnResponseGridList(ObjectEvent e)
    {
        const int values = 4;
        if (e.data is not { } args || Tables.Get<ResourcesBlockSerializer>() is not { } blocks)
            return;
        var places = new List<AllianceCityInfo>();
        for (var at = First + 1; at + values <= args.GetCount(); at += values)
            if (blocks.GetRessourceInfo(args.GetInt(at), args.GetInt(at + 1)) is { } block)
                places.Add(
                    new()
                    {
                        ID = block.ID,
                        Type = block.ResType,
                        CoordX = args.GetInt(at + 2),
                        CorrdY = args.GetInt(at + 3),
                        Level = args.GetInt(at + 1),
                        strType = API.Text.GetUIString("AllianceCity012"),
                        NaturalName = API.Text.GetUIString(block.Remark),
                        BuffDesc = LandGain.Of(block),
                        resBlockInfo = block,
                        isBuilding = false,
                    }
                );
        ReplaceCities(places, areBuildings: false);
    }
}

/// <summary>A city, building or piece of land that the alliance holds on the map.</summary>
public sealed record AllianceCityInfo
{
    public int ID;
    public int Type;
    public int CoordX;
    public int CorrdY;
    public int Level;
    public string NaturalName = "";
    public string strType = "";
    public string BuffDesc = "";

    /// <summary>Whether this is a city or building. Land uses its own numbers for <see cref="Type"/>.</summary>
    public bool isBuilding = true;

    /// <summary>Whether the alliance itself has built this.</summary>
    public bool IsFort => isBuilding && Type is >= 101 and <= 147;

    /// <summary>The kind of land, or null for cities and buildings.</summary>
    public ResourcesblockInfo? resBlockInfo;
}
