namespace Ordovan.GameLogic.UI;

public delegate void OnClickFreeCallBack(int BlankID);

/// <summary>
/// Over a building: its name and level, how long its work still takes, an arrow when it can rise, and a bubble when something
/// waits there. Items are lent by a pool, so each showing sets all of it.
/// </summary>
[Layout("BuildHeadItem")]
public sealed class BuildHeadItem : BaseHeadItem
{
    const float EffectSeconds = 3, NameMargin = 34;

    [Child("Name")] SceneObject mNameRoot = null!;
    [Child("Name/Name")] CText mNameText = null!;
    [Child("Name/LevelUp")] SceneObject LevelUp = null!;
    [Child("Timer")] SceneObject mTimerRoot = null!;
    [Child("Timer/TimeSlider")] Slider mTimerSlider = null!;
    [Child("Timer/Time")] CText mTimerText = null!;
    [Child("Timer/Free")] CButton mFreeBtn = null!;
    [Child("Timer/Free")] CRawImage mFreeBtnImg = null!;
    [Child("Timer/SpeedUp")] CButton mSpeedUp = null!;
    [Child("Timer/Recruit")] SceneObject mRecruit = null!;

    OnClickFreeCallBack? mClickFreeCall, mClickSpeedUp;
    string mBuildName = "", effectPath = "";
    int mBuildLevel, mBankID;
    long total;
    BuildState mState;
    EffectWatcher? watcher;
    SceneObject[] parts = [];

    SBuildingInfo? Building => BuildingWindows.Data?.GetSBuildingInfo(mBankID);

    public void RegisterCallBack(OnClickFreeCallBack callFree, OnClickFreeCallBack callSpeedUp) => (mClickFreeCall, mClickSpeedUp) = (callFree, callSpeedUp);

    protected override ReadOnlySpan<SceneObject> Parts => parts;
    protected override bool Important => base.Important || mTimerRoot.ActiveSelf;

    protected override void OnBound()
    {
        parts = [mNameRoot, mTimerRoot, mFreeBtn.Owner, mIconRoot];
        API.UITools.SetRawImage(mFreeBtnImg, ResourceDefine.LanguageTexPath, "UI_BuildFunc_State_Free", "default");
        mFreeBtn.Clicked.Add(() => mClickFreeCall?.Invoke(mBankID));
        mSpeedUp.Clicked.Add(() => { if (mState == BuildState.Upgrading) mClickSpeedUp?.Invoke(mBankID); });
    }

    public override void OnStart()
    {
        base.OnStart();
        if (mRoot is null) return;
        mTimerRoot.SetActive(false);
        mFreeBtn.Owner.SetActive(false);
        LevelUp.SetActive(false);
        UpdatePos();
    }

    /// <summary>Name, level, seconds left, plot, state, seconds of the whole work, and whether it can rise now.</summary>
    public override void OnShow(VarStore? varstore)
    {
        base.OnShow(varstore);
        if (varstore is null) return;
        (mBuildName, mBuildLevel, mBankID) = (varstore.GetString(0), varstore.GetInt(1), varstore.GetInt(3));
        UpdateLevel(mBuildLevel);
        if (varstore.GetInt64(2) > 0) ShowTime(varstore.GetInt64(2), varstore.GetInt64(5), (BuildState)varstore.GetInt(4));
        else EndTime();
        UpdateCanLevelUp(varstore.GetBool(6));
    }

    public void ShowTime(long mtimer, long mEndTimer, BuildState state)
    {
        (total, mState) = (mEndTimer, state);
        mRecruit.SetActive(state == BuildState.Recruiting);
        mSpeedUp.Owner.SetActive(state == BuildState.Upgrading);
        mTimerRoot.SetActive(true);
        ShowName();
        Countdown.Start(this, GameTime.GetServerTimestamp + mtimer, EndTime, OnTimerCount);
    }

    /// <summary>The work ended or was given up.</summary>
    public void DestroyTimer(bool upgrade, long mEndTimer)
    {
        if (upgrade) PlayEffect();
        EndTime();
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
        (mBankID, mState, mClickFreeCall, mClickSpeedUp) = (0, BuildState.None, null, null);
        base.Destroy();
    }

    // ---------- name and time

    void ShowName()
    {
        mNameText.text = mState == BuildState.Recruiting && Building is { } building && BuildingWindows.Data?.GetBuildingRecruitData(building.mBuildType) is { } recruits
            ? API.Text.GetUIString(ReserveKey(building.mBuildType), recruits.RedifNum)
            : mBuildLevel < 1 ? API.Text.GetUIString(mBuildName) : $"{API.Text.GetUIString(mBuildName)} {API.Text.GetUIString("UIUnLockRegion007", mBuildLevel)}";
        if (mNameRoot.Transform is CanvasRect box) box.Size = box.Size with { X = mNameText.preferredWidth + NameMargin };
    }

    static string ReserveKey(int type) => (type % 100) switch { 2 => "UIInfantryRedif", 3 => "UICavalryRedif", 4 => "UIArcherRedif", _ => "" };

    void OnTimerCount(long left)
    {
        mTimerText.text = API.Tools.ConvertSecondToDate(left);
        mTimerSlider.Value = total > 0 ? 1 - (float)left / total : 0;
        var free = mState == BuildState.Upgrading && left <= BuildingWindows.FreeTime;
        mFreeBtn.Owner.SetActive(free);
        mSpeedUp.Owner.SetActive(mState == BuildState.Upgrading && !free);
        if (free) mIconRoot.SetActive(false);
    }

    void EndTime()
    {
        Countdown.End(this);
        mState = BuildState.None;
        mTimerRoot.SetActive(false);
        mFreeBtn.Owner.SetActive(false);
        ShowName();
        ShowWaiting();
    }

    // ---------- the bubble

    /// <summary>Which red point of a kind of building says that something waits, and the function that fetches it.</summary>
    static (RedPointType Kind, int Function, string Window) WaitingAt(int type) => type switch
    {
        2 or 102 => (RedPointType.RED_TYPE_INFREDIF, 5, "RecruitRedifPanel"),
        3 or 103 => (RedPointType.RED_TYPE_CAVREDIF, 5, "RecruitRedifPanel"),
        4 or 104 => (RedPointType.ED_TYPE_ARCREDIF, 5, "RecruitRedifPanel"),
        6 or 106 => (RedPointType.RED_TYPE_PUB, 6, "PubRecruitPanel"),
        8 or 9 or 10 or 11 => (RedPointType.RED_TYPE_FORCERES, 16, "ImpressResPanel"),
        12 or 112 => (RedPointType.RED_TYPE_TAXTION, 8, "FreeTaxationPanel"),
        13 or 113 => (RedPointType.RED_TYPE_TRADE, 9, "MarketPanel"),
        22 => (RedPointType.HERO_ASSIST, 19, "AssistInteractPanel"),
        55 => (RedPointType.RED_TYPE_RANK_SEABORNETRADE, 20, "SeaborneTradePanel"),
        _ => default,
    };

    /// <summary>Two plots are known by their own number even when the server does not name them.</summary>
    int Kind => Building?.mBuildType ?? (mBankID is (int)BuildType.ASSIST_GENERAL or (int)BuildType.BUILD_TYPE_SHIPYARD ? mBankID : 0);

    protected override RedPointType Waiting => WaitingAt(Kind).Kind;

    protected override void ShowWaiting()
    {
        const int cropMill = 8, free = 2;
        if (Waiting == RedPointType.NONE || Building is { mBuildLevel: < 1 }) return;
        // A free levy is fetched at each mill, one for silver at the first alone, under a sign of its own.
        var paid = Waiting == RedPointType.RED_TYPE_FORCERES && API.RedPoint.GetRedNum(Waiting) < free;
        SetIcon(paid ? API.Text.GetGameConfigString("ExportIcon") : BuildingWindows.Data?.GetInnerCityStateDisplayInfo(Kind, WaitingAt(Kind).Function)?.ShowIcon);
        mIconRoot.SetActive(API.RedPoint.GetRedResult(Waiting) && !(paid && Kind != cropMill) && !mFreeBtn.Owner.ActiveSelf);
    }

    protected override void OnIcon()
    {
        var (_, _, window) = WaitingAt(Kind);
        if (window is null or "" || !BuildingWindows.Exists(window)) return;
        var arguments = VarStores.Of(Kind, mBankID, BuildingWindows.CityUID, BuildingWindows.Data?.GetVirtualCityObject());
        BuildingWindows.Open(window, arguments, Kind, mBuildLevel, mBankID, DCDialogInnerBuildKVInfo.EnumFunType.Main1);
    }

    // ---------- it has risen

    string EffectTimer => "PlayEffectBuildLevelUp" + mBankID;

    void PlayEffect()
    {
        Helper.Timer.DestroyTimer(EffectTimer);
        if (watcher is not null) watcher.ResetEffect();
        else if (Building is { } building && BuildingWindows.Data is { } data && data.GetBuildInfo(building.mBuildType) is { } info
            && data.GetEffectInfo(info.LevelUpEffectID) is { } effect && API.GlobalPool.PopEffectPool(effect.EffectName)?.PopItem() is { } taken)
        {
            (watcher, effectPath) = (taken, effect.EffectName);
            taken.Transform.SetParent(mRoot, false);
            if (taken.Transform is CanvasRect box) box.AnchorMin = box.AnchorMax = box.Pivot = new(0.5f);
            (taken.Transform.LocalPosition, taken.Transform.LocalAngles, taken.Transform.LocalScale) = (effect.Position, effect.Rotation, effect.Scale);
            taken.Owner.SetActive(true);
        }
        API.Sound.PlayUIAudio("UI_Build_LvlUp");
        Helper.Timer.CreateNormalTimer(EffectTimer, EffectSeconds, PlayEffectBuildLevelUpFinish);
    }

    void PlayEffectBuildLevelUpFinish(VarStore? varStore)
    {
        if (watcher is { Alive: true })
        {
            if (API.GlobalPool?.PopEffectPool(effectPath) is { } pool) pool.PushItem(watcher);
            else Destroy(watcher.Owner);
        }
        watcher = null;
    }
}
