namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the window about a talent book that the player has just received. The argument is the book's ID.
/// </summary>
public sealed class ObtainFreeTalentPanelService : WindowService<ObtainFreeTalentPanel>
{
    public override bool TakesTurns => true;

    /// <summary>Shows a book. If the window is already open, it shows this book after the others.</summary>
    public static void Show(string book)
    {
        if (API.UIService.Running<ObtainFreeTalentPanelService>()?.Shown is { } panel)
            panel.Add(book);
        else
            API.UIService.Open<ObtainFreeTalentPanelService>(VarStores.Of(book));
    }

    protected override ObtainFreeTalentPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<ObtainFreeTalentPanel>(varStore);
}
