namespace Ordovan.GameLogic.UI;

/// <summary>The large message dialog, for long texts.</summary>
[Layout("BigMessagePanel")]
public sealed class BigMessagePanel : MessageDialog
{
    protected override bool CloseIsCancel => true;

    /// <summary>
    /// Sets the text of the single button. The "Cancel" button always has the text of the layout in this dialog.
    /// </summary>
    protected override void ShowCancel(string key)
    {
        if (key.Length > 0)
            closeTxt.text = API.Text.GetUIString(key);
    }
}
