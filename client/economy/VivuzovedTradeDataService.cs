/*
 * Declares a service that adds nothing of its own to ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class VivuzovedTradeDataService : ShellService;
