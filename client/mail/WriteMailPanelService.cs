namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for writing to others. A text to one player is sent as a private message of the chat, one to the alliance
/// or to a group as a mail. When it was delivered, the window closes and the draft is deleted.
/// </summary>
public sealed class WriteMailPanelService : WindowService<WriteMailPanel>
{
    /// <param name="Recipient">The player to write to, or null to let the player choose.</param>
    /// <param name="IsReply">Whether this answers a mail, so that the recipient can't be changed.</param>
    /// <param name="Text">A text to add to the draft, such as a link to a place, or null.</param>
    public sealed record Arguments(string? Recipient = null, bool IsReply = false, string? Text = null);

    /// <summary>
    /// Opens the window for a private message to a player. If the player can't write to them, only tells them why.
    /// </summary>
    public static void WriteTo(string player)
    {
        if (ChatLimits.CanWritePrivately(People?.ContainsFriend(player) == true))
            API.UIService.Open<WriteMailPanelService>(new Arguments(player));
    }

    static FriendsDataService? People => API.DataService.Running<FriendsDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        Receive<SystemMailResultCode>(SystemMailSubMsg.MAIL_SUB_MSG_MASS, OnSentToMany);
        Receive<SystemMailResultCode>(SystemMailSubMsg.MAIL_SUB_MSG_GROUP, OnSentToMany);
        // If the player has lost the right to write to several players together, the server answers only with a tip,
        // which looks like any other. So each tip unblocks the button.
        Receive(SysInfo.Tip, () => Shown?.SetSendEnabled(true));
        // Not in use, because the client never asks for the members' names.
        Receive<MemberNameList>(AllianceAnswers.SC_GUILD_MEMBER_NAME, OnAllianceHandler);
        Follow(RolePropertyManager.LEVEL, () => Shown?.ShowFriendsOnly());
        Listen(People?.Changed, () => Shown?.ShowFriendsOnly());
        Listen(API.Chat.Delivered, OnDelivered);
        Listen(API.Chat.SendFailed, OnSendFailed);
    }

    protected override void OnPanel(WriteMailPanel panel)
    {
        panel.On(WriteMailPanel.QUERYALLFRIEND, () =>
            panel.ShowPlayerList(
                People?.FriendsData.ConvertAll(static friend => new Addressee(
                    friend.playerName,
                    friend.uID,
                    friend.headID
                )) ?? []
            )
        );
        panel.On(WriteMailPanel.QUERYALLCONTACT, () =>
            panel.ShowPlayerList(
                People?.ContactsData.ConvertAll(static contact => new Addressee(
                    contact.playerName,
                    contact.uID,
                    contact.headID
                )) ?? []
            )
        );
        panel.On<string, string>(WriteMailPanel.SEND_PERSON_MAIL, OnSEND_PERSON_MAIL);
        panel.On<ChatTypeData, string>(WriteMailPanel.SEND_GUILD_MAIL, static (channel, text) =>
            Helper.Net.Send(
                channel == ChatTypeData.CHATROOMTYPE_GUILD
                    ? SystemMailSubMsg.MAIL_SUB_MSG_MASS
                    : SystemMailSubMsg.MAIL_SUB_MSG_GROUP,
                new MailToMany { Text = MailContents.WrittenByPlayer + text, Channel = (int)channel }
            )
        );
    }

    /// <summary>
    /// Looks up the player's ID, and sends the message to it. The chat only knows IDs, because names can change.
    /// </summary>
    void OnSEND_PERSON_MAIL(string name, string content) => API.Chat.GetUIDByName(name, (_, uid) =>
        {
            if (uid.Length == 0)
            {
                API.CommonUI.ShowSystemText(API.Text.GetUIString("MailPanel37")); // "No player has this name."
                Shown?.SetSendEnabled(true);
            }
            else if (!API.Chat.SendSecretChat(name, uid, content))
                Shown?.SetSendEnabled(true);
        });

    void OnDelivered(string text)
    {
        // The chat has deleted the draft already, because this window could have been closed in the meantime.
        if (Shown?.IsSent(text) == true)
            API.UIService.Close(this);
    }

    void OnSendFailed() => Shown?.SetSendEnabled(true);

    void OnSentToMany(SystemMailResultCode result)
    {
        if (result == SystemMailResultCode.MAIL_CODE_SUCCESS)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString("MailPanel35")); // "The letter is on its way."
            Shown?.SaveDraftMail("");
            API.UIService.Close(this);
        }
        else
            Shown?.SetSendEnabled(true);
    }

    // ---------- not in use

    /// <summary>Shows the members of the alliance as possible recipients.</summary>
    void OnAllianceHandler(MemberNameList list) =>
        Shown?.ShowPlayerList([
            .. list
                .Members.Where(static member => member.Id != API.Role.UniqueId)
                .Select(static member => new Addressee(member.Name, member.Id, member.Portrait)),
        ]);
}
