namespace Ordovan.GameLogic.Service;

/// <summary>Tells of a talent book that the player has just got; the argument is its id.</summary>
public sealed class ObtainFreeTalentPanelService : WindowService<ObtainFreeTalentPanel>
{
    public override bool TakesTurns => true;

    /// <summary>Books that come together share the window.</summary>
    public static void Show(string book)
    {
        if (API.UIService.Running<ObtainFreeTalentPanelService>()?.Shown is { } panel) panel.Add(book);
        else API.UIService.Open<ObtainFreeTalentPanelService>(VarStores.Of(book));
    }

    protected override ObtainFreeTalentPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<ObtainFreeTalentPanel>(varStore);
}
