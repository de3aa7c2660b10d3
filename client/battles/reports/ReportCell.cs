/*
 * Draws one battle report as a row of a list and turns clicks on it into events that carry the
 * report. Init connects the three buttons, which ask GetData for the report only when they are
 * clicked, while SetData fills the row. The same layout serves a march's last fight and its
 * earlier ones, and mIsFatherItem decides which parts appear and how large the row is. SetData
 * ends by calling Show for each army's frame, so both frames need child objects with the same
 * names.
 */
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

    static readonly Color victoryColor = new(1, 0.9f, 0.6f);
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

    /// <summary>
    /// The pivot lies in the middle of the right edge, so a row that SetData shrinks to SubScale
    /// keeps that edge in place and gives way on the left.
    /// </summary>
    public override void Init()
    {
        base.Init();
        ((CanvasRect)Transform).Pivot = new(1, 0.5f);
        mBg.Clicked.Add(() => RaiseWithReport(CLICK_RECT_ITEM));
        mSubItem.Clicked.Add(() => RaiseWithReport(CLICK_ITEM_SUBARROW));
        mLocation.Clicked.Add(() => RaiseWithReport(GoThere));
    }

    void RaiseWithReport(int eventId)
    {
        if (GetData() is BattleReportUnit report)
            Raise(eventId, report);
    }

    /// <summary>
    /// Without a report the method returns early, and the row keeps the texts and pictures it had
    /// before.
    /// </summary>
    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not BattleReportUnit report)
            return;
        mNew.SetActive(report is { IsRead: false, Source: ReportSource.Personal, mIsFatherItem: true });
        mKept.SetActive(report.IsKept);
        mResult.text = report.GetResultText();
        // Only a victory is highlighted; a draw gets the same duller colour as a defeat.
        mResult.Color = report.mBrrColResult == FightResultType.Win ? victoryColor : other;
        // Earlier fights show a number instead of attack or defence. subItemIndex starts at 0, so
        // index 0 is shown as 1.
        mType.text = report.mIsFatherItem
            ? API.Text.GetUIString(
                report.mBrrColSubType == ShowAttack.Attack ? "UIBattleReport_Attack" : "UIBattleReport_Defend"
            )
            : API.Text.GetUIString("BattleReport_Fight", report.subItemIndex + 1);
        mSubItem.Owner.SetActive(report is { mIsFatherItem: true, mSubItemNums: > 0 });
        // Adds the row's own fight to the earlier ones: with 2 below it, the text says 3.
        mSubItemNum.text = API.Text.GetUIString("BattleContinusReportTip", report.mSubItemNums + 1);
        mArrow.LocalRotation =
            report.mItemArrowState == BattleReportArrowState.AlreadyGetServerInfo
                ? Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.PI / 2)
                : Quaternion.Identity;
        Transform.LocalScale = new(report.mIsFatherItem ? 1 : SubScale);
        mOccupied.text = report.GetOccupyState();
        mLocationText.text = report.GetPlaceText();
        mLocation.Interactable = report is { HasPlace: true, IsPlaceHidden: false };
        mTime.text = Wording.Date(report.mBrrColDate);
        // defenseType describes just one of the armies, and WasGuarded tells which, so the other
        // frame gets an empty text.
        var ownGuards = report.WasGuarded ? report.defenseType : "";
        var enemyGuards = report.WasGuarded ? "" : report.defenseType;
        Show(mMe, report.Own, ownGuards);
        Show(mOther, report.ShownEnemy, enemyGuards);
    }

    /// <param name="guards">A text about an army that the game controls, or empty.</param>
    static void Show(SceneObject frame, ReportSide side, string guards)
    {
        // A name that the frame lacks ends in a null reference exception, so these paths must
        // match the layout.
        T Get<T>(string part)
            where T : class => frame.Transform.Find(part)!.Owner.Get<T>()!;
        // Level, stars and soldier icon are children of Head and disappear with it when there is
        // no leader.
        Get<CPhotoImage>("Head").Owner.SetActive(side.Leader.Length > 0);
        Get<CPhotoImage>("Head").SetTexture(API.UITools.GetHeroPath(side.Leader));
        Get<CText>("Head/Level").text = side.LeaderLevel > 0 ? side.LeaderLevel.ToString() : "";
        HeroManager.Instance.SetHereStar(
            frame.Transform.Find("Head/Stars"),
            side.LeaderQuality,
            side.LeaderStars,
            Card_Type.HeroCard
        );
        var soldiers = Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(side.SoldierType);
        // Hides the icon if the soldier table isn't available or has no row for the type.
        Get<CImage>("Head/Soldiers").Owner.SetActive(soldiers is not null);
        if (soldiers is not null)
            Get<CImage>("Head/Soldiers")
                .ChangeSprite($"UI_Fight_Kind{Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierType(soldiers.SubType)}");
        Get<CText>("Name").text = side.FullName;
        Get<CText>("Kind").text = guards;
        Get<CText>("Soldiers").text = API.Text.GetUIString("BattleReportHP", side.SoldiersAfter, side.SoldiersBefore);
        // With 300 of 1200 soldiers left the bar stands at 0.25; with none before the battle it is
        // empty.
        Get<Slider>("Bar").Value = side.ShareLeft;
    }
}
