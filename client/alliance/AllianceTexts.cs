namespace Ordovan.GameLogic.Service;

/// <summary>
/// Names of what belongs to alliances: ranks, offices, relations and places, in the player's language.
/// </summary>
public static class AllianceTexts
{
    const string Ellipsis = "\u2026";

    /// <summary>Returns what an alliance of this rank is called, such as "Kingdom".</summary>
    public static string GetRankName(int rank) =>
        API.Text.GetUIString(
            rank is >= NationRanks.Duchy and <= NationRanks.Overlord
                ? "AllianceNation10" + (rank - 1)
                : "UI_Main_Func_Alliance"
        );

    /// <summary>The word for the player's alliance in titles. It changes when the alliance becomes a nation.</summary>
    public static string OwnTitle =>
        API.Text.GetUIString(
            API.Role.GuildState switch
            {
                < NationRanks.Duchy => "UI_Main_Func_Alliance",
                <= NationRanks.Kingdom => "AllianceNation100", // "Nation"
                _ => "AllianceNation103", // "Empire"
            }
        );

    /// <summary>
    /// Returns the name of an office in the player's language. Names given by the alliance aren't translated.
    /// </summary>
    /// <param name="rank">The alliance's rank, on which the leader's title depends.</param>
    public static string GetOfficeName(WrittenOffice office, int rank) =>
        office.IsCustom
            ? office.Name
            : API.Text.GetUIString(
                office.Id == AllianceOffices.Leader && rank >= NationRanks.Duchy
                    ? AllianceOffices.LeaderTitle(rank)
                    : office.Name
            );

    /// <summary>Returns the name of a relation, such as "Friend" or "Vassal".</summary>
    public static string GetRelationName(eGuideRelation relation) =>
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
    public static string GetPlaceKind(CityType type) =>
        API.Text.GetUIString(
            type switch
            {
                CityType.CONF_CITY_TYPE_S => "GuildBuilding_8", // "Famous city"
                // "City"
                >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_B => "AllianceCity005",
                _ when type.IsWonder() => "Redeploy_Wonder",
                // "Alliance building"
                _ when type.IsFort() => "AllianceCity011",
                _ => "AllianceCity012", // "Place"
            }
        );

    /// <summary>
    /// Returns the name of a kind of land. The text keys of the four usual resources are Res_130 to Res_430.
    /// </summary>
    public static string GetLandName(int type)
    {
        var number = type is >= 1 and <= 4 ? type * 100 + 30 : type;
        return API.Text.GetStringPlus("Res_" + number);
    }

    /// <summary>Returns the names of the first few regions, from ids separated by commas.</summary>
    public static string ListFirstRegions(string ids)
    {
        var names = GetRegionNames(ids);
        var maxCount = API.Text.GetGameConfigInt("AllianceRegionCount");
        return names.Count > maxCount
            ? Wording.List(names.Take(Math.Max(1, maxCount))) + Ellipsis
            : Wording.List(names);
    }

    /// <summary>Returns the names of all regions, from ids separated by commas.</summary>
    public static string ListRegions(string ids) => Wording.List(GetRegionNames(ids));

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
}
