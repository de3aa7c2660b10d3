namespace Common;

/// <summary>Orders about the tutorial.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_GUIDE)]
public enum GuideOrders
{
    /// <summary>The player has reached a step of the tutorial: <see cref="ReachedGuideStep"/>.</summary>
    CS_MSG_GUIDE_NEXT_STEP = 0,

    /// <summary>The player has finished the tutorial, or skips it.</summary>
    CS_MSG_GUIDE_FINISH = 1,
}
