namespace Common;

/// <summary>Letters. The answer has the same number, and a SystemMailResultCode.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SYSTEM_MAIL), Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SYSTEM_MAIL)]
public enum SystemMailSubMsg
{
    /// <summary>Throws one away: its id.</summary>
    MAIL_SUB_MSG_DELETE = 1,
    /// <summary>All that are read and empty.</summary>
    MAIL_SUB_MSG_DELETE_ALL = 2,
    /// <summary>Takes what is in it: its id.</summary>
    MAIL_SUB_MSG_PICK = 3,
    MAIL_SUB_MSG_PICK_ALL = 4,
    /// <summary>Its id.</summary>
    MAIL_SUB_MSG_READ = 5,
    /// <summary>Writes to the whole alliance: 1, text, channel.</summary>
    MAIL_SUB_MSG_MASS = 6,
    /// <summary>Writes to the own group.</summary>
    MAIL_SUB_MSG_GROUP = 7,
}
