namespace Ordovan.Core.UI;

/// <summary>
/// The first sorting order of each band of windows. Sorting orders have 16 bits, and the bands use the whole range.
/// </summary>
public static class Depth
{
    /// <summary>Not in use: the band below all others.</summary>
    public const short Deep_Lowest2 = -32768;
    public const short Deep_Lowest = -30768;
    public const short Deep_Low = -12768;
    public const short Deep_Middle = 0;
    public const short Deep_High = 22767;
    public const short Deep_Higher = 27767;
    public const short Deep_Highest = 29767;

    /// <summary>The sorting order of the guide, which lies above all ordinary windows.</summary>
    public const short Deep_Guide = 32766;

    /// <summary>The sorting order of the panels that ask whether to quit the game. They lie above the guide.</summary>
    public const short Deep_Exit = 32767;
}
