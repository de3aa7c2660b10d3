namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that keeps what the rest of the game needs to know about alliances, and opens their windows.
/// </summary>
public sealed partial class AllianceService : BaseService
{
    const string LeaderTitle = "PositionID1_Desc";
    const string Ellipsis = "\u2026";

    static readonly Color enemyColour = new(168 / 255f, 0, 0, 180 / 255f);

    /// <summary>Whether to open the alliance window as soon as the server answers.</summary>
    bool isWindowRequested;

    /// <summary>The alliance whose details to show as soon as the server answers, or an empty text.</summary>
    string requestedAlliance = "";

    /// <summary>
    /// The ids of the colours that nations have, or that alliances have reserved before they become one, by name.
    /// </summary>
    public Dictionary<string, int> NationUsedClr { get; } = [];

    /// <summary>The colours of the nations on the world map, by the id of the province that they hold.</summary>
    public Dictionary<ushort, Color> AllianceCityColors { get; } = [];

    /// <summary>
    /// The ids of the filters that the player has switched off in the list of the alliance's holdings.
    /// </summary>
    public HashSet<int> CityFilter { get; } = [];

    /// <summary>The last known level of the player's alliance.</summary>
    public int Level { get; set; }

    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, SendAsEvent);
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, OnAllianceInfo);
        Receive<AllianceDetails>(AllianceAnswers.SC_GUILD_REQUEST_OTHER_GUILD_INFO, OnOtherAlliance);
        Receive(AllianceAnswers.SC_GUILD_RETURN, OnNoAlliance);
        Receive(AllianceAnswers.SC_GUILD_APPLY_LIST, static () =>
        {
            // Update the number of players who want to join, which the main alliance window shows.
            if (API.UIService.StateRunning<AlliancePanelService>())
                AskForOverview();
        });
        Receive<NationColourChosen>(AllianceAnswers.SC_GUILD_STATE_COLOUR, OnColourChosen);
        Receive<NationColourList>(AllianceAnswers.SC_GUILD_STATE_USED_COLOUR, OnColours);
        Receive<EndedNation>(AllianceAnswers.SC_GUILD_MSG_STATE_DOWNGRAD_GUILD, nation =>
        {
            NationUsedClr.Remove(nation.Alliance);
            UpdateMaps();
        });
        Receive<NationProvinceList>(AllianceAnswers.SC_GUILD_STATE_REGION_COLOUR, OnAllianceColorHandler);
        Follow(RolePropertyManager.GUILDNAME, OnGuildNameChange);
        // Ask for the nations' colours again after a reconnect. The main screen asks for them when it is created, but
        // it stays open during a reconnect.
        API.Role.Back.Add(OnSendGetChosedClr);
        AtEnd(() =>
        {
            API.Role?.Back.Remove(OnSendGetChosedClr);
            NationUsedClr.Clear();
            API.MapTools.RecolourProvinces(AllianceCityColors.Clear);
            CityFilter.Clear();
            isWindowRequested = false;
        });
    }

    // ---------- opening and closing windows

    public bool IsJoinAlliance() => API.Role.GuildName.Length > 0;

    /// <summary>Opens the main alliance window, or the list of alliances to join if the player has none.</summary>
    /// <param name="bInInerCity">Has no effect.</param>
    public void LaunchPanelService(bool bInInerCity)
    {
        isWindowRequested = true;
        AskForOverview();
    }

    /// <summary>Stores the alliance's level, and opens the alliance window if it was waiting for this answer.</summary>
    void OnAllianceInfo(AllianceOverview alliance)
    {
        Level = alliance.Level;
        if (!isWindowRequested)
            return;
        isWindowRequested = false;
        API.UIService.Open<AlliancePanelService>(AllianceInfo.From(alliance));
    }

    void OnNoAlliance()
    {
        if (!isWindowRequested)
            return;
        isWindowRequested = false;
        API.UIService.Open<CreatAlliancePanelService>();
    }

    /// <summary>
    /// Replaces the list of alliances with the main alliance window once the player has joined or founded an alliance.
    /// </summary>
    void OnGuildNameChange()
    {
        if (!IsJoinAlliance() || !API.UIService.StateRunning<CreatAlliancePanelService>())
            return;
        API.UIService.Close<CreatAlliancePanelService>();
        LaunchPanelService(false);
    }

    public static void AskForOverview() => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);

    /// <summary>Asks for the data of any alliance, given by name.</summary>
    public static void AskForDetails(string alliance) =>
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION, new WideText(alliance));

    /// <summary>Opens the window about an alliance once the server has sent its data.</summary>
    public void OpenDetails(string alliance)
    {
        requestedAlliance = alliance;
        AskForDetails(alliance);
    }

    void OnOtherAlliance(AllianceDetails alliance)
    {
        if (alliance.Summary.Name != requestedAlliance)
            return;
        requestedAlliance = "";
        API.UIService.Open<OtherAlliancePanelService>(OtherAlliancePanelService.AllianceInfo.From(alliance));
    }

    // ---------- colours

    public void OnSendGetChosedClr() => Helper.Net.Send(AllianceOrders.CS_GUILD_STATE_CHOOSED_COLOUR);

    /// <summary>
    /// Returns the colour with this ID in the table of nation colours, or a transparent one if there is none.
    /// </summary>
    public Color GetAllianceClrByID(int id)
    {
        var colors = Tables.Get<NationColorSerializer>();
        colors?.Init();
        return colors?.GetClr(id)?.Color ?? default;
    }

    /// <summary>Returns a nation's colour on the map. All enemies of the player share one colour.</summary>
    public Color GetColourOnMap(string nation, int colour) =>
        API.DataService.Running<WorldRegionService>()?.GetRelationByAllianceName(nation)
        == eGuideRelation.GUILD_RELATION_ENEMY
            ? enemyColour
            : GetAllianceClrByID(colour);

    void OnColourChosen(NationColourChosen choice)
    {
        if (choice.IsAccepted)
            NationUsedClr[choice.Colour.Nation] = choice.Colour.Colour;
        UpdateMaps();
    }

    void OnColours(NationColourList colours)
    {
        foreach (var colour in colours.Colours)
            NationUsedClr[colour.Nation] = colour.Colour;
        UpdateMaps();
    }

    /// <summary>Colours the provinces on the map by the nations that hold them.</summary>
    void OnAllianceColorHandler(NationProvinceList provinces) =>
        API.MapTools.RecolourProvinces(() =>
        {
            AllianceCityColors.Clear();
            foreach (var province in provinces.Provinces)
                AllianceCityColors[(ushort)province.Province] = GetColourOnMap(province.Nation, province.Colour);
        });

    /// <summary>
    /// Redraws the maps after a change of colours. An open world map also needs the provinces' colours from the server.
    /// </summary>
    static void UpdateMaps()
    {
        API.MapTools.UpdateCountyState();
        API.UIService.Get<MainPanelService>()?.ForcedUpdateMiniMap();
        if (API.UIService.StateRunning<WorldMapPanelService>())
            Helper.Net.Send(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR);
    }

    // ---------- offices and groups

    /// <summary>Returns whether the player's own office ranks above another one, given by its id.</summary>
    public static bool RanksAbove(int office)
    {
        return GetRank(API.Role.GuildPosition) < GetRank(office);

        // A lower number is a higher rank.
        static int GetRank(int office) =>
            Tables.Get<PositionConfSerializer>()?.GetPositionConfInfoByID(office)?.ColorLv ?? AllianceOffices.RankOfOwn;
    }

    /// <summary>Returns whether a member belongs to the group that the player leads.</summary>
    public bool IsInOwnGroup(MemberBase member) =>
        API.Role.GuildPosition != AllianceOffices.None
        && WrittenOffice.Read(member.GroupName)?.Id == API.Role.GuildPosition;

    /// <summary>
    /// Returns the names of offices by their ids. The text contains each as a <see cref="WrittenOffice"/>, separated by
    /// commas.
    /// </summary>
    public Dictionary<int, string> PositionName(string strPosition)
    {
        var names = new Dictionary<int, string>();
        foreach (var text in strPosition.Split(','))
            if (WrittenOffice.Read(text) is { } office)
                names.TryAdd(office.Id, API.ChatDataTool.PositionName(text, API.Role.GuildState));
        return names;
    }

    /// <summary>
    /// Returns the name of an office. The leader's title depends on the alliance's state. Names given by the alliance
    /// aren't translated.
    /// </summary>
    public string ConvertGuildPos(string pos) =>
        !PlayerNames.IsKey(pos)
            ? pos
            : API.Text.GetUIString(pos.Contains(LeaderTitle) ? pos + "_" + Math.Max(1, API.Role.GuildState) : pos);

    // ---------- texts

    public string GuildStateName => GetGuildName(API.Role.GuildState);

    /// <summary>The word for the player's alliance in titles. It changes when the alliance becomes a nation.</summary>
    public string GuildTitleName =>
        API.Text.GetUIString(
            (GuildLevel)API.Role.GuildState switch
            {
                GuildLevel.None or GuildLevel.Alliance => "UI_Main_Func_Alliance",
                GuildLevel.Duchy or GuildLevel.Realm => "AllianceNation100", // "Nation"
                _ => "AllianceNation103", // "Empire"
            }
        );

    /// <summary>Returns the word for an alliance of the given state.</summary>
    public string GetGuildName(int level) => API.UITools.GetContryLevel(level);

    /// <summary>Returns the name of a relation, such as "Friend" or "Vassal".</summary>
    public string GetGuildRelation(eGuideRelation relation) =>
        relation switch
        {
            eGuideRelation.GUILD_RELATION_NULL => API.Text.GetUIString("UI_Normal"),
            eGuideRelation.GUILD_RELATION_FRIEND => API.Text.GetUIString("AllianceDiplomacy010"), // "Friend"
            eGuideRelation.GUILD_RELATION_ENEMY => API.Text.GetUIString("AllianceDiplomacy011"), // "Enemy"
            eGuideRelation.GUILD_RELATION_AFFILIATED => API.Text.GetUIString("AllianceDiplomacy012"), // "Vassal"
            eGuideRelation.GUILD_RELATION_GET_AFFILIATE => API.Text.GetUIString("AllianceDiplomacy013"), // "Liege"
            _ => "",
        };

    /// <summary>
    /// Returns the general word for a kind of place, such as "City" or "Alliance building", in the player's language.
    /// </summary>
    /// <param name="type">A number of the enum CityType.</param>
    public string GetStrTypeByCityType(int type) =>
        API.Text.GetUIString(
            (CityType)type switch
            {
                CityType.CONF_CITY_TYPE_S => "GuildBuilding_8", // "Famous city"
                // "City"
                >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_B => "AllianceCity005",
                >= CityType.CONF_CITY_TYPE_WONDER_1 and <= CityType.CONF_CITY_TYPE_WONDER_30 => "Redeploy_Wonder",
                // "Alliance building"
                >= CityType.CONF_CITY_TYPE_MIN and <= CityType.CONF_CITY_TYPE_ALLIANCE_MAX => "AllianceCity011",
                _ => "AllianceCity012", // "Place"
            }
        );

    /// <summary>
    /// Returns the name of a kind of land. The text keys of the four usual resources are Res_130 to Res_430.
    /// </summary>
    public string GetStrTypeByResBlockType(int type)
    {
        var number = type is >= 1 and <= 4 ? type * 100 + 30 : type;
        return API.Text.GetStringPlus("Res_" + number);
    }

    /// <summary>
    /// Returns the text keys for the name of a city's area on the world map, joined by "#", or an empty text.
    /// </summary>
    public string GetCityNameByID(int regionID) => Tables.Get<WorldAreaSerializer>()?.GetAreaNameById(regionID) ?? "";

    /// <summary>Returns the names of the first few regions, from ids separated by commas.</summary>
    public string parseCityName(string strCityID)
    {
        var names = GetRegionNames(strCityID);
        var maxCount = Tolerant.Int(API.Text.GetGameConfigString("AllianceRegionCount"));
        return names.Count > maxCount
            ? Wording.List(names.Take(Math.Max(1, maxCount))) + Ellipsis
            : Wording.List(names);
    }

    /// <summary>Returns the names of all regions, from ids separated by commas.</summary>
    public string parseStateName(string StateName) => Wording.List(GetRegionNames(StateName));

    /// <summary>
    /// Returns the names of regions in the player's language. Region 0 and an empty list count as wilderness.
    /// </summary>
    /// <param name="ids">The IDs of the regions, separated by commas.</param>
    static List<string> GetRegionNames(string ids)
    {
        var unknown = API.Text.GetUIString("UICollect11"); // "Wilderness"
        if (string.IsNullOrEmpty(ids))
            return [unknown];
        var names = new List<string>();
        foreach (var id in ids.Split(','))
        {
            var region = Tolerant.Int(id);
            var name = region != 0 ? API.Text.GetRegionNameByID(region) : unknown;
            // For a region without a name, GetRegionNameByID returns the text key. Leave such regions out.
            if (name.Length > 0 && !name.Contains("SuperRegion"))
                names.Add(name);
        }
        return names;
    }

    // ---------- not in use

    /// <summary>Not in use. Closes the main alliance window.</summary>
    public void ClosePanelService() => API.UIService.Close<AlliancePanelService>();
}
