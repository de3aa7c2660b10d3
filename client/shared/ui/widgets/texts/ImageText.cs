using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace VexaEngine.UI.Extends;

/// <summary>A picture of an inline image. An animated image has several at the same position.</summary>
public readonly record struct ImageTextTagInfo(string name, int index, Vector2 size, Sprite sprite);

/// <summary>
/// A text with small pictures, written as "quad" tags, and clickable links, written as "a" tags. A child with an <see
/// cref="ImageGraphic"/> draws the pictures.
/// </summary>
public partial class ImageText : CText, IClick
{
    /// <summary>Space below the last line for letters with a descender.</summary>
    const float ExtraHeight = 10;
    const char HardBlank = '\u00A0';

    /// <summary>A link with its position in the visible text, and a box for each line that it covers.</summary>
    public sealed record HrefInfo(string name, int startIndex, int endIndex)
    {
        public readonly List<Rect> boxes = [];
    }

    [Saved]
    float y_Offset;

    [Saved]
    bool bUseOffset;
    readonly List<HrefInfo> m_HrefInfos = [];
    readonly List<ImageTextTagInfo[]> mImageMatchTable = [];
    string m_OutputText = "";
    string? read;
    ImageGraphic? mImageGraphic;

    public Signal<string, ImageText> onHrefClick { get; } = new();

    /// <summary>Sent when the player clicks on the text outside of all links.</summary>
    public Signal<ImageText> onHrefClickNone { get; } = new();

    /// <summary>Whether the pictures are moved vertically by the distance that the layout sets.</summary>
    public bool UseOffset
    {
        get => bUseOffset;
        set
        {
            bUseOffset = value;
            mImageGraphic?.MarkMesh();
        }
    }

    /// <summary>The visible text, without the tags of links.</summary>
    public string Shown => DrawnText;
    public IReadOnlyList<HrefInfo> Links
    {
        get
        {
            Read();
            return m_HrefInfos;
        }
    }

    public ImageAtlas? imageAtlas
    {
        get => mImageGraphic?.imageAtlas;
        set
        {
            if (mImageGraphic is null)
                return;
            mImageGraphic.SetTexture(value);
            read = null;
            m_OutputText = "";
            MarkMesh();
        }
    }

    public override string Text
    {
        get => base.Text;
        set
        {
            base.Text = value;
            var filled = !string.IsNullOrWhiteSpace(value);
            if (alignByGeometry != filled)
                alignByGeometry = filled;
        }
    }

    /// <summary>The text without link tags.</summary>
    protected override string DrawnText
    {
        get
        {
            Read();
            return m_OutputText;
        }
    }

    public override float PreferredHeight => base.PreferredHeight + ExtraHeight;

    public float GetPreferredWithByRectSize(Vector2 rectSize) => Measure(DrawnText, rectSize).X;

    public float GetPreferredHeightByRectSize(Vector2 rectSize) => Measure(DrawnText, rectSize).Y + ExtraHeight;

    public void OnPointerClick(PointerData e)
    {
        if (!Box.ScreenToLocal(e.Position, e.PressEye, out var point))
            return;
        point = Drawn(point);
        foreach (var link in Links)
        {
            PlaceBoxes(link);
            foreach (var box in link.boxes)
            {
                if (point.X < box.X || point.Y < box.Y || point.X > box.X + box.Width || point.Y > box.Y + box.Height)
                    continue;
                onHrefClick.Raise(link.name, this);
                return;
            }
        }
        onHrefClickNone.Raise(this);
    }

    /// <summary>The pictures of each tag, in the order of the text.</summary>
    public IReadOnlyList<ImageTextTagInfo[]> Images
    {
        get
        {
            Read();
            return mImageMatchTable;
        }
    }

    /// <summary>
    /// Returns the rectangle of a tag's picture in this text's units. It is empty when the picture has been cut off.
    /// </summary>
    public Rect PlaceOf(in ImageTextTagInfo image)
    {
        var boxes = Boxes;
        if (image.index >= boxes.Length)
            return default;
        var box = boxes[image.index];
        if (box.Max == box.Min)
            return default;
        return new(box.Min.X, box.Min.Y + (bUseOffset ? y_Offset : 0), image.size.X, image.size.Y);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        mImageGraphic = Owner.GetBelow<ImageGraphic>(inactiveToo: true);
        mImageGraphic?.SetImageText(this);
        read = null;
    }

    protected override void Fill(MeshBuilder mesh)
    {
        base.Fill(mesh);
        mImageGraphic?.MarkMesh();
    }

    void Read()
    {
        var source = Text;
        if (ReferenceEquals(source, read))
            return;
        read = source;
        m_HrefInfos.Clear();
        var output = source.Replace(HardBlank, ' ');
        if (output.Contains("<a href=", StringComparison.Ordinal))
            output = ExtractLinks(output);
        m_OutputText = output;
        FindImages();
    }

    string ExtractLinks(string text)
    {
        var s_TextBuilder = new StringBuilder(text.Length);
        var from = 0;
        foreach (Match match in Links_().Matches(text))
        {
            s_TextBuilder.Append(text, from, match.Index - from);
            m_HrefInfos.Add(
                new(match.Groups[1].Value, s_TextBuilder.Length, s_TextBuilder.Length + match.Groups[2].Length)
            );
            s_TextBuilder.Append(match.Groups[2].ValueSpan);
            from = match.Index + match.Length;
        }
        return s_TextBuilder.Append(text, from, text.Length - from).ToString();
    }

    void FindImages()
    {
        mImageMatchTable.Clear();
        if (imageAtlas is not { } atlas)
            return;
        for (var i = 0; i < m_OutputText.Length; i++)
            if (
                PictureLetters.Is(m_OutputText[i])
                && EmojiLetters.NameOf(m_OutputText[i]) is var emoji
                && atlas.GetSprite(emoji) is { } sprite
            )
                mImageMatchTable.Add([new(emoji, i, new(Style.Size * PictureLetters.Width), sprite)]);
        if (!m_OutputText.Contains("<quad ", StringComparison.Ordinal))
            return;
        foreach (Match match in Images_().Matches(m_OutputText))
        {
            var name = match.Groups[1].Value;
            var height = Number(match.Groups[2].ValueSpan);
            var size = new Vector2(height * Number(match.Groups[3].ValueSpan), height);
            var frames = new List<ImageTextTagInfo>();
            foreach (var (spriteName, sprite) in atlas.spriteInfo)
                if (spriteName.Contains(name, StringComparison.Ordinal))
                    frames.Add(new(spriteName, match.Index, size, sprite));
            if (frames.Count > 0)
                mImageMatchTable.Add([.. frames]);
        }

        static float Number(ReadOnlySpan<char> text) =>
            float.TryParse(text.TrimEnd('%'), CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    void PlaceBoxes(HrefInfo link)
    {
        link.boxes.Clear();
        var boxes = Boxes;
        var line = -1;
        for (var i = link.startIndex; i < Math.Min(link.endIndex, boxes.Length); i++)
        {
            var (min, max, on) = boxes[i];
            if (min == max)
                continue;
            if (on == line)
            {
                var last = link.boxes[^1];
                min = Vector2.Min(min, new(last.X, last.Y));
                max = Vector2.Max(max, new(last.X + last.Width, last.Y + last.Height));
                link.boxes.RemoveAt(link.boxes.Count - 1);
            }
            link.boxes.Add(new(min.X, min.Y, max.X - min.X, max.Y - min.Y));
            line = on;
        }
    }

    [GeneratedRegex(@"<quad name=(.+?) size=(\d*\.?\d+%?) width=(\d*\.?\d+%?) />")]
    private static partial Regex Images_();

    [GeneratedRegex(@"<a href=([^>\n\s]+)>(.*?)(</a>)")]
    private static partial Regex Links_();
}

/// <summary>The inline pictures of the text above it. Animated ones are played.</summary>
public sealed class ImageGraphic : Graphic
{
    const float FrameSeconds = 0.15f;

    [Saved]
    internal string atlasName = AtlasManager.Common;
    ImageAtlas? mImageAtlas;
    ImageText? imageText;
    float fDeltaTime;
    int frame;

    public ImageAtlas? imageAtlas => mImageAtlas ??= AtlasManager.Instance.GetAtlas(atlasName);
    public override Texture? MainTexture => imageAtlas?.GetSpriteTexture(0);
    protected override Material DefaultMaterial => imageAtlas?.Material ?? UIGraphicExtension.s_defaultMaterial;

    public void SetImageText(ImageText imageText)
    {
        this.imageText = imageText;
        fDeltaTime = 0;
        frame = 0;
        TouchTarget = false;
        MarkAll();
    }

    public void SetTexture(ImageAtlas? imageAtlas)
    {
        mImageAtlas = imageAtlas;
        MarkAll();
    }

    protected override void WhenFrame()
    {
        if (imageText is not { Enabled: true })
            return;
        fDeltaTime += Time.Delta;
        if (fDeltaTime <= FrameSeconds)
            return;
        fDeltaTime = 0;
        foreach (var image in imageText.Images)
        {
            if (image.Length < 2)
                continue;
            frame++;
            MarkMesh();
            return;
        }
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (imageText is not { Alive: true })
            return;
        // The offset from the text's coordinates to those of this graphic.
        var begin = Box.PointToLocal(imageText.Box.PointToWorld(new(imageText.Drawn(default), 0)));
        var toHere = Drawn(new(begin.X, begin.Y));
        foreach (var image in imageText.Images)
        {
            var shown = image[frame % image.Length];
            var place = imageText.PlaceOf(shown);
            var uv = shown.sprite.Uv;
            if (place.Width > 0 && InField(ref place, ref uv))
                mesh.AddQuad(
                    new(place.X + toHere.X, place.Y + toHere.Y, place.Width, place.Height),
                    uv,
                    Color.ToColor32()
                );
        }
    }

    /// <summary>
    /// Adapts a picture to the input field around it, which scrolls and clips pictures like letters. Returns false when
    /// it isn't visible.
    /// </summary>
    bool InField(ref Rect place, ref Rect uv)
    {
        if (imageText!.Scrolled is not { } field)
            return true;
        var x = place.X + field.Shift.X;
        var y = place.Y + field.Shift.Y;
        var left = MathF.Max(x, field.Room.X);
        var bottom = MathF.Max(y, field.Room.Y);
        var right = MathF.Min(x + place.Width, field.Room.X + field.Room.Width);
        var top = MathF.Min(y + place.Height, field.Room.Y + field.Room.Height);
        if (right <= left || top <= bottom)
            return false;
        var across = uv.Width / place.Width;
        var up = uv.Height / place.Height;
        uv = new(uv.X + (left - x) * across, uv.Y + (bottom - y) * up, (right - left) * across, (top - bottom) * up);
        place = new(left, bottom, right - left, top - bottom);
        return true;
    }
}
