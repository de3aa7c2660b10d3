/*
 * Answers the orders of players about alliances as a whole: founding, asking to join, quitting,
 * expelling, dissolving, and changing the notice or the settings. Register ties the orders to
 * handlers; those bound with OnForMembers also receive the sender's alliance. Joining takes two
 * players: OnApply adds a request to the alliance, and OnAccept or OnDecline later settles it. The
 * state lives in the alliance rows of the world, so handlers look players and alliances up again
 * by name and check that what the client showed still holds. A one-second timer resets the scores
 * of the week.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>Founding, finding, joining, leaving and dissolving alliances.</summary>
sealed partial class AllianceFeature(LocalServer server) : IFeature
{
    /// <summary>The largest number of alliances that a player can ask to join at the same time.</summary>
    const int MaxRequests = 5;

    /// <summary>
    /// Binds the orders to their handlers and starts the weekly reset. Founding, searching,
    /// applying and withdrawing use plain On, because players without an alliance send them.
    /// </summary>
    public void Register(Router router)
    {
        // The handlers of the orders listed with a right don't test it themselves, so a new order
        // for officers needs an entry here too. Quitting needs no right, and OnDissolve checks for
        // the leader on its own.
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_ADD_MEMBER,
            AllianceOrders.CS_GUILD_ACCEPT_APPLY,
            AllianceOrders.CS_GUILD_REFUSE_APPLY
        );
        router.NeedsRight(EAllianceRight.GUILD_AUZ_EXPEL_MEMBER, AllianceOrders.CS_GUILD_FIRE);
        router.NeedsRight(EAllianceRight.GUILD_AUZ_TABLE_MODIFY, AllianceOrders.CS_GUILD_REQUEST_SETTING);
        router.NeedsRight(EAllianceRight.GUILD_AUZ_CHANGE_MODIFY_NOTICE, AllianceOrders.CS_GUILD_NOTICE);
        router.On<FoundAlliance>(AllianceOrders.CS_GUILD_CREATE, OnFoundAlliance);
        router.On(AllianceOrders.CS_GUILD_GUILD_LIST, (session, _) => SendList(session));
        router.On<string>(AllianceOrders.CS_GUILD_SEARCH, OnSearch);
        router.On<string>(AllianceOrders.CS_GUILD_APPLY_JOIN, OnApply);
        router.On<string>(AllianceOrders.CS_GUILD_CANCEL_APPLY_JOIN, OnWithdraw);
        router.On(AllianceOrders.CS_GUILD_QUERY_GUILD_GRID, static (session, _) => SendFields(session));

        router.OnForMembers(AllianceOrders.CS_GUILD_GUILD_INFO, SendOverview, ShowAlliances);
        router.OnForMembers(AllianceOrders.CS_GUILD_MEMBER_LIST, SendMembers, ShowAlliances);
        router.OnForMembers(AllianceOrders.CS_GUILD_MEMBER_NAME, SendMemberNames, ShowAlliances);
        router.OnForMembers(AllianceOrders.CS_GUILD_APPLY_LIST, SendApplicants, ShowAlliances);
        router.OnForMembers(AllianceOrders.CS_GUILD_REQUEST_GUILD_LOG, SendLog, ShowAlliances);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_ACCEPT_APPLY, OnAccept, ShowAlliances);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_REFUSE_APPLY, OnDecline, ShowAlliances);
        router.OnForMembers(AllianceOrders.CS_GUILD_QUIT, OnQuit, ShowAlliances);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_FIRE, OnExpel, ShowAlliances);
        router.OnForMembers(AllianceOrders.CS_GUILD_DISMISS, OnDissolve, ShowAlliances);
        router.OnForMembers<string>(AllianceOrders.CS_GUILD_NOTICE, OnChangeNotice, ShowAlliances);
        router.OnForMembers<ChangeAllianceSettings>(
            AllianceOrders.CS_GUILD_REQUEST_SETTING,
            OnChangeSettings,
            ShowAlliances
        );

        // The week is compared every second instead of being scheduled, so the reset needs no
        // exact moment: it happens at the first tick that sees a different week.
        router.EverySecond(_ => BeginWeek((int)server.World.Week));
        // The copy in the player's properties may be outdated, for example if the tables have changed since the last
        // start.
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            if (Alliances.Of(player) is { } alliance)
                Alliances.UpdateMember(alliance, player);
        });

        // This answer makes the client of a player without an alliance show the list of alliances.
        static void ShowAlliances(Session session) => session.Reply(AllianceAnswers.SC_GUILD_RETURN);
    }

    /// <summary>Resets the members' scores of the week at the beginning of a new one.</summary>
    void BeginWeek(int week)
    {
        foreach (var alliance in server.World.All<Alliance>().Where(alliance => alliance.Week != week))
        {
            // Storing the week makes the reset happen once. With 12 stored and week 13 running,
            // the scores are cleared and 13 is stored, so the filter skips this alliance on the
            // next tick.
            alliance.Week = week;
            foreach (var member in alliance.Members)
            {
                member.WeekContribution = 0;
                member.WeekExploit = 0;
                member.WeekAttack = 0;
            }
        }
    }

    // ---------- founding and joining

    void OnFoundAlliance(Session session, FoundAlliance order)
    {
        // The trimmed names are used for the checks and for the founding, so spaces at the ends
        // neither count towards the length nor make a taken name look free.
        var name = order.Name.Trim();
        var shortName = order.ShortName.Trim();
        // One similar name or short name in any alliance is enough to refuse both. Names are
        // compared by likeness, not equality.
        var isTaken = server
            .World.All<Alliance>()
            .Any(other => PlayerNames.LookAlike(other.Name, name) || PlayerNames.LookAlike(other.ShortName, shortName));
        // With a JoinGuildDate of 1000 and a clock at 940, 60 seconds remain. At 1000 the result
        // is 0 and the player may go on.
        var secondsToWait = GetSecondsToWait(session);
        // The first check that fails decides the answer. Paying comes last because it is a
        // condition with an effect: placed earlier, it could take copper for an alliance that a
        // later check refuses.
        if (Alliances.Of(session.Me) is not null)
            session.Refuse("UIAlliance_HasOne");
        else if (!PlayerNames.Fits(name, PlayerNames.LongestAlliance))
            session.Refuse(AllianceRefusals.BadName);
        else if (!PlayerNames.Fits(shortName, PlayerNames.LongestShortName))
            session.Refuse(AllianceRefusals.BadShortName);
        else if (isTaken)
            session.Reply(AllianceAnswers.SC_GUILD_CREATE_RESULT, false);
        else if (secondsToWait > 0)
            session.Refuse("UIAlliance_Wait", TimeArgument.Of(secondsToWait));
        else if (Costs.Pay(session, (Currencies.Copper, GameTables.Setting(JoinRules.FoundingPriceSetting))))
        {
            // Reply first, because the window that waits for the answer closes once the player has an alliance.
            session.Reply(AllianceAnswers.SC_GUILD_CREATE_RESULT, true);
            Alliances.Found(session.Me, name, shortName, session.Clock.Now);
        }
    }

    /// <summary>
    /// Returns how many seconds a player who has left an alliance must still wait before they can join or found
    /// another. It is 0 or less if they needn't wait.
    /// </summary>
    static long GetSecondsToWait(Session session) => session.Role.JoinGuildDate - session.Clock.Now;

    /// <summary>
    /// Returns the player's open request to this alliance, or null. Applying, withdrawing,
    /// accepting and declining all depend on it, and so does the count against MaxRequests.
    /// </summary>
    internal static JoinRequest? RequestOf(Alliance alliance, Player player) =>
        alliance.Requests.Find(request => request.Player == player.Uid);

    void OnApply(Session session, string name)
    {
        // A request needs an existing alliance with a free place, a player without an alliance, a
        // high enough level and no waiting time left. A level equal to ApplyLevel is enough.
        var player = session.Me;
        var secondsToWait = GetSecondsToWait(session);
        if (Alliances.Named(server.World, name) is not { } alliance)
            session.Refuse(AllianceRefusals.Gone);
        else if (Alliances.Of(player) is not null)
            session.Refuse("UIAlliance_HasOne");
        else if (Alliances.IsFull(alliance))
            session.Refuse("UIAlliance_Full");
        else if (session.Role.Level < alliance.ApplyLevel)
            session.Refuse("ui_form_guild_106", alliance.ApplyLevel); // "This alliance requires level {0}."
        else if (secondsToWait > 0)
            session.Refuse("UIAlliance_Wait", TimeArgument.Of(secondsToWait));
        else if (RequestOf(alliance, player) is null && CountRequestsOf(player) >= MaxRequests)
            session.Refuse("UIAlliance_Requested", MaxRequests);
        else
        {
            // Applying twice is harmless: the limit is skipped, no second row is added, and the
            // answer is the same. With five open requests, asking one of those five alliances
            // again succeeds, while a sixth alliance is refused because 5 >= MaxRequests.
            if (RequestOf(alliance, player) is null)
                alliance.Requests.Add(new() { Player = player.Uid });
            session.Reply(
                AllianceAnswers.SC_GUILD_APPLY_RESULT,
                new JoinRequestAnswer { IsDone = true, Alliance = name }
            );
        }
    }

    /// <summary>
    /// Counts afresh over all alliances, so there is no stored number to correct when a request is
    /// withdrawn, declined or removed by joining.
    /// </summary>
    int CountRequestsOf(Player player) =>
        server.World.All<Alliance>().Count(alliance => RequestOf(alliance, player) is not null);

    void OnWithdraw(Session session, string name)
    {
        // A missing alliance and a missing request end the same way: nothing is removed and the
        // answer carries IsDone = false, without a refusal.
        var alliance = Alliances.Named(server.World, name);
        var request = alliance is null ? null : RequestOf(alliance, session.Me);
        request?.Table.Remove(request);
        session.Reply(
            AllianceAnswers.SC_GUILD_CANCEL_APPLY,
            new JoinRequestAnswer { IsDone = request is not null, Alliance = name }
        );
    }

    /// <summary>
    /// Settles a request in one of three ways. Gone means that the player or their request no
    /// longer exists, Waits that the alliance is full and the request stays for later, and Done
    /// that they joined. Room is checked again here because the alliance may have filled up since
    /// the player applied.
    /// </summary>
    void OnAccept(Session session, Alliance alliance, string name)
    {
        var answer = ApplierAnswer.Done;
        if (server.World.PlayerNamed(name) is not { } applicant || RequestOf(alliance, applicant) is null)
            answer = ApplierAnswer.Gone;
        else if (Alliances.IsFull(alliance))
        {
            answer = ApplierAnswer.Waits;
            session.Refuse("UIAlliance_Full");
        }
        else
        {
            // Joining also removes the player's requests to all alliances.
            Alliances.Join(alliance, applicant, session.Clock.Now);
            Alliances.AddToLog(alliance, session.Clock.Now, AllianceLogEvent.Joined, applicant.Name);
            News.Tell(server, applicant, "UIAlliance_TakenIn", alliance.Name);
        }
        // The answer goes out in all three cases and repeats the name from the order, so the
        // client can tell which applicant it concerns.
        session.Reply(AllianceAnswers.SC_GUILD_ACCEPT_RESULT, new ApplicantAnswered { Answer = answer, Player = name });
    }

    void OnDecline(Session session, Alliance alliance, string name)
    {
        // Gone stays the answer unless both the player and their request are found, for example if
        // another officer has settled the request first.
        var answer = ApplierAnswer.Gone;
        if (server.World.PlayerNamed(name) is { } applicant && RequestOf(alliance, applicant) is { } request)
        {
            answer = ApplierAnswer.Done;
            request.Table.Remove(request);
            News.Tell(server, applicant, "UIAlliance_Declined", alliance.Name);
        }
        session.Reply(AllianceAnswers.SC_GUILD_REFUSE_RESULT, new ApplicantAnswered { Answer = answer, Player = name });
    }

    // ---------- leaving and dissolving

    /// <summary>
    /// Removes a member. If the leadership was being handed over to them, the leader keeps it and is told so.
    /// </summary>
    void RemoveMember(Alliance alliance, Player member)
    {
        // Has to be read before the member leaves, because leaving can change the handover stored
        // in the alliance.
        var isHeir = alliance.Heir == member.Uid;
        Alliances.Leave(alliance, member, server.Clock.Now);
        // No news is sent if the leader can't be found.
        if (isHeir && server.World.PlayerBy(alliance.Leader) is { } leader)
            News.Tell(server, leader, "UIAlliance_HeirGone", member.Name, alliance.Name);
    }

    void OnQuit(Session session, Alliance alliance)
    {
        // A leader can't quit, which would leave the alliance without one. They have to hand over
        // the leadership or dissolve the alliance; until then the answer is false.
        var canLeave = !Alliances.IsLeader(alliance, session.Me);
        if (canLeave)
        {
            RemoveMember(alliance, session.Me);
            Alliances.AddToLog(alliance, session.Clock.Now, AllianceLogEvent.Left, session.Me.Name);
        }
        session.Reply(AllianceAnswers.SC_GUILD_QUIT_RESULT, canLeave);
    }

    void OnExpel(Session session, Alliance alliance, string name)
    {
        // The name is looked up among all players, so the membership row is what proves that this
        // one belongs to the officer's own alliance.
        var member = server.World.PlayerNamed(name);
        // The member may have left while the officer was looking at the list.
        if (member is null || Alliances.MemberRow(alliance, member) is not { } membership)
        {
            session.RefuseAndAnswer(AllianceAnswers.SC_GUILD_FIRE_RESULT, AllianceRefusals.NoMember);
        }
        else if (membership.Office != AllianceOffices.None || member == session.Me)
        {
            // Holders of an office have to be relieved before they can be expelled, which also
            // protects the leader. Players can't expel themselves either; they quit instead.
            session.RefuseAndAnswer(AllianceAnswers.SC_GUILD_FIRE_RESULT, AllianceRefusals.NoRight);
        }
        else
        {
            // A member without an office can still be the chosen next leader, so this step may
            // also send news to the leader.
            RemoveMember(alliance, member);
            Alliances.AddToLog(alliance, session.Clock.Now, AllianceLogEvent.Expelled, member.Name, session.Me.Name);
            News.Tell(server, member, "UIAlliance_Expelled", session.Me.Name, alliance.Name);
            session.Reply(AllianceAnswers.SC_GUILD_FIRE_RESULT, true);
        }
    }

    void OnDissolve(Session session, Alliance alliance)
    {
        if (!Alliances.IsLeader(alliance, session.Me))
        {
            session.RefuseAndAnswer(AllianceAnswers.SC_GUILD_DISMISS_RESULT, AllianceRefusals.NoRight);
            return;
        }
        // ToList fixes the recipients now. A lazy query would only run in the loop below, after
        // the alliance has been dissolved and its members are gone. The leader is left out because
        // they get the direct answer.
        var others = Alliances
            .MembersOf(server.World, alliance)
            .Select(static member => member.Player)
            .Where(member => member != session.Me)
            .ToList();
        // Diplomacy ends first, while the alliance still exists with its members.
        server.Rules.Feature<DiplomacyFeature>().EndAll(alliance);
        // The object remains usable after this call: the news, the messages to online players and
        // the chat clean-up below still read it.
        Alliances.Dissolve(server.World, alliance, session.Clock.Now);
        foreach (var member in others)
            News.Tell(server, member, "UIAlliance_Dissolved", session.Me.Name, alliance.Name);
        // Any player may have the dissolved alliance on screen, so tell everybody who is online.
        foreach (var player in server.Sessions.Values)
            DiplomacyFeature.SendEndOf(player, alliance);
        server.Rules.Feature<ChatFeature>().Forget(alliance);
        session.Reply(AllianceAnswers.SC_GUILD_DISMISS_RESULT, true);
    }

    // ---------- notice and settings

    static void OnChangeNotice(Session session, Alliance alliance, string notice)
    {
        // The width is measured after the text has been converted, so the limit applies to what
        // would be stored. A width of exactly LongestNotice still fits.
        var text = ChatText.Paragraphs(notice);
        var fits = PlayerNames.Width(text) <= ChatText.LongestNotice;
        if (fits)
            alliance.Notice = text;
        // The answer carries the notice now in force. After a text that is too long, that is the
        // old one, so the client can show it again.
        session.Reply(
            AllianceAnswers.SC_GUILD_NOTICE_RESULT,
            new NoticeAnswer { IsChanged = fits, Notice = alliance.Notice }
        );
    }

    static void OnChangeSettings(Session session, Alliance alliance, ChangeAllianceSettings order)
    {
        // Keeps the level between 0 and the number of rows in the level table. If the table had 50
        // rows, an order for 80 would store 50, and one for -3 would store 0.
        alliance.ApplyLevel = Math.Clamp(order.LevelToJoin, 0, GameTables.Get<PrestigeLevelConfig>().Rows.Count);
        alliance.Closed = order.IsClosed;
    }
}
