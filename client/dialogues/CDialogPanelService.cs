namespace Ordovan.GameLogic.Service;

/// <summary>Somebody speaks to the player. What is said stands in a table; a <see cref="CDialogDataFromOuter"/> tells where it begins.</summary>
public sealed class CDialogPanelService : WindowService<CDialogPanel>
{
    /// <summary>Begins another conversation in the window that is open.</summary>
    public void UpdateUI(VarStore store) => mPanel?.UpdateUI(store);

    /// <summary>Lets it follow when the one shown is over.</summary>
    public void InsertDialog(VarStore store) => mPanel?.InsertDialog(store);
}
