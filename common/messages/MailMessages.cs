namespace Common;

/// <summary>
/// Orders about mails. The answer has the same number, and a <see cref="SystemMailResultCode"/> as its value.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SYSTEM_MAIL), Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SYSTEM_MAIL)]
public enum SystemMailSubMsg
{
    /// <summary>Deletes a mail. Values: mail id.</summary>
    MAIL_SUB_MSG_DELETE = 1,

    /// <summary>Deletes all mails that are read and hold no gifts.</summary>
    MAIL_SUB_MSG_DELETE_ALL = 2,

    /// <summary>Takes the gifts of a mail. Values: mail id.</summary>
    MAIL_SUB_MSG_PICK = 3,

    /// <summary>Takes the gifts of all mails.</summary>
    MAIL_SUB_MSG_PICK_ALL = 4,

    /// <summary>Marks a mail as read. Values: mail id.</summary>
    MAIL_SUB_MSG_READ = 5,

    /// <summary>Writes to the whole alliance, see <see cref="MailToMany"/>.</summary>
    MAIL_SUB_MSG_MASS = 6,

    /// <summary>Writes to the player's group in the alliance, see <see cref="MailToMany"/>.</summary>
    MAIL_SUB_MSG_GROUP = 7,
}

/// <summary>The result of an order about mails.</summary>
public enum SystemMailResultCode
{
    /// <summary>The order failed, for a reason without a code of its own.</summary>
    MAIL_CODE_FAILED = 0,

    /// <summary>The order was carried out.</summary>
    MAIL_CODE_SUCCESS = 1,

    /// <summary>No mail was deleted, because mails with gifts can't be deleted.</summary>
    MAIL_CODE_ATTACHEMENT_UNPICKED = 2,

    /// <summary>Not in use: the player has no room for the gifts.</summary>
    MAIL_CODE_TOOL_BOX_INSUFFICIENCY = 3,

    /// <summary>The mail no longer exists.</summary>
    MAIL_CODE_MAIL_NOT_FOUND = 4,
}

/// <summary>Kinds of mails. The numbers are stored with the mails.</summary>
public enum SYETEM_MAIL_TYPE
{
    MAIL_TYPE_MIN = 0,

    /// <summary>Mails from the game itself.</summary>
    MAIL_TYPE_SYSTEM = 1,

    /// <summary>Mails to the members of an alliance, from an officer or from the game.</summary>
    MAIL_TYPE_GUILD = 2,

    /// <summary>
    /// Private messages between two players. They belong to the chat, so the server sends no mails of this kind.
    /// </summary>
    MAIL_TYPE_PLAYER = 3,

    /// <summary>
    /// Mails from the game's staff, which the client shows like mails from the game. This server sends none.
    /// </summary>
    MAIL_TYPE_BACKSTAGE = 4,

    /// <summary>Mails to a group of an alliance.</summary>
    MAIL_TYPE_GUILD_GROUP = 5,
    MAIL_TYPE_MAX = 6,
}
