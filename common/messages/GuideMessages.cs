namespace Common;

/// <summary>The guide of new players.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_GUIDE)]
public enum GuideOrders
{
    /// <summary>Lesson, step.</summary>
    CS_MSG_GUIDE_NEXT_STEP = 0,
    /// <summary>He needs it no more.</summary>
    CS_MSG_GUIDE_FINISH = 1,
}
