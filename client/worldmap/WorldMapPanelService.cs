/*
 * Adds no members to ShellService, so all its behaviour is inherited.
 */
namespace Ordovan.GameLogic.Service;

public sealed class WorldMapPanelService : ShellService;
