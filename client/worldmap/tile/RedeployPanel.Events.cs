namespace Ordovan.GameLogic.UI;

// The events of the card. TileCommands raises them, and RedeployPanelService.Orders.cs handles them.
public sealed partial class RedeployPanel
{
    /// <summary>Raised when the player wants to send an army. Value: the plan of the march.</summary>
    public const int CLICK_CHUZHEN = 1001;

    /// <summary>Raised when the player enters a city. Value: its tile.</summary>
    public const int CLICK_MAINCITY = 1003;

    /// <summary>Raised when the player wants to make a city the main city. Value: its uid.</summary>
    public const int CLICK_SUBCITY_SETMAINCITY = 1010;

    /// <summary>Raised when the player wants to turn a branch city into an outpost. Value: its uid.</summary>
    public const int CLICK_SUBCITY_SETFUSHUCITY = 1011;

    /// <summary>Raised when the player wants to turn an outpost into a branch city. Value: its uid.</summary>
    public const int CLICK_FUSHUCITY_SUBCITY = 1012;

    /// <summary>
    /// Raised when the player wants to move the main city. Values: the new tile, and whether it lies in another region
    /// than the city. The second value is always false after the first era.
    /// </summary>
    public const int CLICK_MOVECITY = 1016;

    /// <summary>Raised when the player opens another player's profile. Value: that player's name.</summary>
    public const int CLICK_OHTER_LORD = 1017;

    /// <summary>Raised when the player wants to rename a city. Value: its uid.</summary>
    public const int CLICK_CHANGENAME = 1018;

    /// <summary>Raised when the player wants to pull down a building of the alliance. Value: its tile.</summary>
    public const int CLICK_DELETE = 1020;

    /// <summary>Raised when the player gives land up. Value: the tile.</summary>
    public const int CLICK_ABANDON_TILE = 1022;

    /// <summary>Raised when the player gives an outpost up. Value: its tile.</summary>
    public const int CLICK_ABANDON_CITY = 1023;

    /// <summary>Raised when the player keeps land that they were giving up. Value: the tile.</summary>
    public const int CLICK_CANCLE_ABANDON_TILE = 1024;

    /// <summary>Raised when the player keeps an outpost that they were giving up. Value: its tile.</summary>
    public const int CLICK_CANCLE_ABANDON_CITY = 1025;

    /// <summary>
    /// Raised when the player wants a truce for a city. Values: its tile, and whether the city is their own.
    /// </summary>
    public const int CLICK_AVOID = 1027;

    /// <summary>Raised when the player wants to end the truce of a city. Value: its tile.</summary>
    public const int CLICK_CANCLE_AVOID = 1028;

    /// <summary>
    /// Raised when the player asks what a famous city brings. Values: its name, the gains as text, and its province.
    /// </summary>
    public const int CLICK_OCCUPOTION_CITYS = 1030;

    /// <summary>
    /// Raised when the player wants to call the alliance to this place. Value: an <see cref="AllianceRally"/>.
    /// </summary>
    public const int CLICK_ASSEMBLY = 1031;

    /// <summary>
    /// Raised when the player wants to end the alliance's call to this place. Value: an <see cref="AllianceRally"/>.
    /// </summary>
    public const int CLICK_CANCEL_ASSEMBLY = 1032;

    /// <summary>
    /// Raised when the player wants to move their city to a town of the ruins, to take part in the battle. Value: the
    /// town's tile.
    /// </summary>
    public const int CLICK_MOVECITY_ACTIVITY = 1034;

    /// <summary>Raised when the player wants to pull down one of their own buildings. Value: its tile.</summary>
    public const int PullDownEstateClicked = 2001;

    /// <summary>Raised when the player keeps a building that they were pulling down. Value: its tile.</summary>
    public const int KeepEstateClicked = 2002;
}
