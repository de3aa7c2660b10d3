namespace Ordovan.GameLogic.UI;

// The private conversations. There is one with each player, and they are stored on this device.
public sealed partial class MailPanel
{
    /// <summary>The largest width of a message in letters. An ideograph counts as two.</summary>
    const int MaxInputCount = 120;

    [Child("chat")]
    SceneObject mTalk = null!;

    [Child("chat/With")]
    CText mWith = null!;

    [Child("chat/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mLines = null!;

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
    CButton mBtnDeleteTalk = null!;

    EmojiSubPanel mEmojiPanel = null!;
    FriendChatData? mCurFriendChatData;

    static ChatDataService? Chat => API.DataService.Running<ChatDataService>();

    void StartTalks()
    {
        mLines.SetCellClass<ChatItemCell>();
        Forward(mLines, ChatPanel.ONCLICKITEM, ONCLICKITEM);
        Forward(mLines, ChatPanel.OnSHAREPOINT, ONCLICKPOS);
        mLines.On<ChatData>(ChatPanel.ONCLICKTRANSLATION, static line =>
            TranslationDataManager.OnTranslationStateChange(line.Key, line.Written, 0)
        );
        mInput.MaxWidth = MaxInputCount;
        mInput.Submitted.Add(Send);
        mSendBtn.Clicked.Add(Send);
        mEmojiPanel = new(mEmojiObject, hasBigEmojis: false);
        mEmojiBtn.Clicked.Add(() => mEmojiPanel.Open(null));
        mEmojiPanel.On<EmojiCellData>(EmojiCell.ONCLICKEMOJI, emoji => mInput.Write(emoji.Code));
        mBtnDeleteTalk.Clicked.Add(() =>
        {
            if (mCurFriendChatData is { } talk)
                API.CommonUI.ShowMsgBox(
                    API.Text.GetUIString("Mail_DeletePlayerMail", talk.Name),
                    MessageBoxType.OK_CANCEL,
                    _ => Raise(DELETE_PLAYER_MAIL, talk.PlayerUID)
                );
        });
    }

    void DestroyTalks()
    {
        mEmojiPanel?.OnDestroy();
        mLines?.ClearCells(true);
    }

    /// <summary>
    /// Shows the conversations. The open one stays open. If none is open, the first one with unread messages opens, or
    /// else the first one.
    /// </summary>
    public void ShowSecretList(List<FriendChatData> talks)
    {
        var openTalk = talks.Find(talk => talk.PlayerUID == mCurFriendChatData?.PlayerUID)
            ?? talks.Find(static talk => talk.bFlag)
            ?? talks.FirstOrDefault();
        mCurMailData = null;
        mContent.SetActive(false);
        mBtnAllHor.SetActive(false);
        mNone.Owner.SetActive(talks.Count == 0);
        mNone.text = API.Text.GetUIString("UIMail_NoTalks");
        mMailScroll.SelectedIndex = openTalk?.index ?? -1;
        mMailScroll.Fill(talks);
        ShowChatInfo(openTalk);
    }

    public bool IsTalkingWith(string player) => mTalk.Active && mCurFriendChatData?.PlayerUID == player;

    /// <summary>Shows a private conversation and marks it as read, or closes it if the value is null.</summary>
    void ShowChatInfo(FriendChatData? talk)
    {
        var isAnotherTalk = talk?.PlayerUID != mCurFriendChatData?.PlayerUID;
        // Don't scroll to a new message while the player is reading older ones.
        var scrollsToEnd = isAnotherTalk || mLines.totalCount == 0 || mLines.IsAtEnd;
        if (isAnotherTalk)
        {
            KeepDraft();
            mInput.TextWithCodes = talk is null ? "" : API.Chat.DraftFor(talk.PlayerUID);
        }
        mCurFriendChatData = talk;
        mTalk.SetActive(talk is not null);
        if (talk is null)
            return;
        if (talk.bFlag)
        {
            talk.bFlag = false;
            Chat?.RemoveUnreadScretMsg(talk.PlayerUID);
        }
        mWith.text = talk.Name;
        var refusal = API.ChatDataTool.GetRefusalReason(
            API.DataService.Running<FriendsDataService>()?.ContainsFriendByUID(talk.PlayerUID) == true
        );
        mInput.Interactable = mEmojiBtn.Interactable = refusal is null;
        mSendBtn.LooksDisabled = refusal is not null;
        mHint.text = refusal ?? API.Text.GetUIString("UI_Chat_Hint");
        mLines.SetObjectsToFill(talk.mChatRecordList);
        if (scrollsToEnd)
            mLines.RefillCellsFromEnd();
        else
            mLines.RefreshCells();
        Canvases.ForceUpdate();
    }

    void KeepDraft()
    {
        if (mCurFriendChatData is { } talk)
            API.Chat.KeepDraft(mInput.TextWithCodes, talk.PlayerUID);
    }

    /// <summary>Removes the sent message from the input field. What the player has typed after it stays.</summary>
    public void ClearCInputField(string sent)
    {
        if (mInput.TextWithCodes.StartsWith(sent, StringComparison.Ordinal))
            mInput.TextWithCodes = mInput.TextWithCodes[sent.Length..];
    }

    void Send()
    {
        mEmojiPanel.Close();
        if (API.Role.IslandSurviveState == ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState.ISP_ENTER)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_IslandForbidden"));
        else if (
            mCurFriendChatData is { } talk
            && !string.IsNullOrWhiteSpace(mInput.Text)
            && API.ChatDataTool.CanSendMail2PersonByUID(talk.PlayerUID)
        )
            Raise(SEND_SECRETMSG, talk.Name, talk.PlayerUID, mInput.TextWithCodes);
        mInput.Focus(selectAll: false);
    }
}
