namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that describes an item. Its arguments are anything that item icons can show, and the amount.
/// </summary>
public sealed class ItemDetailPanelService : WindowService<ItemDetailPanel>
{
    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowOwnedAmount());
}
