using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Founding, finding, joining, leaving and dissolving alliances.</summary>
sealed class AllianceFeature(LocalServer server) : IFeature
{
    const int No = 0;
    const int Yes = 1;

    /// <summary>The largest number of alliances in a list.</summary>
    const int MostListed = 50;

    /// <summary>The largest number of alliances that a player can ask to join at the same time.</summary>
    const int MostRequests = 5;

    const int MembersOnPage = 20;

    /// <summary>The table of alliances, which clients show like one of their own records.</summary>
    const string Table = RecordNameDefine.RECORDNAME_VIR_GUILD;

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_CREATE, OnFound);
        router.On(AllianceOrders.CS_GUILD_GUILD_LIST, (session, _) => SendList(session));
        router.On(AllianceOrders.CS_GUILD_SEARCH, OnSearch);
        router.On(AllianceOrders.CS_GUILD_APPLY_JOIN, OnApply);
        router.On(AllianceOrders.CS_GUILD_CANCEL_APPLY_JOIN, OnWithdraw);
        router.On(AllianceOrders.CS_GUILD_QUERY_GUILD_GRID, static (session, _) => SendFields(session));

        On(AllianceOrders.CS_GUILD_GUILD_INFO, (session, alliance, _) => SendOverview(session, alliance));
        On(AllianceOrders.CS_GUILD_MEMBER_LIST, (session, alliance, _) => SendMembers(session, alliance));
        On(AllianceOrders.CS_GUILD_MEMBER_NAME, (session, alliance, _) => SendMemberNames(session, alliance));
        On(AllianceOrders.CS_GUILD_APPLY_LIST, (session, alliance, _) => SendApplicants(session, alliance));
        On(AllianceOrders.CS_GUILD_REQUEST_GUILD_LOG, (session, alliance, _) => SendLog(session, alliance));
        On(AllianceOrders.CS_GUILD_ACCEPT_APPLY, OnAccept);
        On(AllianceOrders.CS_GUILD_REFUSE_APPLY, OnDecline);
        On(AllianceOrders.CS_GUILD_QUIT, (session, alliance, _) => OnQuit(session, alliance));
        On(AllianceOrders.CS_GUILD_FIRE, OnExpel);
        On(AllianceOrders.CS_GUILD_DISMISS, (session, alliance, _) => OnDissolve(session, alliance));
        On(AllianceOrders.CS_GUILD_NOTICE, OnChangeNotice);
        On(AllianceOrders.CS_GUILD_REQUEST_SETTING, OnChangeSettings);

        router.EverySecond(_ => BeginWeek((int)server.Clock.Week));
        // Offices and levels may have changed while the player was away, so bring the copy in the player's properties
        // up to date.
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            if (Alliances.Of(player) is { } alliance)
                Alliances.UpdateMember(alliance, player);
        });

        // Registers an order about the player's alliance. A player without an alliance gets an answer that makes the
        // client show the list of alliances.
        void On(AllianceOrders order, Action<Session, Thing, Args> handler) => router.On(order, (session, args) =>
            {
                if (Alliances.Of(session.Me) is { } alliance)
                    handler(session, alliance, args);
                else
                    session.Reply(AllianceAnswers.SC_GUILD_RETURN);
            });
    }

    /// <summary>Resets the members' scores of the week at the beginning of a new one.</summary>
    void BeginWeek(int week)
    {
        foreach (var alliance in server.World.All(Alliances.Kind).Where(alliance => alliance.Int("week") != week))
        {
            alliance["week"] = week;
            foreach (var member in alliance.Table("members").Rows)
            {
                member["week contribution"] = 0;
                member["week exploit"] = 0;
                member["week attack"] = 0;
            }
        }
    }

    // ---------- founding and joining

    void OnFound(Session session, Args args)
    {
        var name = args.Text().Trim();
        var shortName = args.Text().Trim();
        var isTaken = server
            .World.All(Alliances.Kind)
            .Any(other =>
                PlayerNames.LookAlike(other.Text("name"), name)
                || PlayerNames.LookAlike(other.Text("short name"), shortName)
            );
        var secondsToWait = GetSecondsToWait(session);
        if (
            isTaken
            || Alliances.Of(session.Me) is not null
            || !PlayerNames.Fits(name, PlayerNames.LongestAlliance)
            || !PlayerNames.Fits(shortName, PlayerNames.LongestShortName)
        )
            session.Reply(AllianceAnswers.SC_GUILD_CREATE_RESULT, No);
        else if (secondsToWait > 0)
            session.Refuse("UIAlliance_Wait", TimeArgument.Of(secondsToWait));
        else if (Costs.Pay(session, ("Copper", GameTables.Setting("BuildGuildCoin"))))
        {
            session.Reply(AllianceAnswers.SC_GUILD_CREATE_RESULT, Yes);
            Alliances.Found(session.Me, name, shortName, session.Clock.Now);
        }
    }

    /// <summary>
    /// Returns how many seconds a player who has left an alliance must still wait before they can join or found
    /// another. It is 0 or less if they needn't wait.
    /// </summary>
    static long GetSecondsToWait(Session session) => session.Role.Long("JoinGuildDate") - session.Clock.Now;

    static Row? RequestOf(Thing alliance, Player player) => alliance.Table("requests").RowBy("player", player.Uid);

    void OnApply(Session session, Args args)
    {
        var name = args.Text();
        var player = session.Me;
        var secondsToWait = GetSecondsToWait(session);
        if (Alliances.Named(server.World, name) is not { } alliance)
            session.Refuse("UIAlliance_Gone");
        else if (Alliances.Of(player) is not null)
            session.Refuse("UIAlliance_HasOne");
        else if (Alliances.IsFull(alliance))
            session.Refuse("UIAlliance_Full");
        else if (session.Role.Int("Level") < alliance.Int("apply level"))
            session.Refuse("ui_form_guild_106", alliance.Int("apply level"));
        else if (secondsToWait > 0)
            session.Refuse("UIAlliance_Wait", TimeArgument.Of(secondsToWait));
        else if (RequestOf(alliance, player) is null && CountRequestsOf(player) >= MostRequests)
            session.Refuse("UIAlliance_Requested", MostRequests);
        else
        {
            if (RequestOf(alliance, player) is null)
                alliance.Table("requests").Add(("player", player.Uid));
            session.Reply(AllianceAnswers.SC_GUILD_APPLY_RESULT, Yes, new WideText(name));
        }
    }

    int CountRequestsOf(Player player) =>
        server.World.All(Alliances.Kind).Count(alliance => RequestOf(alliance, player) is not null);

    void OnWithdraw(Session session, Args args)
    {
        var name = args.Text();
        var alliance = Alliances.Named(server.World, name);
        var request = alliance is null ? null : RequestOf(alliance, session.Me);
        request?.Table.Remove(request);
        session.Reply(AllianceAnswers.SC_GUILD_CANCEL_APPLY, request is null ? No : Yes, new WideText(name));
    }

    void OnAccept(Session session, Thing alliance, Args args)
    {
        var name = args.Text();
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
            // This also removes the player's requests to all alliances.
            Alliances.Join(alliance, applicant, session.Clock.Now);
            Alliances.Tell(alliance, session.Clock.Now, AllianceNews.Joined, AliLogEventType.Member, applicant.Name);
            News.Tell(server, applicant, "UIAlliance_TakenIn", alliance.Text("name"));
        }
        session.Reply(AllianceAnswers.SC_GUILD_ACCEPT_RESULT, new ApplicantAnswered { Answer = answer, Player = name });
    }

    void OnDecline(Session session, Thing alliance, Args args)
    {
        var name = args.Text();
        var answer = ApplierAnswer.Gone;
        if (server.World.PlayerNamed(name) is { } applicant && RequestOf(alliance, applicant) is { } request)
        {
            answer = ApplierAnswer.Done;
            request.Table.Remove(request);
            News.Tell(server, applicant, "UIAlliance_Declined", alliance.Text("name"));
        }
        session.Reply(AllianceAnswers.SC_GUILD_REFUSE_RESULT, new ApplicantAnswered { Answer = answer, Player = name });
    }

    // ---------- leaving and dissolving

    /// <summary>
    /// Removes a member. If the leadership was being handed over to them, the leader keeps it and is told so.
    /// </summary>
    void RemoveMember(Thing alliance, Player member)
    {
        var isHeir = alliance.Text("heir") == member.Uid;
        Alliances.Leave(alliance, member, server.Clock.Now);
        if (isHeir && server.World.PlayerBy(alliance.Text("leader")) is { } leader)
            News.Tell(server, leader, "UIAlliance_HeirGone", member.Name, alliance.Text("name"));
    }

    static bool IsLeader(Session session, Thing alliance) =>
        Alliances.OfficeOf(alliance, session.Me) == Alliances.Leader;

    void OnQuit(Session session, Thing alliance)
    {
        var canLeave = !IsLeader(session, alliance);
        if (canLeave)
        {
            RemoveMember(alliance, session.Me);
            Alliances.Tell(alliance, session.Clock.Now, AllianceNews.Left, AliLogEventType.Member, session.Me.Name);
        }
        session.Reply(AllianceAnswers.SC_GUILD_QUIT_RESULT, canLeave ? Yes : No);
    }

    void OnExpel(Session session, Thing alliance, Args args)
    {
        var member = server.World.PlayerNamed(args.Text());
        // The member may have left while the officer was looking at the list.
        if (member is null || Alliances.MemberRow(alliance, member) is not { } row)
        {
            session.Refuse("UIAlliance_NoMember");
            session.Reply(AllianceAnswers.SC_GUILD_FIRE_RESULT, No);
        }
        else if (row.Int("office") != Alliances.NoOffice || member == session.Me)
        {
            session.Refuse("UIAlliance_NoRight");
            session.Reply(AllianceAnswers.SC_GUILD_FIRE_RESULT, No);
        }
        else
        {
            RemoveMember(alliance, member);
            Alliances.Tell(
                alliance,
                session.Clock.Now,
                AllianceNews.Expelled,
                AliLogEventType.Member,
                member.Name,
                session.Me.Name
            );
            News.Tell(server, member, "UIAlliance_Expelled", session.Me.Name, alliance.Text("name"));
            session.Reply(AllianceAnswers.SC_GUILD_FIRE_RESULT, Yes);
        }
    }

    void OnDissolve(Session session, Thing alliance)
    {
        if (!IsLeader(session, alliance))
        {
            session.Refuse("UIAlliance_NoRight");
            session.Reply(AllianceAnswers.SC_GUILD_DISMISS_RESULT, No);
            return;
        }
        var others = Alliances
            .MembersOf(server.World, alliance)
            .Select(static member => member.Player)
            .Where(member => member != session.Me)
            .ToList();
        server.Rules.Feature<DiplomacyFeature>().EndAll(alliance);
        Alliances.Dissolve(server.World, alliance, session.Clock.Now);
        foreach (var member in others)
            News.Tell(server, member, "UIAlliance_Dissolved", session.Me.Name, alliance.Text("name"));
        // Any player may have the dissolved alliance on screen, so tell everybody who is online.
        foreach (var player in server.Sessions.Values)
            DiplomacyFeature.SendEndOf(player, alliance);
        server.Rules.Feature<ChatFeature>().Forget(alliance);
        session.Reply(AllianceAnswers.SC_GUILD_DISMISS_RESULT, Yes);
    }

    // ---------- notice and settings

    static void OnChangeNotice(Session session, Thing alliance, Args args)
    {
        var text = ChatText.Letter(args.Text());
        var fits = PlayerNames.Width(text) <= ChatText.LongestNotice;
        if (fits)
            alliance["notice"] = text;
        session.Reply(AllianceAnswers.SC_GUILD_NOTICE_RESULT, fits ? Yes : No, new WideText(alliance.Text("notice")));
    }

    static void OnChangeSettings(Session session, Thing alliance, Args args)
    {
        alliance["apply level"] = Math.Clamp(args.Int(), 0, GameTables.Get("PrestigeLevel").Rows.Count);
        alliance["closed"] = args.Int() == Yes ? Yes : No;
    }

    // ---------- lists of alliances

    void SendList(Session session)
    {
        var alliances = GetStrongest(static _ => true).Select(alliance => Describe(session, alliance));
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_CLEAR, Table);
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_ADD,
            [Table, .. alliances.SelectMany(MessageFormat.ToValues)]
        );
    }

    void OnSearch(Session session, Args args)
    {
        var text = args.Text();
        var found = GetStrongest(alliance => TypedText.Contains(alliance.Text("name"), text))
            .Select(alliance => Describe(session, alliance));
        session.Reply(
            AllianceAnswers.SC_GUILD_SEARCH_RESULT,
            new AllianceSearchResult { Alliances = [.. found.Select(static row => row with { Level = row.Level - 1 })] }
        );
    }

    IEnumerable<Thing> GetStrongest(Func<Thing, bool> filter) =>
        server
            .World.All(Alliances.Kind)
            .Where(filter)
            .OrderByDescending(alliance => PowerOf(server.World, alliance))
            .Take(MostListed);

    /// <summary>Returns the sum of all members' prestige.</summary>
    internal static int PowerOf(GameWorld world, Thing alliance) =>
        (int)
            Math.Min(
                int.MaxValue,
                Alliances.MembersOf(world, alliance).Sum(static member => (long)member.Player.Thing.Int("Prestige"))
            );

    ListedAlliance Describe(Session session, Thing alliance)
    {
        var leader = server.World.PlayerBy(alliance.Text("leader"));
        return new()
        {
            Name = alliance.Text("name"),
            Leader = leader?.Name ?? "",
            Members = alliance.Table("members").Rows.Count,
            Level = alliance.Int("level"),
            Power = PowerOf(server.World, alliance),
            OldNation = OldNations.OfLeader(leader),
            IsRequested = RequestOf(alliance, session.Me) is not null,
            MostMembers = Alliances.MaxMembers(alliance),
            LevelToJoin = alliance.Int("apply level"),
            IsClosed = alliance.Int("closed"),
            LeaderLevel = leader?.Thing.Int("Level") ?? 0,
        };
    }

    // ---------- details of the player's alliance

    void SendOverview(Session session, Thing alliance)
    {
        var leader = server.World.PlayerBy(alliance.Text("leader"));
        session.Reply(
            AllianceAnswers.SC_GUILD_GUILD_INFO,
            new AllianceOverview
            {
                Name = alliance.Text("name"),
                Leader = leader?.Name ?? "",
                Level = alliance.Int("level"),
                Members = alliance.Table("members").Rows.Count,
                MostMembers = Alliances.MaxMembers(alliance),
                Experience = alliance.Long("experience"),
                NextExperience = (int)(Alliances.Level(alliance.Int("level") + 1)?.Long("Exp") ?? 0),
                Notice = alliance.Text("notice"),
                JoinRequests = alliance.Table("requests").Rows.Count,
                IsHandingOver = alliance.Text("heir").Length > 0,
                State = alliance.Int("state"),
                RelationOffers = Alliances.OffersTo(server.World, alliance),
                Colour = Nations.ColourOf(alliance),
                ShortName = alliance.Text("short name"),
                FamousCities = FamousCities.Of(alliance).Count,
                Region = leader?.Thing.Int("BornSuperRegion") ?? 0,
                LevelToJoin = alliance.Int("apply level"),
                IsClosed = alliance.Int("closed"),
                Orders = alliance.Int("orders"),
                OldNation = OldNations.OfLeader(leader),
            }
        );
    }

    void SendMembers(Session session, Thing alliance)
    {
        var pages = Alliances.MembersOf(server.World, alliance).Chunk(MembersOnPage).ToList();
        foreach (var (page, members) in pages.Index())
            session.Reply(
                AllianceAnswers.SC_GUILD_MEMBER_LIST,
                new MemberPage
                {
                    Pages = pages.Count,
                    Page = page,
                    Members = [.. members.Select(member => Describe(alliance, member.Player, member.Row))],
                }
            );
    }

    static ListedMember Describe(Thing alliance, Player player, Row member) =>
        new()
        {
            Scores = ScoresOf(player, member),
            Office = Alliances.WriteOffice(alliance, member.Int("office")),
            Group = Alliances.WriteOffice(alliance, Alliances.GroupOf(alliance, member)),
            Nobility = player.Thing.Int("PlayerNobility"),
            Level = player.Thing.Int("Level"),
            WeekAttackPoints = member.Int("week attack"),
            AttackPoints = player.Thing.Int("HistoryAtkCityValue"),
        };

    internal static MemberScores ScoresOf(Player player, Row member)
    {
        var role = player.Thing;
        var city = Cities.MainOf(player);
        return new()
        {
            Name = player.Name,
            Contribution = role.Int("ContributionTotal"),
            WeekContribution = member.Int("week contribution"),
            Exploit = (int)Math.Min(int.MaxValue, role.Long("ExploitTotal")),
            WeekExploit = member.Int("week exploit"),
            Prestige = role.Int("Prestige"),
            Region = role.Int("BornSuperRegion"),
            X = city?.Int("x") ?? 0,
            Y = city?.Int("y") ?? 0,
            Identity = Alliances.IdentityOf(member),
        };
    }

    void SendMemberNames(Session session, Thing alliance) =>
        session.Reply(
            AllianceAnswers.SC_GUILD_MEMBER_NAME,
            new MemberNameList
            {
                Members =
                [
                    .. Alliances
                        .MembersOf(server.World, alliance)
                        .Select(static member => new MemberName
                        {
                            Name = member.Player.Name,
                            Id = member.Player.Uid,
                            Portrait = member.Player.Thing.Int("PhotoID"),
                        }),
                ],
            }
        );

    /// <summary>Sends the players who want to join. Members who may not accept them get an empty list.</summary>
    void SendApplicants(Session session, Thing alliance)
    {
        var requests = Alliances.HasRight(session.Me, EAllianceRight.GUILD_AUZ_ADD_MEMBER)
            ? alliance.Table("requests").Rows
            : [];
        session.Reply(
            AllianceAnswers.SC_GUILD_APPLY_LIST,
            new ApplicantList
            {
                Applicants =
                [
                    .. requests
                        .Select(request => server.World.PlayerBy(request.Text("player")))
                        .OfType<Player>()
                        .Select(DescribeApplicant),
                ],
            }
        );
    }

    static Applicant DescribeApplicant(Player player)
    {
        var city = Cities.MainOf(player);
        return new()
        {
            Name = player.Name,
            Level = player.Thing.Int("Level"),
            Region = player.Thing.Int("BornSuperRegion"),
            X = city?.Int("x") ?? 0,
            Y = city?.Int("y") ?? 0,
        };
    }

    static void SendLog(Session session, Thing alliance) =>
        session.Reply(
            AllianceAnswers.SC_GUILD_RESPONSE_GUILD_LOG,
            new AllianceLogList
            {
                Entries =
                [
                    .. alliance
                        .Table("log")
                        .Rows.Select(static row => new AllianceLogEntry
                        {
                            Time = row.Long("time"),
                            Type = (AllianceNews)row.Int("type"),
                            Content = row.Text("content"),
                            Tab = (AliLogEventType)row.Int("category"),
                        }),
                ],
            }
        );

    /// <summary>
    /// Sends the fields that the alliance holds. For a player without an alliance, the list is empty.
    /// </summary>
    static void SendFields(Session session)
    {
        var fields = Alliances.Of(session.Me) is { } alliance ? AllianceLand.Of(alliance) : [];
        session.Reply(
            AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_INFO,
            new AllianceFieldList
            {
                Fields =
                [
                    .. fields.Select(static field => new AllianceField
                    {
                        Kind = field.Int("kind"),
                        Level = field.Int("level"),
                        X = field.Int("x"),
                        Y = field.Int("y"),
                    }),
                ],
            }
        );
    }
}
