/*
 * Adds nothing of its own to ShellService, so all behaviour is inherited.
 */
namespace Ordovan.GameLogic.Service;

public sealed class HeroCardsPanelService : ShellService;
