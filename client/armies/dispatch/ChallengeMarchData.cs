namespace Ordovan.GameLogic.Service;

/// <summary>
/// An army on its way to a challenge in the city, or back. The start is the server time in milliseconds.
/// </summary>
public sealed record ChallengeMarchData(
    int ChallengeType,
    ChallengeState ChallengeState,
    long ChallengeStartTime,
    string PlayerArmyUID
);
