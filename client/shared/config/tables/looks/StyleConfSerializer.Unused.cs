namespace Ordovan.GameLogic.Xml.Serializer;

public sealed partial class StyleConfInfo
{
    public int IsInit => (int)Source;

    /// <summary>
    /// The level of this look if the player owns it and the window with the looks is open, otherwise the level in the
    /// table.
    /// </summary>
    public int CurrentLevel => ChangeSkinPanel.GetLevel(this);
}
