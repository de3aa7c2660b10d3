/*
 * Feeds the ranked challenge window from the season's record and the player's properties. A change
 * of the record leads to Refresh, which derives the state, the next army and the rules anew, while
 * the ranking is loaded by a request and again after victories. An attack raised by the panel goes
 * to ChallengeDataService with the same three values.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The ranked challenge of the season.</summary>
public sealed class RankChallengePanelService : WindowService<RankChallengePanel>
{
    const string RefreshTimer = "QueryRankChaRankAgain";

    /// <summary>The time from a victory until the ranking is loaded again.</summary>
    const float RefreshSeconds = 5;

    readonly RankChallengeRecord season = new();
    Action closeInNextFrame = static () => { };

    RankChallengeData? State => season.GetRankChallengeData(ChallengeType.CHALLENGE_FORMATION_RANK);
    /// <summary>
    /// An NPCArmyID of 0 gives null, which makes the panel show that all armies are beaten.
    /// </summary>
    NpcArmy? Army =>
        State is { NPCArmyID: > 0 } state ? ChallengeDataService.CreateArmy(state.NPCArmyID, state.Difficult) : null;
    DRankChallengeInfo? Rules =>
        State is { } state ? DSerMgr.Ins.GetByNpcGroupID(state.RankChaLv, state.NPCGroupID) : null;

    protected override void OnStart(VarStore? varStore)
    {
        Keep(season, Refresh);
        closeInNextFrame = OncePerFrame(() => API.UIService.Close(this));
        Follow(RolePropertyManager.RANKCHALLENGEVECNUM, () =>
        {
            Shown?.ShowSelfRank();
            // Each victory restarts the wait: after victories at 0 and 3 seconds the ranking is
            // loaded once, at 8 seconds.
            Helper.Timer.DestroyTimer(RefreshTimer);
            Helper.Timer.CreateNormalTimer(RefreshTimer, RefreshSeconds, _ => Shown?.ShowRankData());
        });
        AtEnd(static () => Helper.Timer?.DestroyTimer(RefreshTimer));
        Request(() => Shown?.ShowRankData());
        RankAnswer.Listen(Subscriptions, answer => Shown?.ReadOwnRank(answer));
    }

    protected override void OnPanel(RankChallengePanel panel) => panel.On(RankChallengePanel.Attack, TryChallenge);

    protected override void OnShown(RankChallengePanel panel)
    {
        // Without progress in this season there is nothing to draw, so the player gets a message
        // and the window closes through the once-per-frame action.
        if (State is null)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("RankChallengeUnopened"));
            closeInNextFrame();
            return;
        }
        Refresh();
    }

    void Refresh()
    {
        if (State is { } state)
            Shown?.ShowByRecordData(state, Army, Rules);
    }

    /// <summary>Lets the player choose an army, which is then sent to the challenge.</summary>
    void TryChallenge()
    {
        if (State is { } state)
            ChallengeDataService.TryChooseArmy(state, Army, Rules);
    }
}
