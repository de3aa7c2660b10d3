using Common;

namespace Server.Holdings;

/// <summary>The members of <see cref="GetAwardState"/> as numbers for answers.</summary>
static class AwardState
{
    public const int TooEarly = (int)GetAwardState.ACT_AWARD_STATE_CANNOT;
    public const int Taken = (int)GetAwardState.ACT_AWARD_STATE_GOT;
    public const int Ready = (int)GetAwardState.ACT_AWARD_STATE_CAN;
}
