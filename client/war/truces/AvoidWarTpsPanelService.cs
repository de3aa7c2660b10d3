namespace Ordovan.GameLogic.Service;

/// <summary>The window in which the player confirms a truce for a city, or for all of their own cities.</summary>
public sealed class AvoidWarTpsPanelService : WindowService<AvoidWarTpsPanel>
{
    /// <param name="Title">A text key.</param>
    /// <param name="Text">The question.</param>
    /// <param name="Confirm">Called when the player agrees.</param>
    /// <param name="ConfirmForAll">Called when the player agrees for all their cities; null to hide that
    /// button.</param>
    public sealed record Arguments(string Title, string Text, Action Confirm, Action? ConfirmForAll = null);

    Arguments? arguments;

    protected override AvoidWarTpsPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigher<AvoidWarTpsPanel>(varStore);

    protected override void OnStart(VarStore? varStore) => arguments = varStore?.Get<Arguments>();

    protected override void OnPanel(AvoidWarTpsPanel panel)
    {
        panel.On(AvoidWarTpsPanel.ONSURE, () => Answer(arguments?.Confirm));
        panel.On(AvoidWarTpsPanel.ALLSURE, () => Answer(arguments?.ConfirmForAll));
        panel.On(AvoidWarTpsPanel.ONCANCEL, () => Answer(null));
    }

    void Answer(Action? action)
    {
        action?.Invoke();
        RequestClose();
    }
}
