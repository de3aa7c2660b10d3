namespace Ordovan.Core.UI;

/// <summary>
/// The sorting orders of panels. They are divided into bands. In four of these, each panel gets a higher number than
/// those shown earlier, so that it lies above them. The numbers restart when the band is empty or the scene changes.
/// Otherwise they would reach the next band during a long session, and plain windows would cover questions.
/// </summary>
public sealed class DepthBands
{
    /// <summary>
    /// The first number of each of the four bands. The last entry is only the end of the band before it.
    /// </summary>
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
    /// Returns the next sorting order of a band, or null if <paramref name="band"/> isn't <see cref="Depth.Deep_Low"/>,
    /// <see cref="Depth.Deep_Middle"/>, <see cref="Depth.Deep_High"/> or <see cref="Depth.Deep_Higher"/>.
    /// </summary>
    /// <param name="childDeep">The number of sorting orders that the panel's content needs above the panel.</param>
    public int? Next(int band, int childDeep)
    {
        var index = GetBandIndex(band);
        if (index < 0)
            return null;
        var next = (short)(counters[index] + 2);
        counters[index] = (short)(next + childDeep);
        return band + next;
    }

    public void Reset() => Array.Clear(counters);

    /// <summary>Restarts the sorting orders of one band.</summary>
    /// <param name="band">The constant of the band in <see cref="Depth"/>. Others are ignored.</param>
    public void Reset(int band)
    {
        var index = GetBandIndex(band);
        if (index >= 0)
            counters[index] = 0;
    }

    /// <summary>
    /// Returns whether a sorting order belongs to this band. Always false for bands that <see cref="Next"/> doesn't
    /// know.
    /// </summary>
    public static bool Contains(int band, int deep)
    {
        var index = GetBandIndex(band);
        return index >= 0 && deep >= band && deep < bands[index + 1];
    }

    static int GetBandIndex(int band) => Array.IndexOf(bands, band, 0, bands.Length - 1);
}
