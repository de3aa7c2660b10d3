namespace Ordovan.GameLogic.Service;

// Stages of the hero challenge: the opponent speaks before and after the fight, and the winner can go on to the next
// stage immediately.
public sealed partial class FightSceneService
{
    const string NextStageKey = "Fight_Next_Stage";

    /// <summary>Seconds that the player waits at most for the next opponent.</summary>
    const float MaxWaitSeconds = 8;

    /// <summary>
    /// Maximum age of a report in seconds to count as just fought. The clouds of the loading screen need this long to
    /// close.
    /// </summary>
    const int MaxFreshSeconds = 10;

    Action? afterDialogue;
    bool bQueryReward;
    bool isJustFought;

    /// <summary>
    /// The opponent's lines in this stage of the hero challenge. Null for other battles, and when the player is looking
    /// at an old report.
    /// </summary>
    DCDialogGeneralChallengeKVInfo? StageDialogues =>
        isJustFought
        && playback
            is {
                From: ReportFrom.GeneralChallenge,
                Report: { challengeType: ChallengeType.CHALLENGE_GENERAL, challengeLevel: var stage }
            }
            ? Tables.Get<DCDialogGeneralChallengeKVSer>()?.GetByRoundID(stage)
            : null;

    int ClosingDialogueId =>
        playback.Report.mBrrColResult switch
        {
            FightResultType.Win => StageDialogues?.WinDialogID,
            FightResultType.Failure => StageDialogues?.FailureDialogID,
            FightResultType.Draw => StageDialogues?.DrawDialogID,
            FightResultType.ALL_DIE => StageDialogues?.AllFailureDailogID,
            _ => null,
        } ?? 0;

    void ListenToDialogues()
    {
        Watch<CDialogPanelService>(state =>
        {
            if (state != ServiceBaseManager.Destroied || afterDialogue is not { } callback)
                return;
            afterDialogue = null;
            callback();
        });
        AtEnd(() =>
        {
            afterDialogue = null;
            bQueryReward = false;
        });
        AtEnd(static () => Helper.Timer.DestroyTimer(NextStageKey));
    }

    /// <param name="onFinished">Called when the dialogue has ended, or immediately when none can be shown.</param>
    void PlayDialogue(int dialog, Action onFinished)
    {
        if (
            dialog == 0
            || Tables.Get<DCDialogSer>()?.GetByID(dialog) is null
            || API.UIService.StateRunning<CDialogPanelService>()
        )
        {
            onFinished();
            return;
        }
        afterDialogue = onFinished;
        API.UIService.Open<CDialogPanelService>(new CDialogDataFromOuter(dialog, "UI_Dialog_BeginFight_Title"));
    }

    void QueryReward()
    {
        if (
            !bQueryReward
            && playback is { From: ReportFrom.GeneralChallenge, Report.mstrBrrColUid: { Length: > 0 } battle }
        )
            bQueryReward = ChallengeDataService.ReportSeen(battle);
    }

    /// <summary>
    /// Whether the player is waiting on the battlefield for their next fight, instead of watching another battle.
    /// </summary>
    public static bool IsAwaitingNextStage => Helper.Timer.IsHaveTimer(NextStageKey);

    /// <summary>
    /// Keeps the player on the battlefield until the next opponent comes. After a timeout the player returns to where
    /// they came from.
    /// </summary>
    public static void AwaitNextStage()
    {
        Helper.Timer.DestroyTimer(NextStageKey);
        Helper.Timer.CreateNormalTimer(NextStageKey, MaxWaitSeconds, static _ => Leave());
    }
}
