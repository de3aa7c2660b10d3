namespace SysUtils;

/// <summary>Bit fields in a 16-bit word. Bit 0 is the lowest.</summary>
public static partial class BitUtils
{
    /// <summary>Removes the bits from begin to end from the word and returns their value.</summary>
    public static int GetValue(ref int value, int begin, int end)
    {
        var mask = (1 << (end - begin + 1)) - 1;
        var field = value >> begin & mask;
        value &= ~(mask << begin);
        return field;
    }
}
