namespace Ordovan.GameLogic.UI;

/// <summary>
/// The text of an entry in an alliance's log, in the player's language. The kind of entry decides which values are text
/// keys. Players' names are never translated, even if they look like a key.
/// </summary>
public static class AllianceLogText
{
    const int AttackRepelled = 55;

    // What the second alliance has become for the first one.
    const string Vassal = "3";
    const string Liege = "4";

    static AllianceService? Hub => API.DataService.Running<AllianceService>();

    public static string Of(AllianceLog log)
    {
        var part = log.content.Split(',').ToList();
        var key = $"AllianceLogType{log.type:000}";
        // In these two entries the place comes earlier than in the others.
        var place = log.type is 20 or 21 ? 3 : 5;
        if (
            log.type is >= 20 and <= 27 or AttackRepelled
            && part.Count > place + 1
            && RuinsBattleDataService.Hides(Tolerant.Int(part[place]), Tolerant.Int(part[place + 1]))
        )
            part = part.ConvertAll(static _ => API.ChatDataTool.ProcessBuildName("UI_QuestionMask"));
        switch (log.type)
        {
            case 5 or 6 or 7 or 14 or 15:
                RewritePart(2, Office);
                break;
            case 8 or 9:
                RewritePart(2, static rank => Name($"IdentityID{rank}_Desc"));
                break;
            case 10 or 11 or 13 or 16 or 17:
                RewritePart(1, Office);
                break;
            case 12:
                RewritePart(1, Office);
                RewritePart(2, Rights);
                RewritePart(3, Rights);
                if (part.Count >= 4 && (part[2].Length == 0 || part[3].Length == 0))
                    key += part[2].Length > 0 ? "_1" : "_0";
                break;
            case 19 when part is [_, _, "0", Vassal or Liege]:
                key = part[3] == Vassal ? "UIAlliance_NowLiege" : "UIAlliance_NowVassal";
                break;
            case 19:
                RewritePart(2, static action => API.Text.GetUIString("AllianceRelation0" + (Tolerant.Int(action) + 1)));
                RewritePart(3, static kind => Hub?.GetGuildRelation(Tolerant.Int(kind)) ?? "");
                break;
            case 20 or 21 or 28 or 29 when part.Count >= 3:
                key += part[2].Length == 0 ? "_2" : "_1";
                break;
            case 22 or 23 or 26 or 27:
                RewritePart(4, Name);
                break;
            case 24 or 25:
                RewritePart(4, Name);
                RewritePart(7, Name);
                break;
            case 30:
                RewritePart(1, Name);
                break;
            case 31:
                RewritePart(0, Name);
                break;
            case 32:
                RewritePart(4, Name);
                break;
            case 33:
                AddOwnAlliance();
                RewritePart(4, Name);
                break;
            case 35:
                RewritePart(0, API.Text.GetRegionString);
                AddOwnAlliance();
                break;
            case 36:
                RewritePart(0, State);
                AddOwnAlliance();
                break;
            case 37 or 38:
                AddOwnAlliance();
                RewritePart(1, State);
                RewritePart(2, State);
                break;
            case 39 or 40:
                RewritePart(1, Name);
                RewritePart(4, Name);
                break;
            case 41:
                RewritePart(2, Name);
                RewritePart(5, Name);
                break;
            case 42:
                RewritePart(2, Name);
                RewritePart(4, Name);
                break;
            case 43 or 44:
                RewritePart(1, Name);
                RewritePart(2, Name);
                RewritePart(5, Name);
                break;
            case 45:
                RewritePart(1, Name);
                RewritePart(2, Name);
                break;
            case 46:
                RewritePart(1, Name);
                RewritePart(4, Name);
                break;
            case 47 or 48 or 49:
                RewritePart(1, static block => Hub?.GetStrTypeByResBlockType(Tolerant.Int(block)) ?? block);
                break;
            case 52:
                RewritePart(1, Wording.Reward);
                break;
            case 53:
                RewritePart(1, Name);
                break;
            case AttackRepelled:
                RewritePart(4, Name);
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

    static string Name(string word) => API.ChatDataTool.ProcessBuildName(word);

    static string Office(string written) => API.ChatDataTool.PositionName(written, API.Role.GuildState);

    static string State(string state) => Hub?.GetGuildName(Tolerant.Int(state)) ?? "";

    static string Rights(string bits) =>
        Wording.List(Tables.Get<PriorityConfSerializer>()?.PriorityNamesByInt(Tolerant.Int(bits)).Select(Name) ?? []);
}
