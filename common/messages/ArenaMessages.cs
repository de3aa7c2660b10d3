namespace Common;

/// <summary>Orders about the arena, where armies fight for points and prizes.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ARENA_CHALLENGE)]
public enum ArenaOrders
{
    /// <summary>Signs up with some armies. Values: number of armies, then the id of each.</summary>
    CS_ARENA_USER_REGISTER = 0,
    /// <summary>Asks for the player's opponents and own armies in the arena.</summary>
    CS_ARENA_USER_JOIN = 1,
    /// <summary>
    /// Fights an opponent, or buys the refill that one of the cards offers. Values: id of the opponent or card, id of the player's army in
    /// the arena.
    /// </summary>
    CS_ARENA_USER_CHALLENGE = 2,
    /// <summary>
    /// Asks for a part of the ranking. Values: grade (0 for the player's own, starting at their rank), first row, number of rows.
    /// </summary>
    CS_ARENA_USER_RANK = 3,
    /// <summary>Takes the prize of the last day.</summary>
    CS_ARENA_GET_REWARD = 4,
}

/// <summary>Answers about the arena.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ARENA_CHALLENGE)]
public enum SC_ARENA_USER
{
    /// <summary>The player has signed up. Values: 0, seconds until the arena opens.</summary>
    SC_ARENA_USER_REGISTER = 0,
    /// <summary>
    /// Lists the opponents and the player's armies. Values: 0, number of opponents, then for each: id, kind (0 keeper of the arena, 1
    /// player, 2 card with a refill), name, hero, level, colour, stars, rank, points to win; then the player's grade, 0, rank, points of
    /// the day, fights, refills, most refills, victories, draws, number of armies, then for each: id, hero, level, colour, stars, 1 if it
    /// has soldiers, formation, soldiers at each place (-1 without a hero), strength. If the player can't fight now: 1, minutes until the
    /// arena opens, grade, rank, points of the day, points that a day needs.
    /// </summary>
    SC_ARENA_USER_JOIN = 1,
    /// <summary>A fight is over, or a refill was bought. Values: 0, kind of opponent, soldiers that joined, points won or paid.</summary>
    SC_ARENA_USER_ARMY_INFO = 2,
    /// <summary>
    /// A part of the ranking. Values: grade asked for, first row, the player's grade, points, victories, draws, fights of the day, award id
    /// of the waiting prize (0 for none), rank (-1 for none), points of the day, <see cref="BattleState"/> of today and of tomorrow, number
    /// of rows, then for each: grade, rank, name, alliance, portrait, 0 for a keeper of the arena or 1 for a player, victories of yesterday
    /// and of the day before, places gained, points.
    /// </summary>
    SC_ARENA_USER_RANK = 3,
    /// <summary>The prize was given. Values: 0.</summary>
    SC_ARENA_GET_REWARD = 4,
}

/// <summary>Orders about the reports of arena fights.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ARENA_REPORT)]
public enum ArenaReportOrders
{
    /// <summary>Asks for the player's reports. Values: source (0), kind (0 for all), first report, number of reports.</summary>
    CS_SUB_MSG_ARENA_REPORT_LIST = 1,
    /// <summary>
    /// Asks for a whole fight. Values: source (0 own, 2 shared in the chat), fight id and, for a shared one, the id of the player who
    /// shared it.
    /// </summary>
    CS_SUB_MSG_ARENA_REPORT_INFO = 2,
}

/// <summary>Answers about the reports of arena fights.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ARENA_REPORT)]
public enum SC_SUB_MSG_ARENA_REPORT
{
    /// <summary>
    /// Lists reports. Values: source, kind, number of reports, then for each: seconds since 1970, fight id, kind, result, 1, 0, points,
    /// text.
    /// </summary>
    SC_SUB_MSG_ARENA_REPORT_LIST = 1,
    /// <summary>
    /// A whole fight. Values: its actions, attacker, defender, result, source, id of the player whose report it is, then the report as in
    /// the list.
    /// </summary>
    SC_SUB_MSG_ARENA_REPORT_INFO = 2,
    /// <summary>
    /// The fight that has just ended, for the player to watch. Values: the report as in the list, then the fight's actions, attacker,
    /// defender, result.
    /// </summary>
    SC_SUB_MSG_ARENA_REPORT_BY_UID = 8,
}

/// <summary>
/// Whom or what the player can choose in the arena: an army of the game, a player's army, or soldiers to refill the own one.
/// </summary>
public static class ArenaChoice
{
    public const int Keeper = 0, Lord = 1, Card = 2;
}
