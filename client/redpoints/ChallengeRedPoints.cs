namespace Ordovan.GameLogic.RedPoint;

/// <summary>Whether a reward of the hero challenge can be collected.</summary>
public sealed class ChallengeRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_CHALLENGEREDPOINT)
{
    public override void Init() => Follow(RolePropertyManager.GENERALREWARDSTATUS);

    protected override bool IsOn() => API.Role.GeneralRewardStatus;
}

/// <summary>
/// Whether the player should try a challenge now. Each kind of challenge in the city has its own subclass.
/// </summary>
public abstract class ChallengeFlagRedPoint(ChallengeType challenge) : BaseRedPoint(TypeOf(challenge))
{
    public static RedPointType TypeOf(ChallengeType challenge) =>
        challenge switch
        {
            ChallengeType.CHALLENGE_FORMATION => RedPointType.RED_TYPE_CGFOMATION,
            ChallengeType.CHALLENGE_GENERAL => RedPointType.RED_TYPE_CGGENERAL,
            ChallengeType.CHALLENGE_ELITE => RedPointType.RED_TYPE_ELITE,
            ChallengeType.CHALLENGE_FORMATION_NEW => RedPointType.RED_TYPE_NEW_FOMATION,
            ChallengeType.CHALLENGE_FORMATION_RANK => RedPointType.RED_TYPE_RANK_FOMATION,
            _ => RedPointType.NONE,
        };

    public override void Init()
    {
        Follow(
            RolePropertyManager.CHALLENGEFLAG,
            RolePropertyManager.GENERALFINALROUND,
            RolePropertyManager.GERNALCHALLENGLEVEL
        );
        // The hero challenge depends on the levels of the player's heroes.
        Listen(EventDefine.GeneralInfoDataView_Change);
    }

    protected override bool IsOn() => API.DataService.Running<ChallengeDataService>()?.ShouldTry(challenge) == true;
}

/// <summary>Whether the player can start the older formation challenge.</summary>
public sealed class ChallengFomationRedPoint() : ChallengeFlagRedPoint(ChallengeType.CHALLENGE_FORMATION);

/// <summary>Whether any of the player's heroes is strong enough for the next stage of the hero challenge.</summary>
public sealed class ChallengeGeneralRedPoint() : ChallengeFlagRedPoint(ChallengeType.CHALLENGE_GENERAL);

/// <summary>Whether the player can start the elite challenge.</summary>
public sealed class ChallengeEliteRedPoint() : ChallengeFlagRedPoint(ChallengeType.CHALLENGE_ELITE);

/// <summary>Whether the player can start the formation challenge.</summary>
public sealed class ChallengNewFomationRedPoint() : ChallengeFlagRedPoint(ChallengeType.CHALLENGE_FORMATION_NEW);

/// <summary>Whether the player can start the ranked challenge.</summary>
public sealed class ChallengRankFomationRedPoint() : ChallengeFlagRedPoint(ChallengeType.CHALLENGE_FORMATION_RANK);

/// <summary>
/// Whether the player can sign up for the arena, or can fight there and hasn't done so today. The red point disappears
/// when they open the arena.
/// </summary>
public sealed class BattleArenaRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_BATTLEARENA)
{
    public override void Init()
    {
        Listen(EventDefine.ArenaBattleTimeState);
        Follow(
            RolePropertyManager.ArenaTodayStatus,
            RolePropertyManager.ArenaTomorrowStatus,
            RolePropertyManager.ARENATODAYCHALLENGECOUNT,
            RolePropertyManager.LOGIN_DAYS
        );
    }

    /// <summary>
    /// Returns a value that changes when the arena offers something new. It is stored when the player opens the arena.
    /// </summary>
    public static object Offer() => (API.Role.LoginDays, BattleArenaDataService.CurrentStep);

    protected override bool IsOn() =>
        IsNewOffer(Offer()) && API.DataService.Running<BattleArenaDataService>()?.HasOpenFight == true;
}
