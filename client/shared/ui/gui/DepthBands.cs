namespace Ordovan.Core.UI;

/// <summary>
/// Hands out sorting orders. In the four counted bands each panel lies above those shown before it; the counters start
/// anew when a scene is left.
/// </summary>
public sealed class DepthBands
{
    short deepHigher, deepHigh, deepMiddle, deepLow;

    /// <summary>The next order of the band; bands without a counter and other values answer null.</summary>
    public int? Next(int band, int childDeep) => band switch
    {
        Depth.Deep_Low => Take(ref deepLow, band, childDeep),
        Depth.Deep_Middle => Take(ref deepMiddle, band, childDeep),
        Depth.Deep_High => Take(ref deepHigh, band, childDeep),
        Depth.Deep_Higher => Take(ref deepHigher, band, childDeep),
        _ => null,
    };

    public void Reset() => deepHigher = deepHigh = deepMiddle = deepLow = 0;

    static int Take(ref short counter, int band, int childDeep)
    {
        var deep = (short)(counter + 2);
        counter = (short)(deep + childDeep);
        return band + deep;
    }
}
