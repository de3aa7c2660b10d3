namespace VexaEngine.UI.Extends;

/// <summary>Not in use. Replaces the text key of the label on the same object with its current text.</summary>
public sealed class CResetTxt : Component
{
    protected override void WhenStarted()
    {
        if (Owner.Get<Label>() is { } mText)
            mText.Text = mText.Text;
    }
}
