namespace Ordovan.GameLogic.Service;

// The way back from a battle: after the result, the player first reads reports or returns immediately.
public sealed partial class FightSceneService
{
    /// <summary>The challenge to whose window the player returns, or null for none.</summary>
    ChallengeType? Challenge =>
        playback switch
        {
            { From: ReportFrom.FormationChallenge } => ChallengeType.CHALLENGE_FORMATION_NEW,
            { From: ReportFrom.GeneralChallenge, Report: { mBattleType: BattleType.BT_YANWU } report } =>
                report.challengeType,
            _ => null,
        };

    /// <summary>Continues after the result of the battle, with a window for reports or with the way back.</summary>
    public void ShowReportsOrLeave()
    {
        var (_, report, from) = playback;
        if (from is ReportFrom.MainPanel or ReportFrom.FormationChallenge)
            API.UIService.Open<BattleReportPanelService>(
                new BattleReportPanelService.Arguments(from, IsAfterBattle: true)
            );
        else if (
            from is ReportFrom.ArenaBattle or ReportFrom.GuideBattle
            || Challenge is not null
            // Don't interrupt the tutorial with the overview of the battle.
            || API.DataService.Running<GuideDataService>()?.HasGuide() == true
        )
            Leave();
        else
            API.UIService.Open<BattleOverViewPanelService>(new BattleOverViewPanelService.Arguments(from, report));
    }

    /// <summary>
    /// Takes the player from the battlefield back to their city or to the map. Does nothing if they are elsewhere.
    /// </summary>
    /// <param name="then">Called when they have arrived. Without it, the window of their challenge opens again.</param>
    public static void Leave(Action? then = null)
    {
        if (
            API.Scene.CurSceneType == SceneType.FightScene
            && API.SceneService.Running<FightSceneService>() is { } fight
        )
            fight.Return(then ?? fight.ReopenChallenge);
    }

    /// <summary>
    /// Takes the player back when the last window after the battle has closed. The result and the reports do so
    /// themselves, but not if a link has closed them, or Escape while they were still loading.
    /// </summary>
    void LeaveWithoutWindows()
    {
        if (isOver && !IsAwaitingNextStage && !API.UIService.IsAnyOpen && API.CommonUI.CloudLoading?.Travelling != true)
            Leave();
    }

    void Return(Action then)
    {
        if (API.Scene.PrevSceneType != SceneType.MainCityScene)
        {
            API.CommonUI.GotoWorldScene(API.Role.MainCityPos.x, API.Role.MainCityPos.y, _ => then());
            return;
        }
        var city = playback.CityUID.Length > 0 ? playback.CityUID : API.Role.MainCityUID;
        var camera =
            playback.CameraTarget != default
                ? playback.CameraTarget
                : Tolerant.Vector3(API.Text.GetGameConfigString("MainCityCastlePos"));
        API.CommonUI.GotoCityScene(city, city == API.Role.MainCityUID, camera, _ => then());
    }

    /// <summary>
    /// Opens the window of the challenge again if the player came from there and can still open it today. For the
    /// arena, <see cref="BattleArenaDataService"/> does this.
    /// </summary>
    void ReopenChallenge()
    {
        // Don't reopen the challenge after the day's last try, because there is nothing left to do in it.
        if (
            Challenge is { } challenge
            && API.DataService.Running<ChallengeDataService>() is { } challenges
            && challenges.HasTries(challenge)
        )
            challenges.OpenChallenge(challenge);
    }
}
