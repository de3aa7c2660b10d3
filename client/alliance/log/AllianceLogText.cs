namespace Ordovan.GameLogic.UI;

/// <summary>
/// The text of an entry in an alliance's log, in the player's language. The kind of entry decides which values are text
/// keys. Players' names are never translated, even if they look like a key.
/// </summary>
public static class AllianceLogText
{
    public static string GetText(AllianceLog log)
    {
        var values = log.content.Split(',').ToList();
        var key = AllianceLogEvents.TextKeyOf(log.type);
        if (IsOnClosedIsland(log.type, values))
            values = values.ConvertAll(static _ => API.ChatDataTool.ProcessBuildName("UI_QuestionMask"));
        switch (log.type)
        {
            case AllianceLogEvent.Appointed
            or AllianceLogEvent.Replaced
            or AllianceLogEvent.Relieved
            or AllianceLogEvent.IntoGroup
            or AllianceLogEvent.OutOfGroup:
                RewriteValue(2, GetOfficeName);
                break;
            case AllianceLogEvent.RankRaised or AllianceLogEvent.RankLowered:
                RewriteValue(2, static rank => TranslateName($"IdentityID{rank}_Desc"));
                break;
            case AllianceLogEvent.GaveUpOffice or AllianceLogEvent.OfficeAbolished or AllianceLogEvent.OfficeMade:
                RewriteValue(1, GetOfficeName);
                break;
            case AllianceLogEvent.RightsChanged:
                RewriteValue(1, GetOfficeName);
                RewriteValue(2, GetRightNames);
                RewriteValue(3, GetRightNames);
                // Entries in which an office has only gained rights, or only lost some, have texts of their own.
                if (values is [_, _, var gained, var lost, ..] && (gained.Length == 0 || lost.Length == 0))
                    key += gained.Length > 0 ? "_1" : "_0";
                break;
            case AllianceLogEvent.Relation when values is [var alliance, var other, var change, var kind]:
                return GetRelationText(
                    alliance,
                    other,
                    (RelationChange)Tolerant.Int(change),
                    (eGuideRelation)Tolerant.Int(kind)
                );
            case AllianceLogEvent.MemberAttacked
            or AllianceLogEvent.MemberAttacks
            or AllianceLogEvent.MemberLostCity
            or AllianceLogEvent.MemberTookCity when values.Count >= 3:
                // If the opponent has no alliance, the entry has another text.
                key += values[2].Length == 0 ? "_2" : "_1";
                break;
            case AllianceLogEvent.CityAttacked
            or AllianceLogEvent.CityAttacks
            or AllianceLogEvent.FortAttacked
            or AllianceLogEvent.FortAttacks
            or AllianceLogEvent.War
            or AllianceLogEvent.Peace
            or AllianceLogEvent.BeatenOff:
                RewriteValue(4, TranslateName);
                break;
            case AllianceLogEvent.CityLost
            or AllianceLogEvent.FortBegun
            or AllianceLogEvent.FortBuilt
            or AllianceLogEvent.FortPulledDown
            or AllianceLogEvent.FortLost
            or AllianceLogEvent.Stratagem:
                RewriteValue(1, TranslateName);
                break;
            case AllianceLogEvent.CityTaken:
                RewriteValue(0, TranslateName);
                break;
            case AllianceLogEvent.NationFounded or AllianceLogEvent.StateRisen or AllianceLogEvent.StateFallen:
                // The text begins with the name of the alliance, which the entry doesn't contain.
                values.Insert(0, API.Role.GuildName);
                RewriteValue(1, GetStateName);
                RewriteValue(2, GetStateName);
                break;
            case AllianceLogEvent.LandTaken or AllianceLogEvent.LandLost or AllianceLogEvent.LandGivenUp:
                RewriteValue(1, static field => AllianceTexts.GetLandName(Tolerant.Int(field)));
                break;
            case AllianceLogEvent.GoodsBought:
                RewriteValue(1, Wording.Reward);
                break;
        }
        return API.Text.GetUIString(key, [.. values]);

        // The index is that of the placeholder in the text. Values that the entry lacks are skipped.
        void RewriteValue(int index, Func<string, string> rewrite)
        {
            if (index < values.Count)
                values[index] = rewrite(values[index]);
        }
    }

    static string GetRelationText(string alliance, string other, RelationChange change, eGuideRelation relation)
    {
        var isMade = change == RelationChange.Made;
        var key = relation switch
        {
            eGuideRelation.GUILD_RELATION_AFFILIATED when isMade => "UIAlliance_NowLiege",
            eGuideRelation.GUILD_RELATION_GET_AFFILIATE when isMade => "UIAlliance_NowVassal",
            _ => AllianceLogEvents.TextKeyOf(AllianceLogEvent.Relation),
        };
        return API.Text.GetUIString(
            key,
            alliance,
            other,
            API.Text.GetUIString(isMade ? "AllianceRelation01" : "AllianceRelation04"), // "a new tie" / "a tie ended"
            AllianceTexts.GetRelationName(relation)
        );
    }

    /// <summary>
    /// Returns whether the entry is about an attack or a war on the island while coordinates there are hidden from the
    /// player.
    /// </summary>
    static bool IsOnClosedIsland(AllianceLogEvent type, List<string> values)
    {
        // The position of the x coordinate among the values. The y coordinate is the next value.
        int? xIndex = type switch
        {
            AllianceLogEvent.MemberAttacked or AllianceLogEvent.MemberAttacks => 3,
            AllianceLogEvent.CityAttacked
            or AllianceLogEvent.CityAttacks
            or AllianceLogEvent.FortAttacked
            or AllianceLogEvent.FortAttacks
            or AllianceLogEvent.War
            or AllianceLogEvent.Peace
            or AllianceLogEvent.BeatenOff => 5,
            _ => null,
        };
        return xIndex is { } x
            && values.Count > x + 1
            && Island.IsHidden(Tolerant.Int(values[x]), Tolerant.Int(values[x + 1]));
    }

    static string TranslateName(string name) => API.ChatDataTool.ProcessBuildName(name);

    static string GetOfficeName(string office) => API.ChatDataTool.PositionName(office, API.Role.GuildState);

    static string GetStateName(string state) => AllianceTexts.GetRankName(Tolerant.Int(state));

    static string GetRightNames(string bits) =>
        Wording.List(
            Tables.Get<PriorityConfSerializer>()?.PriorityNamesByInt(Tolerant.Int(bits)).Select(TranslateName) ?? []
        );
}
