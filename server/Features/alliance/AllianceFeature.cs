using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Founding, finding, joining, leaving and dissolving alliances.</summary>
sealed class AllianceFeature(LocalServer server) : IFeature
{
    const int No = 0;
    const int Yes = 1;
    const int MostListed = 50;
    const int MostRequests = 5;
    const int MembersOnPage = 20;
    const string Table = "Game.GuildRecNew";

    public void Register(Router router)
    {
        On(AllianceOrders.CS_GUILD_CREATE, OnFound);
        On(AllianceOrders.CS_GUILD_GUILD_LIST, (session, _) => TellList(session));
        On(AllianceOrders.CS_GUILD_SEARCH, (session, args) => OnSearch(session, args.Text()));
        On(AllianceOrders.CS_GUILD_APPLY_JOIN, OnApply);
        On(AllianceOrders.CS_GUILD_CANCEL_APPLY_JOIN, (session, args) => OnWithdraw(session, args.Text()));
        On(AllianceOrders.CS_GUILD_GUILD_INFO, (session, _) => TellInfo(session));
        On(AllianceOrders.CS_GUILD_QUERY_GUILD_GRID, static (session, _) => TellLand(session));
        OnForMembers(AllianceOrders.CS_GUILD_MEMBER_LIST, (session, _, alliance) => TellMembers(session, alliance));
        OnForMembers(AllianceOrders.CS_GUILD_APPLY_LIST, static (session, _, alliance) =>
            TellRequests(session, alliance)
        );
        OnForMembers(AllianceOrders.CS_GUILD_MEMBER_NAME, static (session, _, alliance) =>
            TellNames(session, alliance)
        );
        OnForMembers(AllianceOrders.CS_GUILD_REQUEST_GUILD_LOG, static (session, _, alliance) =>
            TellLog(session, alliance)
        );
        OnForMembers(AllianceOrders.CS_GUILD_ACCEPT_APPLY, (session, args, alliance) =>
            Answer(session, alliance, args.Text(), AllianceAnswers.SC_GUILD_ACCEPT_RESULT)
        );
        OnForMembers(AllianceOrders.CS_GUILD_REFUSE_APPLY, (session, args, alliance) =>
            Answer(session, alliance, args.Text(), AllianceAnswers.SC_GUILD_REFUSE_RESULT)
        );
        OnForMembers(AllianceOrders.CS_GUILD_QUIT, (session, _, alliance) => OnQuit(session, alliance));
        OnForMembers(AllianceOrders.CS_GUILD_FIRE, (session, args, alliance) =>
            OnExpel(session, alliance, session.World.PlayerNamed(args.Text()))
        );
        OnForMembers(AllianceOrders.CS_GUILD_DISMISS, (session, _, alliance) => OnDissolve(session, alliance));
        OnForMembers(AllianceOrders.CS_GUILD_NOTICE, static (session, args, alliance) =>
            OnNotice(session, alliance, ChatText.Letter(args.Text()))
        );
        OnForMembers(AllianceOrders.CS_GUILD_REQUEST_SETTING, static (_, args, alliance) =>
            (alliance["apply level"], alliance["closed"]) = (
                Math.Clamp(args.Int(), 0, GameTables.Get("PrestigeLevel").Rows.Count),
                args.Int() == Yes ? Yes : No
            )
        );
        router.EverySecond(_ => BeginWeek((int)server.Clock.Week));
        // Offices and levels may have changed while the player was away, so bring the copy in the player's properties
        // up to date.
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            if (Alliances.Of(player) is { } alliance)
                Alliances.UpdateMember(alliance, player);
        });

        void On(Order sub, Handler handler) => router.On(sub, handler);
        void OnForMembers(Order sub, Action<Session, Args, Thing> act) =>
            On(sub, (session, args) => WithAlliance(session, alliance => act(session, args, alliance)));
    }

    void BeginWeek(int week)
    {
        foreach (var alliance in server.World.All(Alliances.Kind).Where(alliance => alliance.Int("week") != week))
        {
            alliance["week"] = week;
            foreach (var row in alliance.Table("members").Rows)
                (row["week contribution"], row["week exploit"], row["week attack"]) = (0, 0, 0);
        }
    }

    static void Reply(Session session, Answer sub, params ReadOnlySpan<object> values) => session.Reply(sub, values);

    static void WithAlliance(Session session, Action<Thing> act)
    {
        if (Alliances.Of(session.Me) is { } alliance)
            act(alliance);
        else
            Reply(session, AllianceAnswers.SC_GUILD_RETURN);
    }

    static bool Take(Thing alliance, Row request)
    {
        alliance.Table("requests").Remove(request);
        return true;
    }

    // ---------- founding and joining

    void OnFound(Session session, Args args)
    {
        var name = args.Text().Trim();
        var brief = args.Text().Trim();
        var isFree = session
            .World.All(Alliances.Kind)
            .All(other =>
                !PlayerNames.LookAlike(other.Text("name"), name)
                && !PlayerNames.LookAlike(other.Text("short name"), brief)
            );
        if (
            Alliances.Of(session.Me) is not null
            || !PlayerNames.Fits(name, PlayerNames.LongestAlliance)
            || !PlayerNames.Fits(brief, PlayerNames.LongestShortName)
            || !isFree
        )
            Reply(session, AllianceAnswers.SC_GUILD_CREATE_RESULT, No);
        else if (!RefuseWhileWaiting(session) && Costs.Pay(session, ("Copper", GameTables.Setting("BuildGuildCoin"))))
        {
            Reply(session, AllianceAnswers.SC_GUILD_CREATE_RESULT, Yes);
            Alliances.Found(session.Me, name, brief, session.Clock.Now);
        }
    }

    static bool RefuseWhileWaiting(Session session)
    {
        if (session.Role.Long("JoinGuildDate") <= session.Clock.Now)
            return false;
        session.Refuse("UIAlliance_Wait", ToldTime.Of(session.Role.Long("JoinGuildDate") - session.Clock.Now));
        return true;
    }

    void OnApply(Session session, Args args)
    {
        var name = args.Text();
        var me = session.Me;
        var pending = session
            .World.All(Alliances.Kind)
            .Count(other => other.Table("requests").RowBy("player", me.Uid) is not null);
        if (Alliances.Named(session.World, name) is not { } alliance)
            session.Refuse("UIAlliance_Gone");
        else if (Alliances.Of(me) is not null)
            session.Refuse("UIAlliance_HasOne");
        else if (Alliances.IsFull(alliance))
            session.Refuse("UIAlliance_Full");
        else if (me.Thing.Int("Level") < alliance.Int("apply level"))
            session.Refuse("ui_form_guild_106", alliance.Int("apply level"));
        else if (!RefuseWhileWaiting(session))
        {
            if (alliance.Table("requests").RowBy("player", me.Uid) is null)
            {
                if (pending >= MostRequests)
                {
                    session.Refuse("UIAlliance_Requested", MostRequests);
                    return;
                }
                alliance.Table("requests").Add(("player", me.Uid));
            }
            Reply(session, AllianceAnswers.SC_GUILD_APPLY_RESULT, Yes, new WideText(name));
        }
    }

    static void OnWithdraw(Session session, string name)
    {
        var done =
            Alliances.Named(session.World, name) is { } alliance
            && alliance.Table("requests").RowBy("player", session.Me.Uid) is { } request
            && Take(alliance, request);
        Reply(session, AllianceAnswers.SC_GUILD_CANCEL_APPLY, done ? Yes : No, new WideText(name));
    }

    void Answer(Session session, Thing alliance, string name, AllianceAnswers answer)
    {
        var who = session.World.PlayerNamed(name);
        var request = who is null ? null : alliance.Table("requests").RowBy("player", who.Uid);
        var may =
            request is not null
            && (
                answer == AllianceAnswers.SC_GUILD_REFUSE_RESULT
                || !Alliances.IsFull(alliance) && Alliances.Of(who!) is null
            );
        if (may)
        {
            Take(alliance, request!);
            if (answer == AllianceAnswers.SC_GUILD_ACCEPT_RESULT)
            {
                Alliances.Join(alliance, who!, session.Clock.Now);
                Alliances.Tell(alliance, session.Clock.Now, AllianceNews.Joined, NewsKind.Members, who!.Name);
            }
            News.Tell(
                server,
                who!,
                answer == AllianceAnswers.SC_GUILD_ACCEPT_RESULT ? "UIAlliance_TakenIn" : "UIAlliance_Declined",
                alliance.Text("name")
            );
        }
        else if (request is not null)
            session.Refuse(Alliances.IsFull(alliance) ? "UIAlliance_Full" : "UIAlliance_NoRight");
        Reply(
            session,
            answer,
            (int)(
                may ? ApplierAnswer.Done
                : request is null ? ApplierAnswer.Gone
                : ApplierAnswer.Waits
            ),
            new WideText(name)
        );
    }

    // ---------- leaving and dissolving

    /// <summary>
    /// Removes a member. If this was the chosen successor, the leader stays in office and is told so.
    /// </summary>
    void RemoveMember(Thing alliance, Player member)
    {
        var inherits = alliance.Text("heir") == member.Uid;
        Alliances.Leave(alliance, member, server.Clock.Now);
        if (inherits && server.World.PlayerBy(alliance.Text("leader")) is { } leader)
            News.Tell(server, leader, "UIAlliance_HeirGone", member.Name, alliance.Text("name"));
    }

    void OnQuit(Session session, Thing alliance)
    {
        var leads = Alliances.OfficeOf(alliance, session.Me) == Alliances.Leader;
        if (!leads)
        {
            RemoveMember(alliance, session.Me);
            Alliances.Tell(alliance, session.Clock.Now, AllianceNews.Left, NewsKind.Members, session.Me.Name);
        }
        Reply(session, AllianceAnswers.SC_GUILD_QUIT_RESULT, leads ? No : Yes);
    }

    void OnExpel(Session session, Thing alliance, Player? member)
    {
        var may =
            member is not null
            && Alliances.MemberRow(alliance, member)?.Int("office") == Alliances.NoOffice
            && member != session.Me;
        if (may)
        {
            RemoveMember(alliance, member!);
            Alliances.Tell(
                alliance,
                session.Clock.Now,
                AllianceNews.Expelled,
                NewsKind.Members,
                member!.Name,
                session.Me.Name
            );
            News.Tell(server, member, "UIAlliance_Expelled", session.Me.Name, alliance.Text("name"));
        }
        // The member may have left while the leader was looking at the list.
        else
            session.Refuse(
                member is null || Alliances.MemberRow(alliance, member) is null
                    ? "UIAlliance_NoMember"
                    : "UIAlliance_NoRight"
            );
        Reply(session, AllianceAnswers.SC_GUILD_FIRE_RESULT, may ? Yes : No);
    }

    void OnDissolve(Session session, Thing alliance)
    {
        var leads = Alliances.OfficeOf(alliance, session.Me) == Alliances.Leader;
        if (leads)
        {
            var others = Alliances
                .MembersOf(session.World, alliance)
                .Select(static member => member.Player)
                .Where(member => member != session.Me)
                .ToList();
            server.Rules.Feature<DiplomacyFeature>().EndAll(alliance);
            Alliances.Dissolve(session.World, alliance, session.Clock.Now);
            foreach (var member in others)
                News.Tell(server, member, "UIAlliance_Dissolved", session.Me.Name, alliance.Text("name"));
            // Any player may have the dissolved alliance on screen, so tell everybody who is online.
            foreach (var player in server.Sessions.Values)
                DiplomacyFeature.Show(player, alliance);
            server.Rules.Feature<ChatFeature>().Forget(alliance);
        }
        else
            session.Refuse("UIAlliance_NoRight");
        Reply(session, AllianceAnswers.SC_GUILD_DISMISS_RESULT, leads ? Yes : No);
    }

    // ---------- notice, lists and details

    static void OnNotice(Session session, Thing alliance, string text)
    {
        var may = PlayerNames.Width(text) <= ChatText.LongestNotice;
        if (may)
            alliance["notice"] = text;
        Reply(session, AllianceAnswers.SC_GUILD_NOTICE_RESULT, may ? Yes : No, new WideText(alliance.Text("notice")));
    }

    void TellList(Session session)
    {
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_CLEAR, Table);
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_ADD,
            [Table, .. Best(static _ => true).SelectMany(alliance => Row(session, alliance, 0))]
        );
    }

    void OnSearch(Session session, string text)
    {
        var found = Best(alliance => Typed.Contains(alliance.Text("name"), text)).ToList();
        // The client adds 1 to the levels in a search result.
        Reply(
            session,
            AllianceAnswers.SC_GUILD_SEARCH_RESULT,
            [found.Count, .. found.SelectMany(alliance => Row(session, alliance, -1))]
        );
    }

    IEnumerable<Thing> Best(Func<Thing, bool> which) =>
        server.World.All(Alliances.Kind).Where(which).OrderByDescending(Power).Take(MostListed);

    long Power(Thing alliance) =>
        Alliances.MembersOf(server.World, alliance).Sum(static member => (long)member.Player.Thing.Int("Prestige"));

    object[] Row(Session session, Thing alliance, int levelBy)
    {
        var leader = session.World.PlayerBy(alliance.Text("leader"));
        return
        [
            0,
            new WideText(alliance.Text("name")),
            new WideText(leader?.Name ?? ""),
            alliance.Table("members").Rows.Count,
            alliance.Int("level") + levelBy,
            (int)Math.Min(int.MaxValue, Power(alliance)),
            0,
            OldNations.OfLeader(leader),
            alliance.Table("requests").RowBy("player", session.Me.Uid) is null ? 0 : 1,
            Alliances.Room(alliance),
            alliance.Int("apply level"),
            alliance.Int("closed"),
            leader?.Thing.Int("Level") ?? 0,
        ];
    }

    void TellInfo(Session session) => WithAlliance(session, alliance =>
        {
            var leader = session.World.PlayerBy(alliance.Text("leader"));
            Reply(
                session,
                AllianceAnswers.SC_GUILD_GUILD_INFO,
                new WideText(alliance.Text("name")),
                new WideText(leader?.Name ?? ""),
                alliance.Int("level"),
                alliance.Table("members").Rows.Count,
                Alliances.Room(alliance),
                alliance.Long("experience"),
                (int)(Alliances.Level(alliance.Int("level") + 1)?.Long("Exp") ?? 0),
                new WideText(alliance.Text("notice")),
                alliance.Table("requests").Rows.Count,
                alliance.Text("heir").Length > 0 ? Yes : No,
                alliance.Int("state"),
                Alliances.OffersTo(session.World, alliance),
                Nations.ColourOf(alliance),
                new WideText(alliance.Text("short name")),
                FamousCities.Of(alliance).Count,
                leader?.Thing.Int("BornSuperRegion") ?? 0,
                alliance.Int("apply level"),
                alliance.Int("closed"),
                alliance.Int("orders"),
                OldNations.OfLeader(leader)
            );
        });

    void TellMembers(Session session, Thing alliance)
    {
        var pages = Alliances.MembersOf(session.World, alliance).Chunk(MembersOnPage).ToList();
        foreach (var (page, members) in pages.Index())
            Reply(
                session,
                AllianceAnswers.SC_GUILD_MEMBER_LIST,
                [
                    pages.Count,
                    page,
                    members.Length,
                    .. members.SelectMany(member => MemberValues(alliance, member.Player, member.Row)),
                ]
            );
    }

    internal static object[] MemberValues(Thing alliance, Player player, Row row)
    {
        var role = player.Thing;
        var city = Cities.MainOf(player);
        return
        [
            new WideText(player.Name),
            role.Int("ContributionTotal"),
            row.Int("week contribution"),
            (int)Math.Min(int.MaxValue, role.Long("ExploitTotal")),
            row.Int("week exploit"),
            role.Int("Prestige"),
            role.Int("BornSuperRegion"),
            city?.Int("x") ?? 0,
            city?.Int("y") ?? 0,
            Alliances.IdentityOf(row),
            new WideText(Alliances.Written(alliance, row.Int("office"))),
            new WideText(Alliances.Written(alliance, Alliances.GroupOf(alliance, row))),
            role.Int("PlayerNobility"),
            role.Int("Level"),
            row.Int("week attack"),
            role.Int("HistoryAtkCityValue"),
        ];
    }

    static void TellRequests(Session session, Thing alliance)
    {
        var waiting = Alliances.HasRight(session.Me, AllianceRight.TakeMembers)
            ? alliance
                .Table("requests")
                .Rows.Select(row => session.World.PlayerBy(row.Text("player")))
                .OfType<Player>()
                .ToList()
            : [];
        Reply(
            session,
            AllianceAnswers.SC_GUILD_APPLY_LIST,
            [
                waiting.Count,
                .. waiting.SelectMany(static player =>
                {
                    var city = Cities.MainOf(player);
                    return new object[]
                    {
                        new WideText(player.Name),
                        player.Thing.Int("Level"),
                        player.Thing.Int("BornSuperRegion"),
                        city?.Int("x") ?? 0,
                        city?.Int("y") ?? 0,
                    };
                }),
            ]
        );
    }

    static void TellNames(Session session, Thing alliance)
    {
        var members = Alliances.MembersOf(session.World, alliance).Select(static member => member.Player).ToList();
        Reply(
            session,
            AllianceAnswers.SC_GUILD_MEMBER_NAME,
            [
                members.Count,
                .. members.SelectMany(static player =>
                    new object[] { new WideText(player.Name), player.Uid, player.Thing.Int("PhotoID") }
                ),
            ]
        );
    }

    static void TellLog(Session session, Thing alliance)
    {
        var news = alliance.Table("log").Rows;
        Reply(
            session,
            AllianceAnswers.SC_GUILD_RESPONSE_GUILD_LOG,
            [
                news.Count,
                .. news.SelectMany(static row =>
                    new object[]
                    {
                        row.Long("time"),
                        row.Int("type"),
                        new WideText(row.Text("content")),
                        row.Int("category"),
                    }
                ),
            ]
        );
    }

    static void TellLand(Session session)
    {
        var land = Alliances.Of(session.Me) is { } alliance ? AllianceLand.Of(alliance) : [];
        Reply(
            session,
            AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_INFO,
            [
                land.Count,
                .. land.SelectMany(static field =>
                    new object[] { field["kind"], field["level"], field["x"], field["y"] }
                ),
            ]
        );
    }
}
