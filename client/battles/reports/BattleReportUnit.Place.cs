using static Common.CityType;

namespace Ordovan.GameLogic.Net;

// The place that a battle was about, and what happened to it.
public sealed partial class BattleReportUnit
{
    /// <summary>The kind of challenge that the battle belongs to. Its stage is <see cref="challengeLevel"/>.</summary>
    public ChallengeType challengeType => Challenge?.Kind ?? ChallengeType.CHALLENGE_FREE;

    /// <summary>The stage of the challenge that the battle belongs to; 0 for none.</summary>
    public int challengeLevel => Challenge?.Stage ?? 0;

    ChallengeFight? Challenge => mBattleType == BattleType.BT_YANWU ? ChallengeFight.Read(mAdditional_info) : null;

    public string ChallengeName =>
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
    /// A text about the NPC army that took part, such as the challenge that it belongs to. Empty in the arena, and if
    /// both sides were players.
    /// </summary>
    public string defenseType
    {
        get
        {
            if (!isNPC)
                return "";
            return mBattleType switch
            {
                BattleType.BT_ARENA => "",
                BattleType.BT_UNLOCK => API.Text.GetUIString("UIUnLockRegion005"), // "A new region"
                BattleType.BT_YANWU => challengeLevel > 0
                    // "Stage {0}"
                    ? Wording.Labelled(ChallengeName, API.Text.GetUIString("UIchallenge005", challengeLevel))
                    : ChallengeName,
                _ => API.Text.GetUIString("Redeploy_Tip_DefenseArmy"),
            };
        }
    }

    /// <summary>
    /// Whether the place was built by an alliance. Such places can't be taken over, so the winner tears them down.
    /// </summary>
    bool IsOfAlliance => mConstructType.IsFort();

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
        mConstructLevel > 0 && !IsPlaceHidden
            ? Wording.Level(GetAttackTargetName(), mConstructLevel)
            : GetAttackTargetName();

    /// <summary>
    /// Returns the name of the place of the battle, or a question mark if the place must stay hidden.
    /// </summary>
    public string GetAttackTargetName()
    {
        if (IsPlaceHidden)
            return API.Text.GetUIString("UI_QuestionMask");
        var name = API.ChatDataTool.ProcessBuildName(mConstructName);
        foreach (var mark in new string[] { "BRANCH_CITY", "EXTRA_CITY" })
            if (name.Contains(mark))
                name = API.Text.GetUIString(mark + name.Replace(mark, ""));
        return name.Length > 0 ? name : GetLandType();
    }

    public string GetPositionText()
    {
        if (!IsPlaceHidden)
            return API.Text.GetUIString("UICollect1", mBrrColPosX, mBrrColPosY);
        var unknown = API.Text.GetUIString("UI_QuestionMask");
        return API.Text.GetUIString("UICollect1", unknown, unknown);
    }

    /// <summary>
    /// Returns the name and the position of the place, or the player's score for a battle in the arena.
    /// </summary>
    public string GetPlaceText()
    {
        if (mBattleType == BattleType.BT_ARENA)
            return API.Text.GetUIString("BattleReportArenaScore", mBattleArenaScore);
        var place = PlaceName;
        if (IsAtHome)
            place = API.Text.GetUIString("Redeploy_ZhuCheng");
        // The battle was in a city, but not where the player's main city is now. The player may have moved it since.
        else if (mBattleType is BattleType.BT_UNLOCK or BattleType.BT_YANWU)
            place = API.Text.GetUIString("UIBattleReport_chengshi");
        return place + " " + GetPositionText();
    }

    /// <summary>
    /// Whether the battle was at the player's main city. Another player's city may have stood there before, so the name
    /// must match, too.
    /// </summary>
    bool IsAtHome =>
        !IsPlaceHidden
        && (mBrrColPosX, mBrrColPosY) == (API.Role.MainCityPos.x, API.Role.MainCityPos.y)
        && (
            mBattleType != BattleType.BT_CITY
            || mConstructName == API.DataService.Running<CityInfoService>()?.MainCity?.strName
        );

    /// <summary>
    /// Whether the place of the battle is known. The arena has none, and that of a shared battle comes with the details.
    /// </summary>
    public bool HasPlace => (mBrrColPosX, mBrrColPosY) != (0, 0);

    /// <summary>Whether the place of the battle is hidden from the player.</summary>
    public bool IsPlaceHidden => Island.IsHidden(mBrrColPosX, mBrrColPosY);

    /// <summary>
    /// The enemy's side as shown to the player. If the place of the battle is hidden, the enemy's name and alliance are
    /// too.
    /// </summary>
    public ReportSide ShownEnemy =>
        IsPlaceHidden ? Enemy with { Name = API.Text.GetUIString("UI_QuestionMask"), Alliance = "" } : Enemy;

    /// <summary>
    /// Returns a sentence about what happened to the place, or an empty text if there is nothing to say about it.
    /// </summary>
    public string GetAttackResultStr()
    {
        // Buildings under construction have no level yet, so use a text that doesn't mention it.
        var kind = mConstructLevel == 0 ? "" : GetTextKeyOfKind();
        return (mOccupyState, mBrrColSubType) switch
        {
            (AttackResult.BATTLE_REPORT_IS_OCCUPY, not ShowAttack.Attack) when kind.Length == 0 => FormatText(
                "BattleReport_PlaceLost"
            ),
            (AttackResult.BATTLE_REPORT_IS_OCCUPY, not ShowAttack.Attack) => FormatText("UIBattleReport_diushi" + kind),
            (AttackResult.BATTLE_REPORT_IS_OCCUPY, _) when kind.Length == 0 && IsOfAlliance => FormatText(
                "BattleReport_PlaceRazed"
            ),
            (AttackResult.BATTLE_REPORT_IS_OCCUPY, _) => FormatText("UIBattleReport_zhanLing" + kind),
            (AttackResult.BATTLE_REPORT_NO_OCCUPY, ShowAttack.Attack) => FormatText(
                "UIBattleReport_weizhanLing" + kind
            ),
            _ => "",
        };

        string FormatText(string text) => API.Text.GetUIString(text, mConstructLevel, GetAttackTargetName());
    }

    string GetTextKeyOfKind()
    {
        if (mConstructType is >= CONF_CITY_TYPE_C_0 and <= CONF_CITY_TYPE_S)
            return "ChengShi";
        if (IsOfAlliance)
            return "YaoSai";
        return mConstructType == CONF_CITY_TYPE_BLOCK ? "TuDi" : "";
    }

    /// <summary>Returns the kind of the place, such as "Harbour", for places without a name.</summary>
    public string GetLandType() =>
        mConstructType switch
        {
            CONF_CITY_TYPE_PORT => API.Text.GetUIString("PORT_NAME"), // "Harbour"
            CONF_CITY_TYPE_ALLIANCEGOLD => API.Text.GetUIString("Res_100"), // "Gold mine"
            CONF_CITY_TYPE_BLOCK => API.Text.GetUIString("UIBattleReport_tudi"), // "Land"
            CONF_CITY_TYPE_BRIDGE => API.UITools.GetBuildName(mConstructType),
            _ when IsOfAlliance || mConstructType.IsWonder() => API.UITools.GetBuildName(mConstructType),
            _ => API.Text.GetUIString("UIBattleReport_chengshi"), // "City"
        };
}
