using System.Globalization;
using System.Text;
using HarfBuzzSharp;

namespace Engine;

/// <summary>
/// The conversion of text to glyphs. The results are cached, because panels show the same texts again and again.
/// </summary>
static class Shaper
{
    const int MaxCachedTexts = 2000;
    const float TabWidth = 2;

    /// <summary>A text in a certain look, as the key of its cached glyphs.</summary>
    readonly struct Key(string text, Font font, TextFace face, bool rich) : IEquatable<Key>
    {
        readonly string text = text;
        readonly Font font = font;
        readonly int look = (int)face * 2 + (rich ? 1 : 0);

        public bool Equals(Key other) => look == other.look && ReferenceEquals(font, other.font) && text == other.text;

        public override bool Equals(object? other) => other is Key key && Equals(key);

        public override int GetHashCode() => text.GetHashCode() * 31 + font.Id * 8 + look;
    }

    /// <summary>
    /// Font features that turn off localized glyphs. Otherwise the title font would draw Persian digits as Arabic ones,
    /// whatever the language.
    /// </summary>
    static readonly Feature[] withoutLocalForms = [Feature.Parse("-locl")];

    static Language language = new("und");

    // The cache has two generations. When the young one is full it becomes the old one, and texts that were not used
    // since are dropped.
    static HashMap<Key, ShapedText> young = new();
    static HashMap<Key, ShapedText> old = new();

    static readonly HarfBuzzSharp.Buffer buffer = new();
    static readonly ReusableList<Cluster> clusters = new();
    static readonly ReusableList<Glyph> glyphs = new();

    public static void Forget()
    {
        (young, old) = (new(), new());
        language = new Language(Fonts.Language == "" ? "und" : Fonts.Language);
    }

    public static ShapedText Shape(string text, Font font, TextFace face, bool rich)
    {
        var key = new Key(text, font, face, rich);
        if (young.Find(key, out var shaped))
            return shaped;
        if (!old.Find(key, out shaped))
            shaped = CreateShapedText(text, font, face, rich);
        if (young.Count >= MaxCachedTexts / 2)
            (young, old) = (new(), young);
        young.Add(key, shaped);
        return shaped;
    }

    static ShapedText CreateShapedText(string text, Font font, TextFace face, bool rich)
    {
        Mark[]? marks = null;
        var plain = PlainText.Unescape(rich ? Markup.Read(text, out marks) : text);
        var drawnText = Digits.Localize(plain);
        clusters.Clear();
        glyphs.Clear();
        for (var start = 0; start < plain.Length; )
        {
            var end = plain.IndexOf('\n', start);
            if (end < 0)
                end = plain.Length;
            AddParagraph(drawnText, start, end, font, face, marks);
            if (end < plain.Length)
                clusters.Add(
                    new Cluster
                    {
                        Start = end,
                        Length = 1,
                        Kind = ClusterKind.NewLine,
                    }
                );
            start = end + 1;
        }
        return new ShapedText
        {
            Source = text,
            Plain = plain,
            Marks = marks,
            HasPhrases = MarkPhrases(plain),
            Clusters = clusters.All.ToArray(),
            Glyphs = glyphs.All.ToArray(),
        };
    }

    /// <summary>Rates the places for line breaks if the text is Japanese. Returns whether it is.</summary>
    static bool MarkPhrases(string plain)
    {
        if (!LineBreaks.IsJapanese(plain))
            return false;
        foreach (ref var cluster in clusters.All)
            if (cluster.LineMayEnd)
                cluster.LineEnd = LineBreaks.QualityAt(plain, cluster.Start + cluster.Length);
        return true;
    }

    /// <summary>The values that must be equal for two characters to be shaped together.</summary>
    record struct Run(Font Font, Script Script, TextFace Face, bool Bold, float Size, byte Level, ClusterKind Kind);

    /// <summary>
    /// Adds the clusters of a paragraph. It is split into runs, because only characters of the same font, script and
    /// direction can be shaped together.
    /// </summary>
    static void AddParagraph(string plain, int start, int end, Font font, TextFace face, Mark[]? marks)
    {
        var levels = new byte[end - start];
        var toLeft = Bidi.SetLevels(plain.AsSpan(start, end - start), levels, (face & TextFace.Typed) != 0);
        var firstCluster = clusters.Count;
        Run run = default;
        var runStart = start;
        for (var i = start; i < end; )
        {
            Rune.DecodeFromUtf16(plain.AsSpan(i, end - i), out var rune, out var length);
            var mark = marks == null ? default : marks[i];
            var next = new Run
            {
                Face = face | mark.Face,
                Size = mark.Size,
                Level = levels[i - start],
                Kind = GetKind(rune, mark),
            };
            var continuesRun = i > runStart && next.Face == run.Face;
            var faceFont = GetFaceFont(font, next.Face);
            next.Font =
                continuesRun && (JoinsAnyFont(rune, plain[i - 1]) || FillsSquare(rune, plain[i - 1], run.Font))
                    ? run.Font
                    : faceFont.FontFor(rune.Value);
            next.Bold = (next.Face & TextFace.Bold) != 0 || faceFont.File is { IsBold: true };
            next.Script = ScriptOf(rune, continuesRun ? run.Script : Script.Common);
            if (continuesRun && run.Script == Script.Common)
                run.Script = next.Script;
            if (i > runStart && (next != run || next.Kind != ClusterKind.Letters))
            {
                AddRun(plain, runStart, i, run, marks);
                runStart = i;
            }
            run = next;
            i += length;
        }
        if (end > runStart)
            AddRun(plain, runStart, end, run, marks);

        foreach (ref var cluster in clusters.All[firstCluster..])
        {
            cluster.ParagraphToLeft = toLeft;
            cluster.LineMayEnd = LineBreaks.CanBreakAt(plain, cluster.Start + cluster.Length);
        }
    }

    static ClusterKind GetKind(Rune rune, Mark mark)
    {
        if (mark.PlaceholderWidth > 0 || PictureLetters.Is(rune.Value))
            return ClusterKind.Placeholder;
        return rune.Value == '\t' || Rune.IsControl(rune) ? ClusterKind.Space : ClusterKind.Letters;
    }

    static Font GetFaceFont(Font font, TextFace face) =>
        (face & TextFace.Bold) != 0 && font.Bold is { } bold ? bold : font;

    /// <summary>
    /// Returns whether a character is drawn with the font of the one before it. Spaces, marks and joiners are, because
    /// a word would otherwise be split where its fallback font lacks them. A space after a picture is not, so that it
    /// has its usual width.
    /// </summary>
    static bool JoinsAnyFont(Rune rune, char before) =>
        rune.Value == ' ' && char.IsLetterOrDigit(before)
        || Rune.GetUnicodeCategory(rune)
            is UnicodeCategory.NonSpacingMark
                or UnicodeCategory.EnclosingMark
                or UnicodeCategory.Format;

    /// <summary>
    /// Returns whether an ellipsis or dash is drawn with the font of the ideograph before it, to match its height and
    /// width. In Latin fonts the dots are at the bottom.
    /// </summary>
    static bool FillsSquare(Rune rune, char before, Font font) =>
        rune.Value is '…' or '—'
        && (before == rune.Value || LineBreaks.IsIdeograph(before))
        && font.File?.Has(rune.Value) != false;

    static Script ScriptOf(Rune rune, Script before)
    {
        if (rune.IsAscii)
            return Rune.IsLetter(rune) ? Script.Latin : before;
        var script = UnicodeFunctions.Default.GetScript(rune.Value);
        return script == Script.Common || script == Script.Inherited ? before : script;
    }

    static void AddRun(string plain, int start, int end, Run run, Mark[]? marks)
    {
        var firstCluster = clusters.Count;
        if (run.Kind != ClusterKind.Letters)
            AddBlank(plain, start, end, run, marks);
        else if (run.Font.File == null)
            AddPlain(plain, start, end, run);
        else
            AddGlyphs(run.Font.File, plain, start, end, run);

        foreach (ref var cluster in clusters.All[firstCluster..])
        {
            cluster.Size = run.Size;
            cluster.Level = run.Level;
            cluster.Slanted = (run.Face & TextFace.Italic) != 0;
            if (marks != null)
                cluster.Color = marks[cluster.Start].Color;
            if (cluster.Kind == ClusterKind.Letters && char.IsWhiteSpace(plain[cluster.Start]))
                cluster.Kind = ClusterKind.Space;
        }
    }

    /// <summary>Adds a run that takes space but has no glyphs, such as a placeholder.</summary>
    static void AddBlank(string plain, int start, int end, Run run, Mark[]? marks) =>
        clusters.Add(
            new Cluster
            {
                Start = start,
                Length = end - start,
                Kind = run.Kind,
                Advance = WidthOfBlank(plain[start], run.Kind, marks?[start].PlaceholderWidth ?? 0),
            }
        );

    /// <summary>Returns the width of a character without glyphs, as a factor of the text size.</summary>
    static float WidthOfBlank(char character, ClusterKind kind, float placeholderWidth)
    {
        if (kind != ClusterKind.Placeholder)
            return character == '\t' ? TabWidth : 0;
        return PictureLetters.Is(character) ? PictureLetters.Width : placeholderWidth;
    }

    /// <summary>Adds a run in <see cref="Font.Plain"/>, which has only two glyphs.</summary>
    static void AddPlain(string plain, int start, int end, Run run)
    {
        for (var i = start; i < end; )
        {
            Rune.DecodeFromUtf16(plain.AsSpan(i, end - i), out var rune, out var length);
            var isBlank =
                Rune.IsWhiteSpace(rune)
                || Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format;
            var advance = 0.5f;
            if (LineBreaks.IsIdeograph(plain[i]))
                advance = 1;
            else if (isBlank && rune.Value != ' ')
                advance = 0;
            clusters.Add(
                new Cluster
                {
                    Start = i,
                    Length = length,
                    FirstGlyph = glyphs.Count,
                    GlyphCount = isBlank ? 0 : 1,
                    Advance = advance,
                }
            );
            if (!isBlank)
                glyphs.Add(new Glyph { Font = run.Font, Id = advance == 1 ? 1 : 0 });
            i += length;
        }
    }

    static void AddGlyphs(FontFile file, string plain, int start, int end, Run run)
    {
        var toLeft = (run.Level & 1) != 0;
        buffer.ClearContents();
        buffer.AddUtf16(plain, start, end - start);
        buffer.Direction = toLeft ? Direction.RightToLeft : Direction.LeftToRight;
        buffer.Script = run.Script;
        buffer.Language = language;
        file.Shape(
            buffer,
            plain.AsSpan(start, end - start).ContainsAnyInRange('\u06F0', '\u06F9') ? withoutLocalForms : []
        );

        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        var isThickened = run.Bold && !file.IsBold;
        var firstCluster = clusters.Count;
        float pen = 0;
        for (var i = 0; i < infos.Length; i++)
        {
            var clusterStart = (int)infos[i].Cluster;
            if (clusters.Count == firstCluster || clusters[^1].Start != clusterStart)
            {
                clusters.Add(new Cluster { Start = clusterStart, FirstGlyph = glyphs.Count });
                pen = 0;
            }
            glyphs.Add(
                new Glyph
                {
                    Font = run.Font,
                    Id = (int)infos[i].Codepoint,
                    X = pen + file.ToSize(positions[i].XOffset),
                    Y = file.ToSize(positions[i].YOffset),
                    Thick = isThickened,
                }
            );
            pen += file.ToSize(positions[i].XAdvance);
            ref var cluster = ref clusters.All[^1];
            cluster.GlyphCount++;
            cluster.Advance = pen;
        }
        var addedClusters = clusters.All[firstCluster..];
        if (toLeft)
            addedClusters.Reverse();
        for (var i = 0; i < addedClusters.Length; i++)
            addedClusters[i].Length =
                (i + 1 < addedClusters.Length ? addedClusters[i + 1].Start : end) - addedClusters[i].Start;
    }
}
