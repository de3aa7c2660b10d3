namespace Common;

/// <summary>Orders about the routes of armies, and about passage through provinces.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_MARCH)]
public enum MarchOrders
{
    /// <summary>Asks for the route of an army that is on the march: <see cref="AskRoute"/>.</summary>
    AskRoute = 1,

    /// <summary>
    /// Asks through which provinces the alliance may march because it holds their famous city or has bought passage.
    /// </summary>
    CS_MSG_GUILD_PASS_INFO = 2,
}

/// <summary>Answers about the routes of armies, and about passage through provinces.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_MARCH)]
public enum MarchAnswers
{
    /// <summary>The route of an army: <see cref="ArmyRoute"/>.</summary>
    Route = 1,

    /// <summary>
    /// Lists the provinces whose famous city the alliance holds, or through which it has bought passage: <see
    /// cref="ProvinceList"/>.
    /// </summary>
    SC_MSG_GUILD_PASS_INFO = 2,

    /// <summary>
    /// The player may march through further provinces, whose famous city their alliance holds, or through which it has
    /// bought passage: <see cref="ProvinceList"/>. Also sent after the login.
    /// </summary>
    SC_MSG_GUILD_ADD_PASS = 3,

    /// <summary>
    /// The player's alliance has lost the famous city of these provinces or its passage through them, or the player has
    /// left it: <see cref="ProvinceList"/>.
    /// </summary>
    SC_MSG_GUILD_DEL_PASS = 4,
}
