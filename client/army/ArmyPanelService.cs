/*
 * Adds no members of its own; what it does comes from ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class ArmyPanelService : ShellService;
