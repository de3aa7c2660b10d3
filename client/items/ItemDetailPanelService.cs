namespace Ordovan.GameLogic.Service;

/// <summary>Tells what a thing is. Started with anything that icons can show, and its count.</summary>
public sealed class ItemDetailPanelService : WindowService<ItemDetailPanel>
{
    protected override void OnStart(VarStore? varStore) => Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowHeld());
}
