using Ordovan.GameLogic.Chat;
using static Ordovan.GameLogic.Service.MailPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for writing a mail. A mail to one player is sent as a private message of the chat, others go to many
/// members of the alliance. When it has arrived, the window closes and the draft is deleted.
/// </summary>
public sealed class WriteMailPanelService : WindowService<WriteMailPanel>
{
    const int Sub = 2;
    const int Result = 3;
    const int First = 3;
    const int ValuesPerPlayer = 3;

    static FriendsDataService? People => API.DataService.Running<FriendsDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SYSTEM_MAIL, OnSentToMany);
        // If the player has lost the right to write to many, the server only sends a tip. Unblock the button, so that
        // they can write to somebody else.
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO, args =>
        {
            if ((SysInfo)args.GetInt(Sub) is SysInfo.Tip)
                Shown?.SetSendEnabled(true);
        });
        Receive(AllianceAnswers.SC_GUILD_MEMBER_NAME, OnAllianceHandler);
        Follow(RolePropertyManager.LEVEL, () => Shown?.ShowFriendsOnly());
        Keep(new FriendsRecord(), () => Shown?.ShowFriendsOnly());
        API.Chat.Taken.Add(OnTaken);
        API.Chat.SendFailed.Add(OnSendFailed);
        AtEnd(() =>
        {
            API.Chat.Taken.Remove(OnTaken);
            API.Chat.SendFailed.Remove(OnSendFailed);
        });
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
        panel.On(WriteMailPanel.SEND_PERSON_MAIL, data => OnSEND_PERSON_MAIL(data.GetWideStr(0), data.GetWideStr(1)));
        panel.On(WriteMailPanel.SEND_GUILD_MAIL, static data =>
        {
            var channel = (ChatTypeData)data.GetInt(0);
            var what =
                channel == ChatTypeData.CHATROOMTYPE_GUILD
                    ? SystemMailSubMsg.MAIL_SUB_MSG_MASS
                    : SystemMailSubMsg.MAIL_SUB_MSG_GROUP;
            Helper.Net.Send(what, 1, new WideText(Letters.Written + data.GetWideStr(1)), (int)channel);
        });
    }

    /// <summary>
    /// Looks up the player's ID, and sends the mail to it. The chat only knows IDs, because names can change.
    /// </summary>
    void OnSEND_PERSON_MAIL(string name, string content) => API.Chat.GetUIDByName(name, (_, uid) =>
        {
            if (uid.Length == 0)
            {
                API.CommonUI.ShowSystemText(API.Text.GetUIString("MailPanel37"));
                Shown?.SetSendEnabled(true);
            }
            else if (!API.Chat.SendSecretChat(name, uid, content))
                Shown?.SetSendEnabled(true);
        });

    void OnTaken(string text)
    {
        if (Shown?.IsSent(text) == true)
            OnDone();
    }

    void OnSendFailed() => Shown?.SetSendEnabled(true);

    void OnSentToMany(VarStore args)
    {
        if (
            (SystemMailSubMsg)args.GetInt(Sub)
            is not (SystemMailSubMsg.MAIL_SUB_MSG_MASS or SystemMailSubMsg.MAIL_SUB_MSG_GROUP)
        )
            return;
        if ((SystemMailResultCode)args.GetInt(Result) == SystemMailResultCode.MAIL_CODE_SUCCESS)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString("MailPanel35"));
            OnDone();
        }
        else
            Shown?.SetSendEnabled(true);
    }

    void OnDone()
    {
        Shown?.SaveDraftMail("");
        API.UIService.Close(this);
    }

    void OnAllianceHandler(VarStore args)
    {
        var members = new List<Addressee>();
        for (var at = First + 1; at + ValuesPerPlayer <= args.GetCount(); at += ValuesPerPlayer)
            if (args.GetString(at + 1) != API.Role.UniqueId)
                members.Add(new(args.GetWideStr(at), args.GetString(at + 1), args.GetInt(at + 2)));
        Shown?.ShowPlayerList(members);
    }
}
