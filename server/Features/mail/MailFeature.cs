using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Mail from the game and from alliances. Messages between two players belong to the chat.</summary>
sealed class MailFeature(LocalServer server) : IFeature
{
    const int Failed = (int)SystemMailResultCode.MAIL_CODE_FAILED;
    const int Done = (int)SystemMailResultCode.MAIL_CODE_SUCCESS;
    const int HoldsGifts = (int)SystemMailResultCode.MAIL_CODE_ATTACHEMENT_UNPICKED;
    const int Gone = (int)SystemMailResultCode.MAIL_CODE_MAIL_NOT_FOUND;
    const long CooldownSeconds = 60;

    public void Register(Router router)
    {
        On(SystemMailSubMsg.MAIL_SUB_MSG_DELETE, (session, mail) =>
        {
            if (Mails.HasGifts(mail))
                return HoldsGifts;
            Mails.Box(session.Me).Remove(mail);
            return Done;
        });
        On(SystemMailSubMsg.MAIL_SUB_MSG_PICK, static (session, mail) =>
        {
            if (!Mails.HasGifts(mail))
                return Failed;
            TakeGifts(session, [mail]);
            return Done;
        });
        On(SystemMailSubMsg.MAIL_SUB_MSG_READ, static (_, mail) =>
        {
            if (mail.Int("read") == 0)
                mail["read"] = 1;
            return Done;
        });
        router.On(SystemMailSubMsg.MAIL_SUB_MSG_DELETE_ALL, static (session, _) =>
        {
            var box = Mails.Box(session.Me);
            var done = Mails.Box(session.Me).Rows.Where(Mails.IsDone).ToList();
            foreach (var mail in done)
                box.Remove(mail);
            Answer(
                session,
                SystemMailSubMsg.MAIL_SUB_MSG_DELETE_ALL,
                done.Count == 0 && box.Rows.Any(Mails.HasGifts) ? HoldsGifts : Done
            );
        });
        router.On(SystemMailSubMsg.MAIL_SUB_MSG_PICK_ALL, static (session, _) =>
        {
            var full = Mails.Box(session.Me).Rows.Where(Mails.HasGifts).ToList();
            TakeGifts(session, full);
            Answer(session, SystemMailSubMsg.MAIL_SUB_MSG_PICK_ALL, full.Count == 0 ? Failed : Done);
        });
        router.On(SystemMailSubMsg.MAIL_SUB_MSG_MASS, (session, args) =>
            SendToMany(session, args, SystemMailSubMsg.MAIL_SUB_MSG_MASS)
        );
        router.On(SystemMailSubMsg.MAIL_SUB_MSG_GROUP, (session, args) =>
            SendToMany(session, args, SystemMailSubMsg.MAIL_SUB_MSG_GROUP)
        );
        server.Events.Listen(GameEvent.Entered, (player, _, _) => Welcome(player));

        void On(SystemMailSubMsg sub, Func<Session, Row, int> act) =>
            router.On(sub, (session, args) =>
                Answer(
                    session,
                    sub,
                    Mails.Box(session.Me).RowBy("mail id", args.Text()) is { } mail ? act(session, mail) : Gone
                )
            );
    }

    static void Answer(Session session, SystemMailSubMsg sub, int result) => session.Reply(sub, result);

    static void TakeGifts(Session session, List<Row> mails)
    {
        var gifts = mails.SelectMany(Mails.Gifts).ToList();
        foreach (var mail in mails)
            (mail["taken"], mail["read"]) = (1, 1);
        if (gifts.Count > 0)
            Rewards.Show(session, Rewards.Give(session.Me, gifts));
    }

    /// <summary>Sends each new player their first mail, with a gift.</summary>
    void Welcome(Player player)
    {
        if (player.Thing.Int("Welcomed") == 1)
            return;
        player.Thing["Welcomed"] = 1;
        Mails.Send(
            player,
            MailKind.System,
            "Letter_Realm",
            "Letter_Welcome",
            "Letter_WelcomeText",
            server.Clock.Now,
            [.. Rewards.Of(GameTables.Setting("WelcomeReward"))]
        );
    }

    /// <summary>Sends a mail to the whole alliance, or to the writer's own group.</summary>
    void SendToMany(Session session, Args args, SystemMailSubMsg sub)
    {
        args.Int();
        var me = session.Me.Thing;
        var text = ChatText.Letter(args.Text());
        var readers = Alliances.Of(session.Me) is { } alliance ? ReadersIn(alliance, session.Me, sub) : [];
        if (readers.Count == 0)
            Refuse("UIMail_NoRight");
        else if (Island.IsInside(session.Me))
            Refuse("UI_IslandForbidden");
        else if (text == "")
            Refuse("MailPanel30");
        else if (ChatText.Length(text) > ChatText.LongestLetter)
            Refuse("sys5");
        else if (me.Long("MailToManyAt") + CooldownSeconds is var free && free > session.Clock.Now)
            Refuse("UIMail_Wait", free - session.Clock.Now);
        else
        {
            me["MailToManyAt"] = session.Clock.Now;
            foreach (var member in readers)
                Mails.Send(
                    member,
                    sub == SystemMailSubMsg.MAIL_SUB_MSG_MASS ? MailKind.Alliance : MailKind.Group,
                    session.Me,
                    Letters.Written + text,
                    session.Clock.Now
                );
            Answer(session, sub, Done);
        }

        void Refuse(string key, params object[] values)
        {
            session.Refuse(key, values);
            Answer(session, sub, Failed);
        }
    }

    /// <summary>Returns the recipients. In a group, everybody can write to all others, not only its leader.</summary>
    List<Player> ReadersIn(Thing alliance, Player writer, SystemMailSubMsg sub)
    {
        var members = Alliances.MembersOf(server.World, alliance).ToList();
        if (sub == SystemMailSubMsg.MAIL_SUB_MSG_MASS)
            return members.ConvertAll(static member => member.Player);
        var group = Alliances.GroupOf(alliance, Alliances.MemberRow(alliance, writer)!);
        return group == 0
            ? []
            :
            [
                .. members
                    .Where(member => Alliances.GroupOf(alliance, member.Row) == group)
                    .Select(static member => member.Player),
            ];
    }
}
