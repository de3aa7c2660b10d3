namespace Engine;

/// <summary>An animation of the pictures in the widget's atlas, ordered by name. Currently not in use.</summary>
public sealed class AtlasFrames : Component
{
    readonly List<string> names = [];
    float passedFrames;
    int frameIndex;

    /// <summary>Pictures per second.</summary>
    [Saved]
    public int Rate { get; set; } = 30;

    [Saved]
    public bool Loop { get; set; } = true;

    /// <summary>The prefix of the pictures to play. All others are left out.</summary>
    [Saved]
    public string Prefix { get; set; } = "";

    /// <summary>Reads the atlas again and starts with the first picture.</summary>
    public void Rebuild()
    {
        frameIndex = 0;
        passedFrames = 0;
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
        passedFrames += Time.Delta * Rate;
        if (passedFrames < 1)
            return;
        frameIndex += (int)passedFrames;
        passedFrames -= (int)passedFrames;
        if (frameIndex >= names.Count && !Loop)
        {
            frameIndex = names.Count - 1;
            Enabled = false;
        }
        frameIndex %= names.Count;
        Show();
    }

    void Show()
    {
        if (names.Count > 0 && Owner.Get<AtlasPicture>() is { } picture)
            picture.Item = names[frameIndex];
    }
}
