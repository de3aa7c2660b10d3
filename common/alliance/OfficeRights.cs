namespace Common;

/// <summary>
/// Rules for the rights of offices in an alliance. The rights of an office are a number with one bit for each <see
/// cref="EAllianceRight"/>, and holders of higher offices can change them.
/// </summary>
public static class OfficeRights
{
    /// <summary>The rights of the leader.</summary>
    public const int All = (1 << (int)EAllianceRight.GUILD_AUZ_MAX) - 1;

    /// <summary>
    /// The rights that offices created by the alliance never have: because they rank as low as a plain member, their
    /// holders could manage no other office.
    /// </summary>
    public const int NeverInCustomOffices = 1 << (int)EAllianceRight.GUILD_AUZ_TABLE_MODIFY;

    public static bool Has(int rights, EAllianceRight right) => (rights >> (int)right & 1) == 1;

    /// <summary>Returns a number with the bits of these rights.</summary>
    public static int Bits(IEnumerable<int> rights) => rights.Aggregate(0, static (bits, right) => bits | 1 << right);

    /// <summary>
    /// Returns whether an officer can switch a right of a lower office on or off. Officers can't grant rights that
    /// they lack themselves.
    /// </summary>
    /// <param name="fixedRights">The rights that the office always has, and those that it never has.</param>
    public static bool CanSwitch(EAllianceRight right, int rightsOfOffice, int rightsOfPlayer, int fixedRights) =>
        !Has(fixedRights, right) && Has(rightsOfOffice | rightsOfPlayer, right);
}
