using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace VexaEngine.UI.Extends;

/// <summary>A picture of an inline image. An animated image has several at the same position.</summary>
public readonly record struct ImageTextTagInfo(string name, int index, Vector2 size, Sprite sprite);

/// <summary>
/// A text with small pictures, written as "quad" tags or emoji letters, and clickable links, written as "a" tags. A
/// child with an <see cref="ImageGraphic"/> draws the pictures.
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

    /// <summary>The vertical distance by which the pictures are moved if <see cref="UseOffset"/> is set.</summary>
    [Saved]
    float y_Offset;

    [Saved]
    bool bUseOffset;
    readonly List<HrefInfo> m_HrefInfos = [];
    readonly List<ImageTextTagInfo[]> mImageMatchTable = [];
    string m_OutputText = "";
    string? parsedText;
    ImageGraphic? mImageGraphic;

    /// <summary>Sent when the player clicks on a link, with the link's name.</summary>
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
    public string VisibleText => DrawnText;

    public IReadOnlyList<HrefInfo> Links
    {
        get
        {
            ParseText();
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
            parsedText = null;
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
            var hasText = !string.IsNullOrWhiteSpace(value);
            if (alignByGeometry != hasText)
                alignByGeometry = hasText;
        }
    }

    /// <summary>The text without link tags.</summary>
    protected override string DrawnText
    {
        get
        {
            ParseText();
            return m_OutputText;
        }
    }

    public override float PreferredHeight => base.PreferredHeight + ExtraHeight;

    /// <summary>Returns the width that the text needs in a rectangle of this size.</summary>
    public float GetPreferredWithByRectSize(Vector2 rectSize) => Measure(DrawnText, rectSize).X;

    /// <summary>Returns the height that the text needs in a rectangle of this size.</summary>
    public float GetPreferredHeightByRectSize(Vector2 rectSize) => Measure(DrawnText, rectSize).Y + ExtraHeight;

    public void OnPointerClick(PointerData e)
    {
        if (!Box.ScreenToLocal(e.Position, e.PressCamera, out var point))
            return;
        point = ToMeshPoint(point);
        foreach (var link in Links)
        {
            UpdateBoxes(link);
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

    /// <summary>The inline images. Each entry has all pictures of one image.</summary>
    public IReadOnlyList<ImageTextTagInfo[]> Images
    {
        get
        {
            ParseText();
            return mImageMatchTable;
        }
    }

    /// <summary>
    /// Returns the rectangle of an inline image in this text's units. It is empty when the picture has been cut off.
    /// </summary>
    public Rect GetImageRect(in ImageTextTagInfo image)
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
        parsedText = null;
    }

    protected override void Fill(MeshBuilder mesh)
    {
        base.Fill(mesh);
        mImageGraphic?.MarkMesh();
    }

    /// <summary>Whether this is the text of an input field, which shows tags as they are typed.</summary>
    bool IsTyped => Scrolled is not null;

    /// <summary>Finds the links and pictures, unless the text is still the same.</summary>
    void ParseText()
    {
        var source = Text;
        if (ReferenceEquals(source, parsedText))
            return;
        parsedText = source;
        m_HrefInfos.Clear();
        var output = source.Replace(HardBlank, ' ');
        if (!IsTyped && output.Contains("<a href=", StringComparison.Ordinal))
            output = ExtractLinks(output);
        m_OutputText = output;
        FindImages();
    }

    string ExtractLinks(string text)
    {
        var s_TextBuilder = new StringBuilder(text.Length);
        var textStart = 0;
        foreach (Match match in LinkTags().Matches(text))
        {
            s_TextBuilder.Append(text, textStart, match.Index - textStart);
            m_HrefInfos.Add(
                new(match.Groups[1].Value, s_TextBuilder.Length, s_TextBuilder.Length + match.Groups[2].Length)
            );
            s_TextBuilder.Append(match.Groups[2].ValueSpan);
            textStart = match.Index + match.Length;
        }
        return s_TextBuilder.Append(text, textStart, text.Length - textStart).ToString();
    }

    void FindImages()
    {
        mImageMatchTable.Clear();
        if (imageAtlas is not { } atlas)
            return;
        for (var i = 0; i < m_OutputText.Length; i++)
        {
            if (!PictureLetters.Is(m_OutputText[i]))
                continue;
            var emoji = EmojiLetters.NameOf(m_OutputText[i]);
            if (atlas.GetSprite(emoji) is { } sprite)
                mImageMatchTable.Add([new(emoji, i, new(Style.Size * PictureLetters.Width), sprite)]);
        }
        if (IsTyped || !m_OutputText.Contains("<quad ", StringComparison.Ordinal))
            return;
        foreach (Match match in QuadTags().Matches(m_OutputText))
        {
            var name = match.Groups[1].Value;
            var height = ParseNumber(match.Groups[2].ValueSpan);
            var size = new Vector2(height * ParseNumber(match.Groups[3].ValueSpan), height);
            var frames = new List<ImageTextTagInfo>();
            foreach (var (spriteName, sprite) in atlas.spriteInfo)
                if (spriteName.Contains(name, StringComparison.Ordinal))
                    frames.Add(new(spriteName, match.Index, size, sprite));
            if (frames.Count > 0)
                mImageMatchTable.Add([.. frames]);
        }

        static float ParseNumber(ReadOnlySpan<char> text) =>
            float.TryParse(text.TrimEnd('%'), CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    /// <summary>Calculates the boxes of a link: one for each line, around all of its letters there.</summary>
    void UpdateBoxes(HrefInfo link)
    {
        link.boxes.Clear();
        var boxes = Boxes;
        var line = -1;
        for (var i = link.startIndex; i < Math.Min(link.endIndex, boxes.Length); i++)
        {
            var (min, max, letterLine) = boxes[i];
            if (min == max)
                continue;
            if (letterLine == line)
            {
                var last = link.boxes[^1];
                min = Vector2.Min(min, new(last.X, last.Y));
                max = Vector2.Max(max, new(last.X + last.Width, last.Y + last.Height));
                link.boxes.RemoveAt(link.boxes.Count - 1);
            }
            link.boxes.Add(new(min.X, min.Y, max.X - min.X, max.Y - min.Y));
            line = letterLine;
        }
    }

    [GeneratedRegex(@"<quad name=(.+?) size=(\d*\.?\d+%?) width=(\d*\.?\d+%?) />")]
    private static partial Regex QuadTags();

    [GeneratedRegex(@"<a href=([^>\n\s]+)>(.*?)(</a>)")]
    private static partial Regex LinkTags();
}
