namespace SysUtils;

/// <summary>Fields of a few bits inside a 16-bit word; bit 0 is the lowest.</summary>
public static class BitUtils
{
    /// <summary>Takes the bits begin to end out of the word.</summary>
    public static int GetValue(ref int value, int begin, int end)
    {
        var mask = (1 << (end - begin + 1)) - 1;
        var field = value >> begin & mask;
        value &= ~(mask << begin);
        return field;
    }
}
