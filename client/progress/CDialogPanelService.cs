namespace Ordovan.GameLogic.Service;

public sealed class CDialogPanelService : ShellService;

/// <summary>A conversation that something else than the guide begins.</summary>
public sealed record CDialogDataFromOuter(int dialogIndex, string title, VarStore? uiVarstore, OnActionCallback? onJudgeFinishDialogCallback)
{
    public IntVector2 mPos { get; init; }
    public string mMainPanelTitleName { get; init; } = "";
}
