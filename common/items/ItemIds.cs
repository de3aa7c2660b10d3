namespace Common;

/// <summary>Ids of items with rules of their own.</summary>
public static class ItemIds
{
    /// <summary>
    /// An order, which players give to their alliance, or spend on the guard of a sea and on the search for great
    /// treasures.
    /// </summary>
    public const string AllianceOrder = "AllianceOrder";

    /// <summary>
    /// A fragment, which players can use in place of a silver to upgrade a look and, for some looks, to buy one.
    /// </summary>
    public const string LookFragment = "AppearanceFragment";

    /// <summary>
    /// The ticket for the wheel of fortune of the pub. Each portion of an alliance's gift contains one.
    /// </summary>
    public const string TavernToken = "Packet001";
}
