namespace VexaEngine.UI.Extends;

/// <summary>
/// The names of the sprites for a control's states. In its normal state, the control gets back the sprite that it had
/// before, or one that code has set in the meantime.
/// </summary>
public sealed class StateSprites
{
    // The sprite of each state. Empty if the control looks as usual in that state.
    public string Highlighted = "";
    public string Pressed = "";
    public string Disabled = "";

    /// <summary>
    /// Whether the control is a selected tab. Its sprite then doesn't change when the pointer is over it or presses it.
    /// </summary>
    public bool IsSelectedTab;

    string normalSprite = "";
    string stateSprite = "";

    /// <summary>Whether the control has a sprite of its own for any state.</summary>
    public bool Any => Highlighted != "" || Pressed != "" || Disabled != "";

    public void Show(CImage image, PressLook look)
    {
        if (stateSprite == "" || image.CurSpriteName != stateSprite)
            normalSprite = image.CurSpriteName == image.SpriteName ? "" : image.CurSpriteName;
        var newSprite = look switch
        {
            PressLook.Disabled => Disabled,
            _ when IsSelectedTab => "",
            PressLook.Highlighted => Highlighted,
            PressLook.Pressed => Pressed,
            _ => "",
        };
        if (newSprite == "" && stateSprite == "")
            return;
        stateSprite = newSprite;
        image.ChangeSprite(newSprite != "" ? newSprite : normalSprite);
    }
}
