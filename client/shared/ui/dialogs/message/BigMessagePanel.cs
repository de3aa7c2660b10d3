namespace Ordovan.GameLogic.UI;

/// <summary>The large message dialog, for long texts.</summary>
[Layout("BigMessagePanel")]
public sealed class BigMessagePanel() : MessageDialog("BigMessagePanel")
{
    protected override bool CloseIsCancel => true;

    /// <summary>
    /// The text of the "Cancel" button is fixed here. A text from the caller applies to the single button instead.
    /// </summary>
    protected override void ShowCancel(string key)
    {
        if (key.Length > 0)
            closeTxt.text = API.Text.GetUIString(key);
    }
}
