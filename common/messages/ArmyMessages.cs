namespace Common;

/// <summary>Orders about armies and the heroes in them.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ARMY_MGT)]
public enum ArmyOrders
{
    /// <summary>Puts a hero at a position in an army. Values: <see cref="AddHero"/>.</summary>
    CS_SUB_MSG_ARMY_ADD = 1,

    /// <summary>Takes a hero out of an army. Values: <see cref="RemoveHero"/>.</summary>
    CS_SUB_MSG_ARMY_REMOVE = 2,

    /// <summary>
    /// Asks how many soldiers an army has and can have, and which resources and reserves there are to fill it. Values:
    /// army id.
    /// </summary>
    CS_SUB_MSG_QUERY_RECRUIT = 3,

    /// <summary>
    /// Fills an army with soldiers from the reserves, which <see cref="C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT"/> trains.
    /// Values: <see cref="OrderSoldiers"/>.
    /// </summary>
    CS_SUB_MSG_ARMY_RECRUIT = 4,

    /// <summary>Asks for the heroes of an army. Values: army id.</summary>
    CS_SUB_MSG_ARMY_ARMY_HEROS = 7,

    /// <summary>Changes the formation of an army. Values: <see cref="ChangeFormation"/>.</summary>
    CS_SUB_MSG_ARMY_CHOOSE_FORMATION = 8,

    /// <summary>Not in use: asks for the armies that guard a city but live elsewhere.</summary>
    CS_SUB_MSG_QUERY_TRANSFER = 9,

    /// <summary>Not in use: sends away an army that guards a city but lives elsewhere.</summary>
    CS_SUB_MSG_REMOVE_TRANSFER = 10,

    /// <summary>Not in use: asks for the player's armies.</summary>
    CS_SUB_MSG_QUERY_MY_ARMIES = 12,

    /// <summary>Not in use: asks how many armies the player may have.</summary>
    CS_SUB_MSG_QUERY_MAX_ARMIES = 13,

    /// <summary>Asks how many armies each city has and may have.</summary>
    CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT = 14,

    /// <summary>
    /// Disbands an army that is at home, stationed somewhere or on its way home. On any other march it can't be
    /// disbanded. Values: army id.
    /// </summary>
    CS_SUB_MSG_FIRE_ARMY_FORCED = 15,

    /// <summary>Fills the armies that rest in a fort with soldiers from its reserves: <see cref="MapPoint"/>.</summary>
    CS_SUB_MSG_GROUP_ARMY_RECRUIT = 16,

    /// <summary>
    /// Disbands all armies of the player, except those that can't be called home now. This is possible once a day.
    /// </summary>
    CS_SUB_MSG_FIRE_ALL_ARMY_FORCED = 17,
}

/// <summary>Answers about armies.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ARMY_MGT)]
public enum ArmyAnswers
{
    /// <summary>Not in use: heroes have joined an army.</summary>
    SC_SUB_MSG_ARMY_ADD = 1,

    /// <summary>Heroes have left an army: <see cref="RemovedHeroes"/>.</summary>
    SC_SUB_MSG_ARMY_REMOVE = 2,

    /// <summary>
    /// Says how many soldiers an army has and can have, and what there is to fill it. Values: <see
    /// cref="RecruitingState"/>.
    /// </summary>
    SC_SUB_MSG_ARMY_QUERY_RECRUIT = 3,

    /// <summary>Not in use: the recruiting of soldiers was cancelled.</summary>
    SC_SUB_MSG_CANCEL_RECRUIT = 5,

    /// <summary>Lists the heroes of an army. Values: <see cref="ArmyHeroes"/>.</summary>
    SC_SUB_MSG_ARMY_ARMY_HEROS = 7,

    /// <summary>The formation of an army was changed. Values: formation.</summary>
    SC_SUB_MSG_ARMY_CHANGE_FORMATION = 8,

    /// <summary>Not in use: lists the armies that guard a city but live elsewhere.</summary>
    SC_SUB_MSG_QUERY_TRANSFER = 9,

    /// <summary>Not in use: an army that guarded a city but lives elsewhere was sent away.</summary>
    SC_SUB_MSG_REMOVE_TRANSFER = 10,

    /// <summary>Not in use: says how many armies the player may have.</summary>
    SC_SUB_MSG_QUERY_MAX_ARMIES = 13,

    /// <summary>Says how many armies each city has and can have. Values: <see cref="ArmyCounts"/>.</summary>
    SC_SUB_MSG_QUERY_CREATE_ARMIES_COUNT = 14,

    /// <summary>
    /// Answers an order to march that was to fill the army first. Values: 1 if the order was accepted, 0 if there were
    /// too few soldiers to fill the army.
    /// </summary>
    SC_SUB_MSG_ARMY_RECRUIT_MARCH = 15,
}

/// <summary>
/// Orders about the reserves of a city, which are trained soldiers without an army. The answers are in <see
/// cref="SCBuildConstuct"/>.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_REDIF)]
public enum C2S_RECRUIT_SUB
{
    /// <summary>
    /// Trains soldiers for the reserves of a city. They join an army by <see cref="ArmyOrders.CS_SUB_MSG_ARMY_RECRUIT"/>.
    /// Values: <see cref="TrainReserves"/>.
    /// </summary>
    C2S_SUB_MSG_RECRUIT = 1,

    /// <summary>Stops the training, and refunds half of the price: <see cref="StopTraining"/>.</summary>
    C2S_SUB_MSG_RECRUIT_CANCEL = 2,

    /// <summary>Asks for the reserves of all cities. The client never sends it.</summary>
    C2S_SUB_MSG_RECRUIT_COUNT = 3,

    /// <summary>Dismisses all reserves of an outpost. On this server, outposts have none. Values: city id.</summary>
    C2S_SUB_MSG_DEL_RECRUIT = 4,
}

/// <summary>Orders about saved armies: the heroes and the formation of an army, under a name.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_FORMATION_ARYM)]
public enum SavedArmyOrders
{
    /// <summary>Saves the heroes and the formation of an army: <see cref="SaveArmy"/>.</summary>
    Save = 1,

    /// <summary>Deletes a saved army. Values: its id.</summary>
    Delete = 2,

    /// <summary>Creates an army with the heroes of a saved one. Values: <see cref="LoadSavedArmy"/>.</summary>
    Load = 3,
}

/// <summary>Orders about goods that an army carries to a fort or a city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TRANSPORT)]
public enum TransportOrders
{
    /// <summary>Asks how much an army can carry. Values: army id.</summary>
    CS_SUB_QUERY_TRANSPORT_LIMIT = 0,

    /// <summary>Sends an army out with goods. Values: <see cref="SendGoods"/>.</summary>
    CS_SUB_START_TRANSPORT = 1,
}

/// <summary>Answers about transports.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TRANSPORT)]
public enum TransportAnswers
{
    /// <summary>Says how much an army can carry: <see cref="ArmyLoad"/>.</summary>
    SC_SUB_QUERY_TRANSPORT_LIMIT = 0,
}
