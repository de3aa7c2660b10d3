namespace Engine;

/// <summary>
/// Keeps the pictures on the graphics card within bounds. What nobody has drawn for the longest time leaves it, such as the background of
/// a window that was closed, and comes back from its file when it is drawn again.
/// </summary>
static class CardRoom
{
    /// <summary>In frames. Whoever opens a window once more finds its pictures still there.</summary>
    const int Pause = 60, Unseen = 300;

    static readonly List<WeakReference<Texture>> there = [];
    static readonly List<Texture> idle = [];
    static readonly Comparison<Texture> oldestFirst = static (a, b) => a.LastDrawn.CompareTo(b.LastDrawn);

    /// <summary>Frames that were really drawn.</summary>
    public static int Now { get; private set; }

    public static void Add(Texture picture) => there.Add(new(picture));

    public static void Step()
    {
        if (++Now % Pause != 0 || Painter.Graphics.PictureBytes <= GameLoop.Options.PictureRoom) return;
        for (var i = there.Count - 1; i >= 0; i--)
            if (!there[i].TryGetTarget(out var picture)) there.RemoveAt(i);
            else if (Now - picture.LastDrawn > Unseen) idle.Add(picture);
        idle.Sort(oldestFirst);
        foreach (var picture in idle)
        {
            if (Painter.Graphics.PictureBytes <= GameLoop.Options.PictureRoom) break;
            picture.LetGo();
            there.RemoveAll(one => one.TryGetTarget(out var other) && ReferenceEquals(other, picture));
        }
        idle.Clear();
    }

    public static void Forget() => there.Clear();
}
