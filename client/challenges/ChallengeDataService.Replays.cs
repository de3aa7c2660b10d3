using static Common.ChallengeType;

namespace Ordovan.GameLogic.Service;

// Shows the player a fight in the city: its replay, or only the result.
public sealed partial class ChallengeDataService
{
    const int PlaysReplay = 1;
    const int SkipsReplay = 2;
    const int FirstSkipLevel = 31;

    /// <summary>How long other victory messages wait for a replay that has been requested.</summary>
    const float ReplayTimeoutSeconds = 3;

    string requestedReplay = "";
    float requestTime;

    /// <summary>Whether a replay has been requested and is about to start.</summary>
    public bool IsReplayComing => requestedReplay.Length > 0 && Time.RealNow - requestTime < ReplayTimeoutSeconds;

    /// <summary>
    /// Whether a replay can start now. The player must be in the city without unsaved input, or on the battlefield
    /// waiting for the next fight, and no other replay may be about to start.
    /// </summary>
    bool CanStartReplay =>
        !IsReplayComing
        && (
            FightSceneService.IsAwaitingNextStage
            || API.Scene.CurSceneType == SceneType.MainCityScene
                && API.CommonUI.CloudLoading?.Travelling != true
                && !API.UIService.HasUnsaved
        );

    /// <summary>The first stage whose replay the player can skip.</summary>
    public static int SkipLevel => API.Text.GetGameConfigInt("GeneralChallengeSkipLevel", FirstSkipLevel);

    /// <summary>Whether the player has chosen to skip replays.</summary>
    public static bool IsSkipOn
    {
        get => Prefs.Get(SkipKey, fallback: false);
        set => Prefs.Set(SkipKey, value);
    }

    static string SkipKey => $"SkipChallengeMovie{API.Role.Account}{API.Role.ServerID}";

    /// <summary>
    /// Whether replays are skipped. The player can only choose this after they have come to the stage <see
    /// cref="SkipLevel"/> of the hero challenge.
    /// </summary>
    static bool SkipsReplays => API.Role.GernalChallengLevel + 1 >= SkipLevel && IsSkipOn;

    /// <summary>
    /// Returns whether a fight has a replay, and sets the reward for a victory and the kind of challenge.
    /// </summary>
    /// <param name="info">In a challenge a <see cref="ChallengeFight"/>. For a region its guard, or in a report the
    /// region itself.</param>
    public bool CanPlay(BattleType battleType, string info, out string award, out ChallengeType kind)
    {
        award = "";
        kind = CHALLENGE_FREE;
        if (battleType == BattleType.BT_UNLOCK)
            return info.Length > 0;
        if (battleType != BattleType.BT_YANWU)
            return false;
        if (ChallengeFight.Read(info) is not { } fight)
        {
            LogHelper.LogError("additional_info is error  ", info);
            return true;
        }
        kind = fight.Kind;
        award = GetAwardID(kind, fight.Stage);
        return !API.Text.GetGameConfigString("UnplayChallengeType").Split(',').Contains($"{(int)kind}");
    }

    /// <summary>Starts the replay of a fight in the city, or shows only its result if the replay is skipped.</summary>
    void OnInnerCityFightHanlder(FightToWatch fight)
    {
        var uid = fight.Battle;
        var type = fight.Kind;
        var hasReplay = CanPlay(type, fight.Opponent, out var award, out var kind);
        if (type == BattleType.BT_YANWU && kind is CHALLENGE_FORMATION or CHALLENGE_GENERAL or CHALLENGE_ELITE)
            Helper.Net.Send(
                C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_INFORM_PLAY_VIDEO,
                new WatchedFight { Battle = uid, Choice = hasReplay ? PlaysReplay : SkipsReplay }
            );
        else if (type != BattleType.BT_UNLOCK || !hasReplay)
            return;
        // A player who is waiting on the battlefield sees the next fight there, even if they skip replays.
        var canBeSkipped = fight.View == INNER_FIGHT_VIEW.INNER_FIGHT_INSIGHT;
        var isSkipped = canBeSkipped && SkipsReplays && !FightSceneService.IsAwaitingNextStage;
        var isPlayerFree = CanStartReplay;
        if (isPlayerFree && !isSkipped)
        {
            requestedReplay = uid;
            requestTime = Time.RealNow;
            API.DataService.Running<BattleReportDataService>()?.SendRequstReportDetail(uid);
            return;
        }
        if (type == BattleType.BT_UNLOCK)
            ReportSeen(uid);
        ShowResult(uid, award, isPlayerFree);
    }

    /// <summary>
    /// Tells the server that the player has seen or skipped the fight. The server holds back some rewards until then.
    /// </summary>
    public static bool ReportSeen(string fight) =>
        Helper.Net.Send(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_REWARD_GET_REWARD, fight);

    /// <summary>
    /// Shows the result of a fight without a replay, from the report that has already arrived. The server itself
    /// announces the rewards for regions.
    /// </summary>
    /// <param name="isPlayerFree">False if the player is busy. They only see the reward then, once the open windows are
    /// closed.</param>
    static void ShowResult(string uid, string award, bool isPlayerFree)
    {
        if (
            API
                .DataService.Running<BattleReportDataService>()
                ?.reportPersonallyRecord.Data.Find(row => row.uID == uid)
                ?.ReportUnitData
            is not { } report
        )
            return;
        var isVictory = report.mBrrColResult == FightResultType.Win;
        if (!isPlayerFree)
        {
            if (isVictory && award.Length > 0)
                CelebrationService.Show(() => API.CommonUI.ShowAwardPanel([award]));
            return;
        }
        if (isVictory)
        {
            // Open the window with the next stage first, so that the reward appears above it.
            if (report.challengeType == CHALLENGE_GENERAL)
                API.UIService.Open<NewGeneralChallengePanelService>();
            if (award.Length > 0)
                API.CommonUI.ShowAwardPanel([award]);
            return;
        }
        API.DataService.Running<BattleReportDataService>()?.SendRequstReportDetail(uid);
        API.UIService.Open<BattleOverViewPanelService>(
            new BattleOverViewPanelService.Arguments(ReportFrom.InnerCity, report)
        );
    }

    /// <summary>
    /// Starts the replay when the requested report arrives. Reports that other windows have requested are ignored.
    /// </summary>
    void OnBattleDetailChange(BattleReportDetail detail)
    {
        if (detail.BattleUnitdata is not { } report || detail.mstrBrrColUid != requestedReplay)
            return;
        requestedReplay = "";
        CanPlay(report.mBattleType, report.mAdditional_info, out var award, out _);
        // The player may have left the city or opened the reports since the request.
        if (
            !CanStartReplay
            || API.UIService.StateRunning<BattleOverViewPanelService>()
            || API.UIService.StateRunning<BattleReportPanelService>()
        )
        {
            if (report.mBattleType == BattleType.BT_UNLOCK)
                ReportSeen(report.mstrBrrColUid);
            ShowResult(report.mstrBrrColUid, award, isPlayerFree: false);
            return;
        }
        FightSceneService.Show(
            detail,
            report,
            ReportFrom.GeneralChallenge,
            report.mBattleType == BattleType.BT_YANWU && report.mBrrColResult == FightResultType.Win
                ? new YanWuCustomData(award, contentTip: "")
                : null
        );
    }
}
