namespace Ordovan.GameLogic.UI;

/// <summary>
/// The question before unsaved changes get lost, for example by a click beside the window. Windows report such changes
/// in <see cref="IPanel.HasUnsaved"/>. Parts of windows call this class themselves.
/// </summary>
public static class Unsaved
{
    /// <summary>
    /// Runs an action that closes windows, such as a change of the scene or a restart. If a window has unsaved changes,
    /// the player is asked first.
    /// </summary>
    public static void Leave(Action leave) => Leave(static () => API.UIService.HasUnsaved, leave);

    /// <summary>Runs an action. If there are unsaved changes, the player is asked first.</summary>
    /// <param name="hasUnsaved">Returns whether there are unsaved changes. The question closes by itself when there are
    /// none any more.</param>
    public static void Leave(Func<bool> hasUnsaved, Action leave)
    {
        if (hasUnsaved())
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("UIUnsaved"),
                MessageBoxType.OK_CANCEL,
                _ => leave(),
                confrContent: "UIUnsaved_Leave",
                cancelContent: "UIUnsaved_Stay",
                isValid: hasUnsaved,
                titleContent: "UIUnsaved_Leave"
            );
        else
            leave();
    }
}
