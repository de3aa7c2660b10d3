namespace Common;

/// <summary>Orders about the arena, where armies fight for points and prizes.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ARENA_CHALLENGE)]
public enum ArenaOrders
{
    /// <summary>Signs the player up with some of their armies: <see cref="SignUpForArena"/>.</summary>
    CS_ARENA_USER_REGISTER = 0,

    /// <summary>Asks for the player's opponents and own armies in the arena.</summary>
    CS_ARENA_USER_JOIN = 1,

    /// <summary>
    /// Fights an opponent, or buys the soldiers that one of the cards offers: <see cref="ChallengeInArena"/>.
    /// </summary>
    CS_ARENA_USER_CHALLENGE = 2,

    /// <summary>Asks for a part of the arena's ranking. Values: <see cref="AskArenaRanking"/>.</summary>
    CS_ARENA_USER_RANK = 3,

    /// <summary>Takes the prize for the last day on which the player fought in the arena.</summary>
    CS_ARENA_GET_REWARD = 4,
}

/// <summary>Answers about the arena.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ARENA_CHALLENGE)]
public enum SC_ARENA_USER
{
    /// <summary>The player has signed up for the arena: <see cref="ArenaSignUp"/>.</summary>
    SC_ARENA_USER_REGISTER = 0,

    /// <summary>
    /// Lists the opponents and the player's armies: <see cref="ArenaLists"/>, or <see cref="ArenaClosed"/> if the
    /// player can't fight now.
    /// </summary>
    SC_ARENA_USER_JOIN = 1,

    /// <summary>A fight in the arena is over, or soldiers were bought: <see cref="ArenaResult"/>.</summary>
    SC_ARENA_USER_ARMY_INFO = 2,

    /// <summary>A part of the arena's ranking: <see cref="ArenaRanking"/>.</summary>
    SC_ARENA_USER_RANK = 3,

    /// <summary>The prize of the arena was given. Values: always 0.</summary>
    SC_ARENA_GET_REWARD = 4,
}

/// <summary>Orders about the reports of arena fights.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ARENA_REPORT)]
public enum ArenaReportOrders
{
    /// <summary>Asks for the player's reports of arena fights. Values: <see cref="AskArenaReports"/>.</summary>
    CS_SUB_MSG_ARENA_REPORT_LIST = 1,

    /// <summary>Asks for a whole arena fight. Values: <see cref="AskArenaFight"/>.</summary>
    CS_SUB_MSG_ARENA_REPORT_INFO = 2,
}

/// <summary>Answers about the reports of arena fights.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ARENA_REPORT)]
public enum SC_SUB_MSG_ARENA_REPORT
{
    /// <summary>Lists reports of arena fights: <see cref="ArenaReportList"/>.</summary>
    SC_SUB_MSG_ARENA_REPORT_LIST = 1,

    /// <summary>A whole arena fight: <see cref="ArenaReportDetail"/>.</summary>
    SC_SUB_MSG_ARENA_REPORT_INFO = 2,

    /// <summary>The fight that has just ended, for the player to watch: <see cref="ArenaFightReport"/>.</summary>
    SC_SUB_MSG_ARENA_REPORT_BY_UID = 8,
}

/// <summary>The kind of an <see cref="ArenaOpponent"/>, or of an <see cref="ArenaRankingRow"/>.</summary>
public enum ArenaOpponentKind
{
    /// <summary>An army that belongs to the game.</summary>
    Npc = 0,

    /// <summary>A player, or one of their armies.</summary>
    Player = 1,

    /// <summary>A card with soldiers who refill the player's own army, in place of an opponent.</summary>
    SoldierCard = 2,
}
