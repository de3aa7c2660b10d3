namespace Common;

/// <summary>Work on a building. Each comes with its kind, its plot and the city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BUILDING)]
public enum BuildOperteType
{
    /// <summary>Builds it, or raises its level.</summary>
    Build = 1,
    /// <summary>Stops the work.</summary>
    Cancel = 2,
    /// <summary>Ends the work at once.</summary>
    CS_BUILD_QUICK = 3,
    /// <summary>Shortens it by a card.</summary>
    UseCard = 4,
    /// <summary>Takes what a new level brings.</summary>
    CS_BUILD_UPDATE_REWARD = 5,
}

/// <summary>What happened in a city, recruits and taxes too.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BUILDING)]
public enum SCBuildConstuct
{
    /// <summary>Work has begun: plot, kind.</summary>
    Begun = 0,
    /// <summary>It was ended at once: plot.</summary>
    Hurried = 3,
    /// <summary>The reserves of each city.</summary>
    SC_BUILD_REDIF_COUNT = 4,
    /// <summary>Recruits are trained: kind of building, kind, how many, city.</summary>
    Trained = 5,
    /// <summary>What a tax brings.</summary>
    SC_BUILD_TAXION_COUNT = 6,
    /// <summary>A card has shortened it: plot.</summary>
    CardUsed = 7,
}

/// <summary>Recruits of a city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_REDIF)]
public enum C2S_RECRUIT_SUB
{
    /// <summary>Trains some: kind of building, city, how many.</summary>
    C2S_SUB_MSG_RECRUIT = 1,
    /// <summary>Stops it: kind of building, city.</summary>
    C2S_SUB_MSG_RECRUIT_CANCEL = 2,
    /// <summary>The reserves of each city.</summary>
    C2S_SUB_MSG_RECRUIT_COUNT = 3,
    /// <summary>Sends the reserves of a city home: city.</summary>
    C2S_SUB_MSG_DEL_RECRUIT = 4,
}

/// <summary>Around a city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_AREA_UNLOCK)]
public enum CS_UNLOCK_SUB_MSG
{
    /// <summary>An army frees an area of the city's land: area, army, city.</summary>
    CS_SUB_MSG_UNLOCK_AREA = 1,
    /// <summary>A levy beside the taxes: kind, city.</summary>
    CS_SUB_MSG_FORCE_COLLECT = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_AREA_UNLOCK)]
public enum SC_UNLOCK_SUB_MSG
{
    /// <summary>The army is on its way.</summary>
    SC_SUB_MSG_ARMY_BEGIN_SUC = 1,
    /// <summary>What the levy brought: kind, amount.</summary>
    SC_SUB_MSG_FORCE_COLLECT = 2,
}

/// <summary>Taxes and decrees.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TAXATION)]
public enum TaxationOrders
{
    /// <summary>Collects a tax: 1 when it is due, 2 at once for money.</summary>
    C2S_SUB_MSG_TAXATION = 1,
    /// <summary>Chooses one of three decrees: its number.</summary>
    C2S_SUB_MSG_DECREE = 2,
    /// <summary>What a tax brings. SCBuildConstuct answers.</summary>
    C2S_SUB_MSG_GET_TAXTION = 3,
}

/// <summary>What a client wants to know of a city. Without such a number it wants all once more.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN)]
public enum CitySyncOrders
{
    /// <summary>All of it, and each change: city.</summary>
    Whole = 1,
    /// <summary>Some properties and tables, and each change of them.</summary>
    Parts = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CITY_SYN)]
public enum CitySyncAnswers
{
    /// <summary>A city as it is.</summary>
    Shown = 1,
    /// <summary>Once more.</summary>
    Renewed = 2,
    /// <summary>A change in one of its tables.</summary>
    Table = 3,
    /// <summary>A property has changed.</summary>
    Property = 4,
}

/// <summary>The name of a city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SUBCITY_NAME_CHANGE)]
public enum CS_CHANGENAME
{
    /// <summary>Whether it can be changed by now: city.</summary>
    CS_NAME_CAN_CHANGE = 0,
    /// <summary>Changes it: city, name.</summary>
    CS_NAME_CHANGE = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SUBCITY_NAME_CHANGE)]
public enum SC_CHANGENAME
{
    /// <summary>0 if it can.</summary>
    SC_NAME_CAN_CHANGE = 0,
    SC_NAME_CHANGE = 1,
}
