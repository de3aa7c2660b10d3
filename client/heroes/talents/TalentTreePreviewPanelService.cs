namespace Ordovan.GameLogic.Service;

/// <summary>The service for the list of talent books that an item can contain.</summary>
public sealed class TalentTreePreviewPanelService : WindowService<TalentTreePreviewPanel>
{
    /// <summary>The cards of the books, with their chances if the item contains a random one.</summary>
    public sealed record Arguments(List<MaterialCard> Cards);

    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
}
