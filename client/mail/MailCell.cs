using System.Text.RegularExpressions;
using Ordovan.GameLogic.Chat;

namespace Ordovan.GameLogic.UI;

/// <summary>A mail in the list, or a private conversation.</summary>
[Layout("MailCell")]
public sealed partial class MailCell : ScrollCellBase
{
    const string NewsTitle = "Letter_News";

    [Child("Sheet")]
    CButton mSheet = null!;

    [Child("Selected")]
    SceneObject mSelected = null!;

    [Child("Mail")]
    SceneObject mMail = null!;

    [Child("Mail/Seal")]
    CImage mSeal = null!;

    [Child("Mail/TextSendName")]
    CText mSender = null!;

    [Child("Mail/TextSendTime")]
    CText mTime = null!;

    [Child("Mail/TextMailTile")]
    CText mTitle = null!;

    [Child("Mail/Image")]
    SceneObject mGift = null!;

    [Child("Mail/bRead")]
    SceneObject mRead = null!;

    [Child("Chat")]
    SceneObject mChat = null!;

    [Child("Chat/TextSendName")]
    CText mTalker = null!;

    [Child("Chat/TextSendTime")]
    CText mLastLine = null!;

    [Child("Chat/redpoint")]
    SceneObject mUnread = null!;

    public override void Init()
    {
        base.Init();
        mSheet.Clicked.Add(() => Raise(MailPanel.OPEN_Mail_INFO, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        mSelected.SetActive(Selected);
        mMail.SetActive(value is MailData);
        mChat.SetActive(value is FriendChatData);
        if (value is MailData mail)
        {
            mSender.text = mail.Sender;
            mTime.text = Wording.Day(mail.lPostTime);
            mTitle.text = Beginning(
                mail.strMailTitle is "" or NewsTitle
                    ? mail.strProcessMailContent
                    : API.Text.GetUIString(mail.strMailTitle)
            );
            mRead.SetActive(mail.IsDone);
            mGift.SetActive(mail.HoldsGifts);
            mSeal.ChangeSprite(SealOf(mail.eMailType));
        }
        else if (value is FriendChatData talk)
        {
            mTalker.text = API.Text.GetUIString("MailPanel39", talk.Name);
            mLastLine.text = talk.mChatRecordList.LastOrDefault() is { } line
                ? API.Text.GetUIString("MailPanel40", Wording.Date(line.Timer))
                : "";
            mUnread.SetActive(talk.bFlag);
        }
    }

    /// <summary>Returns the seal of a mail. Each kind of sender has a different one.</summary>
    public static string SealOf(SYETEM_MAIL_TYPE type) =>
        type switch
        {
            SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD => "seal_letter",
            SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD_GROUP => "seal_letter3",
            _ => "seal_letter1",
        };

    /// <summary>
    /// Returns the first words of a mail, as many as there is room for. They identify a mail without a title, or with
    /// the same title as all other news. Links and colours are left out.
    /// </summary>
    string Beginning(string content)
    {
        const int most = 100;
        var plain = Marks().Replace(API.UITools.GetUnEmojiText(content), "").ReplaceLineEndings(" ");
        if (plain.Length <= most && Fits(plain))
            return plain;
        var shown = 0;
        var tooMany = Math.Min(plain.Length, most) + 1;
        while (tooMany - shown > 1)
        {
            var half = (shown + tooMany) / 2;
            if (Fits(Part(half)))
                shown = half;
            else
                tooMany = half;
        }
        return Part(shown);

        string Part(int letters) => plain[..letters].TrimEnd() + "...";
        bool Fits(string text) => mTitle.Measure(text, mTitle.Box.Size).Y <= mTitle.Box.Size.Y;
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Marks();
}
