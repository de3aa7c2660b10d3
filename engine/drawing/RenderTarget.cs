namespace Engine;

/// <summary>A texture that cameras draw to.</summary>
public sealed class RenderTarget : Texture
{
    static readonly List<RenderTarget> free = [];
    bool taken = true;

    RenderTarget(int width, int height)
        : base(width, height) { }

    /// <summary>
    /// Returns a target from the pool, or a new one. It can still contain the picture of its last use.
    /// </summary>
    public static RenderTarget Rent(int width, int height)
    {
        var at = free.Count - 1;
        while (at >= 0 && (free[at].Width != width || free[at].Height != height))
            at--;
        if (at < 0)
            return new(Math.Max(1, width), Math.Max(1, height));
        var target = free[at];
        free.RemoveAt(at);
        target.taken = true;
        return target;
    }

    public void Return()
    {
        if (!taken)
            return;
        taken = false;
        free.Add(this);
    }

    /// <summary>Copies the picture into a texture of any size that code can read.</summary>
    public void ReadInto(Texture t)
    {
        if (t.Width == Width && t.Height == Height)
        {
            t.SetAll(Pixels());
            t.Apply();
            return;
        }
        var fitting = Rent(t.Width, t.Height);
        Draw.Copy(this, fitting);
        fitting.ReadInto(t);
        fitting.Return();
    }

    private protected override Color32[] Pixels() => ReadBack();

    /// <summary>
    /// Destroys surplus targets in the pool. After the window has been resized, those of the old size are never used
    /// again.
    /// </summary>
    internal static void Trim()
    {
        const int kept = 8;
        while (free.Count > kept)
        {
            DestroyNow(free[0]);
            free.RemoveAt(0);
        }
    }

    internal static void ForgetAll() => free.Clear();
}
