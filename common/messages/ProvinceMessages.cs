namespace Common;

/// <summary>
/// Orders by which a player without a main city settles on the map. The role itself already exists: it was created by
/// <see cref="GlobalClineMsgId.CLIENT_CREATE_ROLE"/>.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CREATE_ROLE)]
public enum CS_CreateRole
{
    /// <summary>Asks how full each province is.</summary>
    CS_SUB_MSG_REQUEST_REGIION_INFO = 0,

    /// <summary>Settles in a province. Values: province id.</summary>
    CS_SUB_MSG_SET_BORN_AREA = 1,

    /// <summary>Joins an old nation and settles in its land. Values: nation.</summary>
    CS_SUB_MSG_SET_ANCIENT_BORN = 2,

    /// <summary>Not in use: settles at a random place.</summary>
    CS_SUB_MSG_SET_RANDOM_BORN = 3,
}

/// <summary>Answers about settling on the map.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CREATE_ROLE)]
public enum SC_CreateRole
{
    /// <summary>Lists the provinces, and how full each is: <see cref="ProvinceRooms"/>.</summary>
    SC_SUB_MSG_REQUEST_REGIION_INFO = 0,

    /// <summary>Answers a player who wants to settle. Values: a <see cref="ChooseProvinceResult"/>.</summary>
    SC_SUB_MSG_SET_BORN_AREA = 1,

    /// <summary>
    /// Asks a player who has just entered the game to choose their first province or old nation. No values.
    /// </summary>
    SC_SUB_MSG_CREATE_ROLE_SUCCESS = 2,
}

/// <summary>The result of choosing a province.</summary>
public enum ChooseProvinceResult
{
    /// <summary>
    /// The player can't settle in the province, for a reason that has no value of its own. The server never sends this.
    /// </summary>
    CREATE_ROLE_FAILED_NONE,

    /// <summary>The player has a city in the province now.</summary>
    CREATE_ROLE_SUCCESS,

    /// <summary>The province doesn't exist.</summary>
    CREATE_ROLE_FAILED_PROVINCE,

    /// <summary>The province is full.</summary>
    CREATE_ROLE_FAILED_CROWDED,

    /// <summary>Not in use: the player already has a city in the province.</summary>
    CREATE_ROLE_FAILED_LOGIN,

    /// <summary>Not in use: no places are left in the province.</summary>
    CREATE_ROLE_NO_BORN_POS,

    /// <summary>Not in use: no places of this kind are left in the province.</summary>
    CREATE_ROLE_CUR_PRIV_NO_POS,

    /// <summary>
    /// The province isn't open to the player, for example because new players have to join an old nation.
    /// </summary>
    CREATE_ROLE_CUR_PRIV_UNLOCK,

    /// <summary>Not in use: the province isn't in the tables.</summary>
    CREATE_ROLE_CUR_NO_CONF,

    /// <summary>Not in use: no province could be chosen for the player.</summary>
    CREATE_ROLE_FAILED_RANDOM,

    /// <summary>Not in use: no free land is left.</summary>
    CREATE_ROLE_FAILED_GRID,

    /// <summary>Not in use: the city couldn't be founded.</summary>
    CREATE_ROLE_FAILED_CITY,

    /// <summary>Not in use: the server doesn't know the player.</summary>
    CREATE_ROLE_FAILED_UID,

    /// <summary>Not in use: the player has too many cities.</summary>
    CREATE_ROLE_MORE_CITY,

    /// <summary>The player already has a main city.</summary>
    CREATE_ROLE_EXIST_MAIN_CITY,

    /// <summary>Not in use: no place for a main city was found.</summary>
    CREATE_ROLE_FAILED_MAIN_CITY,

    /// <summary>Not in use: an alliance holds the famous city of the province.</summary>
    CREATE_ROLE_FAILED_SACITY_OCCUPY,

    /// <summary>Not in use: the place is too close to the famous city.</summary>
    CREATE_ROLE_FAILED_SACITY,

    /// <summary>The server has no old nations, or not the one that the player has chosen.</summary>
    CREATE_ROLE_FAILED_ANCIENT,

    /// <summary>Not in use: the province is protected.</summary>
    CREATE_ROLE_FAILED_PROTECT,
}

/// <summary>
/// How much room a province has for players who want to settle. From Full to Free, a higher number means more room.
/// </summary>
public enum ProvinceRoom
{
    Full = 0,

    /// <summary>The province is busy, but has some room.</summary>
    Busy = 1,

    /// <summary>The province has much room. The client recommends it to new players.</summary>
    Free = 2,

    /// <summary>The province is closed: players can't settle there.</summary>
    Closed = 3,
}

/// <summary>Questions about how full a province is.</summary>
public static class ProvinceRoomExtensions
{
    /// <summary>Returns whether players can settle in the province.</summary>
    public static bool HasPlace(this ProvinceRoom room) => room is ProvinceRoom.Busy or ProvinceRoom.Free;
}
