/*
 * Adds nothing of its own; its behaviour comes from ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class CommonMessageService : ShellService;
