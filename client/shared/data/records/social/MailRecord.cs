namespace Ordovan.GameLogic.Net;

/// <summary>A mail to the player.</summary>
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

    /// <summary>The position in a list. Set by the client, not by the server.</summary>
    public int nIndex { get; set; }

    /// <summary>The type to show. Mails from the game's operators look like system mails.</summary>
    public SYETEM_MAIL_TYPE eMailType =>
        storedType == SYETEM_MAIL_TYPE.MAIL_TYPE_BACKSTAGE ? SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM : storedType;

    /// <summary>
    /// Whether a player wrote this mail. Only system mails have a title, and their sender is a text key.
    /// </summary>
    public bool FromPlayer => eMailType != SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM && strMailTitle.Length == 0;

    public string Sender => FromPlayer ? strSendName : API.Text.GetUIString(strSendName);

    public bool HoldsGifts => strItem.Length > 0 && !bPickFlag;
    public bool IsDone => bReadFlag && !HoldsGifts;

    /// <summary>The content in the player's language, with text keys replaced and places shown as links.</summary>
    public string strProcessMailContent =>
        strMailContent.StartsWith(Letters.Written, StringComparison.Ordinal)
            ? API.ChatDataTool.CheckContent(
                API.UITools.GetEmojiText(PlainText.WithOwnDirection(strMailContent[Letters.Written.Length..]))
            )
            : API.ChatDataTool.ProcessMailContent(
                API.StringHelper.ResolveMoreLanguage(Language.LanguageVersion, strMailContent),
                '#'
            );
}

public sealed class MailRecord() : Record<MailData>(RecordNameDefine.RECORDNAME_MAILRECORD);
