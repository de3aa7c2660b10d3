/*
 * Adds no members of its own to those of ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class CollectPosService : ShellService;
