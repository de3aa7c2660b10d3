/*
 * Declares a service that takes all its behaviour from ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class ChatDataService : ShellService;
