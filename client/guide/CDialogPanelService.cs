namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until people of the game talk.</summary>
public sealed class CDialogPanelService : ShellService
{
    /// <summary>Shows a conversation in the window that is open.</summary>
    public void UpdateUI(VarStore store) => Shell.Note(nameof(CDialogPanelService));
    /// <summary>Lets it follow when the one shown is over.</summary>
    public void InsertDialog(VarStore store) { }
}

/// <summary>A conversation that something else than the guide begins.</summary>
public sealed record CDialogDataFromOuter(int dialogIndex, string title, VarStore? uiVarstore, OnActionCallback? onJudgeFinishDialogCallback)
{
    public IntVector2 mPos { get; init; }
    public string mMainPanelTitleName { get; init; } = "";
}
