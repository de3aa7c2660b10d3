namespace Ordovan.GameLogic.Service;

public sealed class CollectionsDonatePanelService : WindowService<CollectionsDonatePanel>
{
    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowHeld());
}
