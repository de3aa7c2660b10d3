namespace Ordovan.Core.UI;

/// <summary>
/// The sorting orders of panels. In the four bands with a counter, each panel lies above those shown earlier. A counter
/// restarts when its band is empty or the scene changes. Otherwise it would grow into the next band during a long
/// session, and plain windows would cover questions.
/// </summary>
public sealed class DepthBands
{
    /// <summary>The start of each band. The last entry is only the end of the band before it.</summary>
    static readonly int[] bands =
    [
        Depth.Deep_Low,
        Depth.Deep_Middle,
        Depth.Deep_High,
        Depth.Deep_Higher,
        Depth.Deep_Highest,
    ];

    readonly short[] counters = new short[bands.Length - 1];

    /// <summary>
    /// Returns the next sorting order of a band, or null when <paramref name="band"/> is not one of the four with a
    /// counter.
    /// </summary>
    public int? Next(int band, int childDeep)
    {
        var at = GetBandIndex(band);
        if (at < 0)
            return null;
        var deep = (short)(counters[at] + 2);
        counters[at] = (short)(deep + childDeep);
        return band + deep;
    }

    public void Reset() => Array.Clear(counters);

    public void Reset(int band)
    {
        if (GetBandIndex(band) is >= 0 and var at)
            counters[at] = 0;
    }

    public static bool Contains(int band, int deep) =>
        GetBandIndex(band) is >= 0 and var at && deep >= band && deep < bands[at + 1];

    static int GetBandIndex(int band) => Array.IndexOf(bands, band, 0, bands.Length - 1);
}
