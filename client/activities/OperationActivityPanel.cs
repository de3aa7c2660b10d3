using static Common.GetAwardState;

namespace Ordovan.GameLogic.UI;

/// <summary>The activity window: a menu at the side, and the page of the selected activity.</summary>
[Layout("OperationActivityPanel")]
public sealed class OperationActivityPanel : IPanel
{
    /// <summary>Raised when the player chooses an activity in the menu, with its <see cref="ActivityIndex"/>.</summary>
    public const int SHOWACTIVITYDETAILINFO = 10001;

    /// <summary>
    /// Raised when the player collects a prize, with its <see cref="ActivityAward"/>. The pages in <see cref="Parts"/>,
    /// such as the daily gifts, send their own orders.
    /// </summary>
    public const int GETACTIVITYAWARD = 10002;

    /// <summary>
    /// Activities that have their own page, with the name of the layout's child that contains this page. All other
    /// activities share the page that lists prizes.
    /// </summary>
    public static Dictionary<ActivityKind, (string Child, Func<SceneObject, ISubUI> Make)> Parts { get; } =
        new()
        {
            [ActivityKind.DailyTasks] = ("Vitality", static page => new SubVitalityPart(page)),
            [ActivityKind.DailyGifts] = ("LoginActivityPart", static page => new LoginActivityPart(page)),
            [ActivityKind.SmallTreasures] = ("TreasurePart", static page => new SubTreasurePart(page)),
            [ActivityKind.GreatTreasures] = ("BigTreasurePart", static page => new BigSubTreasurePart(page)),
            [ActivityKind.Ruins] = ("RuinsBattle", static page => new RuinsBattlePart(page)),
            [ActivityKind.Singularities] = ("WorldSingularityPart", static page => new WorldSingularityPart(page)),
            [ActivityKind.Arena] = ("BattleArena", static page => new BattleArenaPart(page)),
            [ActivityKind.ArmyWork] = ("CollectPart", static page => new CollectPart(page)),
            [ActivityKind.WeeklyShop] = ("LimitShopPart", static page => new LimitShopPart(page)),
            [ActivityKind.Rebate] = ("FanliPart", static page => new FanLiPart(page)),
            [ActivityKind.Rename] = ("Rename", static page => new RenamePart(page)),
            [ActivityKind.DoubleRewards] = ("DoubleActivityPart", static page => new DoubleActivityPart(page)),
        };

    [Child("btnClose")]
    CButton mClose = null!;

    [Child("Left/LeftScroll")]
    LoopVerticalScrollRect mActivityMenu = null!;

    [Child("RightTop")]
    SceneObject mRightTop = null!;

    [Child("RightTop/RightTopArea/Title")]
    CText mTitle = null!;

    [Child("RightTop/RightTopArea/OpenTime")]
    CText mOpenTime = null!;

    [Child("RightTop/RightTopArea/ActivityDes")]
    CText mDes = null!;

    [Child("RightTop/RightScroll")]
    LoopVerticalScrollRect mActivityAward = null!;

    readonly Dictionary<ActivityKind, ISubUI> mSubParts = [];
    ActivityIndex? openActivity;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mActivityMenu.SetCellClass<ActivityMenuLoopScrollItem>();
        mActivityMenu.On<ActivityIndex>(ActivityMenuLoopScrollItem.AVTIVITYMENUCLICK, entry =>
            Raise(SHOWACTIVITYDETAILINFO, entry)
        );
        mActivityAward.SetCellClass<ActivityDetailLoopScrollItem>();
        mActivityAward.On<ActivityAward>(ActivityDetailLoopScrollItem.ACTIVITYAWARDBTNCLICK, award =>
            Raise(GETACTIVITYAWARD, award)
        );
        foreach (var (type, (child, make)) in Parts)
            mSubParts[type] = make(UIPrefab!.Transform.Find(child)!.Owner);
    }

    /// <summary>Shows the menu, and opens the page of the chosen activity unless it is already open.</summary>
    public void InitMenuData(IReadOnlyList<ActivityIndex> menu, ActivityIndex chosen)
    {
        ActivityMenuLoopScrollItem.Fill(
            mActivityMenu,
            menu.Select(entry => new MenuEntry(entry, entry.ActivityName, entry.BeRed, entry == chosen)).ToList()
        );
        if (openActivity == chosen)
            return;
        // If the same activity is still selected in a newer list, keep its page open.
        var isSameActivity =
            openActivity?.ActivityID == chosen.ActivityID && openActivity.ActivityType == chosen.ActivityType;
        openActivity = chosen;
        if (isSameActivity)
            return;
        mRightTop.SetActive(!mSubParts.ContainsKey(chosen.ActivityType));
        mTitle.text = API.Text.GetStringPlus(chosen.ActivityName);
        mOpenTime.text = "";
        mDes.text = "";
        foreach (var (type, page) in mSubParts)
            if (type == chosen.ActivityType)
                page.Open(null);
            else if (page.Active)
                page.Close();
    }

    public void InitActivityDetail(ActivityDetialInfo info)
    {
        mTitle.text = info.Name;
        mDes.text = info.Desc;
        mOpenTime.text = API.Text.GetUIString(
            "ACTIVITYOPENTIME",
            Wording.Date(info.BeginTime),
            Wording.Date(info.EndTime)
        );
    }

    /// <summary>Fills the list of prizes: those that can be collected come first, collected ones last.</summary>
    public void InitActivityAward(IEnumerable<ActivityAward> awards)
    {
        var rows = awards
            .OrderBy(static award =>
                award.GState switch
                {
                    ACT_AWARD_STATE_CAN => 0,
                    ACT_AWARD_STATE_GOT => 2,
                    _ => 1,
                }
            )
            .ThenBy(static award => award.Index)
            .ToList();
        mActivityAward.Fill(rows);
    }

    public override void OnHide()
    {
        openActivity = null;
        base.OnHide();
    }

    public override void OnDestroy()
    {
        foreach (var page in mSubParts.Values)
            page.OnDestroy();
        base.OnDestroy();
    }
}

/// <summary>The row of a prize.</summary>
[Layout("ActivityDetailLoopScrollItem")]
public sealed class ActivityDetailLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player collects the prize, with its <see cref="ActivityAward"/>.</summary>
    public const int ACTIVITYAWARDBTNCLICK = 20002;

    [Child("Title")]
    CText mTitle = null!;

    [Child("AwardScroll")]
    LoopHorizontalScrollRect mAwards = null!;

    [Child("BtnGo")]
    CButton mGet = null!;

    [Child("BtnGo/Text")]
    CText mGetText = null!;

    public override void Init()
    {
        base.Init();
        mAwards.SetCellClass<ActivityAwardLoopScrollItem>();
        mGet.Clicked.Add(() =>
        {
            // Disable the button immediately, so that a second click can't collect again. The server's answer updates
            // the row.
            mGet.Interactable = false;
            Raise(ACTIVITYAWARDBTNCLICK, m_data);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ActivityAward award)
            return;
        // Once the prize is collected, show the goal as reached, for example 10/10.
        var count = award.GState == ACT_AWARD_STATE_GOT ? award.AwardCondition : award.AwardCurCondition;
        var color = count >= award.AwardCondition ? "StaticsFontColorGreen" : "StaticsFontColorRed2";
        var progress = API.Text.GetUIString("ActivityDetailLoopScrollItem", count, award.AwardCondition);
        mTitle.text = $"{award.Name}\n{API.Text.GetUIString(color, progress)}";
        mAwards.Fill(award.AwardContent);
        award.GState.Show(mGet, mGetText);
    }

    public override void Destroy()
    {
        mAwards.ClearCells(true);
        base.Destroy();
    }
}
