namespace Common;

/// <summary>How the holder of an area relates to the player whose army marches.</summary>
public enum LandHolder
{
    Nobody,

    /// <summary>The player, their alliance or another member of it holds the area.</summary>
    OwnSide,

    /// <summary>A player or an alliance of another side holds the area.</summary>
    Stranger,

    /// <summary>
    /// An ally on the island. Players can't see there which land belongs to allies, so they can't pass it either.
    /// </summary>
    HiddenFriend,
}

/// <summary>
/// The rule that decides whether marches can pass an area. Land of the player's own side is open. For other land it
/// depends on the era and the province, on who holds its famous city, and on whether the player's alliance has bought
/// passage or built a base there.
/// </summary>
/// <param name="HasGreatCity">Whether the area has a famous city, or an ordinary city of the highest level.</param>
public readonly record struct LandRights(LandHolder Holder, bool HasGreatCity)
{
    /// <summary>
    /// Whether the land beside a bridge or pier has a famous city, or an ordinary city of the highest level. For other
    /// areas it is the same as <see cref="HasGreatCity"/>.
    /// </summary>
    public bool IsBesideGreatCity { get; init; }

    /// <summary>
    /// Whether everybody can pass the province: always in the ruins, and elsewhere until a certain era.
    /// </summary>
    public bool IsOpenByEra { get; init; }

    /// <summary>Whether new players of the player's nation begin in the province.</summary>
    public bool IsHomeOfNewPlayers { get; init; }

    /// <summary>
    /// Whether an alliance with passage through the province can also cross the land of strangers in it. This is so
    /// where newcomers or an old nation live.
    /// </summary>
    public bool IsSheltered { get; init; }

    /// <summary>Whether the famous city of the province has no holder.</summary>
    public bool IsFamousCityFree { get; init; }

    /// <summary>
    /// Whether the player's alliance holds the province's famous city, or has bought passage from its holder.
    /// </summary>
    public bool IsHeldOrBought { get; init; }

    /// <summary>Whether the player's alliance has a building in the province.</summary>
    public bool HasAllianceBase { get; init; }

    /// <summary>Whether the player's armies can cross the area.</summary>
    public bool CanPass =>
        Holder switch
        {
            LandHolder.OwnSide => true,
            LandHolder.HiddenFriend => false,
            _ when IsOpenByEra => !HasGreatCity,
            _ when IsHomeOfNewPlayers && !HasGreatCity => true,
            _ => IsGranted,
        };

    /// <summary>
    /// Returns what a march can do in an area. Ships can't leave a closed port, and armies can't enter it, but on the
    /// sea ships can always sail on.
    /// </summary>
    public static AreaAccess AccessTo(byte kind, bool canPass) =>
        (canPass ? AreaAccess.Enter : 0)
        | (kind == AreaKind.Sea || kind == AreaKind.Port && canPass ? AreaAccess.PutToSea : 0);

    /// <summary>
    /// Whether the area is open because the famous city of its province has no holder, or because the player's alliance
    /// holds this city, has bought passage or has built a base there. The era makes no difference.
    /// </summary>
    public bool IsGranted
    {
        get
        {
            if (IsFamousCityFree)
                return !IsBesideGreatCity;
            var isOpenToOthers = IsSheltered || Holder is LandHolder.Nobody or LandHolder.OwnSide;
            return isOpenToOthers && (IsHeldOrBought || HasAllianceBase && !IsBesideGreatCity);
        }
    }
}
