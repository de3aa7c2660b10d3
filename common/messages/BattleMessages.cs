namespace Common;

/// <summary>Orders about the reports of battles.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT)]
public enum CSSubMsgReport
{
    /// <summary>Asks for a list of reports. Values: <see cref="AskReports"/>.</summary>
    CS_SUB_MSG_QUERY_INTRO_REPORTS = 1,

    /// <summary>Asks for a whole battle, and marks an own report as read. Values: <see cref="AskBattle"/>.</summary>
    CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO = 2,

    /// <summary>Marks all of the player's battle reports as read.</summary>
    CS_SUB_MSG_SET_REPORT_READ_ALL = 3,

    /// <summary>Marks a report to be kept, or removes this mark: <see cref="KeepReport"/>.</summary>
    CS_SUB_MSG_SET_REPORT_COLLECT = 4,

    /// <summary>
    /// Asks for the earlier fights of the march that a report is about: <see cref="AskEarlierFights"/>.
    /// </summary>
    CS_SUB_MSG_SET_REPORT_OVERLAY = 5,
}

/// <summary>Answers about the reports of battles.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT)]
public enum SCSubMsgReport
{
    /// <summary>Lists battle reports, the newest first. Values: <see cref="ReportList"/>.</summary>
    SC_SUB_MSG_SEND_INTRO_REPORTS = 1,

    /// <summary>A whole battle. Values: <see cref="BattleDetail"/>.</summary>
    SC_SUB_MSG_SEND_REPORT_DETAIL_INFO = 2,

    /// <summary>A battle report was marked to be kept. Values: battle id.</summary>
    SC_SUB_MSG_SEND_REPORT_COLLECT = 3,

    /// <summary>A battle report is no longer marked to be kept. Values: battle id.</summary>
    SC_SUB_MSG_SEND_REPORT_NO_COLLECT = 4,

    /// <summary>
    /// All of the player's battle reports are marked as read. No values. The client doesn't wait for this answer.
    /// </summary>
    SC_SUB_MSG_SEND_REPORT_ALL_READ = 5,

    /// <summary>A whole battle that another player shared in the chat. Values: <see cref="SharedBattle"/>.</summary>
    SC_SUB_MSG_SEND_REPORT_DETAIL_CHAT = 6,

    /// <summary>
    /// Lists the earlier fights of the march that a report is about. Values: <see cref="EarlierFights"/>.
    /// </summary>
    SC_SUB_MSG_SEND_REPORT_OVERLAY = 7,
}

/// <summary>
/// Orders by which a client helps to check battles: it computes them again, and the server compares the results.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CLIENTFIGHT)]
public enum CS_BATTLE
{
    /// <summary>The client is free to compute battles. Values: version of its battle library.</summary>
    CS_BATTLE_FREE = 0,

    /// <summary>The client has no time for battles.</summary>
    CS_BATTLE_BUSY = 1,

    /// <summary>The client has computed a battle. Values: 1, id of the request, result as text.</summary>
    CS_BATTLE_COMPUTE_RESULT = 2,

    /// <summary>The client could not load the battle that it was asked to compute.</summary>
    CS_BATTLE_RESET = 3,
}

/// <summary>Messages by which the server lets a client compute a battle.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CLIENTFIGHT)]
public enum SC_BATTLE
{
    /// <summary>
    /// Asks the client to compute a battle. Values: id of the request, then <see cref="BattleToCompute"/>.
    /// </summary>
    SC_BATTLE_COMPUTE_REQUEST = 2,
}

/// <summary>
/// Orders about fights between armies at the same place, and about whether the player's armies defend their city.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BATTLE_QUEUE)]
public enum BattleQueueOrders
{
    /// <summary>Asks whom an army can fight next. Values: army id.</summary>
    CS_SUB_MSG_RANDOM_TARGET = 0,

    /// <summary>Fights another player's army at the same place: <see cref="ChallengeArmy"/>.</summary>
    CS_SUB_MSG_CHALLENGE = 1,

    /// <summary>
    /// Sets whether the player's armies defend the city in which they live. Values: 0 if they do, otherwise 1.
    /// </summary>
    CS_SUB_MSG_AUTO_DEFEND_SETTING = 2,
}

/// <summary>Answers about an army at the same place as armies of opponents.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BATTLE_QUEUE)]
public enum BattleQueueAnswers
{
    /// <summary>Lists some of the armies that can be fought, in random order: <see cref="OpponentList"/>.</summary>
    SC_SUB_MSG_RANDOM_TARGET = 0,

    /// <summary>Not in use: announces a fight.</summary>
    SC_SUB_MSG_FIGHT_NOTICE = 1,
}

/// <summary>Orders about battles that the player can watch as soon as they have taken place.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DELAY_BT_REWARD)]
public enum C2S_DELAY_BATTLE
{
    /// <summary>
    /// The player has watched or skipped the battle. If it has won a region of their city, they get the region now.
    /// Values: battle id.
    /// </summary>
    C2S_DELAY_BATTLE_REWARD_GET_REWARD = 1,

    /// <summary>
    /// Says whether the client can show the battle. The server doesn't use it. Values: <see cref="WatchedFight"/>.
    /// </summary>
    C2S_DELAY_BATTLE_INFORM_PLAY_VIDEO = 2,
}

/// <summary>Whether a fight is also shown to players who usually skip replays.</summary>
public enum INNER_FIGHT_VIEW
{
    /// <summary>Players who usually skip replays only see the result of the fight.</summary>
    INNER_FIGHT_INSIGHT = 1,

    /// <summary>Not in use: the fight is shown to all players.</summary>
    INNER_FIGHT_OUTSIGHT = 2,
}

/// <summary>Answers about battles that the player can watch as soon as they have taken place.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_INNER_FIGHT)]
public enum S2C_DELAYPULLINFO
{
    /// <summary>A battle for the player to watch. Values: <see cref="FightToWatch"/>.</summary>
    S2C_DELAY_BATTLE_PULL_FIGHT_INFO = 1,
}
