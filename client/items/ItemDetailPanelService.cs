namespace Ordovan.GameLogic.Service;

/// <summary>The window that describes an item.</summary>
public sealed class ItemDetailPanelService : WindowService<ItemDetailPanel>
{
    /// <summary>The item to describe.</summary>
    /// <param name="Shown">The item, in any form that item icons can show.</param>
    public sealed record Arguments(object? Shown, int Amount = 0);

    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowOwnedAmount());
}
