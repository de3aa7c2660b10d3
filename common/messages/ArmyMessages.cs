namespace Common;

/// <summary>Armies and the heroes in them.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ARMY_MGT)]
public enum ArmyOrders
{
    /// <summary>A hero joins: city, army, place, hero; the leader with a formation.</summary>
    CS_SUB_MSG_ARMY_ADD = 1,
    /// <summary>One leaves: city, army, place.</summary>
    CS_SUB_MSG_ARMY_REMOVE = 2,
    /// <summary>What an army lacks, and what there is to fill it: army.</summary>
    CS_SUB_MSG_QUERY_RECRUIT = 3,
    /// <summary>Fills it: army, 0, and for each hero how many soldiers.</summary>
    CS_SUB_MSG_ARMY_RECRUIT = 4,
    /// <summary>Who is in it: army.</summary>
    CS_SUB_MSG_ARMY_ARMY_HEROS = 7,
    /// <summary>How it stands: city, army, formation.</summary>
    CS_SUB_MSG_ARMY_CHOOSE_FORMATION = 8,
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_QUERY_TRANSFER = 9,
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_REMOVE_TRANSFER = 10,
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_QUERY_MY_ARMIES = 12,
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_QUERY_MAX_ARMIES = 13,
    /// <summary>How many armies each city has and may have.</summary>
    CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT = 14,
    /// <summary>Dismisses an army wherever it is: army.</summary>
    CS_SUB_MSG_FIRE_ARMY_FORCED = 15,
    /// <summary>Fills all armies that rest in a fort: x, y.</summary>
    CS_SUB_MSG_GROUP_ARMY_RECRUIT = 16,
    /// <summary>Dismisses all of them.</summary>
    CS_SUB_MSG_FIRE_ALL_ARMY_FORCED = 17,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ARMY_MGT)]
public enum ArmyAnswers
{
    SC_SUB_MSG_ARMY_ADD = 1,
    /// <summary>Heroes that have left.</summary>
    SC_SUB_MSG_ARMY_REMOVE = 2,
    /// <summary>What the army lacks, and what there is.</summary>
    SC_SUB_MSG_ARMY_QUERY_RECRUIT = 3,
    SC_SUB_MSG_CANCEL_RECRUIT = 5,
    /// <summary>Formation, place, and the heroes.</summary>
    SC_SUB_MSG_ARMY_ARMY_HEROS = 7,
    SC_SUB_MSG_ARMY_CHANGE_FORMATION = 8,
    SC_SUB_MSG_QUERY_TRANSFER = 9,
    SC_SUB_MSG_REMOVE_TRANSFER = 10,
    SC_SUB_MSG_QUERY_MAX_ARMIES = 13,
    /// <summary>City, armies, most armies, and so on.</summary>
    SC_SUB_MSG_QUERY_CREATE_ARMIES_COUNT = 14,
    /// <summary>Whether an army that was to be filled first has set out.</summary>
    SC_SUB_MSG_ARMY_RECRUIT_MARCH = 15,
}

/// <summary>Armies that a player keeps by name, to muster them again.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_FORMATION_ARYM)]
public enum SavedArmyOrders
{
    /// <summary>Keeps one: name, army.</summary>
    Save = 1,
    /// <summary>Forgets one: its id.</summary>
    Delete = 2,
    /// <summary>Musters one: its id, city, army.</summary>
    Load = 3,
}

/// <summary>Goods that an army carries to a fort.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TRANSPORT)]
public enum TransportOrders
{
    /// <summary>How much it can carry: army.</summary>
    CS_SUB_QUERY_TRANSPORT_LIMIT = 0,
    /// <summary>Sets out with goods: army, kinds and amounts, the way.</summary>
    CS_SUB_START_TRANSPORT = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TRANSPORT)]
public enum TransportAnswers
{
    /// <summary>Army, how much.</summary>
    SC_SUB_QUERY_TRANSPORT_LIMIT = 0,
}
