namespace Common;

/// <summary>Orders about estates, which are buildings on a player's land outside the city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING)]
public enum EstateOrders
{
    /// <summary>Builds an estate. Values: <see cref="BuildEstate"/>.</summary>
    CS_PSBUILDING_BUILD = 0,

    /// <summary>Upgrades an estate: <see cref="MapPoint"/>.</summary>
    CS_PSBUILDING_LEVEL_UP = 1,

    /// <summary>Stops the work on an estate: <see cref="MapPoint"/>.</summary>
    CS_PSBUILDING_CANCEL_LEVELUP = 2,

    /// <summary>Pulls an estate down, which takes an hour: <see cref="MapPoint"/>.</summary>
    CS_PSBUILDING_DISTORY = 3,

    /// <summary>Not in use: asks about an estate of another player.</summary>
    CS_QUERY_OTHER_BUILD_INFO = 5,

    /// <summary>Keeps an estate that the player is pulling down: <see cref="MapPoint"/>.</summary>
    CS_PSBUILDING_CANCEL_DESTORY = 6,

    // 7 is in SingularityRumourOrders.
}

/// <summary>Answers about estates.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PERSONAL_BUILDING)]
public enum EstateAnswers
{
    /// <summary>Not in use: describes an estate of another player.</summary>
    SC_QUERY_OTHER_BUILD_INFO = 5,

    // 7 is in SingularityRumourAnswers.
}
