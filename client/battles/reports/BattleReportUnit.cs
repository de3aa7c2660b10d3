namespace Ordovan.GameLogic.Net;

/// <summary>How a report that holds others shows in a list.</summary>
public enum BattleReportArrowState { None = -1, ClickShowSubItem = 0, AlreadyGetServerInfo = 1 }

public enum BattleType { BT_NONE = -1, BT_PVP = 0, BT_GRID = 1, BT_CITY = 2, BT_UNLOCK = 3, BT_YANWU = 4, BT_ARENA = 5, BT_MAX = 6 }

/// <summary>
/// One battle report: who fought whom, where, and how it ended. "Role" is always the player's own side, whichever attacked.
/// </summary>
public sealed partial class BattleReportUnit : IRowAbout
{
    const int SolveStringLength = 35;

    public long mBrrColDate { get; set; }
    public string mstrBrrColUid { get; set; } = "";
    object IRowAbout.About => mstrBrrColUid;
    /// <summary>To be set before <see cref="SetItemInfo"/>, which tells the two sides apart by it.</summary>
    public ShowAttack mBrrColSubType { get; set; }
    public int mBrrColPosX { get; set; }
    public int mBrrColPosY { get; set; }
    public FightResultType mBrrColResult { get; set; }
    public int mBrrColIsRead { get; set; }
    public int mBrrColIsCollect { get; set; }
    public AttackResult mOccupyState { get; set; }
    public int mSubItemNums { get; set; }
    public int mFlowId { get; set; } = -1;
    public bool mIsFatherItem { get; set; } = true;
    public int subItemIndex { get; set; } = -1;
    /// <summary>The last fight of the march that this was an earlier one of.</summary>
    public string mstrFatherBrrColUid { get; set; } = "";
    public BattleReportArrowState mItemArrowState { get; set; } = BattleReportArrowState.None;

    public int mBrrColRoleFormation { get; set; }
    public string mstrBrrColRoleName { get; set; } = "";
    public string mstrBrrColRoleGuildName { get; set; } = "";
    public string mstrBrrColRoleCmdr { get; set; } = "";
    public int mstrBrrColRoleSuitID { get; set; }
    public int mBrrColRoleCmdrLevel { get; set; }
    public int mBrrColRoleCmdrRankLevel { get; set; }
    public int mBrrColRoleRedRankLevel { get; set; }
    /// <summary>Soldiers who were left.</summary>
    public int mBrrRoleResultSum { get; set; }
    /// <summary>Soldiers at the start.</summary>
    public int mBrrColRoleSolidersSum { get; set; }
    public int mRoleSoldierLvType { get; set; }

    public int mBrrColEnemyFormation { get; set; }
    public string mstrBrrColEnemyName { get; set; } = "";
    public string mstrBrrColEnemyGuildName { get; set; } = "";
    public string mstrBrrColEnemyCmdr { get; set; } = "";
    public int mstrBrrColEnemySuitID { get; set; }
    public int mBrrColEnemyCmdrLevel { get; set; }
    public int mBrrColEnemyCmdrRankLevel { get; set; }
    public int mBrrColEnemyRedRankLevel { get; set; }
    public int mBrrEnemyResultSum { get; set; }
    public int mBrrColEnemySolidersSum { get; set; }
    public int mEnemySoliderLvType { get; set; }

    /// <summary>Damage done to the target's walls.</summary>
    public int mConstructDestoryValue { get; set; }
    public CityType mConstructType { get; set; }
    public int mConstructLevel { get; set; }
    public string mConstructName { get; set; } = "";
    public int mTerrainType { get; set; }
    public int mShowSceneType { get; set; }
    public BattleType mBattleType { get; set; } = BattleType.BT_NONE;
    public int mRandomSeed { get; set; }
    public string mBattleId { get; set; } = "";
    public int mBattleDeltaTime { get; set; }
    /// <summary>The points that a fight in the arena brought.</summary>
    public int mBattleArenaScore { get; set; }
    public string mAdditional_info { get; set; } = "";
    public string resultPreparePlayer { get; set; } = "";
    /// <summary>The game itself put up the army that defended.</summary>
    public bool isNPC { get; set; }
    /// <summary>Guards kept the reader's land: who fell there is no loss of his.</summary>
    public bool WasGuarded => isNPC && mBrrColSubType == ShowAttack.Defend;
    /// <summary>All who fell stand up again: in a drill, and in a duel with an ally, who fights for honour alone.</summary>
    public bool IsDrill => mBattleType is BattleType.BT_UNLOCK or BattleType.BT_YANWU
        || this is { mBattleType: BattleType.BT_CITY, mOccupyState: AttackResult.BATTLE_REPORT_IGNORE_OCCUPY, isNPC: false };

    /// <summary>How many of the fights that belong together were won.</summary>
    public int mWinCount { get; set; }
    public string playerID { get; set; } = "";
    /// <summary>The member of the alliance whose battle it is.</summary>
    public string mPlayerName { get; set; } = "";
    public int mBrrSourceType { get; set; }

    /// <summary>The army that the player's hero leads; empty when it is gone.</summary>
    public string ArmyID => API.DataService.Running<GeneralInfoService>()?.GetGeneralByCfg(mstrBrrColRoleCmdr)?.strArmyID ?? "";

    /// <summary>The name of the picture that shows a result.</summary>
    public static string ResultSpritName(int result) => result switch
    {
        0 => "idraw",
        1 => "ivictory",
        2 => "idefeat",
        3 => "alldie",
        4 => "inowar",
        _ => "",
    };

    /// <summary>For a place without a name: a building of an alliance, a wonder, a tile or a city.</summary>
    public string GetLandType() => BuildingName is { Length: > 0 } building ? building
        : Common.AreaKind.IsWonder((int)mConstructType) ? API.UITools.GetBuildName(mConstructType)
        : API.Text.GetUIString((int)mConstructType == Land ? "UIBattleReport_tudi" : "UIBattleReport_chengshi");

    /// <summary>Reads the story of the battle. A text with another number of fields changes nothing.</summary>
    public void SetItemInfo(string unitStr, bool translatePlayerName)
    {
        const int enemy = 11, rest = 22;
        if (unitStr.Split('|') is not { Length: SolveStringLength } fields) return;
        var (role, other) = mBrrColSubType == ShowAttack.Attack ? (0, enemy) : (enemy, 0);
        mBrrColRoleFormation = Number(role);
        mstrBrrColRoleName = fields[role + 1];
        mstrBrrColRoleGuildName = fields[role + 2];
        mstrBrrColRoleCmdr = fields[role + 3];
        mstrBrrColRoleSuitID = Number(role + 4);
        mBrrColRoleCmdrLevel = Number(role + 5);
        mBrrColRoleCmdrRankLevel = Number(role + 6);
        mBrrColRoleRedRankLevel = Number(role + 7);
        mBrrRoleResultSum = Number(role + 8);
        mBrrColRoleSolidersSum = Number(role + 9);
        mRoleSoldierLvType = Number(role + 10);

        mBrrColEnemyFormation = Number(other);
        mstrBrrColEnemyName = fields[other + 1];
        mstrBrrColEnemyGuildName = fields[other + 2];
        mstrBrrColEnemyCmdr = fields[other + 3];
        mstrBrrColEnemySuitID = Number(other + 4);
        mBrrColEnemyCmdrLevel = Number(other + 5);
        mBrrColEnemyCmdrRankLevel = Number(other + 6);
        mBrrColEnemyRedRankLevel = Number(other + 7);
        mBrrEnemyResultSum = Number(other + 8);
        mBrrColEnemySolidersSum = Number(other + 9);
        mEnemySoliderLvType = Number(other + 10);

        mConstructDestoryValue = Number(rest);
        mConstructType = (CityType)Number(rest + 1);
        mConstructLevel = Number(rest + 2);
        mConstructName = fields[rest + 3];
        mTerrainType = Number(rest + 4);
        mBattleType = (BattleType)Number(rest + 5);
        mRandomSeed = Number(rest + 6);
        mBattleId = fields[rest + 7];
        mBattleDeltaTime = Number(rest + 8);
        mAdditional_info = fields[rest + 9];
        resultPreparePlayer = fields[rest + 10];
        isNPC = Number(rest + 11) == 1;
        mShowSceneType = Number(rest + 12);
        // Whoever attacked guards has a name of his own.
        if (isNPC && !WasGuarded || translatePlayerName) mstrBrrColEnemyName = API.Text.GetStringPlus(mstrBrrColEnemyName);
        if (translatePlayerName) mstrBrrColRoleName = API.Text.GetStringPlus(mstrBrrColRoleName);

        int Number(int at) => Tolerant.Int(fields[at]);
    }
}
