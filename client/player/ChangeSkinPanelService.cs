/*
 * An empty subclass that takes its behaviour from ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class ChangeSkinPanelService : ShellService;
