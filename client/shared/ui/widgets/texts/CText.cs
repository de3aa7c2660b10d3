namespace VexaEngine.UI.Extends;

/// <summary>
/// The text widget of all windows. The layout can set a text key, which is looked up each time the text is read.
/// </summary>
public partial class CText : Label, IReconstruct, IDiscrete
{
    [Saved]
    string m_UIString = "";

    public CText() => Style = CFontData.defaultCFontData;

    public CFontData? m_CFontData => Style as CFontData;

    /// <summary>The key of the text. It becomes empty when code sets a text.</summary>
    public string UIString
    {
        get => m_UIString;
        set
        {
            m_UIString = value;
            Restyle();
        }
    }

    public override string Text
    {
        get =>
            m_UIString != "" && DelegateProxy.Instance.OnGetUIString(m_UIString) is { Length: > 0 } localizedText
                ? localizedText
                : base.Text;
        set
        {
            var hadKey = m_UIString != "";
            m_UIString = "";
            base.Text = value;
            if (hadKey)
                Restyle();
        }
    }
    public string text
    {
        get => Text;
        set => Text = value;
    }

    /// <summary>
    /// The font. Setting it only uses the name of the atlas, because the font itself always comes from the <see
    /// cref="AtlasManager"/>.
    /// </summary>
    public FontAtlas? FontAtlas
    {
        get => m_CFontData is { m_FontName: not "" } data ? AtlasManager.Instance.GetFont(data.m_FontName) : null;
        set
        {
            var atlas = value is null || m_CFontData is null ? null : AtlasManager.Instance.GetFont(value.Name);
            if (atlas is not null)
                m_CFontData!.m_FontName = atlas.FontName;
            if (ReferenceEquals(Style.Font, atlas?.font))
                return;
            Style.Font = atlas?.font;
            Restyle();
        }
    }

    /// <summary>Applies the text's font again, because its atlas may have been cleared.</summary>
    public void AssignDefaultFontAtlas() => FontAtlas = FontAtlas;

    public int fontSize
    {
        get => Style.Size;
        set
        {
            Style.Size = value;
            Restyle();
        }
    }
    public TextAnchor alignment
    {
        get => Style.Anchor;
        set
        {
            Style.Anchor = value;
            Restyle();
        }
    }
    public bool alignByGeometry
    {
        get => Style.ByGeometry;
        set
        {
            Style.ByGeometry = value;
            Restyle();
        }
    }
    public float preferredWidth => PreferredWidth;
    public float preferredHeight => PreferredHeight;

    /// <summary>Applies the layout's font again. Returns false if the layout sets none.</summary>
    public bool Reconstruct()
    {
        if (m_CFontData is null)
            return false;
        AssignDefaultFontAtlas();
        return true;
    }

    /// <summary>Releases the font, but keeps its name to load it again.</summary>
    public bool Discrete()
    {
        if (Style.Font is null)
            return false;
        Style.Font = null;
        Restyle();
        return true;
    }

    protected override void WhenCreated() => Reconstruct();
}
