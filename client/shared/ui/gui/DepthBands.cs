namespace Ordovan.Core.UI;

/// <summary>
/// Hands out sorting orders. In the four counted bands each panel lies above those shown before it. A counter starts anew when its band
/// is empty or the scene is left: else a long evening in one scene would bring plain windows above questions.
/// </summary>
public sealed class DepthBands
{
    /// <summary>Where each begins; the last one only ends the one before.</summary>
    static readonly int[] bands = [Depth.Deep_Low, Depth.Deep_Middle, Depth.Deep_High, Depth.Deep_Higher, Depth.Deep_Highest];

    readonly short[] counters = new short[bands.Length - 1];

    /// <summary>The next order of the band; bands without a counter and other values answer null.</summary>
    public int? Next(int band, int childDeep)
    {
        var at = Place(band);
        if (at < 0) return null;
        var deep = (short)(counters[at] + 2);
        counters[at] = (short)(deep + childDeep);
        return band + deep;
    }

    public void Reset() => Array.Clear(counters);
    public void Reset(int band) { if (Place(band) is >= 0 and var at) counters[at] = 0; }

    public static bool Holds(int band, int deep) => Place(band) is >= 0 and var at && deep >= band && deep < bands[at + 1];

    static int Place(int band) => Array.IndexOf(bands, band, 0, bands.Length - 1);
}
