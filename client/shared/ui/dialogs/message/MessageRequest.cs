namespace Ordovan.GameLogic.UI;

/// <summary>
/// The buttons of a message dialog. Only OK_CANCEL has two. The other types have a single button, which acts as "OK".
/// </summary>
public enum MessageBoxType
{
    OK,
    OK_CANCEL,

    /// <summary>Not in use. The dialog has a single button, as with OK.</summary>
    OK1_OK2_CANCEL,
}

/// <summary>The content of a message dialog, and the actions of its buttons.</summary>
/// <param name="Text">The text itself, not its key.</param>
/// <param name="OkParams">Passed to the callback. The dialog can destroy it afterwards.</param>
/// <param name="OkText">The key of the confirm button's text, or empty for the usual text.</param>
/// <param name="CancelText">The key of the cancel button's text, or empty for the usual text.</param>
/// <param name="Title">The key of the title, or empty for the usual title.</param>
/// <param name="HasTipToggle">Whether to offer "don't ask again".</param>
/// <param name="AlwaysShows">Whether the player can't close the dialog, not even with an answer.</param>
/// <param name="IsValid">Returns whether the message is still valid. The dialog closes by itself when it isn't.</param>
/// <param name="MustBeRead">Whether only another message of this kind can replace this one.</param>
public sealed record MessageRequest(
    string Text,
    MessageBoxType Type = MessageBoxType.OK,
    MessageDialog.MsgOkCallBack? OkCall = null,
    VarStore? OkParams = null,
    MessageDialog.MsgOkCallBack? CancelCall = null,
    VarStore? CancelParams = null,
    string OkText = "",
    string CancelText = "",
    string Title = "",
    bool HasTipToggle = false,
    bool AlwaysShows = false,
    Func<bool>? IsValid = null,
    bool MustBeRead = false
);
