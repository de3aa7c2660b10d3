namespace VexaEngine.UI.Extends;

/// <summary>A font under the name that layouts use.</summary>
public sealed class FontAtlas : BaseAtlas
{
    public const string DEFAULT_FONT = "DefaultFont";

    public string FontName { get; set; } = "";
    public Font? font { get; set; }
}
