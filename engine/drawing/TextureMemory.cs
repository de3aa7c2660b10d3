namespace Engine;

/// <summary>
/// The limit for the memory that pictures take on the graphics card. The ones that were not drawn for the longest time
/// are removed, such as the background of a closed window. They are loaded again from their file when they are next
/// drawn.
/// </summary>
static class TextureMemory
{
    /// <summary>The time between two checks, in frames.</summary>
    const int CheckInterval = 60;

    /// <summary>
    /// How long a picture must be unused to be removed. A window that is soon reopened still has its pictures.
    /// </summary>
    const int MaxUnusedFrames = 300;

    static readonly List<WeakReference<Texture>> loadedPictures = [];
    static readonly List<Texture> idle = [];
    static readonly Comparison<Texture> oldestFirst = static (a, b) => a.LastDrawn.CompareTo(b.LastDrawn);

    /// <summary>The number of frames that were really drawn.</summary>
    public static int Now { get; private set; }

    public static void Add(Texture picture) => loadedPictures.Add(new(picture));

    public static void Step()
    {
        if (++Now % CheckInterval != 0 || Painter.Graphics.TextureBytes <= GameLoop.Options.MaxPictureBytes)
            return;
        for (var i = loadedPictures.Count - 1; i >= 0; i--)
            if (!loadedPictures[i].TryGetTarget(out var picture))
                loadedPictures.RemoveAt(i);
            else if (Now - picture.LastDrawn > MaxUnusedFrames)
                idle.Add(picture);
        idle.Sort(oldestFirst);
        foreach (var picture in idle)
        {
            if (Painter.Graphics.TextureBytes <= GameLoop.Options.MaxPictureBytes)
                break;
            picture.TryEvict();
            loadedPictures.RemoveAll(reference =>
                reference.TryGetTarget(out var other) && ReferenceEquals(other, picture)
            );
        }
        idle.Clear();
    }

    public static void Forget() => loadedPictures.Clear();
}
