namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window for writing to a player or to the alliance. A text that wasn't sent is there again next time.
/// </summary>
[Layout("WriteMailPanel")]
public sealed partial class WriteMailPanel : IPanel
{
    /// <summary>The kind of recipient. The numbers are those of the tabs with possible recipients.</summary>
    public enum eChooseType
    {
        None = -1,

        /// <summary>The player's alliance, or a group of it.</summary>
        Alliance = 1,
        Friend = 2,

        /// <summary>One of the player's contacts.</summary>
        Contacter = 3,
    }

    /// <summary>Raised when the window needs the list of the player's contacts.</summary>
    public const int QUERYALLCONTACT = 1001;

    /// <summary>Raised when the window needs the list of the player's friends.</summary>
    public const int QUERYALLFRIEND = 1002;

    /// <summary>Raised with a player's name and the text of a private message.</summary>
    public const int SEND_PERSON_MAIL = 1005;

    /// <summary>
    /// Raised with the <see cref="ChatTypeData"/> of the alliance or of a group, and the text of a mail to its members.
    /// </summary>
    public const int SEND_GUILD_MAIL = 1006;

    /// <summary>The largest width of the text. An ideograph counts as two letters.</summary>
    const int CharacterLimit = 250;

    // Codes that show or hide the log if they are entered as the text of a mail. The support team tells them to players
    // who need help.
    static readonly string[] showLog = ["/quartzmelodyrp", "/prismatedunkel"];
    static readonly string[] hideLog = ["/fjordbeakwinzu", "/quarzbirnwalds"];

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Sheet/BtnClose")]
    CButton mBtnClose = null!;

    [Child("Sheet/Recipients")]
    InputField mRecipients = null!;

    [Child("Sheet/BtnFriend")]
    CButton mBtnFriend = null!;

    [Child("Sheet/Content")]
    CInputField mContent = null!;

    [Child("Sheet/FriendsOnly")]
    CText mFriendsOnly = null!;

    [Child("Sheet/BtnEmoji")]
    CButton mBtnEmoji = null!;

    [Child("EmojiPanel")]
    SceneObject mEmojiObject = null!;

    [Child("Sheet/BtnSend")]
    CButton mBtnSend = null!;

    eChooseType mEChooseType = eChooseType.Friend;
    MailChannelCellData? mCurMailChannelCellData;
    EmojiSubPanel mEmojiPanel = null!;

    /// <summary>The text that is being sent, or empty.</summary>
    string sentText = "";

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnSend.Clicked.Add(OnClickBtnSendHandler);
        mBtnFriend.Clicked.Add(OnOpenRessee);
        mContent.MaxWidth = CharacterLimit;
        // Save each change immediately, because the program or the connection may end before the window is closed.
        mContent.Changed.Add(_ => SaveDraftMail(mContent.TextWithCodes));
        mEmojiPanel = new(mEmojiObject, hasBigEmojis: false);
        mBtnEmoji.Clicked.Add(() => mEmojiPanel.Open(null));
        mEmojiPanel.On<EmojiCellData>(EmojiCell.ONCLICKEMOJI, emoji => mContent.Write(emoji.Code));
        mRecipients.Changed.Add(name =>
        {
            // If the player types a name, the text is for that player, and not for the channel that was chosen before.
            if (name != mCurMailChannelCellData?.Label)
                SetRecipientType(eChooseType.Friend);
            SaveDraftMail(mContent.TextWithCodes);
            ShowFriendsOnly();
        });
        mRecipients.Submitted.Add(() => mContent.Focus());
        StartAddressees();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        OnCloseRessee();
        SetSendEnabled(true);
        LoadDraft();
        if (varStore?.Get<WriteMailPanelService.Arguments>() is { } arguments)
        {
            if (arguments.Text is not null)
                AddText(arguments.Text);
            if (arguments.Recipient is not null)
            {
                mRecipients.Text = arguments.Recipient;
                mRecipients.Interactable = !arguments.IsReply;
            }
        }
        ShowFriendsOnly();
        (mRecipients.Text.Length == 0 ? mRecipients : mContent).Focus();
    }

    public override void OnDestroy()
    {
        mEmojiPanel?.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>
    /// Adds a text to the end of the draft. If it doesn't fit completely, it is left out, because a part of a link
    /// would be useless.
    /// </summary>
    void AddText(string text)
    {
        var draft = mContent.TextWithCodes;
        var needsSpace = draft.Length > 0 && !char.IsWhiteSpace(draft[^1]);
        var longerDraft = needsSpace ? $"{draft} {text}" : draft + text;
        mContent.TextWithCodes = longerDraft;
        // The field shortens what is too long.
        if (mContent.TextWithCodes == longerDraft)
            return;
        mContent.TextWithCodes = draft;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UIMail_NoRoom"));
    }

    // ---------- draft

    void LoadDraft()
    {
        // Load everything first, because filling in the fields already saves a new draft.
        var (text, recipient, type) = MailDraft.Load();
        mContent.TextWithCodes = text;
        if (text.Length > 0)
            mRecipients.Text = recipient;
        // Don't fill in the name of a channel, because it would be taken for that of a player.
        if (type == eChooseType.Alliance)
            mRecipients.Text = "";
    }

    /// <summary>Saves this text as a draft, together with the recipient from the form.</summary>
    public void SaveDraftMail(string content) => MailDraft.Save(content, mRecipients.Text, mEChooseType);

    // ---------- sending

    /// <summary>
    /// Tells the player immediately if they can only write to friends, so that they don't write a long text in vain.
    /// </summary>
    public void ShowFriendsOnly()
    {
        var isAlwaysAllowed =
            mEChooseType == eChooseType.Alliance
            || API.DataService.Running<FriendsDataService>()?.ContainsFriend(mRecipients.Text.Trim()) == true;
        mFriendsOnly.text = ChatLimits.GetRefusalReason(isAlwaysAllowed) ?? "";
        mBtnSend.LooksDisabled = mFriendsOnly.text.Length > 0;
    }

    public void SetSendEnabled(bool isEnabled) => mBtnSend.Interactable = isEnabled;

    /// <summary>Returns whether this is the text that is being sent.</summary>
    public bool IsSent(string text) => sentText.Length > 0 && text == sentText;

    void OnClickBtnSendHandler()
    {
        var recipient = mRecipients.Text.Trim();
        var text = mContent.TextWithCodes;
        if (showLog.Contains(text))
            SwitchLog(isOn: true);
        else if (hideLog.Contains(text))
            SwitchLog(isOn: false);
        else if (recipient.Length == 0)
            ShowTip("MailPanel29"); // "Who is it for?"
        else if (string.IsNullOrWhiteSpace(text))
            ShowTip(MailContents.NoText);
        else if (TypedText.AreEqual(recipient, API.Role.Name))
            ShowTip("MailPanel36"); // "That is you."
        else if (mEChooseType == eChooseType.Alliance && mCurMailChannelCellData is { } channel)
            Send(SEND_GUILD_MAIL, channel.chatTypeData);
        else
            Send(SEND_PERSON_MAIL, recipient);

        void Send(int button, object to)
        {
            sentText = text;
            SetSendEnabled(false);
            Raise(button, to, text);
        }
    }

    static void ShowTip(string key) => API.CommonUI.ShowSystemText(API.Text.GetUIString(key));

    static void SwitchLog(bool isOn)
    {
        LogHelper.bShowLog = isOn;
        if (isOn)
            API.CommonUI.ShowLogTip();
        else
            API.CommonUI.HideLogTip();
        API.CommonUI.ShowSystemText(API.Text.GetSysString(isOn ? "EnableLog" : "DisableLog"));
    }
}
