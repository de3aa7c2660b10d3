namespace Common;

/// <summary>
/// Orders about the island, where players fight until only one is left or the time is over. To join, they send
/// <see cref="C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE"/>.
/// </summary>
[Orders(ClientMsgDefine.ISLAND_MSG.CLIENT_CUSTOMMSG_ISLAND_SURVIVE)]
public enum IslandOrders
{
    /// <summary>Asks for the state of the battle on the island.</summary>
    CS_IS_SUB_MSG_QUERY = 0,

    /// <summary>Leaves the island, which ends the battle for the player.</summary>
    CS_IS_SUB_MSG_GIVE_UP = 1,
}

/// <summary>Answers about the island.</summary>
[Answers(ServerMsgDefine.ISLAND_MSG.SERVER_CUSTOMMSG_ISLAND_SERVIVE)]
public enum IslandAnswers
{
    /// <summary>The state of the battle on the island. Values: <see cref="IslandStatus"/>.</summary>
    SC_IS_SUB_MSG_QUERY = 0,
}
