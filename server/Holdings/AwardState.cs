using Common;

namespace Server.Holdings;

/// <summary>Short names for the members of <see cref="GetAwardState"/>.</summary>
static class AwardState
{
    public const GetAwardState TooEarly = GetAwardState.ACT_AWARD_STATE_CANNOT;
    public const GetAwardState Taken = GetAwardState.ACT_AWARD_STATE_GOT;
    public const GetAwardState Ready = GetAwardState.ACT_AWARD_STATE_CAN;
}
