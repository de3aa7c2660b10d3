namespace Common;

/// <summary>Great treasures, which several dig for.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BIG_TREASURE)]
public enum BIG_TREASURE_SUBMSG
{
    /// <summary>One was found: which, its kind, by whom.</summary>
    BIG_TREASURE_SUB_MSG_REWARD_TIPS = 1,
    /// <summary>One is gone: x, y.</summary>
    BIG_TREASURE_SUB_MSG_DESTORY_TREASURE = 2,
}
