/*
 * No members are added here to those of ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class RoleInfoPanelService : ShellService;
