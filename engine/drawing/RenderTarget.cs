namespace Engine;

/// <summary>A texture that cameras draw to.</summary>
public sealed class RenderTarget : Texture
{
    static readonly List<RenderTarget> pool = [];
    bool isRented = true;

    RenderTarget(int width, int height)
        : base(width, height) { }

    /// <summary>
    /// Returns a target from the pool, or a new one. It can still contain the picture of its last use.
    /// </summary>
    public static RenderTarget Rent(int width, int height)
    {
        var index = pool.Count - 1;
        while (index >= 0 && (pool[index].Width != width || pool[index].Height != height))
            index--;
        if (index < 0)
            return new(Math.Max(1, width), Math.Max(1, height));
        var target = pool[index];
        pool.RemoveAt(index);
        target.isRented = true;
        return target;
    }

    public void Return()
    {
        if (!isRented)
            return;
        isRented = false;
        pool.Add(this);
    }

    /// <summary>Copies the picture into a texture of any size that code can read.</summary>
    public void ReadInto(Texture texture)
    {
        if (texture.Width == Width && texture.Height == Height)
        {
            texture.SetAll(Pixels());
            texture.Apply();
            return;
        }
        var resized = Rent(texture.Width, texture.Height);
        Draw.Copy(this, resized);
        resized.ReadInto(texture);
        resized.Return();
    }

    private protected override Color32[] Pixels() => ReadBack();

    /// <summary>
    /// Destroys surplus targets in the pool. After the window has been resized, those of the old size are never used
    /// again.
    /// </summary>
    internal static void Trim()
    {
        const int maxPooled = 8;
        while (pool.Count > maxPooled)
        {
            DestroyNow(pool[0]);
            pool.RemoveAt(0);
        }
    }

    internal static void ForgetAll() => pool.Clear();
}
