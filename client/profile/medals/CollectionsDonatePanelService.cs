namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window in which the player donates medals to the alliance.</summary>
public sealed class CollectionsDonatePanelService : WindowService<CollectionsDonatePanel>
{
    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowOwnedCopies());
}
