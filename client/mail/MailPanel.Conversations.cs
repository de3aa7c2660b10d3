/*
 * Fills the window's list with conversations, shows one of them beside it and handles typing,
 * sending and deleting there. StartConversations wires the controls, ShowSecretList picks a
 * conversation, and ShowChatInfo displays it. They share mCurFriendChatData, which decides who
 * receives a message, whose draft is kept and which conversation stays open. Sending and deleting
 * only raise events, so a sent text stays in the input field until ClearCInputField removes it.
 */
namespace Ordovan.GameLogic.UI;

// The private conversations of the chat. There is one with each player, and they are stored on this device.
public sealed partial class MailPanel
{
    /// <summary>
    /// The largest width of a message, which is shorter than in <see cref="WriteMailPanel"/>. An ideograph counts as
    /// two letters.
    /// </summary>
    const int MaxInputCount = 120;

    [Child("chat")]
    SceneObject mConversationPage = null!;

    [Child("chat/With")]
    CText mWith = null!;

    [Child("chat/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mMessages = null!;

    [Child("chat/CInputField")]
    CInputField mInput = null!;

    [Child("chat/CInputField/Placeholder")]
    CText mHint = null!;

    [Child("chat/SendBtn")]
    CButton mSendBtn = null!;

    [Child("chat/EmojiBtn")]
    CButton mEmojiBtn = null!;

    [Child("chat/EmojiPanel")]
    SceneObject mEmojiObject = null!;

    [Child("chat/BtnDelete")]
    CButton mBtnDeleteConversation = null!;

    EmojiSubPanel mEmojiPanel = null!;
    /// <summary>
    /// ShowMailData hides the page but leaves this set, so returning to the list of conversations
    /// reopens the same one, and hiding the window still saves its draft.
    /// </summary>
    FriendChatData? mCurFriendChatData;

    static ChatDataService? Chat => API.DataService.Running<ChatDataService>();

    void StartConversations()
    {
        mMessages.SetCellClass<ChatItemCell>();
        Forward(mMessages, ChatPanel.ONCLICKITEM, ONCLICKITEM);
        Forward(mMessages, ChatPanel.OnSHAREPOINT, ONCLICKPOS);
        mMessages.On<ChatData>(ChatPanel.ONCLICKTRANSLATION, static message =>
            TranslationDataManager.OnTranslationStateChange(message.Key, message.Written, roomID: 0)
        );
        mInput.MaxWidth = MaxInputCount;
        mInput.Submitted.Add(Send);
        mSendBtn.Clicked.Add(Send);
        mEmojiPanel = new(mEmojiObject, hasBigEmojis: false);
        mEmojiBtn.Clicked.Add(() => mEmojiPanel.Open(null));
        mEmojiPanel.On<EmojiCellData>(EmojiCell.ONCLICKEMOJI, emoji => mInput.Write(emoji.Code));
        mBtnDeleteConversation.Clicked.Add(() =>
        {
            // The callback captures this conversation, so confirming deletes the one named in the
            // question even if another has been opened meanwhile.
            if (mCurFriendChatData is { } conversation)
                API.CommonUI.ShowMsgBox(
                    API.Text.GetUIString("Mail_DeletePlayerMail", conversation.Name),
                    MessageBoxType.OK_CANCEL,
                    _ => Raise(DELETE_PLAYER_MAIL, conversation.PlayerUID),
                    titleContent: "MailPanel9" // "Delete"
                );
        });
    }

    void DestroyConversations()
    {
        // The null checks let this run even if StartConversations, which creates the emoji panel,
        // was never reached.
        mEmojiPanel?.OnDestroy();
        mMessages?.ClearCells(true);
    }

    /// <summary>
    /// Shows the conversations. The open one stays open. If none is open, the first one with unread messages opens, or
    /// else the first one.
    /// </summary>
    public void ShowSecretList(List<FriendChatData> conversations)
    {
        // Compares ids, not objects, so the open conversation is also found in a newly built list.
        // If A is open and B is unread, A stays; if A is no longer in the list, B opens.
        var openConversation = conversations.Find(conversation =>
            conversation.PlayerUID == mCurFriendChatData?.PlayerUID
        )
            ?? conversations.Find(static conversation => conversation.bFlag)
            ?? conversations.FirstOrDefault();
        // With no current mail, the next ShowMailData treats its mail as another one, and so
        // resets the scroll position and refills the gifts.
        mCurMailData = null;
        mContent.SetActive(false);
        mBtnAllHor.SetActive(false);
        mNone.Owner.SetActive(conversations.Count == 0);
        mNone.text = API.Text.GetUIString("UIMail_NoTalks");
        mMailScroll.SelectedIndex = openConversation?.index ?? -1;
        mMailScroll.Fill(conversations);
        ShowChatInfo(openConversation);
    }

    /// <summary>
    /// The page must be checked too, because the current conversation is remembered while a mail
    /// covers it.
    /// </summary>
    public bool IsConversationOpen(string player) =>
        mConversationPage.Active && mCurFriendChatData?.PlayerUID == player;

    /// <summary>Shows a private conversation and marks it as read, or closes it if the value is null.</summary>
    void ShowChatInfo(FriendChatData? conversation)
    {
        var isAnotherConversation = conversation?.PlayerUID != mCurFriendChatData?.PlayerUID;
        // Don't scroll to a new message while the player is reading older ones.
        var scrollsToEnd = isAnotherConversation || mMessages.totalCount == 0 || mMessages.IsAtEnd;
        if (isAnotherConversation)
        {
            // Must run before the input field and mCurFriendChatData change. When switching from A
            // to B, it still reads A's text and A's id; later, it would store B's draft or file a
            // text under the wrong player.
            KeepDraft();
            mInput.TextWithCodes = conversation is null ? "" : API.Chat.DraftFor(conversation.PlayerUID);
        }
        mCurFriendChatData = conversation;
        mConversationPage.SetActive(conversation is not null);
        if (conversation is null)
            return;
        if (conversation.bFlag)
        {
            conversation.bFlag = false;
            Chat?.RemoveUnreadScretMsg(conversation.PlayerUID);
        }
        mWith.text = conversation.Name;
        var refusal = ChatLimits.GetRefusalReason(
            API.DataService.Running<FriendsDataService>()?.ContainsFriendByUID(conversation.PlayerUID) == true
        );
        // A refusal locks typing and emojis, and its text replaces the usual hint.
        mInput.Interactable = mEmojiBtn.Interactable = refusal is null;
        mSendBtn.LooksDisabled = refusal is not null;
        mHint.text = refusal ?? API.Text.GetUIString("UI_Chat_Hint");
        mMessages.SetObjectsToFill(conversation.mChatRecordList);
        // The decision was made before the messages were replaced, since the position of the old
        // content is what counts.
        if (scrollsToEnd)
            mMessages.RefillCellsFromEnd();
        else
            mMessages.RefreshCells();
        Canvases.ForceUpdate();
    }

    void KeepDraft()
    {
        if (mCurFriendChatData is { } conversation)
            API.Chat.KeepDraft(mInput.TextWithCodes, conversation.PlayerUID);
    }

    /// <inheritdoc cref="CInputField.RemoveSent"/>
    public void ClearCInputField(string sent) => mInput.RemoveSent(sent);

    void Send()
    {
        mEmojiPanel.Close();
        // A blank text raises nothing, but the field regains the focus either way.
        if (mCurFriendChatData is { } conversation && !string.IsNullOrWhiteSpace(mInput.Text))
            Raise(SEND_SECRETMSG, conversation.Name, conversation.PlayerUID, mInput.TextWithCodes);
        mInput.Focus(selectAll: false);
    }
}
