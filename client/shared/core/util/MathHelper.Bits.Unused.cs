namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public static partial class MathHelper
{
    public static void SplitShort(
        ulong uCode,
        out short sCodeA,
        out short sCodeB,
        out short sCodeC,
        out short sCodeD
    ) =>
        (sCodeA, sCodeB, sCodeC, sCodeD) = (
            (short)(uCode >> 48),
            (short)(uCode >> 32),
            (short)(uCode >> 16),
            (short)uCode
        );
}
