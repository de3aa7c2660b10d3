using static Common.SYETEM_MAIL_TYPE;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's mails, and which of them have already been announced. Mails from one player to another are private
/// messages of the chat.
/// </summary>
public sealed partial class MailDataService : RecordService<MailRecord, MailData>
{
    const string KeyReceivedSerial = "KeyReceivedSerial";

    /// <summary>How many announced mails are stored, which is more than any mailbox can contain.</summary>
    const int MaxStoredMails = 400;

    static ChatDataService? Chat => API.DataService.Running<ChatDataService>();
    static AidedService Device => Helper.Sdk.Aided;

    /// <summary>Announces new mails in the next frame.</summary>
    Action queueAnnouncement = static () => { };

    public List<MailData> MailData => Rows;

    protected override void OnStart(VarStore? varStore)
    {
        queueAnnouncement = OncePerFrame(Announce);
        base.OnStart(varStore);
    }

    protected override void OnChange(RecordMode mode, MailData? item)
    {
        API.Event.Send(EventDefine.MailRecord_Change, VarStores.Of(mode, item));
        queueAnnouncement();
    }

    // ---------- lists

    public static bool IsSystemMail(SYETEM_MAIL_TYPE type) => type is MAIL_TYPE_SYSTEM or MAIL_TYPE_BACKSTAGE;

    /// <summary>Returns the type of the tab that lists such mails. All kinds of system mails share one.</summary>
    public static SYETEM_MAIL_TYPE TurnMailType(SYETEM_MAIL_TYPE type) => IsSystemMail(type) ? MAIL_TYPE_SYSTEM : type;

    /// <summary>
    /// Returns the mails of all tabs, newest first. Changes their <c>nIndex</c> to their positions in this list.
    /// </summary>
    public List<MailData> GetSortMailList() => Sort(Rows);

    /// <summary>
    /// Returns the mails of a tab, newest first. Changes their <c>nIndex</c> to their positions in this list.
    /// </summary>
    public List<MailData> GetMailDataListByType(SYETEM_MAIL_TYPE type) =>
        Sort(Rows.Where(mail => mail.eMailType == TurnMailType(type)));

    /// <summary>Sorts mails by time, the newest first, and numbers them in this order.</summary>
    static List<MailData> Sort(IEnumerable<MailData> mails)
    {
        var list = mails.Reverse().OrderByDescending(static mail => mail.lPostTime).ToList();
        for (var i = 0; i < list.Count; i++)
            list[i].nIndex = i;
        return list;
    }

    // ---------- unread mails

    /// <summary>
    /// Returns the number of mails that are unread or contain gifts, plus the number of players with unread messages.
    /// </summary>
    public int GetUnreadMailCount() => Rows.Count(static mail => !mail.IsDone) + (Chat?.GetUnreadSecretMsgCount() ?? 0);

    // ---------- announcements

    public string[] GetReceivedMailSerial() =>
        Device.GetDataFromDevice(KeyReceivedSerial, "").Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Announces new mails. Each mail is announced only once per device, however often the player logs in.
    /// </summary>
    void Announce()
    {
        var announced = GetReceivedMailSerial();
        var newMails = Rows.Where(mail => !announced.Contains(mail.strSerialNo)).ToList();
        if (newMails.Count == 0)
            return;
        SaveReceivedMailSerial(announced.Concat(newMails.Select(static mail => mail.strSerialNo)));
        var unfinished = newMails.Count(static mail => !mail.IsDone);
        CelebrationService.Show(() => API.CommonUI.ShowGotMail(unfinished));
    }

    /// <summary>Saves which mails have already been announced to the player.</summary>
    static void SaveReceivedMailSerial(IEnumerable<string> serials) =>
        Device.SaveDataToDevice(KeyReceivedSerial, string.Join(',', serials.TakeLast(MaxStoredMails)), isUpdate: true);
}
