using Common;
using static Common.AllianceAnswers;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that keeps what the rest of the game needs to know about alliances, and opens their windows.
/// </summary>
public sealed partial class AllianceService : BaseService
{
    // Ids of the positions that every alliance has.
    public const int LeaderID = 1;
    public const int MemberID = 0;

    const string LeaderTitle = "PositionID1_Desc";
    const string More = "\u2026";
    const int First = 3;

    static readonly Color enemy = new(168 / 255f, 0, 0, 180 / 255f);

    /// <summary>Whether the player has asked for the alliance window, which opens when the server answers.</summary>
    bool asked;
    string requestedAlliance = "";

    /// <summary>The ids of the nations' colours, by nation name.</summary>
    public Dictionary<string, int> NationUsedClr { get; } = [];

    /// <summary>The colours on the world map, by the id of the region that an alliance holds.</summary>
    public Dictionary<ushort, Color> AllianceCityColors { get; } = [];

    /// <summary>The numbers of the filters that are switched off in the list of holdings.</summary>
    public HashSet<int> CityFilter { get; } = [];

    /// <summary>The last known level of the player's alliance.</summary>
    public int Level { get; set; }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, OnAllianceHandler);
        Listen(EventDefine.SC_GUILD_GUILD_INFO, OnAllianceInfo);
        Follow(RolePropertyManager.GUILDNAME, OnGuildNameChange);
        // Ask again after a reconnect: the main screen stays open, and asks only when it is created.
        API.Role.Back.Add(OnSendGetChosedClr);
        AtEnd(() =>
        {
            API.Role?.Back.Remove(OnSendGetChosedClr);
            NationUsedClr.Clear();
            API.MapTools.RecolourProvinces(AllianceCityColors.Clear);
            CityFilter.Clear();
            asked = false;
        });
        return true;
    }

    // ---------- opening and closing windows

    public bool IsJoinAlliance() => API.Role.GuildName.Length > 0;

    /// <summary>Opens the main alliance window, or the list of alliances to join if the player has none.</summary>
    public void LaunchPanelService(bool bInInerCity)
    {
        asked = true;
        Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);
    }

    /// <summary>Opens the window about another alliance once the server has sent its data.</summary>
    public void Look(string alliance)
    {
        requestedAlliance = alliance;
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION, new WideText(alliance));
    }

    void OnOtherAlliance(VarStore args)
    {
        if (
            requestedAlliance.Length == 0
            || OtherAlliancePanelService.AllianceInfo.Read(args) is not { } info
            || info.Name != requestedAlliance
        )
            return;
        requestedAlliance = "";
        API.UIService.Open<OtherAlliancePanelService>(VarStores.Of(info));
    }

    void OnAllianceHandler(VarStore args)
    {
        var answer = (AllianceAnswers)args.GetInt(2);
        if (EventOf(answer) is { } told)
            API.Event.Send(told, args.Clone());
        switch (answer)
        {
            case SC_GUILD_APPLY_LIST when API.UIService.StateRunning<AlliancePanelService>():
                Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);
                break;
            case SC_GUILD_REQUEST_OTHER_GUILD_INFO:
                OnOtherAlliance(args);
                break;
            case SC_GUILD_RETURN when asked:
                asked = false;
                API.UIService.Open<CreatAlliancePanelService>();
                break;
            case SC_GUILD_STATE_COLOUR:
                if (args.GetInt(First) == 1)
                    NationUsedClr[args.GetWideStr(First + 1)] = args.GetInt(First + 2);
                Repaint();
                break;
            case SC_GUILD_STATE_USED_COLOUR:
                for (
                    var (at, left) = (First + 1, args.GetInt(First));
                    left > 0 && at + 1 < args.GetCount();
                    at += 2, left--
                )
                    NationUsedClr[args.GetWideStr(at)] = args.GetInt(at + 1);
                Repaint();
                break;
            case SC_GUILD_MSG_STATE_DOWNGRAD_GUILD:
                NationUsedClr.Remove(args.GetWideStr(First));
                Repaint();
                break;
            case SC_GUILD_STATE_REGION_COLOUR:
                OnAllianceColorHandler(args);
                break;
        }
    }

    void OnAllianceInfo(ObjectEvent e)
    {
        if (e.data is not { } args)
            return;
        var info = AllianceInfo.Read(args);
        Level = info.Level;
        if (!asked)
            return;
        asked = false;
        API.UIService.Open<AlliancePanelService>(VarStores.Of(info));
    }

    /// <summary>
    /// Opens the main alliance window as soon as a player who was looking for an alliance has joined one.
    /// </summary>
    void OnGuildNameChange()
    {
        if (!IsJoinAlliance() || !API.UIService.StateRunning<CreatAlliancePanelService>())
            return;
        API.UIService.Close<CreatAlliancePanelService>();
        LaunchPanelService(false);
    }

    // ---------- colours

    public void OnSendGetChosedClr() => Helper.Net.Send(AllianceOrders.CS_GUILD_STATE_CHOOSED_COLOUR);

    public Color GetAllianceClrByID(int id)
    {
        var colors = Tables.Get<NationColorSerializer>();
        colors?.Init();
        return colors?.GetClr(id)?.Color ?? default;
    }

    /// <summary>Returns a nation's colour on the map. All enemies of the player share one colour.</summary>
    public Color ColourOnMap(string nation, int colour) =>
        API.DataService.Running<WorldRegionService>()?.GetRelationByAllianceName(nation)
        == eGuideRelation.GUILD_RELATION_ENEMY
            ? enemy
            : GetAllianceClrByID(colour);

    void OnAllianceColorHandler(VarStore args) =>
        API.MapTools.RecolourProvinces(() =>
        {
            AllianceCityColors.Clear();
            for (
                var (at, left) = (First + 1, args.GetInt(First));
                left > 0 && at + 2 < args.GetCount();
                at += 3, left--
            )
                AllianceCityColors[(ushort)args.GetInt(at)] = ColourOnMap(args.GetWideStr(at + 2), args.GetInt(at + 1));
        });

    /// <summary>
    /// Redraws the maps after a change of colours. An open world map also needs the provinces' colours from the server.
    /// </summary>
    static void Repaint()
    {
        API.MapTools.UpdateCountyState();
        API.UIService.Get<MainPanelService>()?.ForcedUpdateMiniMap();
        if (API.UIService.StateRunning<WorldMapPanelService>())
            Helper.Net.Send(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR);
    }

    // ---------- texts

    public string GuildStateName => GetGuildName(API.Role.GuildState);

    /// <summary>The word for the player's alliance, which depends on its state.</summary>
    public string GuildTitleName =>
        API.Text.GetUIString(
            API.Role.GuildState switch
            {
                0 or 1 => "UI_Main_Func_Alliance",
                2 or 3 => "AllianceNation100",
                _ => "AllianceNation103",
            }
        );

    /// <summary>Returns the word for an alliance of the given state.</summary>
    public string GetGuildName(int level) => API.UITools.GetContryLevel(level);

    public string GetGuildRelation(int relation) =>
        relation switch
        {
            0 => API.Text.GetUIString("UI_Normal"),
            >= 1 and <= 4 => API.Text.GetUIString("AllianceDiplomacy01" + (relation - 1)),
            _ => "",
        };

    public string GetStrTypeByCityType(int type) =>
        API.Text.GetUIString(
            type switch
            {
                8 => "GuildBuilding_8",
                >= 1 and <= 7 => "AllianceCity005",
                >= 19 and <= 48 => "Redeploy_Wonder",
                >= 101 and <= 147 => "AllianceCity011",
                _ => "AllianceCity012",
            }
        );

    public string GetStrTypeByResBlockType(int type) =>
        API.Text.GetStringPlus(
            "Res_"
                + type switch
                {
                    >= 1 and <= 4 => type * 100 + 30,
                    _ => type,
                }
        );

    public string GetCityNameByID(int regionID) => Tables.Get<WorldAreaSerializer>()?.GetAreaNameById(regionID) ?? "";

    /// <summary>Reads the names of positions or groups from a text such as "3;Scouts;1,4;...", by their ids.</summary>
    public Dictionary<int, string> PositionName(string strPosition)
    {
        var names = new Dictionary<int, string>();
        foreach (var entry in strPosition.Split(','))
            if (entry.Split(';') is { Length: >= 3 } parts)
                names.TryAdd(
                    Tolerant.Int(parts[0]),
                    API.ChatDataTool.PositionName(string.Join(';', parts[..3]), API.Role.GuildState)
                );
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

    /// <summary>Returns the names of the first few regions, from ids separated by commas.</summary>
    public string parseCityName(string strCityID)
    {
        var names = NamesOf(strCityID);
        var most = Tolerant.Int(API.Text.GetGameConfigString("AllianceRegionCount"));
        return names.Count > most ? Wording.List(names.Take(Math.Max(1, most))) + More : Wording.List(names);
    }

    /// <summary>Returns the names of all regions, from ids separated by commas.</summary>
    public string parseStateName(string StateName) => Wording.List(NamesOf(StateName));

    static List<string> NamesOf(string ids) =>
        string.IsNullOrEmpty(ids)
            ? [API.Text.GetUIString("UICollect11")]
            :
            [
                .. ids.Split(',')
                    .Select(static id =>
                        Tolerant.Int(id) is var region and not 0
                            ? API.Text.GetRegionNameByID(region)
                            : API.Text.GetUIString("UICollect11")
                    )
                    .Where(static name => name.Length > 0 && !name.Contains("SuperRegion")),
            ];

    // ---------- not in use

    /// <summary>Closes the main alliance window before the map moves to a place.</summary>
    public void ClosePanelService() => API.UIService.Close<AlliancePanelService>();
}
