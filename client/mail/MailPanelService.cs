using static Common.SYETEM_MAIL_TYPE;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The mailbox: mails from the game and from the alliance, and private conversations with other players.
/// </summary>
public sealed class MailPanelService : WindowService<MailPanel>
{
    /// <summary>Whether the server offers mails. Without them, the player can't write any.</summary>
    public static bool IsOpen => API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_MAIL);

    /// <summary>The tabs. If several contain something unread, the window opens with the first of them.</summary>
    static readonly SYETEM_MAIL_TYPE[] tabs =
    [
        MAIL_TYPE_PLAYER,
        MAIL_TYPE_SYSTEM,
        MAIL_TYPE_GUILD,
        MAIL_TYPE_GUILD_GROUP,
    ];

    static MailDataService? Mails => API.DataService.Running<MailDataService>();
    static ChatDataService? Chat => API.DataService.Running<ChatDataService>();
    static FriendsDataService? People => API.DataService.Running<FriendsDataService>();

    /// <summary>The number of mails for which a tab has room.</summary>
    static int nMailCount => API.Text.GetGameConfigInt(MailContents.CapacitySetting);

    /// <summary>The open tab, or MAIL_TYPE_MIN until the first one is chosen.</summary>
    SYETEM_MAIL_TYPE mMailType;

    Action queueRefresh = static () => { };

    protected override void OnStart(VarStore? varStore)
    {
        Receive<SystemMailResultCode>(SystemMailSubMsg.MAIL_SUB_MSG_DELETE, PromptMessage);
        Receive<SystemMailResultCode>(SystemMailSubMsg.MAIL_SUB_MSG_DELETE_ALL, PromptMessage);
        Receive<SystemMailResultCode>(SystemMailSubMsg.MAIL_SUB_MSG_PICK, PromptFailure);
        Receive<SystemMailResultCode>(SystemMailSubMsg.MAIL_SUB_MSG_PICK_ALL, PromptFailure);
        queueRefresh = OncePerFrame(Refresh);
        Listen(EventDefine.MailRecord_Change, _ => queueRefresh());
        // The times of private messages begin with "Today" or "Yesterday".
        Listen(EventDefine.Day_Begun, _ => queueRefresh());
        // The player can write to strangers from a certain level on, and to each new friend. Update the panel when this
        // changes.
        Follow(RolePropertyManager.LEVEL, queueRefresh);
        Listen(People?.Changed, queueRefresh);
        Listen(API.Chat.Delivered, OnDelivered);
    }

    protected override void OnPanel(MailPanel panel)
    {
        panel.On<SYETEM_MAIL_TYPE>(MailPanel.OPEN_MAILTYPE, Open);
        panel.On<MailData>(MailPanel.QUERY_MAILDATA, static mail => Send(SystemMailSubMsg.MAIL_SUB_MSG_READ, mail));
        panel.On<MailData>(MailPanel.DELETE_MAIL, static mail => Send(SystemMailSubMsg.MAIL_SUB_MSG_DELETE, mail));
        panel.On<MailData>(MailPanel.RECEIVE_MAIL, static mail => Send(SystemMailSubMsg.MAIL_SUB_MSG_PICK, mail));
        panel.On(MailPanel.DELETE_ALLMAIL, ClearRead);
        panel.On(MailPanel.RECEIVE_ALLMAIL, static () => Send(SystemMailSubMsg.MAIL_SUB_MSG_PICK_ALL));
        panel.On(MailPanel.OPEN_WRITEMAIL, static () => API.UIService.Open<WriteMailPanelService>());
        panel.On<MailData>(MailPanel.ReplyToMail, static mail =>
            API.UIService.Open<WriteMailPanelService>(
                new WriteMailPanelService.Arguments(mail.strSendName, IsReply: true)
            )
        );
        panel.On<string, string, string>(MailPanel.SEND_SECRETMSG, static (name, uid, text) =>
            API.Chat.SendSecretChat(name, uid, text)
        );
        panel.On<string>(MailPanel.DELETE_PLAYER_MAIL, uid =>
        {
            Chat?.DeleteSecreMsg(uid);
            Open(MAIL_TYPE_PLAYER);
        });
        panel.On<ChatData>(MailPanel.ONCLICKITEM, ChatPanelService.OpenCard);
        panel.On<int, int>(MailPanel.ONCLICKPOS, static (x, y) => API.GoToTools.GoToTile(x, y));
    }

    protected override void OnShown(MailPanel panel) => Open(mMailType == MAIL_TYPE_MIN ? FindFirstTab() : mMailType);

    protected override void OnDestroy() => mMailType = MAIL_TYPE_MIN;

    // ---------- tabs

    /// <summary>
    /// Returns the first tab with something unread or with gifts. If there is none, returns the tab with the latest
    /// mail or message.
    /// </summary>
    static SYETEM_MAIL_TYPE FindFirstTab()
    {
        foreach (var tab in tabs)
            if (HasUnread(tab))
                return tab;
        var mail = Mails?.GetSortMailList().FirstOrDefault();
        var conversation = GetConversations().FirstOrDefault()?.mChatRecordList.LastOrDefault();
        return conversation is not null && (mail is null || mail.lPostTime < conversation.SentAt)
            ? MAIL_TYPE_PLAYER
            : mail?.eMailType ?? MAIL_TYPE_SYSTEM;
    }

    /// <summary>Returns whether a tab contains something unread, or gifts.</summary>
    static bool HasUnread(SYETEM_MAIL_TYPE type) =>
        type == MAIL_TYPE_PLAYER
            ? Chat?.GetUnreadSecretMsgCount() > 0
            : Mails?.MailData.Exists(mail => mail.eMailType == type && !mail.IsDone) == true;

    void Open(SYETEM_MAIL_TYPE type)
    {
        mMailType = MailDataService.TurnMailType(type);
        if (Shown is not { } panel)
            return;
        panel.SetHightButton(mMailType);
        if (mMailType == MAIL_TYPE_PLAYER)
            QueryChat();
        else if (Mails?.GetMailDataListByType(mMailType) is { } mails)
            panel.ShowMailAll(mails, Math.Max(0, mails.FindIndex(static mail => !mail.bReadFlag)));
        UpdateMarks(panel);
    }

    /// <summary>Updates the panel after a change. The tab and the open mail stay.</summary>
    void Refresh()
    {
        if (Shown is not { } panel)
            return;
        if (mMailType == MAIL_TYPE_PLAYER)
            QueryChat();
        else if (Mails is { } mails)
            panel.UpdateMailList(mails.GetMailDataListByType(mMailType));
        UpdateMarks(panel);
    }

    void UpdateMarks(MailPanel panel)
    {
        panel.SetMailCount(
            nMailCount,
            mMailType == MAIL_TYPE_PLAYER
                ? GetConversations().Count
                : Mails?.GetMailDataListByType(mMailType).Count ?? 0
        );
        foreach (var tab in tabs)
            panel.SetRedPoint(tab, HasUnread(tab));
    }

    // ---------- private conversations

    /// <summary>Returns whether the conversation with this player is on the screen.</summary>
    public bool IsShowing(string player) => mMailType == MAIL_TYPE_PLAYER && Shown?.IsConversationOpen(player) == true;

    void QueryChat()
    {
        var conversations = GetConversations();
        foreach (var (index, conversation) in conversations.Index())
        {
            conversation.index = index;
            conversation.bFlag = Chat?.UnreadPlayerRecord.Contains(conversation.PlayerUID) == true;
            // Use the other player's current name, because it may have changed.
            conversation.Name = People?.NameOf(conversation.PlayerUID) ?? conversation.Name;
        }
        Shown?.ShowSecretList(conversations);
    }

    /// <summary>Returns the conversations, except those with players who are blocked.</summary>
    static List<FriendChatData> GetConversations() =>
        [
            .. (Chat?.GetAllSecretList() ?? []).Where(static conversation =>
                People?.ContainsBlackByUID(conversation.PlayerUID) != true
            ),
        ];

    void OnDelivered(string text)
    {
        if (mMailType != MAIL_TYPE_PLAYER)
            return;
        Shown?.ClearCInputField(text);
        QueryChat();
    }

    // ---------- requests

    /// <summary>Sends an order about one mail or about all mails.</summary>
    /// <param name="mail">The mail that the order is about, or null for all.</param>
    static void Send(SystemMailSubMsg order, MailData? mail = null) =>
        Helper.Net.Send(order, mail is null ? [] : [mail.strSerialNo]);

    /// <summary>
    /// Deletes all mails that are read and hold no gifts. The server does this for all tabs together, so the player is
    /// asked first if other tabs are affected.
    /// </summary>
    void ClearRead()
    {
        if (GetFinishedMails().TrueForAll(mail => mail.eMailType == mMailType))
        {
            DeleteAll();
            return;
        }
        var tabs = GetFinishedMails()
            .GroupBy(static mail => mail.eMailType)
            .OrderBy(static tab => tab.Key)
            .Select(static tab => API.Text.GetUIString("UI_Said", GetTabName(tab.Key), tab.Count()));
        SingleRequest.Ask(
            "UIMail_ClearRead",
            API.Text.GetUIString("UIMail_ClearAll", string.Join('\n', tabs)),
            static () => GetFinishedMails().Count,
            DeleteAll
        );

        static List<MailData> GetFinishedMails() => Mails?.MailData.FindAll(static mail => mail.IsDone) ?? [];
        static void DeleteAll() => Send(SystemMailSubMsg.MAIL_SUB_MSG_DELETE_ALL);
    }

    static string GetTabName(SYETEM_MAIL_TYPE tab) =>
        tab switch
        {
            MAIL_TYPE_GUILD => AllianceTexts.OwnTitle,
            MAIL_TYPE_GUILD_GROUP => API.Text.GetUIString("UIMail_Orders"),
            _ => API.Text.GetUIString("UIMail_Realm"),
        };

    /// <summary>Shows a message only if an order has failed. After a success, the player sees the gifts.</summary>
    static void PromptFailure(SystemMailResultCode result)
    {
        if (result != SystemMailResultCode.MAIL_CODE_SUCCESS)
            PromptMessage(result);
    }

    /// <summary>Shows a message about the result of an order.</summary>
    static void PromptMessage(SystemMailResultCode result)
    {
        var text = result switch
        {
            SystemMailResultCode.MAIL_CODE_FAILED => API.Text.GetUIString("UIMail_Failed"),
            SystemMailResultCode.MAIL_CODE_SUCCESS => API.Text.GetUIString("MailPanel13"), // "Deleted."
            // "Take the attached items first."
            SystemMailResultCode.MAIL_CODE_ATTACHEMENT_UNPICKED => API.Text.GetUIString("MailPanel14"),
            // "Your bag is full."
            SystemMailResultCode.MAIL_CODE_TOOL_BOX_INSUFFICIENCY => API.Text.GetUIString("MailPanel15"),
            // "This letter is gone."
            SystemMailResultCode.MAIL_CODE_MAIL_NOT_FOUND => API.Text.GetUIString("MailPanel16"),
            _ => "",
        };
        if (text.Length > 0)
            API.CommonUI.ShowSystemText(text);
    }
}
