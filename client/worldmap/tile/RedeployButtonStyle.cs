namespace Ordovan.GameLogic.UI;

/// <summary>
/// The orders that a player can give on a tile. Their numbers are the ids in the table "RedeployButton", and the tables
/// of buildings refer to them.
/// </summary>
public enum RedeployButtonStyle
{
    /// <summary>Builds something for the alliance.</summary>
    JianShe = 1,

    /// <summary>Moves an army into this city or fort, which becomes its home.</summary>
    DiaoDong = 2,

    /// <summary>Sends an army that defends the place.</summary>
    ZhuJun = 3,

    /// <summary>Sends goods to the place.</summary>
    YunShu = 4,

    /// <summary>Shows the effects on a city.</summary>
    CityStat = 5,

    /// <summary>
    /// Opens the window in which the player buys passage through the land of another alliance, or sees how long it
    /// lasts.
    /// </summary>
    BuyPass = 6,

    /// <summary>Shows the alliance's fort close up.</summary>
    Fort = 7,

    /// <summary>Sends an army that helps to build or upgrade a building of the alliance.</summary>
    BuildAlliance = 8,

    /// <summary>Not in use: shows details about the place.</summary>
    Detail = 9,

    /// <summary>Sends an army that attacks the place.</summary>
    Battle = 10,

    /// <summary>Makes this city the player's main city.</summary>
    SetMainCity = 11,

    /// <summary>Turns this branch city into an outpost.</summary>
    SetAffiliatedCity = 12,

    /// <summary>Enters this city of the player.</summary>
    MainCity = 13,

    /// <summary>Turns this outpost into a branch city.</summary>
    SetSubCity = 14,

    /// <summary>Sends an army that fights the guards who have returned to the place.</summary>
    SaoDang = 16,

    /// <summary>Moves the player's main city here.</summary>
    MoveCity = 17,

    /// <summary>Shows the alliance's building.</summary>
    FortDetail = 18,

    /// <summary>Not in use: shows the alliance's armies at the place.</summary>
    AllianceArmy = 19,

    /// <summary>Renames the city.</summary>
    ChangeName = 20,

    /// <summary>Tears down the alliance's building.</summary>
    Delete = 21,

    /// <summary>Not in use: extends the alliance's building.</summary>
    Extend = 22,

    /// <summary>Gives up the field or the outpost.</summary>
    Abandon = 23,

    /// <summary>Keeps a place that the player was about to give up.</summary>
    CancelAbandon = 24,

    /// <summary>Starts a truce, which protects the city.</summary>
    Avoid = 25,

    /// <summary>Ends the truce of the city.</summary>
    CancelAvoid = 26,

    /// <summary>Shows what the place brings to the alliance that holds it.</summary>
    OccupationEffect = 28,

    /// <summary>Upgrades a famous city or a wonder of the alliance.</summary>
    AllianceCitySUpgrade = 29,

    /// <summary>Calls the alliance to this place and its province.</summary>
    mMarshall = 30,

    /// <summary>Ends the call of the alliance to this province.</summary>
    mCancelMarshall = 31,

    /// <summary>Moves the player's main city into the ruins.</summary>
    ActivityMoveCity = 32,

    /// <summary>Not in use. AllianceCitySUpgrade also upgrades wonders.</summary>
    AllianceWonderUpgrade = 33,

    /// <summary>Explains what players can do in this era.</summary>
    Help = 34,

    /// <summary>Declares war on the alliance that holds the city.</summary>
    DeclareWar = 35,

    /// <summary>Uses a stratagem in the war for the city.</summary>
    Stratagem = 36,

    /// <summary>Storms the city by the straight way, which a stratagem allows in a war.</summary>
    ForceAttack = 37,

    /// <summary>Lets an army defend the place automatically.</summary>
    AutoZhuJun = 38,

    /// <summary>Not in use: lets the player begin anew.</summary>
    Reborn = 39,

    /// <summary>Not in use: moves the player's city to a random place.</summary>
    Vargant = 40,

    /// <summary>Lets the armies of an alliance's fort attack the place together.</summary>
    GroupAttack = 41,

    /// <summary>Lets the armies of an alliance's fort defend the place together.</summary>
    GroupDefense = 42,

    /// <summary>Fills all armies of the alliance's fort with soldiers.</summary>
    GroupConscript = 43,

    /// <summary>Lets a catapult throw a stone at the city.</summary>
    ThrowTone = 44,

    /// <summary>Chooses an effect of the alliance's war fort.</summary>
    AttackIntensify = 45,

    /// <summary>Chooses an effect of the alliance's beacon.</summary>
    DefenseIntensify = 46,

    /// <summary>Raises the level of the city.</summary>
    CityDefendUpgrade = 47,

    /// <summary>
    /// Releases a member's city, so that other members of the alliance can take it over. Has nothing to do with
    /// <see cref="DeclareWar"/>.
    /// </summary>
    Declare = 48,

    /// <summary>Revokes the release of a member's city.</summary>
    CancelDeclare = 49,

    /// <summary>Builds an estate on the player's field.</summary>
    NewPersonal = 50,

    /// <summary>Sends an army that helps to build or upgrade the player's own estate.</summary>
    BuildPersonal = 51,

    /// <summary>Sends an army that helps to build or upgrade the estate of an ally.</summary>
    HelpBuildPersonal = 52,

    /// <summary>Tears down the player's estate.</summary>
    DeletePersonal = 53,

    /// <summary>Shows the player's estate, and upgrades it.</summary>
    PersonalInfo = 54,

    /// <summary>Keeps an estate that the player was about to tear down.</summary>
    CancelDeletePersonal = 55,

    /// <summary>Lets an army fight again and again with guards who return to the place.</summary>
    AutoSaoDang = 56,

    /// <summary>Sends an army that gathers resources.</summary>
    CaiJi = 57,

    /// <summary>Sends an army whose heroes train.</summary>
    YanLian = 58,

    /// <summary>Sends an army that searches the land.</summary>
    SouXun = 59,

    /// <summary>Sends an army that salvages from the sea.</summary>
    DaLao = 60,

    /// <summary>Sends an army to a duel with an ally in the ruins, without any prize.</summary>
    PVP = 61,

    /// <summary>Sends a fleet to this trade house.</summary>
    Trade_HomeToSrc = 62,

    /// <summary>Opens the trade house where a fleet of the player waits.</summary>
    Trade_Trade = 63,

    /// <summary>Pays for the goods of a fleet that lacked money.</summary>
    Trade_Repay = 64,

    /// <summary>Sends a fleet that guards this part of the sea.</summary>
    Sea_Defend = 65,

    /// <summary>Sends an army that looks for treasure.</summary>
    SearchTreasure = 66,

    /// <summary>Sends an army that uncovers secrets.</summary>
    Secrets = 67,

    /// <summary>Sends an army that surveys the land.</summary>
    Address = 68,

    /// <summary>Sends an army that removes the fog.</summary>
    Probe = 69,

    /// <summary>Lets an army attack the place again and again.</summary>
    AutoExpedition = 100,
}
