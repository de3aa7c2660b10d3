using static Ordovan.GameLogic.Net.SYETEM_MAIL_TYPE;

namespace Ordovan.GameLogic.Service;

/// <summary>The player's letters, and which of them he has been told about. Letters from players are private lines of the chat.</summary>
public sealed class MailDataService : RecordService<MailRecord, MailData>
{
    const string KeyReceivedSerial = "KeyReceivedSerial";
    /// <summary>More than any letter box holds.</summary>
    const int MostRemembered = 400;

    static ChatDataService? Chat => API.DataService.Running<ChatDataService>();
    static AidedService Device => Helper.Sdk.Aided;

    readonly OnNextEnterFrameDelegate announce;

    public MailDataService() => announce = _ => Announce();

    public List<MailData> MailData => Rows;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        AtEnd(() => API.NextFrame?.Remove(announce));
        return true;
    }

    protected override void OnChange(RecordMode mode, MailData? item)
    {
        API.Event.Send(EventDefine.MailRecord_Change, VarStores.Of((int)mode, item));
        API.NextFrame.Next(announce);
    }

    // ---------- lists

    public static bool IsSystemMail(SYETEM_MAIL_TYPE type) => type is MAIL_TYPE_SYSTEM or MAIL_TYPE_BACKSTAGE;
    public static SYETEM_MAIL_TYPE TurnMailType(SYETEM_MAIL_TYPE type) => IsSystemMail(type) ? MAIL_TYPE_SYSTEM : type;

    /// <summary>The newest first, also of those that came in the same second.</summary>
    public List<MailData> GetSortMailList() => Listed(Rows);
    public List<MailData> GetMailDataListByType(SYETEM_MAIL_TYPE type) => Listed(Rows.Where(mail => mail.eMailType == TurnMailType(type)));

    static List<MailData> Listed(IEnumerable<MailData> mails)
    {
        var list = mails.Reverse().OrderByDescending(static mail => mail.lPostTime).ToList();
        for (var i = 0; i < list.Count; i++) list[i].nIndex = i;
        return list;
    }

    // ---------- what waits

    /// <summary>Letters to read, gifts to take, and players whose lines were not read.</summary>
    public int GetUnreadMailCount() => Rows.Count(static mail => !mail.bReadFlag || mail.HoldsGifts) + (Chat?.GetUnreadSecretMsgCount() ?? 0);
    public bool GetUnreadMail() => Rows.Exists(static mail => !mail.bReadFlag) || Chat?.GetUnreadSecretMsgCount() > 0;
    public bool GetUnreadMailByType(SYETEM_MAIL_TYPE type) => Rows.Exists(mail => mail.eMailType == type && !mail.bReadFlag);

    // ---------- what the player was told about

    public string[] GetReceivedMailSerial() => Device.GetDataFromDevice(KeyReceivedSerial, "").Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Each letter that waits is announced once on a device, however often the player comes back.</summary>
    void Announce()
    {
        var known = GetReceivedMailSerial();
        var news = Rows.Where(mail => !known.Contains(mail.strSerialNo)).ToList();
        if (news.Count == 0) return;
        SaveReceivedMailSerial(known.Concat(news.Select(static mail => mail.strSerialNo)));
        var waiting = news.Count(static mail => !mail.bReadFlag || mail.HoldsGifts);
        CelebrationService.Show(() => API.CommonUI.ShowGotMail(waiting));
    }

    static void SaveReceivedMailSerial(IEnumerable<string> serials) =>
        Device.SaveDataToDevice(KeyReceivedSerial, string.Join(',', serials.TakeLast(MostRemembered)), true);
}
