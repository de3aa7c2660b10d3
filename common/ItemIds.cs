namespace Common;

/// <summary>Ids of items with rules of their own.</summary>
public static class ItemIds
{
    /// <summary>
    /// An order, which players give to their alliance, or spend on the guard of a sea and on the search for great
    /// treasures.
    /// </summary>
    public const string AllianceOrder = "AllianceOrder";

    /// <summary>A fragment, which pays for a part of the price when a look is raised.</summary>
    public const string LookFragment = "AppearanceFragment";

    /// <summary>The token for a draw in the pub. The shares of an alliance's gifts contain one.</summary>
    public const string TavernToken = "Packet001";
}
