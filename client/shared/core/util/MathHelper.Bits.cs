/*
 * Packs signed bytes or shorts into one uint with SpellInt, and takes them apart in the same order
 * with SplitByte and SplitShort.
 */
namespace Ordovan.Core.Helpers;

// Several small numbers packed into one. The first number is in the highest bits.
public static partial class MathHelper
{
    /// <summary>
    /// The cast to byte prevents sign extension, which would set all the higher bits: (1, 2, 3, -1)
    /// gives 0x010203FF and not 0xFFFFFFFF.
    /// </summary>
    public static uint SpellInt(sbyte byteA, sbyte byteB, sbyte byteC, sbyte byteD) =>
        (uint)(byte)byteA << 24 | (uint)(byte)byteB << 16 | (uint)(byte)byteC << 8 | (byte)byteD;

    public static uint SpellInt(short sHighCode, short sLowCode) => (uint)(ushort)sHighCode << 16 | (ushort)sLowCode;

    public static void SplitByte(uint uCode, out sbyte sCodeA, out sbyte sCodeB, out sbyte sCodeC, out sbyte sCodeD)
    {
        sCodeA = (sbyte)(uCode >> 24);
        sCodeB = (sbyte)(uCode >> 16);
        sCodeC = (sbyte)(uCode >> 8);
        sCodeD = (sbyte)uCode;
    }

    public static void SplitShort(uint uCode, out short sHighCode, out short sLowCode)
    {
        sHighCode = (short)(uCode >> 16);
        sLowCode = (short)uCode;
    }
}
