/*
 * Adds no members, so all its behaviour comes from ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class GameTimeService : ShellService;
