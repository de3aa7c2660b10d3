namespace SysUtils;

// Members that nothing calls yet.
public static partial class BitUtils
{
    /// <summary>Not in use. Writes a value into the bits from begin to end of the word.</summary>
    /// <param name="bCheck">Whether to reject a value that is too large, or bits that are already set.</param>
    public static bool MakeValue_16(ref int ret, int value, int begin, int end, bool bCheck)
    {
        const int lastBit = 15;
        if (begin > end || end > lastBit)
            return false;
        var mask = (1 << (end - begin + 1)) - 1;
        if (bCheck && (value > mask || (ret & mask << begin) != 0))
            return false;
        ret |= (value & mask) << begin;
        return true;
    }
}
