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

    static AllianceService? Hub => API.DataService.Running<AllianceService>();

    public static string Of(AllianceLog log)
    {
        var part = log.content.Split(',').ToList();
        var key = $"AllianceLogType{(int)log.type:000}";
        if (IsOnClosedIsland(log.type, part))
            part = part.ConvertAll(static _ => API.ChatDataTool.ProcessBuildName("UI_QuestionMask"));
        switch (log.type)
        {
            case AllianceNews.Appointed
            or AllianceNews.Replaced
            or AllianceNews.Relieved
            or AllianceNews.IntoGroup
            or AllianceNews.OutOfGroup:
                RewritePart(2, Office);
                break;
            case AllianceNews.RankRaised or AllianceNews.RankLowered:
                RewritePart(2, static rank => Name($"IdentityID{rank}_Desc"));
                break;
            case AllianceNews.GaveUpOffice or AllianceNews.OfficeAbolished or AllianceNews.OfficeMade:
                RewritePart(1, Office);
                break;
            case AllianceNews.RightsChanged:
                RewritePart(1, Office);
                RewritePart(2, Rights);
                RewritePart(3, Rights);
                // Entries in which an office has only gained rights, or only lost some, have texts of their own.
                if (part.Count >= 4 && (part[2].Length == 0 || part[3].Length == 0))
                    key += part[2].Length > 0 ? "_1" : "_0";
                break;
            case AllianceNews.Relation when part is [_, _, "0", Vassal or Liege]:
                key = part[3] == Vassal ? "UIAlliance_NowLiege" : "UIAlliance_NowVassal";
                break;
            case AllianceNews.Relation:
                RewritePart(2, static action => API.Text.GetUIString("AllianceRelation0" + (Tolerant.Int(action) + 1)));
                RewritePart(3, static kind => Hub?.GetGuildRelation(Tolerant.Int(kind)) ?? "");
                break;
            case AllianceNews.MemberAttacked
            or AllianceNews.MemberAttacks
            or AllianceNews.MemberLostCity
            or AllianceNews.MemberTookCity when part.Count >= 3:
                // If the opponent has no alliance, the entry has another text.
                key += part[2].Length == 0 ? "_2" : "_1";
                break;
            case AllianceNews.CityAttacked
            or AllianceNews.CityAttacks
            or AllianceNews.War
            or AllianceNews.Peace
            or AllianceNews.BeatenOff:
                RewritePart(4, Name);
                break;
            case AllianceNews.FortAttacked or AllianceNews.FortAttacks:
                RewritePart(4, Name);
                RewritePart(7, Name);
                break;
            case AllianceNews.CityLost or AllianceNews.FortLost:
                RewritePart(1, Name);
                break;
            case AllianceNews.CityTaken:
                RewritePart(0, Name);
                break;
            case AllianceNews.NationFounded:
                RewritePart(0, State);
                AddOwnAlliance();
                break;
            case AllianceNews.StateRisen or AllianceNews.StateFallen:
                AddOwnAlliance();
                RewritePart(1, State);
                RewritePart(2, State);
                break;
            case AllianceNews.FortBegun or AllianceNews.FortPulledDown or AllianceNews.Stratagem:
                RewritePart(1, Name);
                RewritePart(4, Name);
                break;
            case AllianceNews.FortBuilt:
                RewritePart(1, Name);
                RewritePart(2, Name);
                RewritePart(5, Name);
                break;
            case AllianceNews.LandTaken or AllianceNews.LandLost or AllianceNews.LandGivenUp:
                RewritePart(1, static field => Hub?.GetStrTypeByResBlockType(Tolerant.Int(field)) ?? field);
                break;
            case AllianceNews.GoodsBought:
                RewritePart(1, Wording.Reward);
                break;
        }
        return API.Text.GetUIString(key, [.. part]);

        void RewritePart(int index, Func<string, string> rewrite)
        {
            if (index < part.Count)
                part[index] = rewrite(part[index]);
        }
        void AddOwnAlliance() => part.Insert(0, API.Role.GuildName);
    }

    /// <summary>
    /// Returns whether the entry is about an attack on the island while coordinates there are hidden from the player.
    /// </summary>
    static bool IsOnClosedIsland(AllianceNews type, List<string> part)
    {
        if (type is not (>= AllianceNews.MemberAttacked and <= AllianceNews.Peace or AllianceNews.BeatenOff))
            return false;
        // The coordinates are the fourth and fifth value of entries about members, and the sixth and seventh of all
        // others.
        var place = type is AllianceNews.MemberAttacked or AllianceNews.MemberAttacks ? 3 : 5;
        return part.Count > place + 1
            && RuinsBattleDataService.IsHidden(Tolerant.Int(part[place]), Tolerant.Int(part[place + 1]));
    }

    static string Name(string word) => API.ChatDataTool.ProcessBuildName(word);

    static string Office(string written) => API.ChatDataTool.PositionName(written, API.Role.GuildState);

    static string State(string state) => Hub?.GetGuildName(Tolerant.Int(state)) ?? "";

    static string Rights(string bits) =>
        Wording.List(Tables.Get<PriorityConfSerializer>()?.PriorityNamesByInt(Tolerant.Int(bits)).Select(Name) ?? []);
}
