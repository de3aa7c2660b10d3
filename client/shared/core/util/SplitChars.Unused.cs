/*
 * Keeps separators as ready-made arrays, so that splitting a text needs no new array. The arrays
 * are shared and readonly protects only the fields, so callers must not change the elements.
 */
namespace Ordovan.GameLogic.Define;

/// <summary>Not in use. The separators in configuration and message texts.</summary>
public static class SplitChars
{
    /// <summary>
    /// This is the comma, not the full stop.
    /// </summary>
    public static readonly char[] chDot = [','];
    public static readonly char[] chSemon = [';'];
    public static readonly char[] chColon = [':'];
    public static readonly char[] chLine = ['_'];
    public static readonly char[] chSplit = ['-'];
    public static readonly char[] chNum = ['#'];
    public static readonly char[] chAnd = ['|'];
    public static readonly char[] chBS = ['/'];
    public static readonly char[] chAnd2 = ['&'];
    public static readonly char[] chSpace = [' '];
    public static readonly char[] chEqual = ['='];
    public static readonly char[] chWave = ['~'];
    public static readonly char[] chEnter = ['\n'];
    public static readonly char[] chAIT = ['@'];
    /// <summary>
    /// Splitting "1,2:3" with both gives 1, 2 and 3.
    /// </summary>
    public static readonly char[] gchDotAndColon = [',', ':'];
    public static readonly char[] gchBSAndFS = ['/', '\\'];
}
