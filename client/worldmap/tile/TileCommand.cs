namespace Ordovan.GameLogic.UI;

/// <summary>
/// The commands on the card of a tile. Their numbers are the ids in the table "RedeployButton", which has the texts and
/// icons of the buttons. The tables of buildings refer to these numbers, too.
/// </summary>
public enum TileCommand
{
    /// <summary>Builds something for the alliance.</summary>
    BuildFortHere = 1,

    /// <summary>Moves an army into this city or fort, which becomes its home.</summary>
    MoveIn = 2,

    /// <summary>Sends an army that defends the place.</summary>
    Station = 3,

    /// <summary>Sends goods to the place.</summary>
    CarryGoods = 4,

    /// <summary>Shows the effects on a city.</summary>
    Effects = 5,

    /// <summary>
    /// Opens the window in which the player buys passage through the land of another alliance, or sees how long it
    /// lasts.
    /// </summary>
    Passage = 6,

    /// <summary>Shows the alliance's fort close up.</summary>
    VisitFort = 7,

    /// <summary>Sends an army that helps to build or upgrade a building of the alliance.</summary>
    HelpBuildFort = 8,

    /// <summary>Sends an army that attacks the place.</summary>
    Attack = 10,

    /// <summary>Makes this city the player's main city.</summary>
    MakeMainCity = 11,

    /// <summary>Turns this branch city into an outpost.</summary>
    MakeOutpost = 12,

    /// <summary>Enters this city of the player.</summary>
    EnterCity = 13,

    /// <summary>Turns this outpost into a branch city.</summary>
    MakeBranchCity = 14,

    /// <summary>Sends an army that fights the guards who have returned to the place.</summary>
    Sweep = 16,

    /// <summary>Moves the player's main city here.</summary>
    MoveCityHere = 17,

    /// <summary>Shows the alliance's building.</summary>
    ViewFort = 18,

    /// <summary>Renames the city.</summary>
    Rename = 20,

    /// <summary>Tears down the alliance's building.</summary>
    PullDownFort = 21,

    /// <summary>Gives up the field or the outpost.</summary>
    GiveUp = 23,

    /// <summary>Keeps a place that the player was about to give up.</summary>
    Keep = 24,

    /// <summary>Starts a truce, which protects the city.</summary>
    Truce = 25,

    /// <summary>Ends the truce of the city.</summary>
    EndTruce = 26,

    /// <summary>Shows what the place brings to the alliance that holds it.</summary>
    Gains = 28,

    /// <summary>Upgrades a famous city or a wonder of the alliance.</summary>
    UpgradeFamousCity = 29,

    /// <summary>Calls the alliance to this place and its province.</summary>
    Rally = 30,

    /// <summary>Ends the call of the alliance to this province.</summary>
    EndRally = 31,

    /// <summary>Moves the player's main city into the ruins.</summary>
    MoveToRuins = 32,

    /// <summary>Explains what players can do in this era.</summary>
    Help = 34,

    /// <summary>Declares war on the alliance that holds the city.</summary>
    DeclareWar = 35,

    /// <summary>Uses a stratagem in the war for the city.</summary>
    Stratagem = 36,

    /// <summary>Storms the city by the straight way, which a stratagem allows in a war.</summary>
    Storm = 37,

    /// <summary>Lets an army defend the place automatically.</summary>
    Watch = 38,

    /// <summary>Lets all armies of an alliance's fort attack the place, in a group march.</summary>
    AttackTogether = 41,

    /// <summary>Lets all armies of an alliance's fort defend the place, in a group march.</summary>
    DefendTogether = 42,

    /// <summary>Fills all armies of the alliance's fort with soldiers.</summary>
    RecruitTogether = 43,

    /// <summary>Lets a catapult throw a stone at the city.</summary>
    Catapult = 44,

    /// <summary>Chooses an effect of the alliance's war fort.</summary>
    Inspire = 45,

    /// <summary>Chooses an effect of the alliance's beacon.</summary>
    Strengthen = 46,

    /// <summary>Raises the level of the city.</summary>
    StrengthenCity = 47,

    /// <summary>
    /// Releases a member's city, so that other members of the alliance can take it over. Has nothing to do with
    /// <see cref="DeclareWar"/>.
    /// </summary>
    ReleaseCity = 48,

    /// <summary>Revokes the release of a member's city.</summary>
    RevokeRelease = 49,

    /// <summary>Builds an estate on the player's field.</summary>
    BuildEstateHere = 50,

    /// <summary>Sends an army that helps to build or upgrade the player's own estate.</summary>
    HelpBuildOwnEstate = 51,

    /// <summary>Sends an army that helps to build or upgrade the estate of an ally.</summary>
    HelpBuildAllysEstate = 52,

    /// <summary>Tears down the player's estate.</summary>
    PullDownEstate = 53,

    /// <summary>Shows the player's estate, and upgrades it.</summary>
    ViewEstate = 54,

    /// <summary>Keeps an estate that the player was about to tear down.</summary>
    KeepEstate = 55,

    /// <summary>Lets an army fight again and again with guards who return to the place.</summary>
    KeepSweeping = 56,

    /// <summary>Sends an army that gathers resources.</summary>
    Gather = 57,

    /// <summary>Sends an army whose heroes train.</summary>
    Train = 58,

    /// <summary>Sends an army that searches the land.</summary>
    Search = 59,

    /// <summary>Sends an army that salvages from the sea.</summary>
    Salvage = 60,

    /// <summary>Sends an army to a duel with an ally in the ruins, without any prize.</summary>
    Duel = 61,

    /// <summary>Sends a fleet to this trade house.</summary>
    SailThere = 62,

    /// <summary>Opens the trade house where a fleet of the player waits.</summary>
    Trade = 63,

    /// <summary>Pays for the goods of a fleet that lacked money.</summary>
    BuyGoods = 64,

    /// <summary>Sends a fleet that guards this part of the sea.</summary>
    SeaWatch = 65,

    /// <summary>Sends an army that looks for treasure.</summary>
    HuntTreasure = 66,

    /// <summary>Sends an army that uncovers secrets.</summary>
    UncoverSecrets = 67,

    /// <summary>Sends an army that surveys the land.</summary>
    Survey = 68,

    /// <summary>Sends an army that removes the fog.</summary>
    Scout = 69,

    /// <summary>Lets an army attack the place again and again.</summary>
    KeepMarching = 100,
}
