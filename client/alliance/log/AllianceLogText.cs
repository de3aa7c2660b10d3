namespace Ordovan.GameLogic.UI;

/// <summary>
/// The text of an entry in an alliance's log, in the player's language. The kind of entry decides which values are text
/// keys. Players' names are never translated, even if they look like a key.
/// </summary>
public static class AllianceLogText
{
    // The relations in log entries about two alliances: what the second one has become for the first one.
    const string Vassal = "3";
    const string Liege = "4";

    static AllianceService? Alliances => API.DataService.Running<AllianceService>();

    public static string GetText(AllianceLog log)
    {
        var values = log.content.Split(',').ToList();
        var key = $"AllianceLogType{(int)log.type:000}";
        if (IsOnClosedIsland(log.type, values))
            values = values.ConvertAll(static _ => API.ChatDataTool.ProcessBuildName("UI_QuestionMask"));
        switch (log.type)
        {
            case AllianceNews.Appointed
            or AllianceNews.Replaced
            or AllianceNews.Relieved
            or AllianceNews.IntoGroup
            or AllianceNews.OutOfGroup:
                RewritePart(2, GetOfficeName);
                break;
            case AllianceNews.RankRaised or AllianceNews.RankLowered:
                RewritePart(2, static rank => TranslateName($"IdentityID{rank}_Desc"));
                break;
            case AllianceNews.GaveUpOffice or AllianceNews.OfficeAbolished or AllianceNews.OfficeMade:
                RewritePart(1, GetOfficeName);
                break;
            case AllianceNews.RightsChanged:
                RewritePart(1, GetOfficeName);
                RewritePart(2, GetRightNames);
                RewritePart(3, GetRightNames);
                // Entries in which an office has only gained rights, or only lost some, have texts of their own.
                if (values is [_, _, var gained, var lost, ..] && (gained.Length == 0 || lost.Length == 0))
                    key += gained.Length > 0 ? "_1" : "_0";
                break;
            case AllianceNews.Relation when values is [_, _, "0", Vassal or Liege]:
                key = values[3] == Vassal ? "UIAlliance_NowLiege" : "UIAlliance_NowVassal";
                break;
            case AllianceNews.Relation:
                RewritePart(2, static action => API.Text.GetUIString("AllianceRelation0" + (Tolerant.Int(action) + 1)));
                RewritePart(3, static kind => Alliances?.GetGuildRelation((eGuideRelation)Tolerant.Int(kind)) ?? "");
                break;
            case AllianceNews.MemberAttacked
            or AllianceNews.MemberAttacks
            or AllianceNews.MemberLostCity
            or AllianceNews.MemberTookCity when values.Count >= 3:
                // If the opponent has no alliance, the entry has another text.
                key += values[2].Length == 0 ? "_2" : "_1";
                break;
            case AllianceNews.CityAttacked
            or AllianceNews.CityAttacks
            or AllianceNews.War
            or AllianceNews.Peace
            or AllianceNews.BeatenOff:
                RewritePart(4, TranslateName);
                break;
            case AllianceNews.FortAttacked or AllianceNews.FortAttacks:
                RewritePart(4, TranslateName);
                RewritePart(7, TranslateName);
                break;
            case AllianceNews.CityLost or AllianceNews.FortLost:
                RewritePart(1, TranslateName);
                break;
            case AllianceNews.CityTaken:
                RewritePart(0, TranslateName);
                break;
            case AllianceNews.NationFounded:
                RewritePart(0, GetStateName);
                AddOwnAlliance();
                break;
            case AllianceNews.StateRisen or AllianceNews.StateFallen:
                AddOwnAlliance();
                RewritePart(1, GetStateName);
                RewritePart(2, GetStateName);
                break;
            case AllianceNews.FortBegun or AllianceNews.FortPulledDown or AllianceNews.Stratagem:
                RewritePart(1, TranslateName);
                RewritePart(4, TranslateName);
                break;
            case AllianceNews.FortBuilt:
                RewritePart(1, TranslateName);
                RewritePart(2, TranslateName);
                RewritePart(5, TranslateName);
                break;
            case AllianceNews.LandTaken or AllianceNews.LandLost or AllianceNews.LandGivenUp:
                RewritePart(1, static field => Alliances?.GetStrTypeByResBlockType(Tolerant.Int(field)) ?? field);
                break;
            case AllianceNews.GoodsBought:
                RewritePart(1, Wording.Reward);
                break;
        }
        return API.Text.GetUIString(key, [.. values]);

        void RewritePart(int index, Func<string, string> rewrite)
        {
            if (index < values.Count)
                values[index] = rewrite(values[index]);
        }
        void AddOwnAlliance() => values.Insert(0, API.Role.GuildName);
    }

    /// <summary>
    /// Returns whether the entry is about an attack or a war on the island while coordinates there are hidden from the
    /// player.
    /// </summary>
    static bool IsOnClosedIsland(AllianceNews type, List<string> values)
    {
        if (type is not (>= AllianceNews.MemberAttacked and <= AllianceNews.Peace or AllianceNews.BeatenOff))
            return false;
        // The coordinates are the fourth and fifth value of entries about members, and the sixth and seventh of all
        // others.
        var xIndex = type is AllianceNews.MemberAttacked or AllianceNews.MemberAttacks ? 3 : 5;
        return values.Count > xIndex + 1
            && RuinsBattleDataService.IsHidden(Tolerant.Int(values[xIndex]), Tolerant.Int(values[xIndex + 1]));
    }

    static string TranslateName(string name) => API.ChatDataTool.ProcessBuildName(name);

    static string GetOfficeName(string office) => API.ChatDataTool.PositionName(office, API.Role.GuildState);

    static string GetStateName(string state) => Alliances?.GetGuildName(Tolerant.Int(state)) ?? "";

    static string GetRightNames(string bits) =>
        Wording.List(
            Tables.Get<PriorityConfSerializer>()?.PriorityNamesByInt(Tolerant.Int(bits)).Select(TranslateName) ?? []
        );
}
