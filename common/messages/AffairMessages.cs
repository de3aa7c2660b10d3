namespace Common;

/// <summary>Orders about affairs, in which people of the city ask the player to decide something.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DAILY_AFFAIRS)]
public enum CS_Affairs_Sub_Msg
{
    /// <summary>Chooses an option of an affair: <see cref="DecideAffair"/>.</summary>
    CS_AFFAIRS_CHOOSE = 1,

    /// <summary>Asks for the first options of an affair. Values: affair id.</summary>
    CS_AFFAIRS_GET_CHOOSE = 2,
}

/// <summary>Answers about affairs.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_DAILY_AFFAIRS)]
public enum SC_Affairs_Sub_Msg
{
    /// <summary>Lists the first options of an affair. Values: <see cref="AffairOptions"/>.</summary>
    SC_AFFAIRS_GET_CHOOSE = 1,

    /// <summary>
    /// The player's choice in an affair was accepted. Values: the id of its reward, or 0 if it has none.
    /// </summary>
    SC_AFFAIRS_CHOOSE_SUC = 2,
}
