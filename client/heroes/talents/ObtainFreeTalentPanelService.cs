namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window about a talent book that the player has just received.</summary>
public sealed class ObtainFreeTalentPanelService : WindowService<ObtainFreeTalentPanel>
{
    /// <summary>The ID of the talent book.</summary>
    public sealed record Arguments(string Book);

    public override bool TakesTurns => true;

    /// <summary>Shows a book. If the window is already open, it shows this book after the others.</summary>
    public static void Show(string book)
    {
        if (API.UIService.Running<ObtainFreeTalentPanelService>()?.Shown is { } panel)
            panel.Add(book);
        else
            API.UIService.Open<ObtainFreeTalentPanelService>(new Arguments(book));
    }

    protected override ObtainFreeTalentPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<ObtainFreeTalentPanel>(varStore);
}
