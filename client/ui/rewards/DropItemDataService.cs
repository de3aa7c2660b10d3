/*
 * Stands in for the drop data: starting notes its name.
 */
namespace Ordovan.GameLogic.Service;

public sealed class DropItemDataService : ShellService;
