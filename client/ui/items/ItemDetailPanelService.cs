/*
 * Stands in for the item details: starting notes its name.
 */
namespace Ordovan.GameLogic.Service;

public sealed class ItemDetailPanelService : ShellService;
