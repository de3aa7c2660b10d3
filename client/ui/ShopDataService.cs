/*
 * Stands in for a shop service: starting it notes its name.
 */
namespace Ordovan.GameLogic.Service;

public sealed class ShopDataService : ShellService;
