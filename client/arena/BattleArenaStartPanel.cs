namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window for the next fight: opponents at the top, the player's armies at the bottom and the chosen pair between
/// them.
/// </summary>
[Layout("BattleArenaStartPanel")]
public sealed class BattleArenaStartPanel : IPanel
{
    /// <summary>Raised when the player starts the chosen fight, or refills the chosen army with the card.</summary>
    public const int BattleArenaStartBtnClick = 10001;

    /// <summary>Raised when the player opens the explanation of the grades.</summary>
    public const int OnStageDesBtnClickEvent = 10003;

    /// <summary>Raised when the player opens the reports of arena fights.</summary>
    public const int OnReportBtnClickEvent = 10004;

    const string SelectionArea = "AemySelect/";
    const string FightInfo = SelectionArea + "imgBattle/";

    [Child("Frame/Close")]
    CButton mClose = null!;

    [Child("AemySelect")]
    SceneObject mAemySelect = null!;

    [Child(SelectionArea + "EnemyScroll")]
    LoopHorizontalScrollRect mEnemies = null!;

    [Child(SelectionArea + "SelfScroll")]
    LoopHorizontalScrollRect mOwnArmies = null!;

    [Child(SelectionArea + "EnemyArmy")]
    SceneObject mEnemyArmy = null!;

    [Child(SelectionArea + "SelfArmy")]
    SceneObject mSelfArmy = null!;

    [Child(FightInfo + "txtRound")]
    CText mRound = null!;

    [Child(FightInfo + "txtProgress")]
    CText mProgress = null!;

    [Child(FightInfo + "tips")]
    CText mTips = null!;

    [Child(SelectionArea + "txtLastSoliderCnt")]
    CText mRefills = null!;

    [Child("Info/imgStage")]
    CImage mStage = null!;

    [Child("Info/txtStageName")]
    CText mStageName = null!;

    [Child("Info/txtRank")]
    CText mRank = null!;

    [Child("Info/txtNowScore")]
    CText mNowScore = null!;

    [Child("Info/txtMinScore")]
    CText mMinScore = null!;

    [Child("Info/btnStageDes")]
    CButton mStageDes = null!;

    [Child("Info/btnReport")]
    CButton mReport = null!;

    [Child("Info/btnStartBattle")]
    CButton mStart = null!;

    [Child("Info/btnStartBattle/Text")]
    CText mStartText = null!;

    [Child("Info/Troggle")]
    CToggle mSkip = null!;

    BattleAreaSelectItem enemySlot = null!;
    BattleAreaSelectItem ownSlot = null!;
    BattleArenaArmyInfo info = new();

    public EnemyBaseInfo? Enemy { get; private set; }
    public SelfArmyInfo? OwnArmy { get; private set; }
    public SceneObject StartButton => mStart.Owner;

    public override void OnStart()
    {
        base.OnStart();
        enemySlot = new(mEnemyArmy);
        ownSlot = new(mSelfArmy);
        mAemySelect.SetActive(false);
        mClose.Clicked.Add(Close);
        foreach (
            var (button, eventId) in new (CButton, int)[]
            {
                (mStart, BattleArenaStartBtnClick),
                (mStageDes, OnStageDesBtnClickEvent),
                (mReport, OnReportBtnClickEvent),
            }
        )
            button.Clicked.Add(() => Raise(eventId));
        mSkip.Owner.SetActive(BattleArenaDataService.CanSkip);
        mSkip.Set(BattleArenaDataService.IsSkipOn);
        mSkip.onValueChanged.Add(static toggle => BattleArenaDataService.IsSkipOn = toggle.isOn);
        mEnemies.SetCellClass<ArenaEnemyArmyItemCell>();
        mOwnArmies.SetCellClass<ArenaSelfArmyItemCell>();
        mEnemies.On<EnemyBaseInfo>(ArenaEnemyArmyItemCell.ARMYCLICKEVENT, ChooseEnemy);
        mOwnArmies.On<SelfArmyInfo>(ArenaSelfArmyItemCell.ARMYCLICKEVENT, ChooseOwn);
        ShowChoice();
    }

    public void FreshUIData(BattleArenaArmyInfo newInfo)
    {
        info = newInfo;
        mStage.ChangeSprite(ArenaGrade.GetEmblem(newInfo.CurGrade));
        mStageName.text = API.Text.GetUIString(ArenaGrade.GetEmblem(newInfo.CurGrade));
        mRank.text = API.Text.GetUIString("UI_BattleArena_30", newInfo.Rank); // "Rank {0}"
        mNowScore.text = API.Text.GetUIString("UI_BattleArena_32", newInfo.CurScore); // "Points today {0}"
        mMinScore.text =
            newInfo.MinScore > newInfo.CurScore
                ? API.Text.GetUIString("UI_BattleArena_33", newInfo.MinScore) // "{0} points to keep your grade"
                : "";
        mAemySelect.SetActive(newInfo.MinutesUntilOpen is null);
        // The selected opponent or army may be gone, or have a different number of soldiers now.
        Enemy = newInfo.EnemyArmyList.Find(enemy =>
            enemy.ID == Enemy?.ID && enemy.Type == Enemy.Type && (enemy is not EnemySoldierInfo || RefillsLeft > 0)
        );
        OwnArmy = newInfo.SelfArmyList.Find(own => own.ID == OwnArmy?.ID && own.CanUse)
            ?? newInfo.SelfArmyList.Find(static own => own.CanUse);
        mRound.text = API.Text.GetUIString("UI_BattleArena_26", newInfo.ChallengCount); // "Fights {0}"
        mProgress.text = API.Text.GetUIString(
            "UI_BattleArena_27", // "{0} won, {1} lost, {2} drawn"
            newInfo.VictoryCount,
            newInfo.ChallengCount - newInfo.VictoryCount - newInfo.DrawToday,
            newInfo.DrawToday
        );
        // "New soldiers left {0} / {1}"
        mRefills.text = API.Text.GetUIString("BattleArenaPanel014", RefillsLeft, newInfo.RecoverTotalCount);
        ShowChoice();
    }

    /// <summary>How many times the player can still buy soldiers today.</summary>
    int RefillsLeft => Math.Max(0, info.RecoverTotalCount - info.RecoverCount);

    void ChooseEnemy(EnemyBaseInfo enemy)
    {
        if (enemy is EnemySoldierInfo && RefillsLeft == 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("BattleArenaPanel020")); // "No more soldiers can join…"
            return;
        }
        Enemy = enemy;
        // An army that was selected to receive soldiers may be unable to fight: select one that can.
        if (enemy is EnemyArmyInfo && OwnArmy is { CanUse: false })
            OwnArmy = info.SelfArmyList.Find(static own => own.CanUse);
        // The selected army needs no soldiers: select the one that is missing the most.
        if (enemy is EnemySoldierInfo && OwnArmy is null or { MissingSoldiers: 0 })
            OwnArmy = info.SelfArmyList.MaxBy(static own => own.MissingSoldiers);
        ShowChoice();
    }

    void ChooseOwn(SelfArmyInfo own)
    {
        // An army that can't fight any more can still receive soldiers.
        if (!own.CanUse && Enemy is not EnemySoldierInfo)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("BattleArenaPanel010")); // "This army can't fight now."
            return;
        }
        OwnArmy = own;
        ShowChoice();
    }

    void ShowChoice()
    {
        var soldiers = Enemy as EnemySoldierInfo;
        ShowList(mEnemies, info.EnemyArmyList, info.EnemyArmyList.FindIndex(enemy => enemy.ID == Enemy?.ID));
        ShowList(mOwnArmies, info.SelfArmyList, info.SelfArmyList.FindIndex(own => own.ID == OwnArmy?.ID));
        enemySlot.Show(
            (Enemy as EnemyArmyInfo)?.EnemyGeneral,
            (Enemy as EnemyArmyInfo)?.ShownName ?? "",
            soldiers,
            OwnArmy
        );
        ownSlot.Show(OwnArmy?.SelfGeneral, OwnArmy is null ? "" : API.Role.Name, null);
        mStart.Interactable = Enemy is not null && OwnArmy is not null && (OwnArmy.CanUse || soldiers is not null);
        mStart.LooksDisabled =
            soldiers is not null
            && (OwnArmy is { MissingSoldiers: 0 } || API.Role.ArenaScorePoint < soldiers.NeedCredits);
        // "Fight" / "Bring them in"
        mStartText.text = API.Text.GetUIString(soldiers is null ? "UI_BattleArena_34" : "BattleArenaPanel008");
        EnableTips(OwnArmy?.Integral ?? 0, (Enemy as EnemyArmyInfo)?.Score ?? 0);

        static void ShowList<T>(LoopHorizontalScrollRect list, List<T> rows, int chosen)
        {
            list.SelectedIndex = chosen;
            list.SetObjectsToFill(rows);
            list.RefreshCells();
        }
    }

    /// <summary>Shows how many points the fight would bring, or why the player can't fight.</summary>
    void EnableTips(int ownPoints, int enemyPoints) => mTips.text = GetTip(ownPoints, enemyPoints);

    string GetTip(int ownPoints, int enemyPoints)
    {
        if (info.SelfArmyList.Count == 0)
            return API.Text.GetSysString("Arena_NoArmyLeft");
        if (Enemy is EnemySoldierInfo)
            return API.Text.GetUIString("UI_BattleArena_Joins");

        var areAllExhausted = !info.SelfArmyList.Exists(static army => army.CanUse);
        if (areAllExhausted)
            return RefillsLeft > 0
                ? API.Text.GetUIString("UI_BattleArena_AllWorn")
                : API.Text.GetSysString("BattleArenaPanel020"); // "No more soldiers can join today."

        if (enemyPoints == 0 || ownPoints == 0)
            return API.Text.GetUIString("UI_BattleArena_45"); // "Choose an opponent and one of your armies."
        var bonus = ArenaRules.BonusOf(ownPoints, enemyPoints);
        return bonus == 0
            ? API.Text.GetUIString("UI_BattleArena_46", enemyPoints) // "A victory brings {0} points."
            : API.Text.GetUIString("UI_BattleArena_47", enemyPoints, bonus); // "A victory brings {0} points, and {1}…"
    }

    public override void OnDestroy()
    {
        enemySlot.Destroy();
        ownSlot.Destroy();
        base.OnDestroy();
    }
}
