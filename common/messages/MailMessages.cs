namespace Common;

/// <summary>
/// Orders about letters. The answer has the same number, and a SystemMailResultCode as its value: 0 failed, 1 done, 2 the letter still
/// holds gifts, 4 there is no such letter.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SYSTEM_MAIL), Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SYSTEM_MAIL)]
public enum SystemMailSubMsg
{
    /// <summary>Deletes a letter. Values: letter id.</summary>
    MAIL_SUB_MSG_DELETE = 1,
    /// <summary>Deletes all letters that are read and hold no gifts.</summary>
    MAIL_SUB_MSG_DELETE_ALL = 2,
    /// <summary>Takes the gifts of a letter. Values: letter id.</summary>
    MAIL_SUB_MSG_PICK = 3,
    /// <summary>Takes the gifts of all letters.</summary>
    MAIL_SUB_MSG_PICK_ALL = 4,
    /// <summary>Marks a letter as read. Values: letter id.</summary>
    MAIL_SUB_MSG_READ = 5,
    /// <summary>Writes to the whole alliance. Values: 1, text, channel.</summary>
    MAIL_SUB_MSG_MASS = 6,
    /// <summary>Writes to the player's group in the alliance. Values: 1, text, channel.</summary>
    MAIL_SUB_MSG_GROUP = 7,
}
