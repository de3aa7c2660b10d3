/*
 * Gets all it does from ShellService, with no additions.
 */
namespace Ordovan.GameLogic.Service;

public sealed class PlayerLvlUpPanelService : ShellService;
