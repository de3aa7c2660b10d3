namespace Ordovan.GameLogic.UI;

/// <summary>One battle in the list: who fought whom, where and when, and how it ended.</summary>
[Layout("ReportCell")]
public sealed class ReportCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks the row, with its <see cref="BattleReportUnit"/>.</summary>
    public const int CLICK_RECT_ITEM = 1;

    /// <summary>
    /// Raised when the player shows or hides the earlier fights below the row, with its <see cref="BattleReportUnit"/>.
    /// </summary>
    public const int CLICK_ITEM_SUBARROW = 2;

    /// <summary>
    /// Raised when the player clicks the place of the battle, with its <see cref="BattleReportUnit"/>.
    /// </summary>
    public const int GoThere = 3;

    /// <summary>The scale of a march's earlier fights, which are listed slightly smaller below the last one.</summary>
    const float SubScale = 0.92f;

    static readonly Color won = new(1, 0.9f, 0.6f);
    static readonly Color other = new(0.75f, 0.72f, 0.68f);

    [Child("Bg")]
    CButton mBg = null!;

    [Child("New")]
    SceneObject mNew = null!;

    [Child("Kept")]
    SceneObject mKept = null!;

    [Child("Result")]
    CText mResult = null!;

    [Child("type")]
    CText mType = null!;

    [Child("location")]
    CButton mLocation = null!;

    [Child("location/Text")]
    CText mLocationText = null!;

    [Child("time")]
    CText mTime = null!;

    [Child("zhanlingcity")]
    CText mOccupied = null!;

    [Child("subItem")]
    CButton mSubItem = null!;

    [Child("subItem/subItemNum")]
    CText mSubItemNum = null!;

    [Child("subItem/Arrow")]
    Transform mArrow = null!;

    [Child("MeFrame")]
    SceneObject mMe = null!;

    [Child("OtherFrame")]
    SceneObject mOther = null!;

    public override void Init()
    {
        base.Init();
        ((CanvasRect)Transform).Pivot = new(1, 0.5f);
        mBg.Clicked.Add(() => Tell(CLICK_RECT_ITEM));
        mSubItem.Clicked.Add(() => Tell(CLICK_ITEM_SUBARROW));
        mLocation.Clicked.Add(() => Tell(GoThere));
    }

    void Tell(int what)
    {
        if (GetData() is BattleReportUnit report)
            Raise(what, report);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not BattleReportUnit report)
            return;
        mNew.SetActive(
            report is { mBrrColIsRead: 0, mBrrSourceType: BattleReportDataService.Personal, mIsFatherItem: true }
        );
        mKept.SetActive(report.mBrrColIsCollect == 1);
        mResult.text = ResultOf(report);
        mResult.Color = report.mBrrColResult == FightResultType.Win ? won : other;
        mType.text = report.mIsFatherItem
            ? API.Text.GetUIString(
                report.mBrrColSubType == ShowAttack.Attack ? "UIBattleReport_Attack" : "UIBattleReport_Defend"
            )
            : API.Text.GetUIString("BattleReport_Fight", report.subItemIndex + 1);
        mSubItem.Owner.SetActive(report is { mIsFatherItem: true, mSubItemNums: > 0 });
        mSubItemNum.text = API.Text.GetUIString("BattleContinusReportTip", report.mSubItemNums + 1);
        mArrow.LocalRotation =
            report.mItemArrowState == BattleReportArrowState.AlreadyGetServerInfo
                ? Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.PI / 2)
                : Quaternion.Identity;
        Transform.LocalScale = new(report.mIsFatherItem ? 1 : SubScale);
        mOccupied.text = report.GetOccupyState();
        mLocationText.text = PlaceOf(report);
        mLocation.Interactable = !report.Hidden && report is not { mBrrColPosX: 0, mBrrColPosY: 0 };
        mTime.text = Wording.Date(report.mBrrColDate);
        var (mine, others) = report.WasGuarded ? (report.defenseType, "") : ("", report.defenseType);
        Show(
            mMe,
            new(
                report.mstrBrrColRoleCmdr,
                report.mBrrColRoleCmdrLevel,
                report.mBrrColRoleCmdrRankLevel,
                report.mBrrColRoleRedRankLevel,
                report.mRoleSoldierLvType
            ),
            report.mstrBrrColRoleName,
            report.mstrBrrColRoleGuildName,
            mine,
            report.mBrrRoleResultSum,
            report.mBrrColRoleSolidersSum
        );
        var (name, alliance) = report.Enemy;
        Show(
            mOther,
            new(
                report.mstrBrrColEnemyCmdr,
                report.mBrrColEnemyCmdrLevel,
                report.mBrrColEnemyCmdrRankLevel,
                report.mBrrColEnemyRedRankLevel,
                report.mEnemySoliderLvType
            ),
            name,
            alliance,
            others,
            report.mBrrEnemyResultSum,
            report.mBrrColEnemySolidersSum
        );
    }

    public static string ResultOf(BattleReportUnit report) =>
        API.Text.GetUIString(
            (int)report.mBrrColResult switch
            {
                1 => "BattleReportWin",
                2 => "BattleReportLose",
                3 => "UIBattleReport_alldie",
                4 => "UIBattleReport_NoFight",
                _ => "UIBattleReport_Draw",
            }
        );

    public static string SiteOf(BattleReportUnit report)
    {
        if (!report.Hidden)
            return API.Text.GetUIString("UICollect1", report.mBrrColPosX, report.mBrrColPosY);
        var unknown = API.Text.GetUIString("UI_QuestionMask");
        return API.Text.GetUIString("UICollect1", unknown, unknown);
    }

    public static string PlaceOf(BattleReportUnit report) =>
        report.mBattleType == BattleType.BT_ARENA
            ? API.Text.GetUIString("BattleReportArenaScore", report.mBattleArenaScore)
        : IsAtHome(report) ? API.Text.GetUIString("Redeploy_ZhuCheng") + " " + SiteOf(report)
        // The battle was in a city, but not where the player's main city is now. The player may have moved it since.
        : report.mBattleType is BattleType.BT_UNLOCK or BattleType.BT_YANWU
            ? API.Text.GetUIString("UIBattleReport_chengshi") + " " + SiteOf(report)
        : report.PlaceName + " " + SiteOf(report);

    /// <summary>
    /// Returns whether the battle was at the player's main city. Another player's city may have stood there before, so
    /// the name must match, too.
    /// </summary>
    static bool IsAtHome(BattleReportUnit report) =>
        !report.Hidden
        && (report.mBrrColPosX, report.mBrrColPosY) == (API.Role.MainCityPos.x, API.Role.MainCityPos.y)
        && (
            report.mBattleType != BattleType.BT_CITY
            || report.mConstructName == API.DataService.Get<CityInfoService>()?.MainCity?.strName
        );

    /// <summary>The leader of one side, with the values from the time of the battle.</summary>
    readonly record struct Leader(string Hero, int Level, int Color, int Stage, int SoldierLvType);

    static void Show(SceneObject side, Leader leader, string name, string alliance, string kind, int left, int came)
    {
        T At<T>(string part)
            where T : class => side.Transform.Find(part)!.Owner.Get<T>()!;
        At<CPhotoImage>("Head").Owner.SetActive(leader.Hero.Length > 0);
        At<CPhotoImage>("Head").SetTexture(API.UITools.GetHeroPath(leader.Hero));
        At<CText>("Head/Level").text = leader.Level > 0 ? leader.Level.ToString() : "";
        HeroManager.Instance.SetHereStar(
            side.Transform.Find("Head/Stars"),
            leader.Color,
            leader.Stage,
            Card_Type.HeroCard
        );
        var soldiers = Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(leader.SoldierLvType);
        At<CImage>("Head/Soldiers").Owner.SetActive(soldiers is not null);
        if (soldiers is not null)
            At<CImage>("Head/Soldiers")
                .ChangeSprite($"UI_Fight_Kind{Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierType(soldiers.SubType)}");
        At<CText>("Name").text =
            name.Length == 0 ? API.Text.GetUIString("UIBattleReport_Shoujun")
            : alliance.Length > 0 ? API.Text.GetUIString("UIBattleReport_name_alliance", name, alliance)
            : name;
        At<CText>("Kind").text = kind;
        At<CText>("Soldiers").text = API.Text.GetUIString("BattleReportHP", left, came);
        At<Slider>("Bar").Value = came > 0 ? (float)left / came : 0;
    }
}
