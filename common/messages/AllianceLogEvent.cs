namespace Common;

/// <summary>
/// The events in an alliance's log. Each has a text whose key ends with its number, such as "AllianceLogType003". The
/// placeholders of the text show which values belong to the event, and in which order. Numbers that a text leaves out,
/// such as {2} in "{0} attacks {4} ({5},{6}).", still have a value, which can be empty.
/// </summary>
public enum AllianceLogEvent
{
    /// <summary>A player has founded the alliance.</summary>
    Founded = 0,

    /// <summary>A player has joined the alliance.</summary>
    Joined = 1,

    /// <summary>A member has left the alliance.</summary>
    Left = 2,

    /// <summary>An officer has expelled a member.</summary>
    Expelled = 3,

    /// <summary>The alliance has reached a new level.</summary>
    LevelUp = 4,

    /// <summary>An officer has given an office to a member.</summary>
    Appointed = 5,

    /// <summary>A member has taken over the office of another one.</summary>
    Replaced = 6,

    /// <summary>An officer has taken an office from a member.</summary>
    Relieved = 7,

    /// <summary>Not in use: a member has been given a higher rank.</summary>
    RankRaised = 8,

    /// <summary>Not in use: a member has been given a lower rank.</summary>
    RankLowered = 9,

    /// <summary>A member has given up their office.</summary>
    GaveUpOffice = 10,

    /// <summary>An officer has abolished an office.</summary>
    OfficeAbolished = 11,

    /// <summary>An officer has changed the rights of an office.</summary>
    RightsChanged = 12,

    /// <summary>An officer has created an office.</summary>
    OfficeMade = 13,

    /// <summary>An officer has added a member to a group.</summary>
    IntoGroup = 14,

    /// <summary>An officer has removed a member from a group.</summary>
    OutOfGroup = 15,

    /// <summary>The leader has handed the alliance over to another member.</summary>
    NewLeader = 18,

    /// <summary>
    /// The relation to another alliance has changed. Values: both alliances, a <see cref="RelationChange"/>, and the
    /// <see cref="eGuideRelation"/> as the first alliance sees it.
    /// </summary>
    Relation = 19,

    /// <summary>A player outside of the alliance has attacked a city of a member.</summary>
    MemberAttacked = 20,

    /// <summary>A member of the alliance has attacked a city of another player.</summary>
    MemberAttacks = 21,

    /// <summary>
    /// A player has attacked a famous city of the alliance, or another place that only alliances can hold.
    /// </summary>
    CityAttacked = 22,

    /// <summary>
    /// A member of the alliance has attacked a famous city, or another place that only alliances can hold.
    /// </summary>
    CityAttacks = 23,

    /// <summary>A player has attacked a building of the alliance, such as a fort.</summary>
    FortAttacked = 24,

    /// <summary>A member of the alliance has attacked a building of another one, such as a fort.</summary>
    FortAttacks = 25,

    /// <summary>A war between the alliance and another one for a famous city has begun.</summary>
    War = 26,

    /// <summary>A war between the alliance and another one for a famous city is over.</summary>
    Peace = 27,

    /// <summary>
    /// A player outside of the alliance has taken a city from a member, or driven the member's main city from its
    /// place.
    /// </summary>
    MemberLostCity = 28,

    /// <summary>
    /// A member of the alliance has taken a city from another player, or driven that player's main city from its place.
    /// </summary>
    MemberTookCity = 29,

    /// <summary>
    /// Another alliance has taken a famous city from this one, or another place that only alliances can hold.
    /// </summary>
    CityLost = 30,

    /// <summary>The alliance has taken a famous city, or another place that only alliances can hold.</summary>
    CityTaken = 31,

    /// <summary>The alliance has become a nation.</summary>
    NationFounded = 36,

    /// <summary>The nation has reached a higher rank.</summary>
    StateRisen = 37,

    /// <summary>The nation has fallen to a lower rank, or is no longer a nation.</summary>
    StateFallen = 38,

    /// <summary>A member has begun a building for the alliance.</summary>
    FortBegun = 39,

    /// <summary>A member has torn down a building of the alliance, or one of another alliance.</summary>
    FortPulledDown = 40,

    /// <summary>A building of the alliance is finished.</summary>
    FortBuilt = 44,

    /// <summary>A player has used a stratagem in a war in which the alliance takes part.</summary>
    Stratagem = 46,

    /// <summary>A member has taken land for the alliance.</summary>
    LandTaken = 47,

    /// <summary>Another alliance has taken land from this one.</summary>
    LandLost = 48,

    /// <summary>The alliance has lost land that a member had decided to give up.</summary>
    LandGivenUp = 49,

    /// <summary>A member has spent alliance orders on a treasure hunt.</summary>
    OrdersSpent = 51,

    /// <summary>A member has bought something in the nation's shop.</summary>
    GoodsBought = 52,

    /// <summary>An attacker has torn down a building of the alliance.</summary>
    FortLost = 53,

    /// <summary>A catapult has thrown a stone at the walls of a city.</summary>
    StoneThrown = 54,

    /// <summary>An attack by the alliance or on it has failed.</summary>
    BeatenOff = 55,
}

/// <summary>How the window with the log shows the events.</summary>
public static class AllianceLogEvents
{
    /// <summary>Returns the key of the event's text, such as "AllianceLogType003".</summary>
    public static string TextKeyOf(AllianceLogEvent what) => $"AllianceLogType{(int)what:000}";

    /// <summary>Returns the tab that usually lists an event.</summary>
    public static AliLogEventType TabOf(AllianceLogEvent what) =>
        what switch
        {
            AllianceLogEvent.Joined
            or AllianceLogEvent.Left
            or AllianceLogEvent.Expelled
            or AllianceLogEvent.Appointed
            or AllianceLogEvent.Replaced
            or AllianceLogEvent.Relieved
            or AllianceLogEvent.RankRaised
            or AllianceLogEvent.RankLowered
            or AllianceLogEvent.GaveUpOffice
            or AllianceLogEvent.OfficeAbolished
            or AllianceLogEvent.RightsChanged
            or AllianceLogEvent.OfficeMade
            or AllianceLogEvent.IntoGroup
            or AllianceLogEvent.OutOfGroup
            or AllianceLogEvent.NewLeader => AliLogEventType.Member,
            AllianceLogEvent.Relation => AliLogEventType.Relation,
            AllianceLogEvent.MemberAttacked
            or AllianceLogEvent.MemberAttacks
            or AllianceLogEvent.CityAttacked
            or AllianceLogEvent.CityAttacks
            or AllianceLogEvent.FortAttacked
            or AllianceLogEvent.FortAttacks
            or AllianceLogEvent.War
            or AllianceLogEvent.Peace
            or AllianceLogEvent.MemberLostCity
            or AllianceLogEvent.MemberTookCity
            or AllianceLogEvent.CityLost
            or AllianceLogEvent.CityTaken
            or AllianceLogEvent.Stratagem
            or AllianceLogEvent.LandTaken
            or AllianceLogEvent.LandLost
            or AllianceLogEvent.LandGivenUp
            or AllianceLogEvent.FortLost
            or AllianceLogEvent.StoneThrown
            or AllianceLogEvent.BeatenOff => AliLogEventType.War,
            _ => AliLogEventType.AlliaEvent,
        };
}

/// <summary>The third value of an entry about a relation, see <see cref="AllianceLogEvent.Relation"/>.</summary>
public enum RelationChange
{
    /// <summary>The two alliances have agreed to the relation, or one of them has declared enmity.</summary>
    Made = 0,
    Ended = 3,
}
