namespace Ordovan.GameLogic.Net;

/// <summary>A mail to the player.</summary>
public sealed class MailData : IRecordRow, IRowAbout
{
    /// <summary>The id of the mail.</summary>
    public string strSerialNo { get; set; } = "";
    object IRowAbout.About => strSerialNo;

    /// <summary>The name of the player who wrote the mail, or the text key of another sender.</summary>
    public string strSendName { get; set; } = "";

    /// <summary>The server time at which the mail was sent.</summary>
    public long lPostTime { get; set; }

    /// <summary>The type of the mail on the server. <see cref="eMailType"/> is the type to show.</summary>
    public SYETEM_MAIL_TYPE storedType { get; set; }

    /// <summary>The text key of the title. Empty if a player wrote the mail.</summary>
    public string strMailTitle { get; set; } = "";

    /// <summary>The content as the server sends it. <see cref="strProcessMailContent"/> is the text to show.</summary>
    public string strMailContent { get; set; } = "";

    /// <summary>The attached gifts as JSON, or empty.</summary>
    public string strItem { get; set; } = "";

    /// <summary>Whether the player has read the mail.</summary>
    public bool bReadFlag { get; set; }

    /// <summary>Whether the player has taken the attached gifts.</summary>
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
        bReadFlag = vStore.GetByte() == TableFlag.Yes;
        bPickFlag = vStore.GetByte() == TableFlag.Yes;
    }

    /// <summary>
    /// The mail's position in the last sorted list of <see cref="MailDataService"/> that contained it.
    /// </summary>
    public int nIndex { get; set; }

    /// <summary>The type to show. Mails from the game's operators look like system mails.</summary>
    public SYETEM_MAIL_TYPE eMailType => MailDataService.TurnMailType(storedType);

    /// <summary>
    /// Whether a player wrote this mail. Mails from the game have a title, and their sender is a text key.
    /// </summary>
    public bool FromPlayer => strMailContent.StartsWith(MailContents.WrittenByPlayer, StringComparison.Ordinal);

    /// <summary>The sender's name as the player sees it.</summary>
    public string Sender => FromPlayer ? strSendName : API.Text.GetUIString(strSendName);

    /// <summary>Whether the mail has gifts that the player hasn't taken yet.</summary>
    public bool HoldsGifts => MailContents.HasGifts(strItem, bPickFlag);

    /// <summary>Whether the player has read the mail and taken its gifts, if it has any.</summary>
    public bool IsDone => MailContents.IsDone(strItem, bPickFlag, bReadFlag);

    /// <summary>The content as the player sees it, with text keys replaced and places shown as links.</summary>
    public string strProcessMailContent =>
        FromPlayer
            ? API.ChatDataTool.CheckContent(
                API.UITools.GetEmojiText(
                    PlainText.WithOwnDirection(strMailContent[MailContents.WrittenByPlayer.Length..])
                )
            )
            : API.ChatDataTool.ProcessMailContent(
                API.StringHelper.ResolveMoreLanguage(Language.LanguageVersion, strMailContent),
                '#'
            );
}

/// <summary>The record of the player's mails.</summary>
public sealed class MailRecord() : Record<MailData>(RecordNameDefine.RECORDNAME_MAILRECORD);
