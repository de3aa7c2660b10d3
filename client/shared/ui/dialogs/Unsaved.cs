namespace Ordovan.GameLogic.UI;

/// <summary>
/// What the player has changed, and a button would save, is not lost by a tap beside the window: he is asked first. Windows say
/// what they have of that kind in <see cref="IPanel.HasUnsaved"/>; their parts ask here.
/// </summary>
public static class Unsaved
{
    /// <summary>Before a way that ends all windows: to another scene, to the login, or to a new start.</summary>
    public static void Leave(Action leave) => Leave(static () => API.UIService.HasUnsaved, leave);

    /// <param name="has">The question closes by itself once there is nothing to lose any more.</param>
    public static void Leave(Func<bool> has, Action leave)
    {
        if (has())
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UIUnsaved"), MessageBoxType.OK_CANCEL, _ => leave(),
                confrContent: "UIUnsaved_Leave", cancelContent: "UIUnsaved_Stay", stands: has);
        else leave();
    }
}
