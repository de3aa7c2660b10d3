namespace Common;

/// <summary>Answers about great treasures, in which several players can have a share.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BIG_TREASURE)]
public enum BIG_TREASURE_SUBMSG
{
    /// <summary>The player has had their share of a treasure: <see cref="GreatTreasureFound"/>.</summary>
    BIG_TREASURE_SUB_MSG_REWARD_TIPS = 1,

    /// <summary>Not in use: a treasure is gone. Values: <see cref="MapPoint"/>.</summary>
    BIG_TREASURE_SUB_MSG_DESTORY_TREASURE = 2,
}
