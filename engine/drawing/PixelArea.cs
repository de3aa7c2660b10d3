namespace Engine;

/// <summary>A rectangle of a texture whose pixels have changed.</summary>
readonly record struct PixelArea(int X, int Y, int Width, int Height)
{
    /// <summary>The maximum number of separate areas. Further ones are merged with others.</summary>
    const int MaxAreas = 32;

    int Size => Width * Height;

    /// <summary>
    /// Notes a changed area, and merges it with a near one. Distant areas stay separate, because everything between
    /// them would be uploaded too.
    /// </summary>
    public static void AddTo(ReusableList<PixelArea> areas, PixelArea area)
    {
        if (area.Size == 0)
            return;
        foreach (ref var existing in areas.All)
        {
            var merged = existing.With(area);
            if (areas.Count < MaxAreas && merged.Size > 2 * (existing.Size + area.Size))
                continue;
            existing = merged;
            return;
        }
        areas.Add(area);
    }

    PixelArea With(PixelArea other)
    {
        var left = Math.Min(X, other.X);
        var bottom = Math.Min(Y, other.Y);
        return new(
            left,
            bottom,
            Math.Max(X + Width, other.X + other.Width) - left,
            Math.Max(Y + Height, other.Y + other.Height) - bottom
        );
    }
}
