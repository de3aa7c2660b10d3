namespace Ordovan.GameLogic.Service;

/// <summary>
/// The chat's window: what may be said where, and what a tap on a line opens. A text stays in its field until the others have it.
/// </summary>
public sealed class ChatPanelService : WindowService<ChatPanel>
{
    const string Roll = "/roll";

    /// <summary>What is on its way, what the player typed for it, and where.</summary>
    (string Text, string Typed, ChatTypeData Channel) sent = ("", "", default);
    /// <summary>Where the player wants to speak, whether he may at the moment or not.</summary>
    ChatTypeData wanted;

    /// <summary>Where the server has no chat nobody can be told anything there.</summary>
    public static bool IsOpen => API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_CHAT);

    static ChatDataService? Data => API.DataService.Running<ChatDataService>();

    /// <summary>The channel that the player reads.</summary>
    public ChatTypeData mCurChatChannel { get; private set; }

    /// <summary>
    /// After a lost connection he is a member of his alliance only once the server has said so: until then nothing that he writes to it may become
    /// his word to the realm.
    /// </summary>
    public override bool Reset()
    {
        var before = wanted;
        if (!base.Reset()) return false;
        wanted = before;
        Refresh();
        return true;
    }

    protected override void OnStart(VarStore? varStore)
    {
        wanted = varStore?.GetCount() > 0 ? (ChatTypeData)varStore.GetInt(0) : Data?.mCurchatType ?? ChatTypeData.CHATROOMTYPE_WORLD;
        API.Chat.BeOpenReconnect = true;
        API.Chat.Taken.Add(OnTaken);
        AtEnd(() =>
        {
            if (API.Chat is not { } chat) return;
            chat.BeOpenReconnect = false;
            chat.Taken.Remove(OnTaken);
            chat.Sifted.Remove(Refresh);
        });
        // Its lower left corner would look out below this window.
        API.UIService.Hide<MainPanelService>();
        // A mended connection opens the main screen anew.
        Listen(EventDefine.ServiceState_Change, e =>
        {
            if (e.data?.GetString(0) == typeof(MainPanelService).FullName)
                API.NextFrame.Next(_ => { if (Status == ServiceBaseManager.Running) API.UIService.Hide<MainPanelService>(); });
        });
        AtEnd(static () => API.UIService?.Show<MainPanelService>());
        foreach (var property in (string[])[RolePropertyManager.GUILDNAME, RolePropertyManager.GROUPNAME, RolePropertyManager.NEWWORLDCHAT,
            RolePropertyManager.ANCIENTFLAGNEW, RolePropertyManager.BORNREGION, RolePropertyManager.GUILDSTATE]) Follow(property, Refresh);
        foreach (var property in (string[])[RolePropertyManager.WORLDCHATCOUNT, RolePropertyManager.AREACHATCOUNT, RolePropertyManager.LEVEL,
            RolePropertyManager.ACTIVITYVAULE]) Follow(property, ShowCount);
        API.Chat.Sifted.Add(Refresh);
    }

    protected override void OnPanel(ChatPanel panel)
    {
        panel.On(ChatPanel.ONSWITHCHAT, data => Turn((ChatTypeData)data.GetInt(0)));
        panel.On(ChatPanel.SENDMSG, data => Say(data.GetString(0)));
        panel.On<ChatData>(ChatPanel.ONCLICKITEM, OpenCard);
        panel.On(ChatPanel.OnSHAREPOINT, static data => API.GoToTools.GoToTile(data.GetInt(0), data.GetInt(1)));
    }

    protected override void OnShown(ChatPanel panel) => Refresh();

    // ---------- channels

    /// <summary>The player may have left the channel that he read.</summary>
    void Refresh()
    {
        var open = ChatTypeCellData.Channels();
        var channel = open.Exists(tab => tab.chatTypeData == wanted) ? wanted : ChatTypeData.CHATROOMTYPE_WORLD;
        mCurChatChannel = channel;
        API.Event.Send(EventDefine.OnChatChannelChange, VarStores.Of(channel));
        Shown?.UpdatePanel(open, channel, GetChatDataList());
        ShowCount();
    }

    void Turn(ChatTypeData channel)
    {
        wanted = channel;
        if (channel != mCurChatChannel) Refresh();
    }

    List<ChatData> GetChatDataList() => Data?.GetChatDataList(mCurChatChannel) ?? [];

    /// <summary>Something was said. Of many lines at once this is the newest one.</summary>
    /// <param name="history">Said before the player came.</param>
    public void FrefreshChatPanel(ChatData chatData, bool history) =>
        Shown?.OnFreshCurrentChannel(GetChatDataList(), (ChatTypeData)chatData.Channel, chatData.Self, history);

    // ---------- speaking

    void Say(string typed)
    {
        var text = typed == Roll ? $"[roll]{1 + Random.Shared.NextDouble() * 99:F2}" : typed;
        if (string.IsNullOrWhiteSpace(text) || Data is not { } data || !data.IsHeard(mCurChatChannel)) return;
        // Who has just been expelled wrote this to his alliance, not to the realm.
        if (wanted != mCurChatChannel) Tip(API.Text.GetUIString("UI_Chat_Whom"));
        else if (API.Role.IslandSurviveState == ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState.ISP_ENTER) Tip(API.Text.GetUIString("UI_IslandForbidden"));
        else if (data.Silence(mCurChatChannel) is > 0 and var seconds) Tip(API.Text.GetUIString("UIChatCDTips", seconds));
        else if (!HasSaidEnough(mCurChatChannel)) WhenPaid(mCurChatChannel, () => mCurChatChannel, () =>
        {
            // A second line is refused while the first is on its way: that one has still to leave the field.
            if (API.Chat.Say(mCurChatChannel, text)) sent = (text, typed, mCurChatChannel);
        });
    }

    static void Tip(string text) => API.CommonUI.ShowSystemText(text);

    void OnTaken(string text)
    {
        if (text != sent.Text) return;
        Data?.Spoken(sent.Channel);
        Shown?.ClearInput(sent.Typed);
        sent = ("", "", default);
    }

    // ---------- how much may be said

    /// <summary>Words to the whole realm that are free each day, and what one more costs.</summary>
    static (int Free, int Money, int Price) Cost =>
        API.Text.GetGameConfigString("WorldChatCost").Split(',') is [var free, var money, var price]
            ? (Tolerant.Int(free), Tolerant.Int(money), Tolerant.Int(price)) : default;

    /// <summary>Who has said all that is free reads first what one more word to the realm costs.</summary>
    /// <param name="offer">The question closes when this changes.</param>
    public static void WhenPaid<TOffer>(ChatTypeData channel, Func<TOffer> offer, Action say)
    {
        var (free, money, price) = Cost;
        if (channel != ChatTypeData.CHATROOMTYPE_WORLD || API.Role.WorldChatCount < free)
        {
            say();
            return;
        }
        if (API.DataService.Running<CapitalService>()?.GetCapitalData((CapitalType)money) is not { } purse) return;
        var name = CapitalService.GetCapitalName(purse.CapitalType);
        Spending.Ask(API.Text.GetUIString("UIChatWorldCost", price, name), offer, () =>
        {
            if (purse.CapitalValue < price) Tip(API.Text.GetUIString("UIChatWorldLessMoney", name));
            else say();
        });
    }

    void ShowCount() =>
        Shown?.SetWorldCount(LinesOf(mCurChatChannel) is var (said, most) ? API.Text.GetUIString("UI_Chat_Count", Math.Min(said, most), most) : "");

    /// <summary>Whether nothing more can be said there today: he reads that. To the realm, whoever is no new player can pay for more.</summary>
    public static bool HasSaidEnough(ChatTypeData channel)
    {
        if (LinesOf(channel) is not var (said, most) || said < most || channel == ChatTypeData.CHATROOMTYPE_WORLD && most >= Cost.Free) return false;
        Tip(API.Text.GetSysString("SYS_ChatCountAdd"));
        return true;
    }

    /// <summary>How many lines the player has said today, and how many are his; null where nobody counts. New players say less, and more the
    /// livelier they are.</summary>
    static (int Said, int Most)? LinesOf(ChatTypeData channel)
    {
        if (channel is not (ChatTypeData.CHATROOMTYPE_WORLD or ChatTypeData.CHATROOMTYPE_REGION)) return null;
        var (kind, said) = channel == ChatTypeData.CHATROOMTYPE_WORLD ? ("World", API.Role.WorldChatCount) : ("Area", API.Role.AreaChatCount);
        // Only the international game has a level of its own for the region.
        var grown = Setting(LaunchInfo.bInternet ? $"Internet_{kind}LevelLimit" : "WorldLevelLimit");
        var isNew = API.Role.Level < grown && API.Role.ActivityVaule < Setting($"Internet_{kind}ChatActiveLimit");
        var step = Setting($"Internet_{kind}ChatActive");
        return (said, isNew ? Setting($"{kind}ChatLow") + (step > 0 ? API.Role.ActivityVaule / step : 0) : Cost.Free);

        static int Setting(string key) => ChatDataService.Setting(key);
    }

    // ---------- what a line leads to

    /// <summary>Of whoever wrote it.</summary>
    internal static void OpenCard(ChatData line)
    {
        if (!line.Self && !line.System)
            API.UIService.Open<RoleInfoPanelService>(VarStores.Of(RoleInfoPanelService.SourceType.FromChat, line,
                ChatPanel.GetHeadIconByHeadID(line.HeadIcon), line.HeadFrame));
    }
}
