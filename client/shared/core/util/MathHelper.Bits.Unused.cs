namespace Ordovan.Core.Helpers;

// Members that nothing calls yet: several small numbers packed into one. The first number is in the highest bits.
public static partial class MathHelper
{
    /// <summary>Joins four bytes into one number. The first one becomes the highest.</summary>
    public static uint SpellInt(sbyte byteA, sbyte byteB, sbyte byteC, sbyte byteD) =>
        (uint)(byte)byteA << 24 | (uint)(byte)byteB << 16 | (uint)(byte)byteC << 8 | (byte)byteD;

    /// <summary>Joins the upper and the lower 16 bits into one number.</summary>
    public static uint SpellInt(short sHighCode, short sLowCode) => (uint)(ushort)sHighCode << 16 | (ushort)sLowCode;

    /// <summary>Splits a number into its four bytes, starting with the highest.</summary>
    public static void SplitByte(uint uCode, out sbyte sCodeA, out sbyte sCodeB, out sbyte sCodeC, out sbyte sCodeD)
    {
        sCodeA = (sbyte)(uCode >> 24);
        sCodeB = (sbyte)(uCode >> 16);
        sCodeC = (sbyte)(uCode >> 8);
        sCodeD = (sbyte)uCode;
    }

    /// <summary>Splits a number into its upper and lower 16 bits.</summary>
    public static void SplitShort(uint uCode, out short sHighCode, out short sLowCode)
    {
        sHighCode = (short)(uCode >> 16);
        sLowCode = (short)uCode;
    }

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
