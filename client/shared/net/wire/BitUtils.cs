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

    /// <summary>Not in use. Puts a value into the bits begin to end of the word.</summary>
    /// <param name="bCheck">Refuse a value that is too large, and bits that are set already.</param>
    public static bool MakeValue_16(ref int ret, int value, int begin, int end, bool bCheck)
    {
        const int lastBit = 15;
        if (begin > end || end > lastBit) return false;
        var mask = (1 << (end - begin + 1)) - 1;
        if (bCheck && (value > mask || (ret & mask << begin) != 0)) return false;
        ret |= (value & mask) << begin;
        return true;
    }
}
