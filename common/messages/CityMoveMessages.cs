namespace Common;

/// <summary>Cities that move, or become something else.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_MIGRATION)]
public enum C2S_CONVERTCITY_MSG
{
    /// <summary>Makes another city the main one: city.</summary>
    CS_SUB_MSG_MAIN_MIGRATION = 1,
    /// <summary>Moves to another province, or settles anew after the city is lost: which.</summary>
    CS_SUB_MSG_MAIN_SETTINGS1 = 3,
    /// <summary>An outpost becomes a city, or a city an outpost: 2 or 1, city.</summary>
    CS_SUB_MSG_MAIN_PORST1 = 4,
    /// <summary>Moves the main city for money: x, y.</summary>
    CS_SUB_MSG_MAIN_MIGRATION_PAY = 5,
    /// <summary>Enters ruins: x, y.</summary>
    CS_SUB_MSG_MAIN_MIGRATION_RUINS = 6,
    /// <summary>Gives the city's place up, to choose a province anew.</summary>
    CS_SUB_MSG_SELECT_BORN_REGION = 7,
    /// <summary>Takes the main city out of a province that others hold.</summary>
    CS_SUB_MSG_WANDER_MAIN = 8,
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_EXTRA_CLEAR = 9,
    /// <summary>Sails to the island.</summary>
    CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE = 10,
    /// <summary>Whoever lost his city gets one anywhere.</summary>
    CS_SUB_MSG_RANMDOM_CITY = 11,
}

/// <summary>Where a new player settles.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CREATE_ROLE)]
public enum CS_CreateRole
{
    /// <summary>Which provinces are open.</summary>
    CS_SUB_MSG_REQUEST_REGIION_INFO = 0,
    /// <summary>Settles in one: province.</summary>
    CS_SUB_MSG_SET_BORN_AREA = 1,
    /// <summary>Joins an old nation and settles there: nation.</summary>
    CS_SUB_MSG_SET_ANCIENT_BORN = 2,
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_SET_RANDOM_BORN = 3,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CREATE_ROLE)]
public enum SC_CreateRole
{
    /// <summary>Each province and whether it is open.</summary>
    SC_SUB_MSG_REQUEST_REGIION_INFO = 0,
    /// <summary>A ChooseProvinceResult: 1 if he has settled.</summary>
    SC_SUB_MSG_SET_BORN_AREA = 1,
    /// <summary>He has no city yet.</summary>
    SC_SUB_MSG_CREATE_ROLE_SUCCESS = 2,
}
