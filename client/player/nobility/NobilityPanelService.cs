/*
 * A bare subclass; look in ShellService for its behaviour.
 */
namespace Ordovan.GameLogic.Service;

public sealed class NobilityPanelService : ShellService;
