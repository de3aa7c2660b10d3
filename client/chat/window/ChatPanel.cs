namespace Ordovan.GameLogic.UI;

/// <summary>
/// The chat window: the channels, the messages of one of them, and an input field. While the player is at the end of
/// the list, it scrolls with new messages. It stays where it is while they read further up, until they send something.
/// </summary>
[Layout("ChatPanel")]
public sealed partial class ChatPanel : IPanel
{
    /// <summary>Raised when the player chooses a channel, with its <see cref="ChatTypeData"/>.</summary>
    public const int ONSWITHCHAT = 1001;

    /// <summary>Raised when the player sends a message, with its text.</summary>
    public const int SENDMSG = 1002;

    /// <summary>
    /// Raised when the player wants to know more about the sender of a message, with its <see cref="ChatData"/>.
    /// </summary>
    public const int ONCLICKITEM = 1003;

    /// <summary>Raised when the player clicks a place in a message, with its X and Y on the map.</summary>
    public const int OnSHAREPOINT = 1004;

    /// <summary>
    /// Raised when the player translates a message or returns to the original, with its <see cref="ChatData"/>.
    /// </summary>
    public const int ONCLICKTRANSLATION = 1345;

    /// <summary>The maximum length of a message, if the game's settings don't say otherwise.</summary>
    const int DefaultMaxIdeographs = 60;

    /// <summary>The width of an ideograph in the input field.</summary>
    const int LettersPerIdeograph = 2;

    [Child("Close")]
    CButton mClose = null!;

    [Child("History")]
    CButton mHistory = null!;

    [Child("Left/LeftScroll")]
    LoopVerticalScrollRect mChannels = null!;

    [Child("Left/WorldCount")]
    CText mWorldCount = null!;

    [Child("Right/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mMessages = null!;

    [Child("Right/Empty")]
    CText mEmpty = null!;

    [Child("Right/Input")]
    SceneObject mInput = null!;

    [Child("Right/Input/CInputField")]
    CInputField mField = null!;

    [Child("Right/Input/SendBtn")]
    CButton mSend = null!;

    [Child("Right/Input/EmojiBtn")]
    CButton mEmojiBtn = null!;

    [Child("NewMsg")]
    CButton mNewMsg = null!;

    [Child("EmojiPanel")]
    SceneObject mEmojiObject = null!;

    List<ChatTypeCellData> channels = [];
    ChatTypeData channel;
    EmojiSubPanel mEmojiPanel = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mHistory.Clicked.Add(() => HistoryChatPanelService.Open(channel));
        mChannels.SetCellClass<ChatTypeCellItem>();
        mChannels.On(ChatTypeCellItem.CHATMENUCLICK, channel =>
        {
            Raise(ONSWITHCHAT, channel);
            // A player who chooses a channel usually wants to write there.
            if (mInput.Active)
                mField.Focus(selectAll: false);
        });
        mMessages.SetCellClass<ChatItemCell>();
        foreach (var kind in new int[] { ONCLICKITEM, OnSHAREPOINT })
            Forward(mMessages, kind);
        mMessages.On<ChatData>(ONCLICKTRANSLATION, static message =>
            TranslationDataManager.OnTranslationStateChange(
                message.Key,
                message.Written,
                API.Chat.getRoomId((ChatTypeData)message.Channel)
            )
        );
        mMessages.onFillChangedEvent.Add(() =>
        {
            if (mMessages.itemTypeEnd >= mMessages.totalCount)
                mNewMsg.Owner.SetActive(false);
        });
        Subscriptions.Listen(EventDefine.Translation_Change, _ => OnTranslated());

        mField.MaxWidth = API.Text.GetGameConfigInt("MaxInputCount", DefaultMaxIdeographs) * LettersPerIdeograph;
        mField.TextWithCodes = API.Chat.DraftFor();
        // Enter presses the button, because the tutorial waits for that.
        mField.Submitted.Add(mSend.OnSubmit);
        mSend.Clicked.Add(Send);
        mNewMsg.Clicked.Add(ShowNewest);
        mEmojiPanel = new(mEmojiObject);
        mEmojiBtn.Clicked.Add(() => mEmojiPanel.Open(null));
        mEmojiPanel.On<EmojiCellData>(EmojiCell.ONCLICKEMOJI, OnEmoji);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mField.Focus(selectAll: false);
    }

    public override void OnHide()
    {
        API.Chat.KeepDraft(mField.TextWithCodes);
        base.OnHide();
    }

    public override void OnDestroy()
    {
        mEmojiPanel.OnDestroy();
        base.OnDestroy();
    }

    // ---------- updates from the service

    public void UpdatePanel(List<ChatTypeCellData> openChannels, ChatTypeData current, List<ChatData> messages)
    {
        var isOtherChannel = current != channel;
        channels = openChannels;
        channel = current;
        ChatHistoryDataManager.UnreadChannels.Remove(current);
        ShowChannels();
        mInput.SetActive(current != ChatTypeData.CHATROOMTYPE_SYSTEM);
        var wasAtEnd = isOtherChannel || mMessages.IsAtEnd;
        FillMessages(messages);
        if (wasAtEnd)
            ShowNewest();
        else
            mMessages.RefreshCells();
    }

    /// <param name="messageChannel">The channel of the new message.</param>
    public void OnFreshCurrentChannel(List<ChatData> messages, ChatTypeData messageChannel, bool self, bool isHistory)
    {
        if (messageChannel != channel)
        {
            if (!isHistory)
                ShowChannels();
            return;
        }
        var mustScroll = self || mMessages.totalCount == 0 || mMessages.IsAtEnd;
        FillMessages(messages);
        if (mustScroll)
            ShowNewest();
        else
            mNewMsg.Owner.SetActive(!isHistory);
    }

    /// <summary>
    /// Shows how many messages the player has sent today and how many they may send. With a monthly card it shows
    /// nothing, although the limits and the price are the same.
    /// </summary>
    public void SetWorldCount(string content) => mWorldCount.text = API.Role.HasMonthCard ? "" : content;

    /// <inheritdoc cref="CInputField.RemoveSent"/>
    public void ClearInput(string sent) => mField.RemoveSent(sent);

    void ShowChannels()
    {
        mChannels.SetObjectsToFill(
            channels.ConvertAll(entry => new ChatTypeCellItem.Tab(
                entry,
                entry.chatTypeData == channel,
                ChatHistoryDataManager.UnreadChannels.Contains(entry.chatTypeData)
            ))
        );
        if (mChannels.itemTypeEnd == 0)
            mChannels.RefillCells();
        else
            mChannels.RefreshCells();
    }

    /// <summary>Updates the messages when a translation has arrived or failed. Their height changes with it.</summary>
    void OnTranslated()
    {
        var wasAtEnd = mMessages.IsAtEnd;
        mMessages.RefreshCells();
        if (wasAtEnd)
            ShowNewest();
    }

    void FillMessages(List<ChatData> messages)
    {
        mEmpty.Owner.SetActive(messages.Count == 0);
        mHistory.Owner.SetActive(messages.Count > 0 && HistoryChatPanelService.HasHistory(channel));
        mMessages.SetObjectsToFill(messages);
    }

    void ShowNewest()
    {
        mNewMsg.Owner.SetActive(false);
        mMessages.RefillCellsFromEnd();
        // Update the layout immediately. Otherwise the list would bounce back to where it ended before.
        Canvases.ForceUpdate();
    }

    // ---------- input

    void Send()
    {
        mEmojiPanel.Close();
        if (mField.Text.Length > 0)
            Raise(SENDMSG, mField.TextWithCodes);
        mField.Focus(selectAll: false);
    }

    void OnEmoji(EmojiCellData emoji)
    {
        if (emoji.Flag == EmojiCellData.Small)
        {
            mField.Write(emoji.Code);
            return;
        }
        mEmojiPanel.Close();
        Raise(SENDMSG, emoji.Code);
    }
}

/// <summary>The tab of a channel.</summary>
[Layout("ChatTypeCellItem")]
public sealed class ChatTypeCellItem : ScrollCellBase
{
    /// <summary>The event for a click on the tab. It carries the channel's number.</summary>
    public const int CHATMENUCLICK = 2001;

    /// <summary>A chat channel in the row of tabs.</summary>
    public sealed record Tab(ChatTypeCellData Channel, bool IsSelected, bool HasUnread);

    [Child("Bg")]
    CButton mBg = null!;

    [Child("On")]
    CImage mOn = null!;

    [Child("Label")]
    CText mLabel = null!;

    [Child("TopLabel")]
    CText mTopLabel = null!;

    [Child("BotAreaName")]
    CText mBotAreaName = null!;

    [Child("New")]
    CImage mNew = null!;

    public override void Init()
    {
        base.Init();
        mBg.Clicked.Add(() =>
        {
            if (m_data is Tab tab)
                Raise(CHATMENUCLICK, tab.Channel.chatTypeData);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not Tab { Channel: var channel } tab)
            return;
        mOn.Owner.SetActive(tab.IsSelected);
        mNew.Owner.SetActive(tab.HasUnread);
        var hasAreaName = channel.strAreaName.Length > 0;
        mLabel.text = hasAreaName ? "" : channel.strTypeName;
        mTopLabel.text = hasAreaName ? channel.strTypeName : "";
        mBotAreaName.text = channel.strAreaName;
    }
}
