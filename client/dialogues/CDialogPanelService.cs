namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the window in which a character speaks to the player. The sentences are in a table. The argument is
/// a <see cref="CDialogDataFromOuter"/>, which says where to start.
/// </summary>
public sealed class CDialogPanelService : WindowService<CDialogPanel>
{
    /// <summary>Starts another conversation in the open window.</summary>
    public void UpdateUI(VarStore store) => Shown?.UpdateUI(store);

    /// <summary>Adds a conversation that follows when the current one is over.</summary>
    public void InsertDialog(VarStore store) => mPanel?.InsertDialog(store);
}
