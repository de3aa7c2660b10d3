namespace VexaEngine.UI.Extends;

/// <summary>A text style whose font is given by name.</summary>
public sealed class CFontData : TextStyle
{
    public string m_FontName = "";

    public string FontName
    {
        get => m_FontName;
        set => m_FontName = value;
    }

    public static CFontData defaultCFontData => new() { FontName = FontAtlas.DEFAULT_FONT };
}
