namespace Ordovan.GameLogic.UI;

/// <summary>The large dialog, for long texts.</summary>
[Layout("BigMessagePanel")]
public sealed class BigMessagePanel() : MessageDialog("BigMessagePanel")
{
    protected override bool CloseIsCancel => true;

    /// <summary>Its Cancel button has one text for all; a text of the caller's goes to the single button.</summary>
    protected override void ShowCancel(string key)
    {
        if (key.Length > 0) closeTxt.text = API.Text.GetUIString(key);
    }
}
