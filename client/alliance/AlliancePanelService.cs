namespace Ordovan.GameLogic.Service;

/// <summary>The main window of the player's alliance, which leads to the others.</summary>
public sealed partial class AlliancePanelService : AllianceWindowService<AlliancePanel>
{
    /// <summary>The cities, buildings and fields that the alliance holds.</summary>
    public List<AllianceCityInfo> CityList { get; } = [];

    protected override void OnStart(VarStore? varStore)
    {
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, alliance =>
            Shown?.OnAllianceInfo(AllianceInfo.From(alliance))
        );
        Receive<OfficeList>(AllianceAnswers.SC_GUILD_RESPONSE_POS_INFO, offices => Shown?.OnAlliancePosition(offices));
        Receive<NoticeAnswer>(AllianceAnswers.SC_GUILD_NOTICE_RESULT, OnNoticeResult);
        Receive<AlliancePlaceList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO, OnResponseCityList);
        Receive<AllianceFieldList>(AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_INFO, OnResponseGridList);
        Follow(RolePropertyManager.GUILDSTATE, () => Shown?.UpdateUIString());
        // When the player donates something, the alliance gains experience, which this window shows.
        Follow(RolePropertyManager.CONTRIBUTIONTOTAL, AllianceService.AskForOverview);
        FollowRequests(AllianceService.AskForOverview);
        FollowAllianceOrders(AllianceService.AskForOverview);
        FollowAlliance(QueryAll);
        Request(QueryAll);
    }

    protected override void OnPanel(AlliancePanel panel)
    {
        panel.On<string>(AlliancePanel.SEND_CSMSG_ALLIANCE, static notice =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_NOTICE, new WideText(notice))
        );
        panel.On<AllianceInfo>(AlliancePanel.ON_CLICK_SETTING, static info =>
            API.UIService.Open<AllianceSettingService>(info)
        );
        OpenOnClick<AllianceMemberService>(AlliancePanel.ON_CLICK_MEMBER);
        OpenOnClick<AllianceDiplomacyPanelService>(AlliancePanel.ON_CLICK_DIPLOMACY);
        OpenOnClick<AllianceAuthorService>(AlliancePanel.ON_CLICK_AUTHOR);
        OpenOnClick<AllianceLogPanelService>(AlliancePanel.ON_CLICK_LOG);
        OpenOnClick<AllianceCityPanelService>(AlliancePanel.ON_CLICK_CITY);
        OpenOnClick<AllianceBuildNationService>(AlliancePanel.ON_CLICK_NATION);
        OpenOnClick<AllianceBattlePanelService>(AlliancePanel.ON_CLICK_ALLI_BATTLE);
        OpenOnClick<AllianceDonateBoxPanelService>(AlliancePanel.OpenDonation);
        panel.On(AlliancePanel.ON_CLICK_SHOP, ExploitShopPanelService.OpenDialogue);
        panel.On(AlliancePanel.OpenNationShop, static () =>
        {
            if (CountryShopPanelService.CheckAccess())
                API.UIService.Open<CountryShopPanelService>();
        });
        panel.On(AlliancePanel.OpenTreasureHunt, OpenTreasureHunt);

        void OpenOnClick<T>(int button)
            where T : BaseService => panel.On(button, static () => API.UIService.Open<T>());
    }

    /// <summary>Opens the treasure hunt, which is available only from a certain era on.</summary>
    static void OpenTreasureHunt()
    {
        if (API.DataService.Running<WorldTrendDataService>() is not { } eras)
            return;
        var firstEra = TreasureHunts.FirstEra(API.Role.WorldType);
        if ((int)eras.CurAgeId < firstEra)
            // "Opens in the era "{0}"."
            API.CommonUI.ShowSystemText(API.Text.GetUIString("TreasurePanel009", eras.GetTrendName(firstEra)));
        else
            API.UIService.Open<TreasurePanelService>();
    }

    void QueryAll()
    {
        AllianceService.AskForOverview();
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_INFO);
        QueryCityInfo();
    }

    /// <summary>
    /// Asks for the alliance's cities and buildings, and for its land. The server answers each separately.
    /// </summary>
    public void QueryCityInfo()
    {
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO);
        Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_GUILD_GRID);
    }

    void OnNoticeResult(NoticeAnswer answer)
    {
        if (Shown is not { } panel)
            return;
        panel.OnNoticeResult(answer.Notice, answer.IsChanged);
        // "The notice is posted." / "The notice could not be changed."
        API.CommonUI.ShowMsgBox(API.Text.GetUIString(answer.IsChanged ? "AlliancePanel7" : "AlliancePanel8"));
    }

    // ---------- holdings

    void OnResponseCityList(AlliancePlaceList list)
    {
        var holdings = new List<AllianceCityInfo>();
        foreach (var place in list.Places)
            holdings.Add(
                new()
                {
                    ID = place.Area,
                    Type = (int)place.Kind,
                    CoordX = place.X,
                    CorrdY = place.Y,
                    Level = place.Level,
                    strType = AllianceTexts.GetPlaceKind(place.Kind),
                    NaturalName = place.Kind switch
                    {
                        CityType.CONF_CITY_TYPE_A or CityType.CONF_CITY_TYPE_B or CityType.CONF_CITY_TYPE_S => Tables
                            .Get<WorldAreaSerializer>()
                            ?.GetAreaNameById(place.Area)
                            ?? "",
                        CityType.CONF_CITY_TYPE_BRIDGE or CityType.CONF_CITY_TYPE_PORT => API.UITools.GetBuildName(
                            place.Kind
                        ),
                        _ => place.Name,
                    },
                }
            );
        ReplaceCities(holdings, areBuildings: true);
    }

    /// <summary>Updates the fields in the list of the alliance's holdings.</summary>
    void OnResponseGridList(AllianceFieldList list)
    {
        if (Tables.Get<ResourcesBlockSerializer>() is not { } blocks)
            return;
        var holdings = new List<AllianceCityInfo>();
        foreach (var field in list.Fields)
            if (blocks.GetRessourceInfo(field.Kind, field.Level) is { } block)
                holdings.Add(
                    new()
                    {
                        ID = block.ID,
                        Type = block.ResType,
                        CoordX = field.X,
                        CorrdY = field.Y,
                        Level = field.Level,
                        strType = API.Text.GetUIString("AllianceCity012"), // "Place"
                        NaturalName = API.Text.GetUIString(block.Remark),
                        BuffDesc = LandGain.GetText(block),
                        resBlockInfo = block,
                        isBuilding = false,
                    }
                );
        ReplaceCities(holdings, areBuildings: false);
    }

    /// <summary>
    /// Replaces either the buildings or the land in the list. The other part stays, so that the list doesn't jump
    /// between the two answers.
    /// </summary>
    void ReplaceCities(List<AllianceCityInfo> holdings, bool areBuildings)
    {
        CityList.RemoveAll(holding => holding.isBuilding == areBuildings);
        CityList.InsertRange(areBuildings ? 0 : CityList.Count, holdings);
        Shown?.OnResponseCityList(CityList);
        API.UIService.Running<AllianceCityPanelService>()?.ShowCities();
    }
}
