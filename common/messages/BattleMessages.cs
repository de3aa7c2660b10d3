namespace Common;

/// <summary>Reports of battles.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT)]
public enum CSSubMsgReport
{
    /// <summary>A list: whose, kind, from where, how many.</summary>
    CS_SUB_MSG_QUERY_INTRO_REPORTS = 1,
    /// <summary>One of them: source, its id, and whose if it was shown in the chat.</summary>
    CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO = 2,
    /// <summary>All are read.</summary>
    CS_SUB_MSG_SET_REPORT_READ_ALL = 3,
    /// <summary>Keeps one, or no longer: its id, source.</summary>
    CS_SUB_MSG_SET_REPORT_COLLECT = 4,
    /// <summary>The earlier fights of the same army: source, its id.</summary>
    CS_SUB_MSG_SET_REPORT_OVERLAY = 5,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT)]
public enum SCSubMsgReport
{
    SC_SUB_MSG_SEND_INTRO_REPORTS = 1,
    SC_SUB_MSG_SEND_REPORT_DETAIL_INFO = 2,
    /// <summary>It is kept.</summary>
    SC_SUB_MSG_SEND_REPORT_COLLECT = 3,
    /// <summary>It is kept no longer.</summary>
    SC_SUB_MSG_SEND_REPORT_NO_COLLECT = 4,
    SC_SUB_MSG_SEND_REPORT_ALL_READ = 5,
    /// <summary>One that somebody showed in the chat.</summary>
    SC_SUB_MSG_SEND_REPORT_DETAIL_CHAT = 6,
    SC_SUB_MSG_SEND_REPORT_OVERLAY = 7,
}

/// <summary>A client may reckon battles for the server, which checks what it says.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CLIENTFIGHT)]
public enum CS_BATTLE
{
    /// <summary>It has time: the version of its library.</summary>
    CS_BATTLE_FREE = 0,
    /// <summary>It has none.</summary>
    CS_BATTLE_BUSY = 1,
    /// <summary>How a battle ended: 1, its id, the story.</summary>
    CS_BATTLE_COMPUTE_RESULT = 2,
    /// <summary>It begins anew.</summary>
    CS_BATTLE_RESET = 3,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CLIENTFIGHT)]
public enum SC_BATTLE
{
    /// <summary>A battle to reckon.</summary>
    SC_BATTLE_COMPUTE_REQUEST = 2,
}

/// <summary>Own armies beside the same place as foreign ones.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BATTLE_QUEUE)]
public enum BattleQueueOrders
{
    /// <summary>Whom an army can fight next: army.</summary>
    CS_SUB_MSG_RANDOM_TARGET = 0,
    /// <summary>Fights one of them: army, the other.</summary>
    CS_SUB_MSG_CHALLENGE = 1,
    /// <summary>Whether armies at home help to defend by themselves: 0 if they do.</summary>
    CS_SUB_MSG_AUTO_DEFEND_SETTING = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BATTLE_QUEUE)]
public enum BattleQueueAnswers
{
    /// <summary>Armies and their lords.</summary>
    SC_SUB_MSG_RANDOM_TARGET = 0,
    SC_SUB_MSG_FIGHT_NOTICE = 1,
}

/// <summary>Battles that wait until the player has seen them.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DELAY_BT_REWARD)]
public enum C2S_DELAY_BATTLE
{
    /// <summary>He has: the battle's id.</summary>
    C2S_DELAY_BATTLE_REWARD_GET_REWARD = 1,
    /// <summary>Whether he will: the battle's id, 1 or 2.</summary>
    C2S_DELAY_BATTLE_INFORM_PLAY_VIDEO = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_INNER_FIGHT)]
public enum S2C_DELAYPULLINFO
{
    /// <summary>The story of such a battle: its id, its kind, the view, the story.</summary>
    S2C_DELAY_BATTLE_PULL_FIGHT_INFO = 1,
}
