/*
 * Declares two services that take all their behaviour from ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class ChallengeRankPanelService : ShellService;
public sealed class RankChallengePanelService : ShellService;
