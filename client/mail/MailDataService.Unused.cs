namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class MailDataService
{
    public bool GetUnreadMail() => Rows.Exists(static mail => !mail.bReadFlag) || Chat?.GetUnreadSecretMsgCount() > 0;

    /// <summary>Returns whether there is an unread mail of this type.</summary>
    public bool GetUnreadMailByType(SYETEM_MAIL_TYPE type) =>
        Rows.Exists(mail => mail.eMailType == type && !mail.bReadFlag);
}
