namespace Ordovan.GameLogic.UI;

// A card that slides in after a battle of the player.
public sealed partial class RightBottomMainPart
{
    /// <summary>The state of the card with a battle report.</summary>
    public enum TipTweenState
    {
        /// <summary>The card can slide into view.</summary>
        In,

        /// <summary>The card can slide out of view.</summary>
        Out,

        /// <summary>The card is just sliding into view.</summary>
        Moving,
    }

    /// <summary>The fight that the card shows.</summary>
    public sealed class FightData
    {
        public FightResultType fightResult = FightResultType.Draw;
        public int x;
        public int y;

        /// <summary>The kind of battle, as a <see cref="BattleType"/>.</summary>
        public int type;

        /// <summary>The level of the place where the battle was; 0 if it has none.</summary>
        public int level;
        public string reportId = "";
    }

    const string mShowFightResultTimer = "ShowFightResultTimer";
    const string mReportTipDequeueTimer = "ReportTipDequeueTimer";
    const string mReportTipTweenTimer = "ReportShowTimeName";
    const float ResultDelay = 0.2f;
    const float NextReportDelay = 0.3f;
    const float ShowSeconds = 3;

    /// <summary>
    /// The highest age in seconds of a report that is shown on the card. After a reconnect, older reports arrive too.
    /// </summary>
    const int MaxReportAge = 3;

    // The horizontal positions of the battle's result, without and with a number of victories beside it.
    const float ResultXWithoutNumber = -17;
    const float ResultXBesideOneDigit = -50;
    const float ResultXBesideTwoDigits = -62;

    [Child("ReportTip")]
    SceneObject mReportTip = null!;

    [Child("ReportTip")]
    TweenRectTransPosition mReportTween = null!;

    [Child("ReportTip/LeftHero", Optional = true)]
    CPhotoImage? mLeftHero;

    [Child("ReportTip/RightHero", Optional = true)]
    CPhotoImage? mRightHero;

    [Child("ReportTip/LeftHero/Level", Optional = true)]
    CText? mLeftLevel;

    [Child("ReportTip/RightHero/Level", Optional = true)]
    CText? mRightLevel;

    [Child("ReportTip/NumText", Optional = true)]
    NumText? mWins;

    [Child("ReportTip/resultImage", Optional = true)]
    CRawImage? mResult;

    [Child("ReportTip/localButton/pos", Optional = true)]
    CText? mSite;

    [Child("ReportTip/localButton")]
    CButton mBtnSite = null!;

    [Child("ReportTip/readReport")]
    CButton mBtnRead = null!;

    [Child("ReportTip/arrow")]
    CButton mBtnCloseTip = null!;

    readonly FightData fightData = new();
    readonly Queue<BattleReportUnit> mBattleUnitQueue = new();
    TipTweenState mTipTweenState;

    void StartReportTip()
    {
        mReportTip.SetActive(false);
        if (mWins is not null)
            mWins.Num = 0;
        Click(mBtnSite, ReportGoto);
        Click(mBtnRead, ShowReportPanel);
        Click(mBtnCloseTip, DisShowReportTip);
        mReportTween.Enabled = false;
        mReportTween.Play(true);
        mReportTween.ToBeginning();
        mReportTween.Enabled = false;
        mReportTween.Finished.Add(OnReportTipTweenFinished);
        AtEnd(() => mReportTween.Finished.Remove(OnReportTipTweenFinished));
    }

    static void EndReportTip()
    {
        Helper.Timer.DestroyTimerPrefix(mShowFightResultTimer);
        Helper.Timer.DestroyTimer(mReportTipDequeueTimer);
        Helper.Timer.DestroyTimer(mReportTipTweenTimer);
    }

    /// <summary>
    /// Shows the result of a recent battle on the map, and the card with its report if the settings allow that.
    /// </summary>
    public void ShowReportTip(BattleReportUnit? unitData)
    {
        if (unitData is null || GameTime.GetServerTimestamp - unitData.mBrrColDate > MaxReportAge)
            return;
        if (InOutScreen(unitData.mBrrColPosX, unitData.mBrrColPosY))
        {
            var name = $"{mShowFightResultTimer}{unitData.mBrrColPosX}{unitData.mBrrColPosY}";
            Helper.Timer.DestroyTimer(name);
            Helper.Timer.CreateNormalTimer(name, ResultDelay, _ => SendFightRlt(unitData));
        }
        if (!API.Setting.ShowReportPreview)
            return;
        mBattleUnitQueue.Enqueue(unitData);
        mReportTip.SetActive(true);
        if (mTipTweenState != TipTweenState.In)
        {
            Helper.Timer.CreateRepeatTimer(mReportTipDequeueTimer, NextReportDelay, _ => ProcessBattleUnitTimer());
            return;
        }
        ProcessBattleUnitTimer();
        mTipTweenState = TipTweenState.Moving;
        mReportTween.Play(true);
    }

    /// <summary>Returns whether the player can see the place of the battle.</summary>
    static bool InOutScreen(int x, int y)
    {
        if (
            !OnWorldMap
            || WorldMapManager.GetWorldPosition(x, y) is not { } position
            || API.Camera.MainCamera is not { } camera
        )
            return false;
        var screenPosition = camera.ToScreen(position);
        return screenPosition.X >= 0
            && screenPosition.X <= Screen.Width
            && screenPosition.Y >= 0
            && screenPosition.Y <= Screen.Height;
    }

    /// <summary>Tells the map to show the result of a battle.</summary>
    static void SendFightRlt(BattleReportUnit report) => API.Event.Send(EventDefine.Fight_Result, VarStores.Of(report));

    void ProcessBattleUnitTimer()
    {
        if (mBattleUnitQueue.TryDequeue(out var report))
        {
            Fill(report);
            Helper.Timer.DestroyTimer(mReportTipTweenTimer);
            Helper.Timer.CreateNormalTimer(mReportTipTweenTimer, ShowSeconds, _ => SlideTipOut());
        }
        if (mBattleUnitQueue.Count == 0)
            Helper.Timer.DestroyTimer(mReportTipDequeueTimer);
    }

    void Fill(BattleReportUnit report)
    {
        fightData.x = report.mBrrColPosX;
        fightData.y = report.mBrrColPosY;
        fightData.type = (int)report.mBattleType;
        fightData.level = report.mConstructLevel;
        fightData.reportId = report.mstrBrrColUid;
        fightData.fightResult = report.mBrrColResult;
        var result = report.mBrrColResult;
        ShowResult(result, report.mWinCount);
        // Say whether the place was taken or lost, because the result of the battle doesn't show that.
        mSite?.text = report.GetOccupyState() is { Length: > 0 } occupation
            ? $"{occupation} {report.GetPositionText()}"
            : report.GetPlaceText();
        ShowHero(mLeftHero, mLeftLevel, report.Own, result is FightResultType.Failure or FightResultType.ALL_DIE);
        ShowHero(mRightHero, mRightLevel, report.Enemy, result is FightResultType.Win or FightResultType.ALL_DIE);
    }

    /// <summary>
    /// Shows the result of the battle. If it belongs to a series with at least two victories, shows "victory" and their
    /// number instead.
    /// </summary>
    void ShowResult(FightResultType result, int wins)
    {
        if (mResult is not null)
        {
            mResult.Box.AnchoredPosition = mResult.Box.AnchoredPosition with
            {
                X =
                    wins < 2 ? ResultXWithoutNumber
                    : wins < 10 ? ResultXBesideOneDigit
                    : ResultXBesideTwoDigits,
            };
            var shownResult = wins < 2 ? (int)result : (int)FightResultType.Win;
            API.UITools.SetRawImage(
                mResult,
                ResourceDefine.LanguageTexPath,
                BattleReportUnit.ResultSpritName(shownResult)
            );
        }
        if (mWins is null)
            return;
        mWins.Num = wins;
        mWins.Owner.SetActive(wins > 1);
    }

    /// <summary>Shows the leader of a side, in grey if defeated.</summary>
    static void ShowHero(CPhotoImage? portrait, CText? levelText, ReportSide side, bool isDefeated)
    {
        if (portrait is null)
            return;
        portrait.Owner.SetActive(side.Leader.Length > 0);
        portrait.SetTexture(API.UITools.GetHeroPath(side.Leader));
        portrait.SetGray(isDefeated);
        if (levelText is not null)
            levelText.text = side.LeaderLevel > 0 ? side.LeaderLevel.ToString() : "";
    }

    /// <summary>Hides the card immediately and drops the waiting reports. The next report slides it in again.</summary>
    void DisShowReportTip()
    {
        EndReportTip();
        mBattleUnitQueue.Clear();
        mReportTween.Play(true);
        mReportTween.ToBeginning();
        mReportTween.Enabled = false;
        mReportTip.SetActive(false);
        mTipTweenState = TipTweenState.In;
    }

    /// <summary>Slides the card out. A report that arrives meanwhile brings it back.</summary>
    void SlideTipOut()
    {
        mTipTweenState = TipTweenState.In;
        mReportTween.Play(false);
    }

    void OnReportTipTweenFinished() =>
        mTipTweenState = mReportTween.position == mReportTween.posFrom ? TipTweenState.In : TipTweenState.Out;

    void ReportGoto()
    {
        if (fightData is not { x: 0, y: 0 })
            API.GoToTools.GoToTile(fightData.x, fightData.y);
    }

    void ShowReportPanel() =>
        API.UIService.Open<BattleOverViewPanelService>(
            new BattleOverViewPanelService.Arguments(
                ReportFrom.MainTips,
                new BattleReportUnit
                {
                    playerID = API.Role.UniqueId,
                    mstrBrrColUid = fightData.reportId,
                    mBrrColPosX = fightData.x,
                    mBrrColPosY = fightData.y,
                    mBrrColResult = fightData.fightResult,
                }
            )
        );

    // ---------- not in use

    void ReportTipShow() => SlideTipOut();
}
