namespace Ordovan.GameLogic.Service;

/// <summary>
/// The chat window: checks what may be sent to which channel, and opens what a clicked message leads to. A text stays
/// in the input field until the others have received it.
/// </summary>
public sealed class ChatPanelService : WindowService<ChatPanel>
{
    const string RollCommand = "/roll";

    /// <summary>The message that is being sent, what the player typed for it, and its channel.</summary>
    (string Text, string Typed, ChatTypeData Channel) sentMessage = ("", "", default);

    /// <summary>The channel that the player has chosen, even if it is closed to them at the moment.</summary>
    ChatTypeData selectedChannel;

    /// <summary>Whether the server has switched on the chat.</summary>
    public static bool IsOpen => API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_CHAT);

    static ChatDataService? Data => API.DataService.Running<ChatDataService>();

    /// <summary>The channel that the player reads.</summary>
    public ChatTypeData mCurChatChannel { get; private set; }

    protected override void OnStart(VarStore? varStore)
    {
        selectedChannel =
            varStore?.GetCount() > 0
                ? varStore.Get<ChatTypeData>()
                : Data?.mCurchatType ?? ChatTypeData.CHATROOMTYPE_WORLD;
        API.Chat.BeOpenReconnect = true;
        AtEnd(static () => API.Chat?.BeOpenReconnect = false);
        Listen(API.Chat.Delivered, OnDelivered);
        Listen(API.Chat.FiltersChanged, Refresh);
        // The times of the messages begin with "Today" or "Yesterday".
        Listen(EventDefine.Day_Begun, _ => Refresh());
        HideMainScreen();
        FollowAll(Refresh, ChatTypeCellData.DecisiveProperties);
        FollowAll(
            ShowCount,
            RolePropertyManager.WORLDCHATCOUNT,
            RolePropertyManager.AREACHATCOUNT,
            RolePropertyManager.LEVEL,
            RolePropertyManager.VITALITY
        );
    }

    /// <summary>
    /// Hides the main screen while this window is open. Its lower left corner would be visible below the window.
    /// </summary>
    void HideMainScreen()
    {
        API.UIService.Hide<MainPanelService>();
        // After a reconnect the main screen opens again, so it must be hidden again.
        Watch<MainPanelService>(_ =>
            API.NextFrame.Next(_ =>
            {
                if (Status == ServiceBaseManager.Running)
                    API.UIService.Hide<MainPanelService>();
            })
        );
        AtEnd(static () => API.UIService?.Show<MainPanelService>());
    }

    protected override void OnPanel(ChatPanel panel)
    {
        panel.On<ChatTypeData>(ChatPanel.ONSWITHCHAT, SelectChannel);
        panel.On<string>(ChatPanel.SENDMSG, SendMessage);
        panel.On<ChatData>(ChatPanel.ONCLICKITEM, OpenCard);
        panel.On<int, int>(ChatPanel.OnSHAREPOINT, static (x, y) => API.GoToTools.GoToTile(x, y));
    }

    protected override void OnShown(ChatPanel panel) => Refresh();

    // ---------- channels

    /// <summary>
    /// Updates the window. If the player is no longer in the chosen channel, the realm's channel is shown.
    /// </summary>
    void Refresh()
    {
        var channels = ChatTypeCellData.ListChannels();
        var channel = channels.Exists(tab => tab.chatTypeData == selectedChannel)
            ? selectedChannel
            : ChatTypeData.CHATROOMTYPE_WORLD;
        mCurChatChannel = channel;
        API.Event.Send(EventDefine.OnChatChannelChange, VarStores.Of(channel));
        Shown?.UpdatePanel(channels, channel, GetChatDataList());
        ShowCount();
    }

    void SelectChannel(ChatTypeData channel)
    {
        selectedChannel = channel;
        if (channel != mCurChatChannel)
            Refresh();
    }

    List<ChatData> GetChatDataList() => Data?.GetChatDataList(mCurChatChannel) ?? [];

    /// <summary>Shows a new message. If many arrive together, only one of each channel is passed.</summary>
    /// <param name="isHistory">Whether the message is an old one that doesn't count as new for the player.</param>
    public void FrefreshChatPanel(ChatData chatData, bool isHistory) =>
        Shown?.OnFreshCurrentChannel(GetChatDataList(), (ChatTypeData)chatData.Channel, chatData.Self, isHistory);

    // ---------- sending

    void SendMessage(string typed)
    {
        var text = typed == RollCommand ? ChatText.RollDice() : typed;
        if (string.IsNullOrWhiteSpace(text) || !ChatLimits.CanWriteIn(mCurChatChannel))
            return;
        // If the chosen channel is closed to the player, their message must not go to the whole realm instead.
        if (selectedChannel != mCurChatChannel)
            ShowTip(API.Text.GetUIString("UI_Chat_Whom"));
        else if (ChatLimits.GetCooldown(mCurChatChannel) is > 0 and var seconds)
            ShowTip(API.Text.GetUIString("UIChatCDTips", seconds));
        else if (!ChatLimits.HasReachedLimit(mCurChatChannel))
            ChatLimits.SendOrAskToPay(
                mCurChatChannel,
                () => mCurChatChannel,
                () =>
                {
                    // Don't remember a second message that is refused, because the first one must still be removed from
                    // the input field.
                    if (API.Chat.SendToChannel(mCurChatChannel, text))
                        sentMessage = (text, typed, mCurChatChannel);
                }
            );
    }

    static void ShowTip(string text) => API.CommonUI.ShowSystemText(text);

    void OnDelivered(string text)
    {
        if (text != sentMessage.Text)
            return;
        ChatLimits.StartCooldown(sentMessage.Channel);
        Shown?.ClearInput(sentMessage.Typed);
        sentMessage = ("", "", default);
    }

    void ShowCount() =>
        Shown?.SetWorldCount(
            ChatLimits.GetDailyCount(mCurChatChannel) is var (count, maxCount)
                ? API.Text.GetUIString("UI_Chat_Count", Math.Min(count, maxCount), maxCount)
                : ""
        );

    // ---------- clicks on messages

    /// <summary>Opens the card of the player who wrote the message, if it is another player.</summary>
    internal static void OpenCard(ChatData message)
    {
        if (!message.Self && !message.System)
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromChat, message.Name)
                {
                    Level = message.Level,
                    Alliance = message.GuildName,
                    Office = message.RealGuildPositioName,
                    X = message.MainCityPosX,
                    Y = message.MainCityPosY,
                    Portrait = message.HeadIcon,
                    Frame = message.HeadFrame,
                    Written = message.Written,
                }
            );
    }
}
