namespace VexaEngine.UI.Extends;

/// <summary>A number that is drawn with digit sprites from an atlas, or written by a text below its object.</summary>
public class NumText : Graphic, ILayoutElement
{
    /// <summary>The width of a gap, as a share of a digit's height.</summary>
    const float Gap = 0.25f;

    [Saved]
    int m_Num;

    [Saved]
    bool bSymbol;

    [Saved]
    bool m_PreserveAspect;

    [Saved]
    string szPrefix = "";

    [Saved]
    string mstrAtlasName = "";

    /// <summary>
    /// The sprites of the number. Null is a gap, which separates the thousands if the atlas has no sprite for the
    /// separator.
    /// </summary>
    readonly List<Sprite?> mSprites = [];

    Rect m_Rect;

    /// <summary>Whether the sprites have been looked up.</summary>
    bool hasSprites;

    public int Num
    {
        get => m_Num;
        set
        {
            if (m_Num != value)
            {
                m_Num = value;
                SetSpriteInfo();
            }
        }
    }

    /// <summary>
    /// Whether "+" or "-" is written before the number. If not, negative numbers have no sign either.
    /// </summary>
    public bool Symbol
    {
        get => bSymbol;
        set
        {
            if (bSymbol != value)
            {
                bSymbol = value;
                SetSpriteInfo();
            }
        }
    }

    /// <summary>The text at the start of each digit sprite's name.</summary>
    public string Prefix
    {
        get => szPrefix;
        set
        {
            if (szPrefix != value)
            {
                szPrefix = value;
                SetSpriteInfo();
            }
        }
    }

    /// <summary>Whether the digits keep their proportions when the widget is resized.</summary>
    public bool preserveAspect
    {
        get => m_PreserveAspect;
        set
        {
            if (m_PreserveAspect != value)
            {
                m_PreserveAspect = value;
                MarkMesh();
            }
        }
    }

    /// <summary>The name of the atlas with the sprites of the digits.</summary>
    public string AtalsName
    {
        get => mstrAtlasName;
        set
        {
            if (mstrAtlasName != value)
            {
                mstrAtlasName = value;
                SetSpriteInfo();
            }
        }
    }

    /// <summary>The atlas with the sprites of the digits, or null if there is none of this name.</summary>
    public ImageAtlas? oAtlas => AtlasManager.Instance.GetAtlas(mstrAtlasName);

    public override Texture? MainTexture => Sprites.Count > 0 ? Sprites[0]!.Texture : Texture.White;
    protected override Material DefaultMaterial => oAtlas?.Material ?? UIGraphicExtension.s_defaultMaterial;

    public LayoutNeed Need(Axis axis)
    {
        if (Sprites.Count == 0)
            return new(Min: 0, Preferred: 0);
        return new(Min: 0, axis == Axis.Horizontal ? m_Rect.Width : m_Rect.Height);
    }

    public int Priority => 0;

    List<Sprite?> Sprites
    {
        get
        {
            if (!hasSprites)
                SetSpriteInfo();
            return mSprites;
        }
    }

    /// <summary>
    /// Chooses the sprites of the digits, or writes the number to the text below the object if there is one.
    /// </summary>
    public virtual void SetSpriteInfo()
    {
        hasSprites = true;
        mSprites.Clear();
        var number = Wording.FullAmount(Math.Abs((long)m_Num));
        if (bSymbol)
            number = (m_Num < 0 ? "-" : "+") + number;
        if (Owner.GetBelow<CText>(inactiveToo: true) is { } text)
            text.text = number;
        else if (oAtlas is { } atlas)
            foreach (var character in number)
            {
                var sprite = atlas.GetSprite(szPrefix + character);
                // A number can't start with a gap.
                if (sprite is not null || mSprites.Count > 0)
                    mSprites.Add(sprite);
            }
        m_Rect = DrawnRect();
        MarkAll();
        Canvases.MarkLayout(Box);
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (Sprites.Count == 0)
            return;
        m_Rect = DrawnRect();
        var size = SpriteSize();
        var x = m_Rect.X;
        foreach (var sprite in mSprites)
        {
            var aspect = sprite is null ? Gap : sprite.Area.Width / sprite.Area.Height;
            var width = m_Rect.Width * size.Y / size.X * aspect;
            if (sprite is not null)
                mesh.AddQuad(new(x, m_Rect.Y, width, m_Rect.Height), sprite.Uv, Color.ToColor32());
            x += width;
        }
    }

    /// <summary>Returns the size of the whole number in its sprites' pixels.</summary>
    Vector2 SpriteSize()
    {
        var size = Vector2.Zero;
        foreach (var sprite in mSprites)
            if (sprite is not null)
                size = new(size.X + sprite.Area.Width, Math.Max(size.Y, sprite.Area.Height));
        return size with { X = size.X + Gap * size.Y * mSprites.Count(static sprite => sprite is null) };
    }

    Rect DrawnRect()
    {
        var rect = PixelRect;
        var size = SpriteSize();
        if (!m_PreserveAspect || size.X <= 0 || size.Y <= 0)
            return rect;
        var width = size.X / size.Y * rect.Height;
        return new(rect.X + (rect.Width - width) * Box.Pivot.X, rect.Y, width, rect.Height);
    }
}
