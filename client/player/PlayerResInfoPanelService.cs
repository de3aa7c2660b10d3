/*
 * Declares a type only; the behaviour is that of ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class PlayerResInfoPanelService : ShellService;
