namespace Ordovan.GameLogic.UI;

/// <summary>The kind of a place from the player's point of view, which decides the buttons on its card.</summary>
public enum PlaceKind
{
    /// <summary>The player's main city.</summary>
    OwnMainCity = 0,

    /// <summary>
    /// A city that is held by somebody outside of the player's alliance. On the island, cities of fellow members
    /// count too.
    /// </summary>
    StrangersCity = 1,

    /// <summary>A place that nobody holds, or a building of strangers.</summary>
    OtherPlace = 2,

    /// <summary>A field of somebody outside of the player's alliance.</summary>
    StrangersField = 3,

    /// <summary>A field of another member of the player's alliance.</summary>
    AllysField = 4,

    /// <summary>A field of the player.</summary>
    OwnField = 5,

    /// <summary>
    /// A free place at sea, or in an area of the player or their alliance, where alliances can build.
    /// </summary>
    LandForForts = 6,

    /// <summary>
    /// A town or island that nobody holds, except for the towns of <see cref="FreeMidsizeTown"/>.
    /// </summary>
    FreeTown = 7,

    /// <summary>A branch city of the player.</summary>
    OwnBranchCity = 10,

    /// <summary>An outpost of the player.</summary>
    OwnOutpost = 11,

    /// <summary>A city of another member of the player's alliance.</summary>
    AllysCity = 12,

    /// <summary>A famous city of the player's alliance.</summary>
    FamousCityOfAlliance = 13,

    /// <summary>A famous city that nobody holds.</summary>
    FreeFamousCity = 14,

    /// <summary>A river or a lake.</summary>
    RiverOrLake = 15,

    /// <summary>A bridge or port that the player or their alliance holds.</summary>
    OwnCrossing = 16,

    /// <summary>A field that only alliances can hold, and that belongs to the player's.</summary>
    FieldOfAlliance = 17,

    /// <summary>A wonder that the player's alliance doesn't hold.</summary>
    OtherWonder = 18,

    /// <summary>A wonder of the player's alliance.</summary>
    WonderOfAlliance = 23,

    /// <summary>A town of middle size that nobody holds. In the ruins, players can move there.</summary>
    FreeMidsizeTown = 26,

    /// <summary>A building of the player's alliance. A table contains its buttons.</summary>
    FortOfAlliance = 40,

    /// <summary>
    /// An estate, or another building that belongs to no alliance, such as a trade house. A table contains its
    /// buttons.
    /// </summary>
    EstateOrTradeHouse = 41,
}
