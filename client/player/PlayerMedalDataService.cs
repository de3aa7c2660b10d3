/*
 * Everything it does is inherited from ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class PlayerMedalDataService : ShellService;
