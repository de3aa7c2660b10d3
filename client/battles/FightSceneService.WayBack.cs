namespace Ordovan.GameLogic.Service;

// The way back from a battle: after the result, the player first reads reports or returns immediately.
public sealed partial class FightSceneService
{
    /// <summary>
    /// Returns whether this is a challenge that the player watches right afterwards, or from the challenge's window.
    /// </summary>
    static bool IsChallenge(Playback battle) =>
        battle is { From: ReportFrom.GeneralChallenge, Report.mBattleType: BattleType.BT_YANWU };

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
            || IsChallenge(playback)
            // The tutorial shows the player something else now.
            || API.DataService.Running<GuideDataService>()?.HasGuide() == true
        )
            Leave();
        else
            API.UIService.Open<BattleOverViewPanelService>(new BattleOverViewPanelService.Arguments(from, report));
    }

    /// <summary>
    /// Takes the player from the battlefield back to their city or to the map. Does nothing if they are elsewhere.
    /// </summary>
    public static void Leave()
    {
        if (API.Scene.CurSceneType != SceneType.FightScene)
            return;
        if (
            API.Scene.PrevSceneType == SceneType.MainCityScene
            && API.SceneService.Running<FightSceneService>() is { playback: var battle }
        )
            ReturnToCity(battle);
        else
            API.CommonUI.GotoWorldScene(API.Role.MainCityPos.x, API.Role.MainCityPos.y);
    }

    static void ReturnToCity(Playback battle)
    {
        var city = battle.CityUID.Length > 0 ? battle.CityUID : API.Role.MainCityUID;
        var camera =
            battle.CameraTarget != default
                ? battle.CameraTarget
                : Tolerant.Vector3(API.Text.GetGameConfigString("MainCityCastlePos"));
        ChallengeType? challenge =
            battle.From == ReportFrom.FormationChallenge ? ChallengeType.CHALLENGE_FORMATION_NEW
            : IsChallenge(battle) ? battle.Report.challengeType
            : null;
        API.CommonUI.GotoCityScene(city, city == API.Role.MainCityUID, camera, _ =>
        {
            // Don't reopen the challenge after the day's last try, because there is nothing left to do in it.
            if (
                challenge is { } kind
                && API.DataService.Running<ChallengeDataService>() is { } challenges
                && challenges.HasTries(kind)
            )
                challenges.OpenChallenge(kind);
        });
    }
}
