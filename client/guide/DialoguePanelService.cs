namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for a conversation of the tutorial, or about a place that is new to the player. When the window has
/// closed, <see cref="GuideDataService"/> continues the tutorial, unless the player has skipped the rest of it.
/// </summary>
public sealed class DialoguePanelService : WindowService<DialoguePanel>
{
    /// <summary>The conversation to show.</summary>
    /// <param name="Step">The step of the tutorial to which the conversation belongs, or null.</param>
    public sealed record Arguments(DOldDialogueInfo Conversation, DialogueStep? Step = null);

    protected override DialoguePanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHighest<DialoguePanel>(varStore);

    protected override void OnPanel(DialoguePanel panel) => panel.On(DialoguePanel.ONCLICK_OVER, OnOverDia);

    /// <summary>Skips the rest of the tutorial, or of its opening scene.</summary>
    void OnOverDia()
    {
        API.DataService.Running<GuideDataService>()?.EndTutorial();
        API.UIService.Close(this);
    }
}
