namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's army for a challenge in the city, and what it is doing. The start is the server time in milliseconds.
/// </summary>
public sealed record ChallengeMarchData(
    ChallengeType ChallengeType,
    ChallengeState ChallengeState,
    long ChallengeStartTime,
    string PlayerArmyUID
);
