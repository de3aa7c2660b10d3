using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>A value in a layout line, and where it was written.</summary>
public readonly record struct LayoutWord(string File, int Line, string Key, string Value);

/// <summary>An object of a layout as it was written. Values of its styles apply where it has none of its own.</summary>
public sealed class LayoutNode
{
    readonly Dictionary<string, LayoutWord> values = new(4);

    /// <summary>
    /// The object's own values, without those of its styles. Needed only while the file is being read.
    /// </summary>
    LayoutNode? ownValues;

    public string Name = "";
    public List<LayoutNode> Children = [];

    /// <summary>
    /// The corner, edge or middle of the parent that the object is attached to (tl t tr l c r bl b br), or null if none
    /// was written.
    /// </summary>
    public string? Pin { get; private set; }

    /// <summary>The distance inwards from the pin. Along a stretched axis it is the inset at the left or top.</summary>
    public Vector2 Offset { get; private set; }

    /// <summary>Along a stretched axis, the inset at the right or bottom.</summary>
    public Vector2 FarOffset { get; private set; }

    /// <summary>The size in this direction, or null if no number was written.</summary>
    public float? Width { get; private set; }

    /// <inheritdoc cref="Width"/>
    public float? Height { get; private set; }

    public bool StretchWidth { get; private set; }
    public bool StretchHeight { get; private set; }

    /// <summary>
    /// Whether the object has a position of its own, so that the layout group of its parent ignores it.
    /// </summary>
    public bool HasOwnPlace { get; private set; }

    /// <summary>Additional components that were added by "+", each with its own values.</summary>
    public List<LayoutNode> Extras = [];

    public string File { get; internal set; } = "";
    public int Line { get; internal set; }

    public string? this[string key]
    {
        get
        {
            if (!values.TryGetValue(key, out var word))
                return null;
            Used?.Add(word);
            return word.Value;
        }
        internal set
        {
            if (value == null)
                values.Remove(key);
            else
                values[key] = new(File, Line, key, value);
        }
    }

    public IEnumerable<string> Keys => values.Keys;

    /// <summary>If set, collects all words that are read, to find the unused ones.</summary>
    internal static HashSet<LayoutWord>? Used { get; set; }

    /// <summary>
    /// The words of "kind=", in the order in which they were written. An object with only a picture is an image.
    /// </summary>
    public string[] Kinds => this["kind"]?.Split('+') ?? (this["art"] is null ? ["node"] : ["image"]);

    public bool Flag(string key) => this[key] is { } v && v != "0";

    public int Integer(string key, int fallback = 0) => (int)Number(key, fallback);

    public float Number(string key, float fallback = 0)
    {
        if (this[key] is not { } v)
            return fallback;
        return float.TryParse(v, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Fault($"{key}={v} is no number");
    }

    /// <summary>Reads two numbers written as "12x4" or "12,4". A single number counts for both.</summary>
    public Vector2 Pair(string key, Vector2 fallback = default)
    {
        if (this[key] is not { } v)
            return fallback;
        var parts = v.Split('x', ',');
        if (
            parts.Length <= 2
            && float.TryParse(parts[0], CultureInfo.InvariantCulture, out var x)
            && float.TryParse(parts[^1], CultureInfo.InvariantCulture, out var y)
        )
            return new(x, y);
        throw Fault($"{key}={v} is no pair of numbers");
    }

    public LayoutException Fault(string description) => new(File, Line, description);

    /// <summary>Returns the node at a path such as "Top/Close". An empty path is the node itself.</summary>
    public LayoutNode? Find(string path)
    {
        var node = this;
        if (path.Length > 0)
            foreach (var name in path.Split('/'))
                if ((node = node.Children.Find(c => c.Name == name)) == null)
                    return null;
        return node;
    }

    /// <summary>Returns the number of objects that are built from this node.</summary>
    /// <param name="levelsBelow">How many levels of objects there can be below this one.</param>
    internal int CountObjects(int levelsBelow) =>
        levelsBelow >= 0
            ? 1 + Children.Sum(child => child.CountObjects(levelsBelow - 1))
            : throw Fault("too many objects inside each other");

    /// <summary>Returns whether an object built from this node has a component of this type.</summary>
    public bool Has(Type part) => LayoutKinds.HasPart(this, part);

    /// <summary>
    /// Applies a finished line. Its own words take precedence over everything else. Words of earlier lines take
    /// precedence over the styles of this one.
    /// </summary>
    internal void ApplyLine(LayoutNode words)
    {
        ApplyOwn();
        Apply(words);
        (ownValues ??= new()).Apply(words);
    }

    void ApplyOwn()
    {
        if (ownValues is not null)
            Apply(ownValues);
        foreach (var child in Children)
            child.ApplyOwn();
    }

    /// <summary>Removes the data that was needed only for reading the file.</summary>
    internal void DropOwnValues()
    {
        ownValues = null;
        foreach (var child in Children)
            child.DropOwnValues();
    }

    /// <summary>Returns all values of the object and of everything below it.</summary>
    internal IEnumerable<LayoutWord> AllWords() =>
        values.Values.Concat(Extras.Concat(Children).SelectMany(static node => node.AllWords()));

    internal void Place(string pin)
    {
        Pin = pin;
        HasOwnPlace = true;
    }

    internal void Place(Vector2 offset, Vector2 farOffset)
    {
        Offset = offset;
        FarOffset = farOffset;
        HasOwnPlace = true;
    }

    /// <param name="width">The width, or null to stretch with the parent.</param>
    internal void SetWidth(float? width)
    {
        Width = width;
        StretchWidth = width == null;
    }

    /// <param name="height">The height, or null to stretch with the parent.</param>
    internal void SetHeight(float? height)
    {
        Height = height;
        StretchHeight = height == null;
    }

    /// <summary>
    /// Applies the values of another node on top of this one: a style, or a line that refines an existing child.
    /// </summary>
    internal void Apply(LayoutNode other)
    {
        if (other.Pin != null)
            Pin = other.Pin;
        if (other.HasOwnPlace)
            Place(other.Offset, other.FarOffset);
        if (other.Width != null || other.StretchWidth)
            SetWidth(other.Width);
        if (other.Height != null || other.StretchHeight)
            SetHeight(other.Height);
        foreach (var (key, value) in other.values)
            values[key] = value;
        foreach (var extra in other.Extras)
        {
            Extras.RemoveAll(e => e.Name == extra.Name);
            Extras.Add(extra);
        }
        foreach (var child in other.Children)
            if (Children.Find(c => c.Name == child.Name) is { } existing)
                existing.Apply(child);
            else
                Children.Add(child.Copy());
    }

    /// <summary>Returns whether objects built from the two nodes look the same, apart from their children.</summary>
    internal bool LooksLike(LayoutNode other) =>
        (Pin, Offset, FarOffset, Width, Height, StretchWidth, StretchHeight, HasOwnPlace)
            == (
                other.Pin,
                other.Offset,
                other.FarOffset,
                other.Width,
                other.Height,
                other.StretchWidth,
                other.StretchHeight,
                other.HasOwnPlace
            )
        && values.Count == other.values.Count
        && values.All(v => other.values.TryGetValue(v.Key, out var word) && word.Value == v.Value.Value)
        && Extras.Count == other.Extras.Count
        && Extras.Zip(other.Extras).All(e => e.First.Name == e.Second.Name && e.First.LooksLike(e.Second));

    internal LayoutNode Copy()
    {
        var copy = new LayoutNode
        {
            Name = Name,
            File = File,
            Line = Line,
        };
        copy.Apply(this);
        return copy;
    }
}
