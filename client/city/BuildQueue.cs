namespace Ordovan.GameLogic.UI;

/// <summary>
/// One of the building crews on the city's main screen. It is idle, or works on a building until a certain time.
/// </summary>
public sealed class BuildQueue(SceneObject mRoot, int index) : EventDispatcher
{
    /// <summary>
    /// The event for the button that finishes the work for free. Values: the kind of building, its plot.
    /// </summary>
    public const int FreeSpeedUp = 1001;

    /// <summary>The event for a click on a busy crew. Values: the kind of building, its plot.</summary>
    public const int LocalPosition = 1002;

    /// <summary>The event for a click on a free crew.</summary>
    public const int Idle = 1003;

    [Child("BG")]
    CButton mLoaclPosition = null!;

    [Child("TimeRoot")]
    SceneObject mTimerRoot = null!;

    [Child("TimeRoot/imgTxtBg")]
    SceneObject mTimerBg = null!;

    [Child("TimeRoot/imgTxtBg/CText")]
    CText mTimer = null!;

    [Child("TimeRoot/FreeButton")]
    CButton mFreeBtn = null!;

    [Child("TimeRoot/FreeButton")]
    CRawImage mFreeBtnImg = null!;

    [Child("State")]
    SceneObject mItemIcon = null!;

    [Child("State")]
    AutoRotateMono autoRotate = null!;

    [Child("State/Sleep")]
    SceneObject mFreeObj = null!;

    public int mBuildType { get; private set; }

    /// <summary>The plot of the building on which the crew works.</summary>
    public int mBlanKID { get; private set; }

    /// <summary>Whether the crew is working on a building.</summary>
    public bool bUseing
    {
        get;
        private set
        {
            field = value;
            mFreeObj.SetActive(!value);
        }
    }

    public void OnStart()
    {
        Layouts.Bind(this, mRoot);
        mLoaclPosition.Clicked.Add(() => Raise(bUseing ? LocalPosition : Idle, mBuildType, mBlanKID));
        mFreeBtn.Clicked.Add(() => Raise(FreeSpeedUp, mBuildType, mBlanKID));
        API.UITools.SetRawImage(mFreeBtnImg, ResourceDefine.LanguageTexPath, "UI_BuildFunc_FreeSpeed");
        OnShow(null);
    }

    /// <summary>Shows the building that the crew is working on, or an idle crew for null.</summary>
    public void OnShow(SBuildingInfo? mBuildInfo)
    {
        ClearData();
        if (mBuildInfo is null)
            return;
        mBuildType = mBuildInfo.mBuildType;
        mBlanKID = mBuildInfo.mChunkID;
        mBuildLevel = mBuildInfo.mBuildLevel;
        SetTimer(mBuildInfo);
    }

    /// <summary>Shows the crew as idle.</summary>
    public void ClearData()
    {
        Countdown.End(mLoaclPosition);
        PlayBuild(false);
        mItemIcon.SetActive(true);
        mTimerRoot.SetActive(false);
        mBuildType = 0;
        mBlanKID = 0;
        mBuildLevel = 0;
        bUseing = false;
    }

    /// <summary>Shows the remaining time of a building. If the work is finished, the crew is free again.</summary>
    public void SetTimer(SBuildingInfo item)
    {
        if (item.SecondsLeft < 1)
        {
            ClearData();
            return;
        }
        bUseing = true;
        mTimerRoot.SetActive(true);
        PlayBuild(true);
        Countdown.Start(mLoaclPosition, item.EndTime, ClearData, OnTimerCount);
    }

    /// <summary>Starts or stops turning the crew's icon.</summary>
    public void PlayBuild(bool play)
    {
        autoRotate.Enabled = play;
        if (!play)
            mItemIcon.Transform.LocalAngles = Vector3.Zero;
    }

    public void OnDestroy()
    {
        ClearData();
        mLoaclPosition.Clicked.Clear();
        mFreeBtn.Clicked.Clear();
        mIndex = -1;
        Destroy();
    }

    /// <summary>Shows the time left, or in the last minutes the button that finishes the work for free.</summary>
    void OnTimerCount(long secondsLeft)
    {
        mTimer.text = Countdown.Write(secondsLeft);
        var canFinishForFree = BuildingWindows.CanFinishForFree(secondsLeft);
        mFreeBtn.Owner.SetActive(canFinishForFree);
        mTimerBg.SetActive(!canFinishForFree);
        mItemIcon.SetActive(!canFinishForFree);
    }

    // ---------- not in use

    public int mIndex { get; private set; } = index;
    public int mBuildLevel { get; private set; }
}
