using static Common.HeroWelfareState;
using State = Common.HeroWelfareState;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The page with the hero tasks, which are rewarded with hero packs, and a button to the wheel of fortune that opens
/// the packs.
/// </summary>
[Layout("WelfarePanel", "HeroWelfare")]
public sealed class HeroWelfare(SceneObject go) : ISubUI(go)
{
    const string OldPack = "HeroPacket";

    /// <summary>The better pack that tasks give from a certain era on, see <see cref="WorldTypes"/>.</summary>
    const string EvolvePack = "HeroEvolvePacket";

    readonly HeroWelfareRecord mHeroWelfareRecord = new();

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("Tips")]
    CText mTips = null!;

    [Child("Num")]
    CText mNum = null!;

    [Child("Pack")]
    CRawImage mPicture = null!;

    [Child("BtnGo")]
    CButton mBtnGo = null!;

    /// <summary>The kind of pack that the tasks give now.</summary>
    static string DefaultPack => API.Role.IsOldWorld ? OldPack : EvolvePack;

    /// <summary>The kind of pack to open: the present one, or the old one if the player only has old ones.</summary>
    static string CurrentPack =>
        MaterialInfoService.Count(DefaultPack) == 0 && MaterialInfoService.Count(OldPack) > 0 ? OldPack : DefaultPack;

    /// <summary>The number of packs that the player has of <see cref="CurrentPack"/>.</summary>
    public static int Packs => MaterialInfoService.Count(CurrentPack);

    static List<HeroWelfareInfo> Tasks => Tables.Get<HeroWelfareSerializer>()?.GetHeroWelfareInfo() ?? [];

    public override void OnStart()
    {
        base.OnStart();
        mScroll.SetCellClass<HeroWelfareLoopScrollItem>();
        mScroll.On<int>(HeroWelfareLoopScrollItem.HeroWelfareLoopScrollItemOnClick, static task =>
            Helper.Net.Send(HeroWelfareOrders.CS_CHALLENGE_MSG_HEROW_GET_REWARD, task)
        );
        mBtnGo.Clicked.Add(static () => CommonDrawRollsPanelService.OpenFor(CurrentPack));
        Subscriptions.Keep(mHeroWelfareRecord, ShowTasks);
        Subscriptions.Listen(EventDefine.MaterialInfoDataView_Change, _ => ShowPacks());
        Subscriptions.Receive<int>(HeroWelfareAnswers.SC_SUB_MSG_HEROW_GET_REWARD_SUCCE, static id =>
        {
            // If several rows share the id, the last one counts.
            if (Tasks.FindLast(task => task.TaskID == id) is { } task)
                API.CommonUI.ShowAwardPanel([API.Role.IsOldWorld ? task.RewardID1 : task.RewardID2]);
        });
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        Helper.Net.Send(HeroWelfareOrders.CS_CHALLENGE_MSG_HEROW_OPEN_FORM);
        ShowTasks();
        ShowPacks();
    }

    void ShowPacks()
    {
        var pack = CurrentPack;
        var packs = Packs;
        Show(mPicture, pack);
        // "Each pack holds a hero of four or five stars,…" / "Each pack holds a hero of five or six stars,…"
        mTips.text = API.Text.GetUIString(pack == OldPack ? "HeroWelfare003" : "HeroWelfare002");
        // "Your packs: {0}"
        mNum.text = API.Text.GetUIString(pack == OldPack ? "HeroWelfare004" : "HeroWelfare005", packs);
        mBtnGo.LooksDisabled = packs == 0;
    }

    static void Show(CRawImage picture, string pack) =>
        API.UITools.SetRawImage(picture, ResourceDefine.ItemIcon, "Item_" + pack);

    internal static void ShowDefaultPack(CRawImage picture) => Show(picture, DefaultPack);

    void ShowTasks()
    {
        if (!Active)
            return;
        mScroll.Renew(
            Tasks
                .Select(task =>
                    mHeroWelfareRecord.GetHeroWelfareDataByID(task.TaskID) is { } row
                        ? new HeroWelfareRow(task, row.Progress, row.mHeroWelfareState)
                        : new(task, 0, HERO_WELFARE_STATE_NO_GET)
                )
                .ToList()
        );
    }
}

/// <summary>A hero task with the player's progress.</summary>
public sealed record HeroWelfareRow(HeroWelfareInfo Task, int Progress, State State);

/// <summary>The cell of a hero task, with its reward and the button that collects it.</summary>
[Layout("HeroWelfareLoopScrollItem")]
public sealed class HeroWelfareLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player collects the reward of a task. Value: the task's id.</summary>
    public const int HeroWelfareLoopScrollItemOnClick = 2001;

    [Child("txtTitle")]
    CText mTitle = null!;

    [Child("txtDesc")]
    CText mDesc = null!;

    [Child("Pack")]
    CRawImage mPack = null!;

    [Child("txtCountNum")]
    CText mReward = null!;

    [Child("BtnGo")]
    CButton mGet = null!;

    [Child("BtnGo/Text")]
    CText mGetText = null!;

    public override void Init()
    {
        base.Init();
        mGet.Clicked.Add(() =>
        {
            if (m_data is not HeroWelfareRow row)
                return;
            // Disable the button immediately, so that a second click can't collect again. The server's answer updates
            // the row.
            mGet.Interactable = false;
            Raise(HeroWelfareLoopScrollItemOnClick, row.Task.TaskID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not HeroWelfareRow row)
            return;
        mTitle.text = API.Text.GetUIString(row.Task.TaskName, row.Progress, row.Task.MaxCount);
        mDesc.text = API.Text.GetUIString(row.Task.TaskDesc);
        HeroWelfare.ShowDefaultPack(mPack);
        mReward.text = API.Text.GetUIString(row.Task.RewardDesc);
        mGet.Interactable = row.State == HERO_WELFARE_STATE_CAN_GET;
        // "Taken" / "Take"
        mGetText.text = API.Text.GetUIString(row.State == HERO_WELFARE_STATE_GET ? "MailPanel22" : "MailPanel8");
    }
}
