/*
 * Adds nothing to ShellService, which supplies all its behaviour.
 */
namespace Ordovan.GameLogic.Service;

public sealed class BDWelfarePanelService : ShellService;
