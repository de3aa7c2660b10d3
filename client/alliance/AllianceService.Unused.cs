namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class AllianceService
{
    public const int LeaderID = AllianceOffices.Leader;
    public const int MemberID = AllianceOffices.None;

    /// <summary>Opens the main alliance window like <see cref="OpenWindow"/>.</summary>
    /// <param name="bInInerCity">Has no effect.</param>
    public void LaunchPanelService(bool bInInerCity = false) => OpenWindow();

    public void OnSendGetChosedClr() => AskForColours();

    /// <summary>Returns the name of an office in the player's own alliance, in the player's language.</summary>
    /// <param name="pos">The name that the alliance has given the office, or a text key.</param>
    public string ConvertGuildPos(string pos) =>
        !PlayerNames.IsKey(pos)
            ? pos
            : API.Text.GetUIString(
                pos.Contains(AllianceOffices.LeaderKey) ? AllianceOffices.LeaderTitle(API.Role.GuildState) : pos
            );

    // Texts of AllianceTexts under other names.

    public string GuildStateName => AllianceTexts.GetRankName(API.Role.GuildState);
    public string GuildTitleName => AllianceTexts.OwnTitle;

    public string GetGuildName(int level) => AllianceTexts.GetRankName(level);

    public string GetGuildRelation(eGuideRelation relation) => AllianceTexts.GetRelationName(relation);

    public string GetStrTypeByCityType(int type) => AllianceTexts.GetPlaceKind((CityType)type);

    public string GetStrTypeByResBlockType(int type) => AllianceTexts.GetLandName(type);

    public string parseCityName(string strCityID) => AllianceTexts.ListFirstRegions(strCityID);

    public string parseStateName(string StateName) => AllianceTexts.ListRegions(StateName);

    /// <summary>
    /// Returns the text keys for the name of a city's area on the world map, joined by "#", or an empty text.
    /// </summary>
    public string GetCityNameByID(int regionID) => Tables.Get<WorldAreaSerializer>()?.GetAreaNameById(regionID) ?? "";

    /// <summary>Closes the main alliance window.</summary>
    public void ClosePanelService() => API.UIService.Close<AlliancePanelService>();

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

    /// <summary>Ranks of members, from lowest to highest.</summary>
    public enum IdentityDefine
    {
        IDENTITY_MIN = -1,
        NORMAL_MEMBER = 0,
        ELITE_MEMBER = 1,
        CORE_MEMBER = 2,
        IDENTITY_LEADER = 3,
    }

    /// <summary>The relation between two alliances, with the values of <see cref="eGuideRelation"/>.</summary>
    public enum RelationType
    {
        GUILD_RELATION_NULL,
        GUILD_RELATION_FRIEND,
        GUILD_RELATION_ENEMY,
        GUILD_RELATION_AFFILIATED,
        GUILD_RELATION_GET_AFFILIATE,
        GUILD_RELATION_MAX,
    }
}
