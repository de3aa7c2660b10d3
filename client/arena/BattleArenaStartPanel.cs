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

    /// <summary>The latest lists from the server. Null until they arrive, and while the player can't fight.</summary>
    ArenaLists? lists;

    /// <summary>
    /// The player's armies, sorted by the points that they are worth. Armies that can't fight any more are at the end.
    /// </summary>
    List<ArenaArmy> ownArmies = [];

    /// <summary>The opponent that the player has chosen, or the card that refills an army.</summary>
    public ArenaOpponent? Enemy { get; private set; }
    public ArenaArmy? OwnArmy { get; private set; }
    public SceneObject StartButton => mStart.Owner;

    public override void OnStart()
    {
        base.OnStart();
        enemySlot = new(mEnemyArmy);
        ownSlot = new(mSelfArmy);
        mAemySelect.SetActive(false);
        mClose.Clicked.Add(Close);
        mStart.Clicked.Add(() => Raise(BattleArenaStartBtnClick));
        mStageDes.Clicked.Add(() => Raise(OnStageDesBtnClickEvent));
        mReport.Clicked.Add(() => Raise(OnReportBtnClickEvent));
        mSkip.Owner.SetActive(BattleArenaDataService.CanSkip);
        mSkip.Set(BattleArenaDataService.IsSkipOn);
        mSkip.onValueChanged.Add(static toggle => BattleArenaDataService.IsSkipOn = toggle.isOn);
        mEnemies.SetCellClass<ArenaEnemyArmyItemCell>();
        mOwnArmies.SetCellClass<ArenaSelfArmyItemCell>();
        mEnemies.On<ArenaOpponent>(ArenaEnemyArmyItemCell.ARMYCLICKEVENT, ChooseEnemy);
        mOwnArmies.On<ArenaArmy>(ArenaSelfArmyItemCell.ARMYCLICKEVENT, ChooseOwn);
        ShowChoice();
    }

    public void FreshUIData(ArenaLists newLists)
    {
        lists = newLists;
        ownArmies =
        [
            .. newLists
                .Armies.OrderByDescending(static army => army.HasSoldiers)
                .ThenByDescending(static army => army.Points),
        ];
        ShowStanding(
            newLists.Grade,
            newLists.Rank,
            newLists.PointsToday,
            ArenaGrade.Of(newLists.Grade)?.DailyScore ?? 0
        );
        // The selected opponent or army may be gone, or have a different number of soldiers now.
        Enemy = newLists.Opponents.Find(enemy =>
            enemy.Id == Enemy?.Id && enemy.Kind == Enemy.Kind && (!enemy.IsSoldierCard || RefillsLeft > 0)
        );
        OwnArmy = ownArmies.Find(own => own.Id == OwnArmy?.Id && own.HasSoldiers) ?? FirstReadyArmy;
        mRound.text = API.Text.GetUIString("UI_BattleArena_26", newLists.FightsToday); // "Fights {0}"
        mProgress.text = API.Text.GetUIString(
            "UI_BattleArena_27", // "{0} won, {1} lost, {2} drawn"
            newLists.VictoriesToday,
            newLists.FightsToday - newLists.VictoriesToday - newLists.DrawsToday,
            newLists.DrawsToday
        );
        // "New soldiers left {0} / {1}"
        mRefills.text = API.Text.GetUIString("BattleArenaPanel014", RefillsLeft, newLists.MostRefills);
        ShowChoice();
    }

    /// <summary>Shows only the player's standing, because the player can't fight now.</summary>
    public void ShowClosed(ArenaClosed closed)
    {
        lists = null;
        ownArmies = [];
        Enemy = null;
        OwnArmy = null;
        ShowStanding(closed.Grade, closed.Rank, closed.PointsToday, closed.PointsNeeded);
        ShowChoice();
    }

    /// <param name="pointsNeeded">Today's points that the player needs to stay in the grade.</param>
    void ShowStanding(int grade, int rank, int pointsToday, int pointsNeeded)
    {
        mStage.ChangeSprite(ArenaGrade.GetEmblem(grade));
        mStageName.text = ArenaGrade.GetName(grade);
        mRank.text = API.Text.GetUIString("UI_BattleArena_30", rank); // "Rank {0}"
        mNowScore.text = API.Text.GetUIString("UI_BattleArena_32", pointsToday); // "Points today {0}"
        mMinScore.text =
            pointsNeeded > pointsToday
                ? API.Text.GetUIString("UI_BattleArena_33", pointsNeeded) // "{0} points to keep your grade"
                : "";
    }

    ArenaArmy? FirstReadyArmy => ownArmies.Find(static own => own.HasSoldiers);

    /// <summary>How many times the player can still buy soldiers today.</summary>
    int RefillsLeft => lists is null ? 0 : Math.Max(0, lists.MostRefills - lists.RefillsToday);

    void ChooseEnemy(ArenaOpponent enemy)
    {
        if (enemy.IsSoldierCard && RefillsLeft == 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString(ArenaRules.NoMoreSoldiers));
            return;
        }
        Enemy = enemy;
        // An army that was selected to receive soldiers may be unable to fight: select one that can.
        if (!enemy.IsSoldierCard && OwnArmy is { HasSoldiers: false })
            OwnArmy = FirstReadyArmy;
        // The selected army needs no soldiers: select the one that is missing the most.
        if (enemy.IsSoldierCard && (OwnArmy is null || OwnArmy.CountMissing() == 0))
            OwnArmy = ownArmies.MaxBy(ArenaArmies.CountMissing);
        ShowChoice();
    }

    void ChooseOwn(ArenaArmy own)
    {
        // An army that can't fight any more can still receive soldiers.
        if (!own.HasSoldiers && Enemy?.IsSoldierCard != true)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString(ArenaRules.ArmyNotReady));
            return;
        }
        OwnArmy = own;
        ShowChoice();
    }

    void ShowChoice()
    {
        mAemySelect.SetActive(lists is not null);
        var opponents = lists?.Opponents ?? [];
        var soldierCard = Enemy?.IsSoldierCard == true ? Enemy : null;
        var opponent = soldierCard is null ? Enemy : null;
        ShowList(mEnemies, opponents, opponents.FindIndex(enemy => enemy.Id == Enemy?.Id));
        ShowList(mOwnArmies, ownArmies, ownArmies.FindIndex(own => own.Id == OwnArmy?.Id));
        enemySlot.Show(
            opponent?.CreateLeader(),
            opponent is null ? "" : ArenaArmies.GetName(opponent.Kind, opponent.Name),
            soldierCard,
            OwnArmy
        );
        ownSlot.Show(OwnArmy?.CreateLeader(), OwnArmy is null ? "" : API.Role.Name);
        mStart.Interactable =
            Enemy is not null && OwnArmy is not null && (OwnArmy.HasSoldiers || soldierCard is not null);
        mStart.LooksDisabled =
            soldierCard is not null
            && (OwnArmy?.CountMissing() == 0 || API.Role.ArenaScorePoint < soldierCard.PointsOrPrice);
        // "Fight" / "Bring them in"
        mStartText.text = API.Text.GetUIString(soldierCard is null ? "UI_BattleArena_34" : "BattleArenaPanel008");
        EnableTips(OwnArmy?.Points ?? 0, opponent?.PointsOrPrice ?? 0);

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
        if (ownArmies.Count == 0)
            return API.Text.GetSysString("Arena_NoArmyLeft");
        if (Enemy?.IsSoldierCard == true)
            return API.Text.GetUIString("UI_BattleArena_Joins");
        if (FirstReadyArmy is null)
            return RefillsLeft > 0
                ? API.Text.GetUIString("UI_BattleArena_AllWorn")
                : API.Text.GetSysString(ArenaRules.NoMoreSoldiers);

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
