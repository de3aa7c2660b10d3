namespace Ordovan.GameLogic.Net;

// The place that a battle was about, and what happened to it.
public sealed partial class BattleReportUnit
{
    const int Bridge = (int)CityType.CONF_CITY_TYPE_BRIDGE;
    const int Harbour = (int)CityType.CONF_CITY_TYPE_PORT;
    const int Fort = (int)CityType.CONF_CITY_TYPE_FORT;
    const int Land = (int)CityType.CONF_CITY_TYPE_BLOCK;
    const int AllianceGold = (int)CityType.CONF_CITY_TYPE_ALLIANCEGOLD;

    /// <summary>The kind of drill. Its difficulty is <see cref="challengeLevel"/>.</summary>
    public ChallengeType challengeType => (ChallengeType)DrillNumber(1);

    public int challengeLevel => DrillNumber(2);

    int DrillNumber(int part) =>
        mBattleType == BattleType.BT_YANWU && mAdditional_info.Split(',') is var parts && part < parts.Length
            ? Tolerant.Int(parts[part])
            : 0;

    public string DrillName =>
        challengeType switch
        {
            ChallengeType.CHALLENGE_FORMATION or ChallengeType.CHALLENGE_FORMATION_NEW => API.Text.GetUIString(
                "UIBattleReport_ZhenXing"
            ),
            ChallengeType.CHALLENGE_GENERAL => API.Text.GetUIString("UIBattleReport_MingJiang"),
            ChallengeType.CHALLENGE_ELITE => API.Text.GetUIString("UIBattleReport_JingYing"),
            ChallengeType.CHALLENGE_FORMATION_RANK => API.Text.GetUIString("Challenge5_Name"),
            _ => "",
        };

    /// <summary>
    /// A text about the NPC army that took part, such as the drill that it belongs to. Empty in the arena, and if the
    /// enemy was a player.
    /// </summary>
    public string defenseType =>
        !isNPC
            ? ""
            : mBattleType switch
            {
                BattleType.BT_ARENA => "",
                BattleType.BT_UNLOCK => API.Text.GetUIString("UIUnLockRegion005"),
                BattleType.BT_YANWU => challengeLevel > 0
                    ? Wording.Labelled(DrillName, API.Text.GetUIString("UIchallenge005", challengeLevel))
                    : DrillName,
                _ => API.Text.GetUIString("Redeploy_Tip_DefenseArmy"),
            };

    /// <summary>
    /// Whether the place was built by an alliance. Such places can't be taken over, so the winner tears them down.
    /// </summary>
    bool IsOfAlliance => mConstructType is >= CityType.CONF_CITY_TYPE_MIN and <= CityType.CONF_CITY_TYPE_ALLIANCE_MAX;

    /// <summary>Returns what happened to the place, or an empty text if it has kept its owner and its walls.</summary>
    public string GetOccupyState() =>
        mOccupyState switch
        {
            AttackResult.BATTLE_REPORT_WALLS_FELL => API.Text.GetUIString("UIBattleReport_Breached"),
            AttackResult.BATTLE_REPORT_IS_OCCUPY when mBrrColSubType != ShowAttack.Attack => API.Text.GetUIString(
                "UIBattleReport_diushi"
            ),
            AttackResult.BATTLE_REPORT_IS_OCCUPY => API.Text.GetUIString(
                IsOfAlliance ? "UIBattleReport_Razed" : "UIBattleReport_zhan"
            ),
            _ => "",
        };

    /// <summary>The place's name, as on the map, with its level if it has one.</summary>
    public string PlaceName =>
        mConstructLevel > 0 && !Hidden ? Wording.Level(GetAttackTargetName(), mConstructLevel) : GetAttackTargetName();

    public string GetAttackTargetName()
    {
        if (Hidden)
            return API.Text.GetUIString("UI_QuestionMask");
        var name = API.ChatDataTool.ProcessBuildName(mConstructName);
        foreach (var mark in new string[] { "BRANCH_CITY", "EXTRA_CITY" })
            if (name.Contains(mark))
                name = API.Text.GetUIString(mark + name.Replace(mark, ""));
        return name.Length > 0 ? name : GetLandType();
    }

    /// <summary>Whether the place of the battle is hidden from the player.</summary>
    public bool Hidden => RuinsBattleDataService.IsHidden(mBrrColPosX, mBrrColPosY);

    /// <summary>
    /// The name and the alliance of the enemy, as shown to the player. If the place of the battle is hidden, both are
    /// too.
    /// </summary>
    public (string Name, string Alliance) Enemy =>
        Hidden ? (API.Text.GetUIString("UI_QuestionMask"), "") : (mstrBrrColEnemyName, mstrBrrColEnemyGuildName);

    /// <summary>
    /// Returns a sentence about what happened to the place, or an empty text if the battle wasn't about it.
    /// </summary>
    public string GetAttackResultStr()
    {
        // Buildings under construction have no level yet, so use a text that doesn't mention it.
        var kind =
            mConstructLevel == 0
                ? ""
                : (int)mConstructType switch
                {
                    >= 1 and <= 8 => "ChengShi",
                    _ when IsOfAlliance => "YaoSai",
                    Land => "TuDi",
                    _ => "",
                };
        return (mOccupyState, mBrrColSubType) switch
        {
            (AttackResult.BATTLE_REPORT_IS_OCCUPY, not ShowAttack.Attack) when kind.Length == 0 => Tell(
                "BattleReport_PlaceLost"
            ),
            (AttackResult.BATTLE_REPORT_IS_OCCUPY, not ShowAttack.Attack) => Tell("UIBattleReport_diushi" + kind),
            (AttackResult.BATTLE_REPORT_IS_OCCUPY, _) when kind.Length == 0 && IsOfAlliance => Tell(
                "BattleReport_PlaceRazed"
            ),
            (AttackResult.BATTLE_REPORT_IS_OCCUPY, _) => Tell("UIBattleReport_zhanLing" + kind),
            (AttackResult.BATTLE_REPORT_NO_OCCUPY, ShowAttack.Attack) => Tell("UIBattleReport_weizhanLing" + kind),
            _ => "",
        };

        string Tell(string text) => API.Text.GetUIString(text, mConstructLevel, GetAttackTargetName());
    }

    /// <summary>The name of an alliance's building, which depends on its kind. Empty for all other places.</summary>
    string BuildingName
    {
        get
        {
            var key = (int)mConstructType switch
            {
                Bridge => "Redeploy_Bridge",
                Harbour => "PORT_NAME",
                AllianceGold => "Res_100",
                // The texts have the numbers of these two buildings swapped.
                123 => "GuildBuilding_125",
                125 => "GuildBuilding_123",
                >= Fort and <= 130 and var building => "GuildBuilding_" + building,
                >= 143 and <= 147 and var building => "GuildBuilding_" + (building - 12),
                _ => "",
            };
            return key.Length > 0 && API.Text.GetUIString(key) is var name && name != key ? name : "";
        }
    }
}
