namespace Ordovan.GameLogic.Service;

/// <summary>An army on its way to a challenge of the city, or back. The start is in the server's milliseconds.</summary>
public sealed record ChallengeMarchData(int ChallengeType, ChallengeState ChallengeState, long ChallengeStartTime, string PlayerArmyUID);
