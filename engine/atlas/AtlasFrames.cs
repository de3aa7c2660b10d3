namespace Engine;

/// <summary>An animation of the pictures in the widget's atlas, ordered by name. Currently not in use.</summary>
public sealed class AtlasFrames : Component
{
    readonly List<string> names = [];
    float passed;
    int shown;

    /// <summary>Pictures per second.</summary>
    [Saved]
    public int Rate { get; set; } = 30;

    [Saved]
    public bool Loop { get; set; } = true;

    /// <summary>Only pictures whose names begin with this prefix are played.</summary>
    [Saved]
    public string Prefix { get; set; } = "";

    /// <summary>Reads the atlas again and starts with the first picture.</summary>
    public void Rebuild()
    {
        shown = 0;
        passed = 0;
        names.Clear();
        if (Owner.Get<AtlasPicture>()?.Atlas is not { } atlas)
            return;
        foreach (var item in atlas.Items)
            if (item.Name.StartsWith(Prefix, StringComparison.Ordinal))
                names.Add(item.Name);
        names.Sort(StringComparer.Ordinal);
        Show();
    }

    protected internal override void WhenStarted()
    {
        if (names.Count == 0)
            Rebuild();
    }

    protected internal override void WhenFrame()
    {
        if (names.Count < 2 || Rate <= 0)
            return;
        passed += Time.Delta * Rate;
        if (passed < 1)
            return;
        shown += (int)passed;
        passed -= (int)passed;
        if (shown >= names.Count && !Loop)
        {
            shown = names.Count - 1;
            Enabled = false;
        }
        shown %= names.Count;
        Show();
    }

    void Show()
    {
        if (names.Count > 0 && Owner.Get<AtlasPicture>() is { } picture)
            picture.Item = names[shown];
    }
}
