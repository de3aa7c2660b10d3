namespace Ordovan.GameLogic.Net;

/// <summary>Whether the earlier fights below a report are shown. None if there are no earlier fights.</summary>
public enum BattleReportArrowState
{
    None = -1,

    /// <summary>The earlier fights are hidden. A click shows them.</summary>
    ClickShowSubItem = 0,

    /// <summary>The earlier fights are shown, as soon as the server has sent them.</summary>
    AlreadyGetServerInfo = 1,
}

/// <summary>
/// One battle report: who fought whom, where, and how it ended. Its owner is the player to whom the report belongs. The
/// reader of a shared report can be somebody else.
/// </summary>
public sealed partial class BattleReportUnit : IRowAbout
{
    /// <summary>The number of fields in the text of a report.</summary>
    const int SolveStringLength = BattleReportText.Fields;

    /// <summary>The time of the battle, in seconds since 1970.</summary>
    public long mBrrColDate { get; set; }

    /// <summary>The id of the report.</summary>
    public string mstrBrrColUid { get; set; } = "";
    object IRowAbout.About => mstrBrrColUid;

    /// <summary>
    /// Whether the report's owner attacked or defended. It is set when the report is created, because <see
    /// cref="SetItemInfo"/> needs it to tell the two sides apart.
    /// </summary>
    public ShowAttack mBrrColSubType { get; init; }

    public int mBrrColPosX { get; set; }
    public int mBrrColPosY { get; set; }
    public FightResultType mBrrColResult { get; set; }

    /// <summary>1 if the player has read the report, otherwise 0.</summary>
    public int mBrrColIsRead { get; set; }

    public bool IsRead
    {
        get => mBrrColIsRead == TableFlag.Yes;
        set => mBrrColIsRead = value ? 1 : 0;
    }

    /// <summary>1 if the player has kept the report, otherwise 0.</summary>
    public int mBrrColIsCollect { get; set; }

    public bool IsKept
    {
        get => mBrrColIsCollect == TableFlag.Yes;
        set => mBrrColIsCollect = value ? 1 : 0;
    }

    /// <summary>The consequence of the battle for the place that it was about, such as a new holder.</summary>
    public AttackResult mOccupyState { get; set; }

    /// <summary>The number of earlier fights of the same march.</summary>
    public int mSubItemNums { get; set; }

    /// <summary>A number that all fights of one attempt at a challenge share.</summary>
    public int mFlowId { get; set; } = -1;

    /// <summary>
    /// Whether this is the last fight of a march. The earlier fights of the march are listed below it.
    /// </summary>
    public bool mIsFatherItem { get; set; } = true;

    /// <summary>
    /// For an earlier fight of a march, its number, starting with 0. It has no meaning for other reports.
    /// </summary>
    public int subItemIndex { get; set; } = -1;

    /// <summary>Whether the earlier fights below the report are shown.</summary>
    public BattleReportArrowState mItemArrowState { get; set; } = BattleReportArrowState.None;

    /// <summary>
    /// The side of the player to whom the report belongs, whether they attacked or defended. The reader of a shared
    /// report can be somebody else.
    /// </summary>
    public ReportSide Own { get; private set; } = new();

    public ReportSide Enemy { get; private set; } = new();

    /// <summary>Damage done to the target's walls.</summary>
    public int mConstructDestoryValue { get; set; }

    /// <summary>The kind of building or land on the tile where the battle took place.</summary>
    public CityType mConstructType { get; set; }

    /// <summary>The level of the target, or 0 if it has none.</summary>
    public int mConstructLevel { get; set; }

    /// <summary>The name of the building or land on the tile where the battle took place.</summary>
    public string mConstructName { get; set; } = "";
    public int mTerrainType { get; set; }

    /// <summary>The battlefield, a row of the table BattleTerrainType.</summary>
    public int mShowSceneType { get; set; }

    public BattleType mBattleType { get; set; } = BattleType.BT_NONE;

    /// <summary>The seed with which the battle can be computed again.</summary>
    public int mRandomSeed { get; set; }
    public string mBattleId { get; set; } = "";

    /// <summary>The length of one step of the battle, in milliseconds.</summary>
    public int mBattleDeltaTime { get; set; }

    /// <summary>The arena points that the report's owner got for this fight.</summary>
    public int mBattleArenaScore { get; set; }

    /// <summary>
    /// In a challenge a <see cref="ChallengeFight"/>, in a fight for a region of the player's city the id of the
    /// region.
    /// </summary>
    public string mAdditional_info { get; set; } = "";

    /// <summary>
    /// In an attacker's report, whether the defenders were guards who fight for no player. In a defender's report,
    /// whether only guards or allies fought for the defender.
    /// </summary>
    public bool isNPC { get; set; }

    /// <summary>
    /// Whether only guards or allies defended the player's land. Their losses aren't losses of the player.
    /// </summary>
    public bool WasGuarded => isNPC && mBrrColSubType == ShowAttack.Defend;

    /// <summary>
    /// Whether all fallen soldiers recover. This is the case in challenges, in duels, and in fights for a region of the
    /// player's own city.
    /// </summary>
    public bool AllRecover =>
        mBattleType is BattleType.BT_UNLOCK or BattleType.BT_YANWU
        || this
            is {
                mBattleType: BattleType.BT_CITY,
                mOccupyState: AttackResult.BATTLE_REPORT_IGNORE_OCCUPY,
                isNPC: false
            };

    /// <summary>How many fights of the same attempt at a challenge were won.</summary>
    public int mWinCount { get; set; }

    /// <summary>
    /// For a shared report, the id of the player among whose reports it is. Another player can have shared it.
    /// </summary>
    public string playerID { get; set; } = "";

    /// <summary>
    /// The list from which the report comes: a <see cref="ReportSource"/>, but for fights in the arena an <see
    /// cref="ArenaReportSource"/>.
    /// </summary>
    public int mBrrSourceType { get; set; }

    /// <summary>The list from which the report comes, unless it is about a fight in the arena.</summary>
    public ReportSource Source => (ReportSource)mBrrSourceType;

    /// <summary>The list from which the report comes, if it is about a fight in the arena.</summary>
    public ArenaReportSource ArenaSource => (ArenaReportSource)mBrrSourceType;

    /// <summary>
    /// The ID of the army to which the leader of the report owner's side belongs now, or empty if there is none.
    /// </summary>
    public string ArmyID => API.DataService.Running<GeneralInfoService>()?.GetGeneralByID(Own.Leader)?.strArmyID ?? "";

    public string GetResultText() =>
        API.Text.GetUIString(
            mBrrColResult switch
            {
                FightResultType.Win => "BattleReportWin",
                FightResultType.Failure => "BattleReportLose",
                FightResultType.ALL_DIE => "UIBattleReport_alldie",
                FightResultType.NoFight => "UIBattleReport_NoFight",
                _ => "UIBattleReport_Draw",
            }
        );

    /// <summary>Returns the name of the picture for a result.</summary>
    public static string ResultSpritName(int result) =>
        (FightResultType)result switch
        {
            FightResultType.Draw => "idraw",
            FightResultType.Win => "ivictory",
            FightResultType.Failure => "idefeat",
            FightResultType.ALL_DIE => "alldie",
            FightResultType.NoFight => "inowar",
            _ => "",
        };

    /// <summary>Reads the battle from a text. If the number of fields is wrong, nothing changes.</summary>
    public void SetItemInfo(string unitStr, bool translatePlayerName)
    {
        if (unitStr.Split(BattleReportText.Separator) is not { Length: SolveStringLength } fields)
            return;
        var attacker = ReportSide.Read(fields[..BattleReportText.SideFields]);
        var defender = ReportSide.Read(fields[BattleReportText.SideFields..(2 * BattleReportText.SideFields)]);
        (Own, Enemy) = mBrrColSubType == ShowAttack.Attack ? (attacker, defender) : (defender, attacker);
        mConstructDestoryValue = Number(ReportBattleField.WallDamage);
        mConstructType = (CityType)Number(ReportBattleField.PlaceType);
        mConstructLevel = Number(ReportBattleField.PlaceLevel);
        mConstructName = fields[(int)ReportBattleField.PlaceName];
        mTerrainType = Number(ReportBattleField.Terrain);
        mBattleType = (BattleType)Number(ReportBattleField.BattleType);
        mRandomSeed = Number(ReportBattleField.RandomSeed);
        mBattleId = fields[(int)ReportBattleField.BattleId];
        mBattleDeltaTime = Number(ReportBattleField.StepMilliseconds);
        mAdditional_info = fields[(int)ReportBattleField.AdditionalInfo];
        resultPreparePlayer = fields[(int)ReportBattleField.PreparingPlayer];
        isNPC = Number(ReportBattleField.IsNpc) == TableFlag.Yes;
        mShowSceneType = Number(ReportBattleField.Battlefield);
        // The name of an NPC army is a text key. A player who attacked the reader's guards has a real name.
        if (isNPC && !WasGuarded || translatePlayerName)
            Enemy.Name = API.Text.GetStringPlus(Enemy.Name);
        if (translatePlayerName)
            Own.Name = API.Text.GetStringPlus(Own.Name);

        int Number(ReportBattleField field) => Tolerant.Int(fields[(int)field]);
    }
}
