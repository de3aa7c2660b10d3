/*
 * An empty service for alliance battles, which adds nothing to ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class AllianceBattleDataService : ShellService;
