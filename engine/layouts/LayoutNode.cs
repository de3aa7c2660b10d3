using System.Globalization;
using System.Numerics;
namespace Engine;

/// <summary>A layout file that cannot be read: says the file, the line and what is wrong there.</summary>
public sealed class LayoutException(string file, int line, string what) : Exception($"{file}:{line}: {what}")
{
    public string File { get; } = file;
    public int Line { get; } = line;
    public string What { get; } = what;
}

/// <summary>A value of a layout line, and where it was written.</summary>
public readonly record struct LayoutWord(string File, int Line, string Key, string Value);

/// <summary>One object of a layout as it was written, with the values of its styles below its own.</summary>
public sealed class LayoutNode
{
    readonly Dictionary<string, LayoutWord> values = new(4);
    /// <summary>While its file is read: what the lines so far said about it themselves, without their styles.</summary>
    LayoutNode? own;

    public string Name = "";
    public List<LayoutNode> Children = [];

    /// <summary>Corner, edge or middle of the parent that the object hangs on (tl t tr l c r bl b br); null when none was written.</summary>
    public string? Pin { get; private set; }
    /// <summary>Distance inward from the pin; the inset on both sides along a stretched axis.</summary>
    public Vector2 Offset { get; private set; }
    /// <summary>Inset on the far side, right and bottom, where it is another one.</summary>
    public Vector2 FarOffset { get; private set; }
    /// <summary>Null: not written.</summary>
    public float? Width { get; private set; }
    /// <inheritdoc cref="Width"/>
    public float? Height { get; private set; }
    public bool StretchWidth { get; private set; }
    public bool StretchHeight { get; private set; }
    /// <summary>The object has a place of its own, so its parent's layout group leaves it alone.</summary>
    public bool Placed { get; private set; }

    /// <summary>Components that only the layout sets up, each with its own values.</summary>
    public List<LayoutNode> Extras = [];

    public string File { get; internal set; } = "";
    public int Line { get; internal set; }

    public string? this[string key]
    {
        get
        {
            if (!values.TryGetValue(key, out var word)) return null;
            Used?.Add(word);
            return word.Value;
        }
        internal set { if (value == null) values.Remove(key); else values[key] = new(File, Line, key, value); }
    }

    public IEnumerable<string> Keys => values.Keys;

    /// <summary>While there is one, it gathers the words that somebody asks for.</summary>
    internal static HashSet<LayoutWord>? Used { get; set; }

    /// <summary>The words of "kind=", in the order they were written. What only names a picture is an image.</summary>
    public string[] Kinds => this["kind"]?.Split('+') ?? (this["art"] is null ? ["node"] : ["image"]);

    public bool Flag(string key) => this[key] is { } v && v != "0";
    public int Whole(string key, int fallback = 0) => (int)Number(key, fallback);

    public float Number(string key, float fallback = 0)
    {
        if (this[key] is not { } v) return fallback;
        return float.TryParse(v, CultureInfo.InvariantCulture, out var number) ? number : throw Fault($"{key}={v} is no number");
    }

    /// <summary>Two numbers written as "12x4" or "12,4"; a single one stands for both.</summary>
    public Vector2 Pair(string key, Vector2 fallback = default)
    {
        if (this[key] is not { } v) return fallback;
        var parts = v.Split('x', ',');
        if (parts.Length <= 2 && float.TryParse(parts[0], CultureInfo.InvariantCulture, out var x)
            && float.TryParse(parts[^1], CultureInfo.InvariantCulture, out var y))
            return new(x, y);
        throw Fault($"{key}={v} is no pair of numbers");
    }

    public LayoutException Fault(string what) => new(File, Line, what);

    /// <summary>The child at a path such as "Top/Close"; the node itself for an empty path.</summary>
    public LayoutNode? Find(string path)
    {
        var node = this;
        if (path.Length > 0)
            foreach (var name in path.Split('/'))
                if ((node = node.Children.Find(c => c.Name == name)) == null) return null;
        return node;
    }

    /// <summary>Whether an object built from this node carries such a component.</summary>
    public bool Has(Type part) => LayoutKinds.Gives(this, part);

    /// <summary>A line ends. Its words hold over everything; those of earlier lines hold over the styles that it brought.</summary>
    internal void TakeLine(LayoutNode words)
    {
        TakeOwn();
        Take(words);
        (own ??= new()).Take(words);
    }

    void TakeOwn()
    {
        if (own is not null) Take(own);
        foreach (var child in Children) child.TakeOwn();
    }

    /// <summary>The file is read.</summary>
    internal void Settle()
    {
        own = null;
        foreach (var child in Children) child.Settle();
    }

    /// <summary>All values of the object and of what lies below it.</summary>
    internal IEnumerable<LayoutWord> AllWords() => values.Values.Concat(Extras.Concat(Children).SelectMany(static node => node.AllWords()));

    internal void Place(string pin) { Pin = pin; Placed = true; }
    internal void Place(Vector2 offset, Vector2 far) { (Offset, FarOffset) = (offset, far); Placed = true; }
    internal void SizeWidth(float? width) { Width = width; StretchWidth = width == null; }
    internal void SizeHeight(float? height) { Height = height; StretchHeight = height == null; }

    /// <summary>Lays what another node states over this one: a style, or a line that refines an existing child.</summary>
    internal void Take(LayoutNode other)
    {
        if (other.Pin != null) Pin = other.Pin;
        if (other.Placed) Place(other.Offset, other.FarOffset);
        if (other.Width != null || other.StretchWidth) SizeWidth(other.Width);
        if (other.Height != null || other.StretchHeight) SizeHeight(other.Height);
        foreach (var (key, value) in other.values) values[key] = value;
        foreach (var extra in other.Extras)
        {
            Extras.RemoveAll(e => e.Name == extra.Name);
            Extras.Add(extra);
        }
        foreach (var child in other.Children)
            if (Children.Find(c => c.Name == child.Name) is { } own) own.Take(child);
            else Children.Add(child.Copy());
    }

    /// <summary>Whether an object built from either looks the same, children aside.</summary>
    internal bool SaysTheSame(LayoutNode other) =>
        (Pin, Offset, FarOffset, Width, Height, StretchWidth, StretchHeight, Placed) == (other.Pin, other.Offset, other.FarOffset, other.Width, other.Height,
            other.StretchWidth, other.StretchHeight, other.Placed)
        && values.Count == other.values.Count && values.All(v => other.values.TryGetValue(v.Key, out var word) && word.Value == v.Value.Value)
        && Extras.Count == other.Extras.Count && Extras.Zip(other.Extras).All(e => e.First.Name == e.Second.Name && e.First.SaysTheSame(e.Second));

    internal LayoutNode Copy()
    {
        var copy = new LayoutNode { Name = Name, File = File, Line = Line };
        copy.Take(this);
        return copy;
    }
}
