using static Ordovan.GameLogic.Service.BuildFunctionPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// Handles a click on one of the buttons beside a building's timer: "free", which finishes the last minutes of an
/// upgrade at no cost, or "speed up".
/// </summary>
/// <param name="BlankID">The plot of the building.</param>
public delegate void OnClickFreeCallBack(int BlankID);

/// <summary>What a building is busy with: the work on its next level, or training recruits.</summary>
/// <param name="mtimer">The seconds that are left, or 0 if the building isn't busy.</param>
/// <param name="mEndTimer">The duration of the whole work in seconds.</param>
public readonly record struct BuildingProgress(BuildState State, long mtimer, long mEndTimer);

/// <summary>The content of the sign above a building.</summary>
/// <param name="Name">The text key for the building's name.</param>
/// <param name="CanLevelUp">Whether the building can be upgraded now, apart from missing resources.</param>
public sealed record BuildingSign(string Name, int Level, int Plot, BuildingProgress Progress, bool CanLevelUp);

/// <summary>
/// The sign above a building: its name and level, the remaining time of its work, an arrow if it can be upgraded, and a
/// bubble if something is waiting there. The pool reuses signs, so everything must be set each time one is shown.
/// </summary>
[Layout("BuildHeadItem")]
public sealed class BuildHeadItem : BaseHeadItem
{
    const float EffectSeconds = 3;
    const float NameMargin = 34;

    /// <summary>The height of the bubble if there is no timer.</summary>
    const float HeightAboveName = 46;

    /// <summary>The height of the bubble above the timer.</summary>
    const float HeightAboveTimer = 92;

    /// <summary>The signs with a running timer.</summary>
    static readonly List<BuildHeadItem> timedSigns = [];

    static BuildHeadItem() => StaticState.OnReset(timedSigns.Clear);

    [Child("Name")]
    SceneObject mNameRoot = null!;

    [Child("Name/Name")]
    CText mNameText = null!;

    [Child("Name/LevelUp")]
    SceneObject LevelUp = null!;

    [Child("Timer")]
    SceneObject mTimerRoot = null!;

    [Child("Timer/TimeSlider")]
    Slider mTimerSlider = null!;

    [Child("Timer/Time")]
    CText mTimerText = null!;

    [Child("Timer/Free")]
    CButton mFreeBtn = null!;

    [Child("Timer/Free")]
    CRawImage mFreeBtnImg = null!;

    [Child("Timer/SpeedUp")]
    CButton mSpeedUp = null!;

    [Child("Timer/Recruit")]
    SceneObject mRecruit = null!;

    OnClickFreeCallBack? mClickFreeCall;
    OnClickFreeCallBack? mClickSpeedUp;
    string mBuildName = "";
    string effectPath = "";
    int mBuildLevel;

    /// <summary>The plot of the building.</summary>
    int mBankID;
    BuildingProgress progress;
    BuildState mState => progress.State;
    EffectWatcher? levelUpEffect;
    SceneObject[] parts = [];

    SBuildingInfo? Building => BuildingWindows.Data?.GetSBuildingInfo(mBankID);

    public void RegisterCallBack(OnClickFreeCallBack callFree, OnClickFreeCallBack callSpeedUp)
    {
        mClickFreeCall = callFree;
        mClickSpeedUp = callSpeedUp;
    }

    protected override ReadOnlySpan<SceneObject> Parts => parts;
    protected override bool HasPriority => base.HasPriority || mTimerRoot.ActiveSelf;

    /// <summary>
    /// Returns whether to hide the sign, for example because it would cover the open menu of a building.
    /// </summary>
    protected override bool ShouldHide(Rect area) =>
        base.ShouldHide(area) || API.UIService.Running<BuildFunctionPanelService>()?.Covers(area) == true;

    /// <summary>Returns whether a sign with a running timer covers a part of this area on the screen.</summary>
    public static bool HasTimerIn(Rect area)
    {
        foreach (var item in timedSigns)
            if (
                item is { Alive: true, mCanvas: { } canvas }
                && SceneSign.DoOverlap(area, SceneSign.AreaOf(item.Parts, canvas.Camera))
            )
                return true;
        return false;
    }

    protected override void OnButtonsBound()
    {
        parts = [mNameRoot, mTimerRoot, mFreeBtn.Owner, mIconRoot];
        API.UITools.SetRawImage(mFreeBtnImg, ResourceDefine.LanguageTexPath, "UI_BuildFunc_State_Free");
        mFreeBtn.Clicked.Add(() => mClickFreeCall?.Invoke(mBankID));
        mSpeedUp.Clicked.Add(() =>
        {
            if (mState == BuildState.Upgrading)
                mClickSpeedUp?.Invoke(mBankID);
        });
    }

    public override void OnStart()
    {
        base.OnStart();
        if (mRoot is null)
            return;
        ShowTimer(isRunning: false);
        LevelUp.SetActive(false);
        UpdatePos();
    }

    public override void OnShow(VarStore? varstore)
    {
        base.OnShow(varstore);
        if (varstore?.Get<BuildingSign>() is not { } sign)
            return;
        mBuildName = sign.Name;
        mBankID = sign.Plot;
        UpdateLevel(sign.Level);
        if (sign.Progress.mtimer > 0)
            ShowTime(sign.Progress);
        else
            EndTimer();
        UpdateCanLevelUp(sign.CanLevelUp);
    }

    /// <summary>Shows for how long the building is still busy.</summary>
    public void ShowTime(BuildingProgress newProgress)
    {
        progress = newProgress;
        mRecruit.SetActive(mState == BuildState.Recruiting);
        mSpeedUp.Owner.SetActive(CanSpeedUp);
        ShowTimer(isRunning: true);
        if (!timedSigns.Contains(this))
            timedSigns.Add(this);
        ShowName();
        Countdown.Start(this, GameTime.GetServerTimestamp + progress.mtimer, EndTimer, OnTimerCount);
        ShowWaiting();
    }

    bool CanSpeedUp => mState == BuildState.Upgrading && BuildFunctionPanelService.IsFunctionSwitchedOn(FUNC_SPEED_UP);

    void ShowTimer(bool isRunning)
    {
        mTimerRoot.SetActive(isRunning);
        if (!isRunning)
            mFreeBtn.Owner.SetActive(false);
        Bubble.AnchoredPosition = new(0, isRunning ? HeightAboveTimer : HeightAboveName);
    }

    /// <summary>Removes the timer after the work was finished or cancelled.</summary>
    /// <param name="upgrade">Whether the building has reached a new level, which an effect shows.</param>
    public void DestroyTimer(bool upgrade)
    {
        if (upgrade)
            PlayEffect();
        EndTimer();
    }

    public void UpdateLevel(int Level)
    {
        mBuildLevel = Level;
        ShowName();
    }

    public void UpdateCanLevelUp(bool canLevelUp) => LevelUp.SetActive(canLevelUp && mState != BuildState.Upgrading);

    public override void Destroy()
    {
        Countdown.End(this);
        Helper.Timer?.DestroyTimer(EffectTimer);
        PlayEffectBuildLevelUpFinish(null);
        mBankID = 0;
        progress = default;
        timedSigns.Remove(this);
        mClickFreeCall = null;
        mClickSpeedUp = null;
        base.Destroy();
    }

    // ---------- name and time

    void ShowName()
    {
        var reserves =
            mState == BuildState.Recruiting && Building is { } building ? DescribeRecruits(building.mBuildType) : null;
        mNameText.text = reserves ?? NameAndLevel;
        if (mNameRoot.Transform is CanvasRect box)
            box.Size = box.Size with { X = mNameText.preferredWidth + NameMargin };
    }

    string NameAndLevel =>
        mBuildLevel < 1
            ? API.Text.GetUIString(mBuildName)
            : Wording.Level(API.Text.GetUIString(mBuildName), mBuildLevel);

    /// <summary>
    /// Returns a text with the number of recruits that are being trained in a building, or null if there are none.
    /// </summary>
    static string? DescribeRecruits(int type)
    {
        if (BuildingWindows.Data?.GetBuildingRecruitData(type) is not { } recruits)
            return null;
        return API.Text.GetUIString(
            (BuildType)type switch
            {
                BuildType.BUILD_TYPE_REDIF_INFANTRY => "UIInfantryRedif",
                BuildType.BUILD_TYPE_REDIF_CAVALRY => "UICavalryRedif",
                BuildType.BUILD_TYPE_REDIF_ARCHER => "UIArcherRedif",
                _ => "",
            },
            recruits.RedifNum
        );
    }

    void OnTimerCount(long secondsLeft)
    {
        mTimerText.text = Countdown.Write(secondsLeft);
        mTimerSlider.Value = progress.mEndTimer > 0 ? 1 - (float)secondsLeft / progress.mEndTimer : 0;
        // A visible button stays a little longer, because the next sync can set the clock back by a moment.
        var extraSeconds = mFreeBtn.Owner.ActiveSelf ? BuildingWindows.NoticeCanFreeTime : 0;
        var canFinishForFree = mState == BuildState.Upgrading && secondsLeft <= BuildingWindows.FreeTime + extraSeconds;
        mFreeBtn.Owner.SetActive(canFinishForFree);
        mSpeedUp.Owner.SetActive(CanSpeedUp && !canFinishForFree);
        if (canFinishForFree)
            mIconRoot.SetActive(false);
    }

    void EndTimer()
    {
        Countdown.End(this);
        progress = default;
        timedSigns.Remove(this);
        ShowTimer(isRunning: false);
        ShowName();
        ShowWaiting();
    }

    // ---------- the bubble

    /// <summary>
    /// Returns the red point for a kind of building, and the function whose window a click on the bubble opens. Both
    /// are 0 for kinds that never have a red point.
    /// </summary>
    static (RedPointType Kind, int Function) GetRedPoint(BuildType type) =>
        type switch
        {
            BuildType.BUILD_TYPE_REDIF_INFANTRY => (RedPointType.RED_TYPE_INFREDIF, FUNC_REDIF),
            BuildType.BUILD_TYPE_REDIF_CAVALRY => (RedPointType.RED_TYPE_CAVREDIF, FUNC_REDIF),
            BuildType.BUILD_TYPE_REDIF_ARCHER => (RedPointType.ED_TYPE_ARCREDIF, FUNC_REDIF),
            BuildType.BUILD_TYPE_PUB => (RedPointType.RED_TYPE_PUB, DRUNKERY),
            BuildType.BUILD_TYPE_CROP_FAC
            or BuildType.BUILD_TYPE_WOOD_FAC
            or BuildType.BUILD_TYPE_METAL_FAC
            or BuildType.BUILD_TYPE_STONE_FAC => (RedPointType.RED_TYPE_FORCERES, FUNC_FORCERES),
            BuildType.BUILD_TYPE_TAXATION => (RedPointType.RED_TYPE_TAXTION, FUNC_TAXATION),
            BuildType.BUILD_TYPE_TRADE => (RedPointType.RED_TYPE_TRADE, FUNC_TRADE),
            BuildType.ASSIST_GENERAL => (RedPointType.HERO_ASSIST, FUNC_HEROASSIST_APPOINT),
            BuildType.BUILD_TYPE_SHIPYARD => (RedPointType.RED_TYPE_RANK_SEABORNETRADE, FUNC_HEROASSIST_SEABORNE_TRADE),
            _ => default,
        };

    /// <summary>
    /// The kind of building. The advisors' hall and the shipyard can be missing in the server's list. They are
    /// recognized by their plots, which have the same number as their kind.
    /// </summary>
    BuildType Kind
    {
        get
        {
            if (Building is { } building)
                return (BuildType)building.mBuildType;
            var plot = (BuildType)mBankID;
            return plot is BuildType.ASSIST_GENERAL or BuildType.BUILD_TYPE_SHIPYARD ? plot : BuildType.BUILD_TYPE_BASE;
        }
    }

    protected override RedPointType WaitingRedPoint => GetRedPoint(Kind).Kind;

    /// <summary>
    /// The function whose icon is in the bubble. For gifts that officers have brought, there is a separate icon.
    /// </summary>
    int WaitingFunction =>
        WaitingRedPoint == RedPointType.HERO_ASSIST && API.RedPoint.GetRedNum(WaitingRedPoint) > 0
            ? FUNC_HEROASSIST_GIFT
            : GetRedPoint(Kind).Function;

    public override void ShowWaiting()
    {
        if (WaitingRedPoint == RedPointType.NONE || Building is { mBuildLevel: < 1 })
            return;
        // While the next levy is free, every building that increases a yield has a bubble. If it costs silver, only the
        // grain mill has one, with another icon.
        var isPaidLevy =
            WaitingRedPoint == RedPointType.RED_TYPE_FORCERES
            && API.RedPoint.GetRedNum(WaitingRedPoint) < ForceResRedPoint.Free;
        SetIcon(
            isPaidLevy
                ? API.Text.GetGameConfigString("ExportIcon")
                : BuildingWindows.Data?.GetInnerCityStateDisplayInfo((int)Kind, WaitingFunction)?.ShowIcon
        );
        var isShownElsewhere = isPaidLevy && Kind != BuildType.BUILD_TYPE_CROP_FAC;
        // Hide the bubble during the tutorial, because it would distract the player.
        mIconRoot.SetActive(
            API.RedPoint.GetRedResult(WaitingRedPoint)
                && BuildFunctionPanelService.IsFunctionSwitchedOn(WaitingFunction)
                && !isShownElsewhere
                && !mFreeBtn.Owner.ActiveSelf
                && !HeadInfoPanelService.InTutorial
        );
    }

    protected override void OnIcon()
    {
        var building = new BuildingOnPlot((int)Kind, mBankID);
        BuildFunctionPanelService.OpenWindow(GetRedPoint(Kind).Function, building, mBuildLevel);
    }

    // ---------- effect of an upgrade

    string EffectTimer => "PlayEffectBuildLevelUp" + mBankID;

    /// <summary>Plays the effect for a new level.</summary>
    public void PlayEffect()
    {
        Helper.Timer.DestroyTimer(EffectTimer);
        if (levelUpEffect is not null)
            levelUpEffect.ResetEffect();
        else
            PlayPooledEffect();
        API.Sound.PlayUIAudio("UI_Build_LvlUp");
        Helper.Timer.CreateNormalTimer(EffectTimer, EffectSeconds, PlayEffectBuildLevelUpFinish);
    }

    void PlayPooledEffect()
    {
        if (Building is not { } building || BuildingWindows.Data is not { } data)
            return;
        if (
            data.GetBuildInfo(building.mBuildType) is not { } info
            || data.GetEffectInfo(info.LevelUpEffectID) is not { } effect
        )
            return;
        if (API.GlobalPool.PopEffectPool(effect.EffectName)?.PopItem() is not { } pooledEffect)
            return;
        levelUpEffect = pooledEffect;
        effectPath = effect.EffectName;
        var transform = pooledEffect.Transform;
        transform.SetParent(mRoot, keepWorld: false);
        if (transform is CanvasRect box)
            box.AnchorMin = box.AnchorMax = box.Pivot = new(0.5f);
        transform.LocalPosition = effect.Position;
        transform.LocalAngles = effect.Rotation;
        transform.LocalScale = effect.Scale;
        pooledEffect.Owner.SetActive(true);
    }

    /// <summary>
    /// Removes the effect for a new level, after it has been played or when the sign is no longer needed.
    /// </summary>
    void PlayEffectBuildLevelUpFinish(VarStore? varStore)
    {
        if (levelUpEffect is { Alive: true })
        {
            if (API.GlobalPool?.PopEffectPool(effectPath) is { } pool)
                pool.PushItem(levelUpEffect);
            else
                Destroy(levelUpEffect.Owner);
        }
        levelUpEffect = null;
    }
}
