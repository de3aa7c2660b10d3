/*
 * Answers the orders of the mailbox window, sends new players a welcome mail, and lets players
 * write to their whole alliance or their group. Orders about one mail go through OnMail, which
 * finds the mail by its id and answers with the handler's result code; the orders for all mails
 * answer for themselves. Both ways of taking gifts meet in TakeGifts. Both kinds of mail to many
 * differ only in their readers and end in SendToMany, which checks them and keeps one waiting time
 * for the two.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>Mail from the game and from alliances. Messages between two players belong to the chat.</summary>
sealed class MailFeature(LocalServer server) : IFeature
{
    /// <summary>Seconds that players must wait before they can send the next mail to several people.</summary>
    const long CooldownSeconds = 60;

    public void Register(Router router)
    {
        // OnWriteToAlliance and OnWriteToGroup don't check rights themselves. They rely on these
        // two registrations, so another order that leads to them needs its own.
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_CHANGE_SEND_MAIL,
            "UIMail_NoRight",
            SystemMailSubMsg.MAIL_SUB_MSG_MASS
        );
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_CHANGE_SEND_GROUP_MAIL,
            "UIMail_NoRight",
            SystemMailSubMsg.MAIL_SUB_MSG_GROUP
        );
        OnMail(SystemMailSubMsg.MAIL_SUB_MSG_DELETE, OnDelete);
        OnMail(SystemMailSubMsg.MAIL_SUB_MSG_PICK, OnTakeGifts);
        OnMail(SystemMailSubMsg.MAIL_SUB_MSG_READ, static (_, mail) =>
        {
            mail.Read = true;
            return SystemMailResultCode.MAIL_CODE_SUCCESS;
        });
        router.On(SystemMailSubMsg.MAIL_SUB_MSG_DELETE_ALL, static (session, _) => OnDeleteAll(session));
        router.On(SystemMailSubMsg.MAIL_SUB_MSG_PICK_ALL, static (session, _) => OnTakeAllGifts(session));
        router.OnForMembers<MailToMany>(SystemMailSubMsg.MAIL_SUB_MSG_MASS, OnWriteToAlliance);
        router.OnForMembers<MailToMany>(SystemMailSubMsg.MAIL_SUB_MSG_GROUP, OnWriteToGroup);
        server.Events.Listen(GameEvent.Entered, (player, _, _) => Welcome(player));

        // Orders about a single mail contain its id, and are answered with the handler's result.
        void OnMail(SystemMailSubMsg order, Func<Session, Mail, SystemMailResultCode> handler) =>
            router.On<string>(order, (session, id) =>
            {
                // The search covers only the player's own box, so the id of somebody else's mail
                // gives MAIL_CODE_MAIL_NOT_FOUND, and handlers never get a null mail.
                var mail = Mails.Box(session.Me).Find(mail => mail.MailId == id);
                Answer(
                    session,
                    order,
                    mail is null ? SystemMailResultCode.MAIL_CODE_MAIL_NOT_FOUND : handler(session, mail)
                );
            });
    }

    static void Answer(Session session, SystemMailSubMsg order, SystemMailResultCode result) =>
        session.Reply(order, (int)result);

    // ---------- the player's mails

    static SystemMailResultCode OnDelete(Session session, Mail mail)
    {
        // Deleting the mail would lose its gifts, so the player has to take them first.
        if (Mails.HasGifts(mail))
            return SystemMailResultCode.MAIL_CODE_ATTACHEMENT_UNPICKED;
        Mails.Box(session.Me).Remove(mail);
        return SystemMailResultCode.MAIL_CODE_SUCCESS;
    }

    /// <summary>Deletes all mails that are read and hold no gifts.</summary>
    static void OnDeleteAll(Session session)
    {
        var box = Mails.Box(session.Me);
        // ToList ends the search before the loop removes mails from the same box. Removing them
        // during the search would break it.
        var finishedMails = box.Where(Mails.IsDone).ToList();
        foreach (var mail in finishedMails)
            box.Remove(mail);
        // The player hears about gifts only if nothing could be deleted. With two finished mails
        // and one with gifts, the two go and the answer is success. With only the one with gifts,
        // the answer is MAIL_CODE_ATTACHEMENT_UNPICKED. An empty box gives success.
        var areGiftsLeft = finishedMails.Count == 0 && box.Any(Mails.HasGifts);
        Answer(
            session,
            SystemMailSubMsg.MAIL_SUB_MSG_DELETE_ALL,
            areGiftsLeft ? SystemMailResultCode.MAIL_CODE_ATTACHEMENT_UNPICKED : SystemMailResultCode.MAIL_CODE_SUCCESS
        );
    }

    static SystemMailResultCode OnTakeGifts(Session session, Mail mail)
    {
        if (!Mails.HasGifts(mail))
            return SystemMailResultCode.MAIL_CODE_FAILED;
        TakeGifts(session, [mail]);
        return SystemMailResultCode.MAIL_CODE_SUCCESS;
    }

    static void OnTakeAllGifts(Session session)
    {
        // The list is fixed before TakeGifts changes the mails, so its count still tells
        // afterwards whether there was anything to take.
        var mails = Mails.Box(session.Me).Where(Mails.HasGifts).ToList();
        TakeGifts(session, mails);
        Answer(
            session,
            SystemMailSubMsg.MAIL_SUB_MSG_PICK_ALL,
            mails.Count == 0 ? SystemMailResultCode.MAIL_CODE_FAILED : SystemMailResultCode.MAIL_CODE_SUCCESS
        );
    }

    /// <summary>
    /// Marks the mails as taken and read, then gives all their gifts at once, so the player sees
    /// one result even for many mails. Callers pick the mails and send the answer.
    /// </summary>
    static void TakeGifts(Session session, List<Mail> mails)
    {
        // ToList reads the gifts now, before the loop marks their mails as taken.
        var gifts = mails.SelectMany(Mails.Gifts).ToList();
        foreach (var mail in mails)
        {
            mail.Taken = true;
            mail.Read = true;
        }
        if (gifts.Count > 0)
            Rewards.Show(session, Rewards.Give(session.Me, gifts));
    }

    /// <summary>Sends each new player their first mail, with a gift.</summary>
    void Welcome(Player player)
    {
        // The event comes whenever a player enters, and this flag in the role limits the mail to
        // the first time.
        if (player.Role.Welcomed)
            return;
        player.Role.Welcomed = true;
        Mails.Send(
            player,
            "Letter_Welcome",
            "Letter_WelcomeText",
            server.Clock.Now,
            [.. Rewards.Of(GameTables.Setting("WelcomeReward"))]
        );
    }

    // ---------- mail to many players

    void OnWriteToAlliance(Session session, Alliance alliance, MailToMany mail) =>
        SendToMany(
            session,
            mail,
            SystemMailSubMsg.MAIL_SUB_MSG_MASS,
            SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD,
            Alliances.MembersOf(server.World, alliance)
        );

    void OnWriteToGroup(Session session, Alliance alliance, MailToMany mail)
    {
        // OnForMembers calls this only for members of the alliance, which is why the row is taken
        // to exist. A member without a group gets an empty list of readers, which SendToMany
        // refuses.
        var group = Alliances.GroupOf(alliance, Alliances.MemberRow(alliance, session.Me)!);
        SendToMany(
            session,
            mail,
            SystemMailSubMsg.MAIL_SUB_MSG_GROUP,
            SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD_GROUP,
            group == Alliances.NoGroup ? [] : Alliances.MembersOfGroup(server.World, alliance, group)
        );
    }

    /// <summary>
    /// Checks the conditions in sequence and reports only the first that fails. The handler for
    /// either order must pass that same order, because the client's answer is sent under it.
    /// </summary>
    static void SendToMany(
        Session session,
        MailToMany mail,
        SystemMailSubMsg order,
        SYETEM_MAIL_TYPE kind,
        IEnumerable<(Player Player, AllianceMember Row)> readers
    )
    {
        // This also removes MailContents.WrittenByPlayer, which clients put in front of the text.
        var text = ChatText.Paragraphs(mail.Text);
        // If the last such mail was sent at 1000 and it is now 1045, 1000 + 60 - 1045 leaves 15
        // seconds. From 1060 on the result is 0 or less, and the mail may go.
        var secondsToWait = session.Role.MailToManyAt + CooldownSeconds - session.Clock.Now;
        if (!readers.Any())
            Refuse("UIMail_NoRight");
        else if (Island.IsInside(session.Me))
            Refuse(IslandHours.Forbidden);
        else if (text == "")
            Refuse(MailContents.NoText);
        else if (ChatText.Length(text) > ChatText.LongestPrivateMessage)
            Refuse(ChatRefusal.TooLong.TextKey());
        else if (secondsToWait > 0)
            Refuse("UIMail_Wait", secondsToWait);
        else
        {
            // Only a mail that is really sent starts the waiting time, so after a refusal the
            // player can correct the text and try again at once. Mails to the alliance and to the
            // group share this time.
            session.Role.MailToManyAt = session.Clock.Now;
            foreach (var (reader, _) in readers)
                Mails.Send(reader, kind, session.Me, text, session.Clock.Now);
            Answer(session, order, SystemMailResultCode.MAIL_CODE_SUCCESS);
        }

        // A refusal takes two messages: the reason for the player, and the failed result that
        // answers the order.
        void Refuse(string reason, params object[] values)
        {
            session.Refuse(reason, values);
            Answer(session, order, SystemMailResultCode.MAIL_CODE_FAILED);
        }
    }
}
