using System.Text.RegularExpressions;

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
    CText mConversationName = null!;

    [Child("Chat/TextSendTime")]
    CText mLastMessage = null!;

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
            mTitle.text = Shorten(
                mail.strMailTitle is "" or NewsTitle
                    ? mail.strProcessMailContent
                    : API.Text.GetUIString(mail.strMailTitle)
            );
            mRead.SetActive(mail.IsDone);
            mGift.SetActive(mail.HoldsGifts);
            mSeal.ChangeSprite(SealOf(mail.eMailType));
        }
        else if (value is FriendChatData conversation)
        {
            mConversationName.text = API.Text.GetUIString("MailPanel39", conversation.Name);
            mLastMessage.text = conversation.mChatRecordList.LastOrDefault() is { } message
                ? API.Text.GetUIString("MailPanel40", Wording.Date(message.SentAt))
                : "";
            mUnread.SetActive(conversation.bFlag);
        }
    }

    /// <summary>Returns the picture of the seal for mails of this type.</summary>
    public static string SealOf(SYETEM_MAIL_TYPE type) =>
        type switch
        {
            SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD => "seal_letter",
            SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD_GROUP => "seal_letter3",
            _ => "seal_letter1",
        };

    /// <summary>
    /// Returns the beginning of a text, as much as there is room for. Links and colours are left out. Mails without a
    /// title, and news, which all have the same title, are shown by the beginning of their text.
    /// </summary>
    string Shorten(string text)
    {
        const int longest = 100;
        var plainText = Marks().Replace(API.UITools.GetUnEmojiText(text), "").ReplaceLineEndings(" ");
        if (plainText.Length <= longest && Fits(plainText))
            return plainText;
        // Use a binary search for the largest number of letters that fits.
        var fitting = 0;
        var tooMany = Math.Min(plainText.Length, longest) + 1;
        while (tooMany - fitting > 1)
        {
            var middle = (fitting + tooMany) / 2;
            if (Fits(GetStart(middle)))
                fitting = middle;
            else
                tooMany = middle;
        }
        return GetStart(fitting);

        string GetStart(int letters) => plainText[..letters].TrimEnd() + "...";
        bool Fits(string part) => mTitle.Measure(part, mTitle.Box.Size).Y <= mTitle.Box.Size.Y;
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Marks();
}
