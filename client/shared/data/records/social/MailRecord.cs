namespace Ordovan.GameLogic.Net;

public enum SYETEM_MAIL_TYPE
{
    MAIL_TYPE_MIN = 0, MAIL_TYPE_SYSTEM = 1, MAIL_TYPE_GUILD = 2, MAIL_TYPE_PLAYER = 3, MAIL_TYPE_BACKSTAGE = 4, MAIL_TYPE_GUILD_GROUP = 5, MAIL_TYPE_MAX = 6,
}

/// <summary>A mail.</summary>
public sealed class MailData : IRecordRow, IRowAbout
{
    public string strSerialNo { get; set; } = "";
    object IRowAbout.About => strSerialNo;
    public string strSendName { get; set; } = "";
    public long lPostTime { get; set; }
    public SYETEM_MAIL_TYPE storedType { get; set; }
    public string strMailTitle { get; set; } = "";
    public string strMailContent { get; set; } = "";
    public string strItem { get; set; } = "";
    public bool bReadFlag { get; set; }
    public bool bPickFlag { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        strSerialNo = vStore.GetString();
        strSendName = vStore.GetWideStr();
        lPostTime = vStore.GetInt64();
        storedType = (SYETEM_MAIL_TYPE)vStore.GetByte();
        strMailTitle = vStore.GetWideStr();
        strMailContent = vStore.GetWideStr();
        strItem = vStore.GetString();
        bReadFlag = vStore.GetByte() == 1;
        bPickFlag = vStore.GetByte() == 1;
    }

    /// <summary>Not the server's: the place in a list.</summary>
    public int nIndex { get; set; }

    /// <summary>What the operators send looks like any system mail.</summary>
    public SYETEM_MAIL_TYPE eMailType => storedType == SYETEM_MAIL_TYPE.MAIL_TYPE_BACKSTAGE ? SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM : storedType;

    /// <summary>Only what the realm writes has a title. It signs with a text key.</summary>
    public bool FromPlayer => eMailType != SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM && strMailTitle.Length == 0;
    public string Sender => FromPlayer ? strSendName : API.Text.GetUIString(strSendName);

    public bool HoldsGifts => strItem.Length > 0 && !bPickFlag;
    public bool IsDone => bReadFlag && !HoldsGifts;

    /// <summary>Before what a player wrote to many: it reads as it stands, and is never taken for a text of the game.</summary>
    public const string Written = " \b";

    /// <summary>The content in the player's language, its text keys filled in, and with a link on each place that it names.</summary>
    public string strProcessMailContent => strMailContent.StartsWith(Written, StringComparison.Ordinal)
        ? API.ChatDataTool.CheckContent(API.UITools.GetEmojiText(PlainText.Spoken(strMailContent[Written.Length..])))
        : API.ChatDataTool.ProcessMailContent(API.StringHelper.ResolveMoreLanguage(Language.LanguageVersion, strMailContent), '#');
}

public sealed class MailRecord() : Record<MailData>(RecordNameDefine.RECORDNAME_MAILRECORD);
