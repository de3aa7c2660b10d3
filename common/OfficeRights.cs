namespace Common;

/// <summary>Rights are bits of a number. Those of an office can be changed by whoever stands higher.</summary>
public static class OfficeRights
{
    /// <summary>Nobody gives a right that he lacks himself. Some belong to an office whatever the alliance decides, others never.</summary>
    public static bool MayTurn(int right, int held, int mine, int always, int never) =>
        ((always | never) >> right & 1) == 0 && ((held | mine) >> right & 1) == 1;

    /// <summary>An office that the alliance made itself stands as low as a plain member: whoever holds it can appoint nobody.</summary>
    public const int NeverOfOwn = 1 << 0;

    public static int Bits(IEnumerable<int> rights) => rights.Aggregate(0, static (bits, right) => bits | 1 << right);
}
