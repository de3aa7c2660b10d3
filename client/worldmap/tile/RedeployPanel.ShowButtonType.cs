namespace Ordovan.GameLogic.UI;

public sealed partial class RedeployPanel
{
    /// <summary>
    /// The kind of the clicked tile from the player's point of view, which decides the buttons on the card.
    /// </summary>
    public enum ShowButtonType
    {
        None = -1,

        /// <summary>The player's main city.</summary>
        MainCity_Mine = 0,

        /// <summary>
        /// A city that is held by somebody outside of the player's alliance. On the island, cities of fellow members
        /// count too.
        /// </summary>
        MainCity_Enemy = 1,

        /// <summary>A place that nobody holds, or a building of strangers.</summary>
        Tile_None = 2,

        /// <summary>A field of somebody outside of the player's alliance.</summary>
        Tile_Enemy = 3,

        /// <summary>A field of another member of the player's alliance.</summary>
        Tile_Ally = 4,

        /// <summary>A field of the player.</summary>
        Tile_Mine = 5,

        /// <summary>
        /// A free place at sea, or in an area of the player or their alliance, where alliances can build.
        /// </summary>
        Tile_Build = 6,

        /// <summary>
        /// A town or island that nobody holds, except for the towns of <see cref="NPC_City_Activity"/>.
        /// </summary>
        NPC_City = 7,

        /// <summary>Not in use: a fort that an alliance is building.</summary>
        Alliance_FortBuild = 8,

        /// <summary>Not in use: a fort of an alliance.</summary>
        Alliance_Fort = 9,

        /// <summary>A branch city of the player.</summary>
        SubCity_Mine = 10,

        /// <summary>An outpost of the player.</summary>
        FuShuCity_Mine = 11,

        /// <summary>A city of another member of the player's alliance.</summary>
        Alliance_City = 12,

        /// <summary>A famous city of the player's alliance.</summary>
        Alliance_CitySA = 13,

        /// <summary>A famous city that nobody holds.</summary>
        NPC_CitySA = 14,

        /// <summary>A river or a lake.</summary>
        Ocean = 15,

        /// <summary>A bridge or port that the player or their alliance holds.</summary>
        Port = 16,

        /// <summary>A field that only alliances can hold, and that belongs to the player's.</summary>
        AllianceGold = 17,

        /// <summary>A wonder that the player's alliance doesn't hold.</summary>
        Wonder = 18,

        // Product, Castle, Info, Arena, Guard and Base aren't in use.
        Product = 19,
        Castle = 20,
        Info = 21,
        Arena = 22,

        /// <summary>A wonder of the player's alliance.</summary>
        AllianceWonder = 23,
        Guard = 24,
        Base = 25,

        /// <summary>A town of middle size that nobody holds. In the ruins, players can move there.</summary>
        NPC_City_Activity = 26,

        // The kinds from BIGGuard to Res_BARRACKS aren't in use.
        BIGGuard = 27,
        Spring_Holy = 28,
        Res_Holy = 29,
        Res_131 = 30,
        Res_132 = 31,
        Res_133 = 32,
        Res_134 = 33,
        Res_BARRACKS = 34,

        /// <summary>A building of the player's alliance. A table contains its buttons.</summary>
        Alliance_Build = 40,

        /// <summary>
        /// An estate, or another building that belongs to no alliance, such as a trade house. A table contains its
        /// buttons.
        /// </summary>
        Personal_Build = 41,
    }
}
