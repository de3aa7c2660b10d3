using static Ordovan.GameLogic.Service.EnemyBaseInfo;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window for the next fight: opponents at the top, the player's armies at the bottom and the chosen pair between
/// them.
/// </summary>
[Layout("BattleArenaStartPanel")]
public sealed class BattleArenaStartPanel : IPanel
{
    /// <summary>Raised when the player starts the fight between the two chosen armies.</summary>
    public const int BattleArenaStartBtnClick = 10001;

    /// <summary>Raised when the player opens the explanation of the grades.</summary>
    public const int OnStageDesBtnClickEvent = 10003;

    /// <summary>Raised when the player opens the reports of arena fights.</summary>
    public const int OnReportBtnClickEvent = 10004;

    const string Chosen = "AemySelect/";
    const string Tip = Chosen + "imgBattle/";

    [Child("Frame/Close")]
    CButton mClose = null!;

    [Child("AemySelect")]
    SceneObject mAemySelect = null!;

    [Child(Chosen + "EnemyScroll")]
    LoopHorizontalScrollRect mEnemies = null!;

    [Child(Chosen + "SelfScroll")]
    LoopHorizontalScrollRect mOwn = null!;

    [Child(Chosen + "EnemyArmy")]
    SceneObject mEnemyArmy = null!;

    [Child(Chosen + "SelfArmy")]
    SceneObject mSelfArmy = null!;

    [Child(Tip + "txtRound")]
    CText mRound = null!;

    [Child(Tip + "txtProgress")]
    CText mProgress = null!;

    [Child(Tip + "tips")]
    CText mTips = null!;

    [Child(Chosen + "txtLastSoliderCnt")]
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
    public SelfArmyInfo? Own { get; private set; }
    public SceneObject StartButton => mStart.Owner;

    public override void OnStart()
    {
        base.OnStart();
        (enemySlot, ownSlot) = (new(mEnemyArmy), new(mSelfArmy));
        mAemySelect.SetActive(false);
        mClose.Clicked.Add(Close);
        foreach (
            var (button, what) in new (CButton, int)[]
            {
                (mStart, BattleArenaStartBtnClick),
                (mStageDes, OnStageDesBtnClickEvent),
                (mReport, OnReportBtnClickEvent),
            }
        )
            button.Clicked.Add(() => Raise(what));
        mSkip.Owner.SetActive(BattleArenaDataService.CanSkip);
        mSkip.Set(BattleArenaDataService.IsSkipOn);
        mSkip.onValueChanged.Add(static toggle => BattleArenaDataService.IsSkipOn = toggle.isOn);
        mEnemies.SetCellClass<ArenaEnemyArmyItemCell>();
        mOwn.SetCellClass<ArenaSelfArmyItemCell>();
        mEnemies.On<EnemyBaseInfo>(ArenaEnemyArmyItemCell.ARMYCLICKEVENT, ChooseEnemy);
        mOwn.On<SelfArmyInfo>(ArenaSelfArmyItemCell.ARMYCLICKEVENT, ChooseOwn);
        ShowChoice();
    }

    public void FreshUIData(BattleArenaArmyInfo now)
    {
        info = now;
        mStage.ChangeSprite(ArenaGrade.Sign(now.CurGrade));
        mStageName.text = API.Text.GetUIString(ArenaGrade.Sign(now.CurGrade));
        mRank.text = API.Text.GetUIString("UI_BattleArena_30", now.Rank);
        mNowScore.text = API.Text.GetUIString("UI_BattleArena_32", now.CurScore);
        mMinScore.text = now.MinScore > now.CurScore ? API.Text.GetUIString("UI_BattleArena_33", now.MinScore) : "";
        mAemySelect.SetActive(now.MinutesUntilOpen is null);
        // The selected opponent or army may be gone, or have a different number of soldiers now.
        Enemy = now.EnemyArmyList.Find(enemy =>
            enemy.ID == Enemy?.ID && enemy.Type == Enemy.Type && (enemy is not EnemySoldierInfo || RefillsLeft > 0)
        );
        Own = now.SelfArmyList.Find(own => own.ID == Own?.ID && own.CanUse)
            ?? now.SelfArmyList.Find(static own => own.CanUse);
        mRound.text = API.Text.GetUIString("UI_BattleArena_26", now.ChallengCount);
        mProgress.text = API.Text.GetUIString(
            "UI_BattleArena_27",
            now.VictoryCount,
            now.ChallengCount - now.VictoryCount - now.DrawToday,
            now.DrawToday
        );
        mRefills.text = API.Text.GetUIString("BattleArenaPanel014", RefillsLeft, now.RecoverTotalCount);
        ShowChoice();
    }

    /// <summary>How many times the player can still buy soldiers today.</summary>
    int RefillsLeft => Math.Max(0, info.RecoverTotalCount - info.RecoverCount);

    void ChooseEnemy(EnemyBaseInfo enemy)
    {
        if (enemy is EnemySoldierInfo && RefillsLeft == 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("BattleArenaPanel020"));
            return;
        }
        Enemy = enemy;
        // An army that was selected to receive soldiers may be unable to fight: select one that can.
        if (enemy is EnemyArmyInfo && Own is { CanUse: false })
            Own = info.SelfArmyList.Find(static own => own.CanUse);
        // The selected army needs no soldiers: select the one that is missing the most.
        if (enemy is EnemySoldierInfo && Own is null or { MissingSoldiers: 0 })
            Own = info.SelfArmyList.MaxBy(static own => own.MissingSoldiers);
        ShowChoice();
    }

    void ChooseOwn(SelfArmyInfo own)
    {
        // An army that can't fight any more can still receive soldiers.
        if (!own.CanUse && Enemy is not EnemySoldierInfo)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("BattleArenaPanel010"));
            return;
        }
        Own = own;
        ShowChoice();
    }

    void ShowChoice()
    {
        var soldiers = Enemy as EnemySoldierInfo;
        Show(mEnemies, info.EnemyArmyList, info.EnemyArmyList.FindIndex(enemy => enemy.ID == Enemy?.ID));
        Show(mOwn, info.SelfArmyList, info.SelfArmyList.FindIndex(own => own.ID == Own?.ID));
        enemySlot.Show(
            (Enemy as EnemyArmyInfo)?.EnemyGeneral,
            (Enemy as EnemyArmyInfo)?.ShownName ?? "",
            soldiers,
            Own
        );
        ownSlot.Show(Own?.SelfGeneral, Own is null ? "" : API.Role.Name, null);
        mStart.Interactable = Enemy is not null && Own is not null && (Own.CanUse || soldiers is not null);
        mStart.LooksDisabled =
            soldiers is not null && (Own is { MissingSoldiers: 0 } || API.Role.ArenaScorePoint < soldiers.NeedCredits);
        mStartText.text = API.Text.GetUIString(soldiers is null ? "UI_BattleArena_34" : "BattleArenaPanel008");
        EnableTips(Own?.Integral ?? 0, (Enemy as EnemyArmyInfo)?.Score ?? 0);

        static void Show<T>(LoopHorizontalScrollRect list, List<T> rows, int chosen)
        {
            list.SelectedIndex = chosen;
            list.SetObjectsToFill(rows);
            list.RefreshCells();
        }
    }

    /// <summary>Shows how many points the fight would bring, or why the player can't fight.</summary>
    void EnableTips(int own, int enemy)
    {
        var bonus = ArenaRules.BonusOf(own, enemy);
        var allExhausted = !info.SelfArmyList.Exists(static army => army.CanUse);
        mTips.text =
            info.SelfArmyList.Count == 0 ? API.Text.GetSysString("Arena_NoArmyLeft")
            : Enemy is EnemySoldierInfo ? API.Text.GetUIString("UI_BattleArena_Joins")
            : allExhausted
                ? RefillsLeft > 0 ? API.Text.GetUIString("UI_BattleArena_AllWorn")
                    : API.Text.GetSysString("BattleArenaPanel020")
            : enemy == 0 || own == 0 ? API.Text.GetUIString("UI_BattleArena_45")
            : bonus == 0 ? API.Text.GetUIString("UI_BattleArena_46", enemy)
            : API.Text.GetUIString("UI_BattleArena_47", enemy, bonus);
    }

    public override void OnDestroy()
    {
        enemySlot.Destroy();
        ownSlot.Destroy();
        base.OnDestroy();
    }
}
