namespace Common;

/// <summary>Orders about the tutorials.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_GUIDE)]
public enum GuideOrders
{
    /// <summary>The player has reached a step of a tutorial: <see cref="ReachedGuideStep"/>.</summary>
    CS_MSG_GUIDE_NEXT_STEP = 0,

    /// <summary>The player wants no more tutorials.</summary>
    CS_MSG_GUIDE_FINISH = 1,
}
