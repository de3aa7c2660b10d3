namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the list of talent books that an item can contain. Open it with a list of <see
/// cref="FreeTalentPointCellData"/>.
/// </summary>
public sealed class TalentTreePreviewPanelService : WindowService<TalentTreePreviewPanel>
{
    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
}
