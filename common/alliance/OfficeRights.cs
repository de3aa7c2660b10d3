namespace Common;

/// <summary>
/// Rules for the rights of offices in an alliance. Rights are bits of a number, and holders of higher offices can
/// change them.
/// </summary>
public static class OfficeRights
{
    /// <summary>
    /// Returns whether an officer can switch a right of an office on or off. Nobody can grant a right that they lack
    /// themselves. Some rights always belong to an office, others never.
    /// </summary>
    public static bool CanSwitch(
        int right,
        int rightsOfOffice,
        int rightsOfPlayer,
        int fixedRights,
        int forbiddenRights
    ) => ((fixedRights | forbiddenRights) >> right & 1) == 0 && ((rightsOfOffice | rightsOfPlayer) >> right & 1) == 1;

    /// <summary>
    /// The right to manage offices, as a bit. Offices that the alliance has created never have it, because they rank as
    /// low as a plain member.
    /// </summary>
    public const int ForbiddenInNewOffices = 1 << 0;

    public static int Bits(IEnumerable<int> rights) => rights.Aggregate(0, static (bits, right) => bits | 1 << right);
}
