/*
 * An empty ShellService whose type serves to close its window.
 */
namespace Ordovan.GameLogic.Service;

public sealed class LordPanelService : ShellService;
