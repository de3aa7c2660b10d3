/*
 * Offers the service's own answers under second names, so a change to ShowMarches, ShouldTry,
 * GetEnemyLevel or SkipsReplays shows here too, and creates three records that OnStart passes to
 * Keep.
 */
namespace Ordovan.GameLogic.Service;

// Older names, and members that nothing calls yet.
public sealed partial class ChallengeDataService
{
    public NewFormationChallengeGuardRecord newFormationChallengeGuardRecord { get; } = new();
    public ChallengeRewardRecord challengeRewardRecord { get; } = new();
    public RankChalRewardRecord rankChaRewardRecord { get; } = new();

    /// <summary>
    /// Returns true even when ShowMarches finds no army to show.
    /// </summary>
    public bool QueryChallenge()
    {
        ShowMarches();
        return true;
    }

    public bool HasChallengeFlag(ChallengeType challenge) => ShouldTry(challenge);

    public int GetCurGeneralChallengeHeroLv() => GetEnemyLevel();

    /// <summary>Returns the opposite of <see cref="SkipsReplays"/>.</summary>
    public static bool NotSkipGeneralChallengeReview() => !SkipsReplays;

    public DChallengeConfInfo? GetChallengeConfInfoByID(int NpcID) =>
        Tables.Get<DChallengeConfSer>()?.GetByNpcID(NpcID);
}
