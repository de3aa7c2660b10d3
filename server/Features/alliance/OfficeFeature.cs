using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The offices of an alliance and their rights, the groups that officers lead, and the succession of the leader.
/// </summary>
sealed class OfficeFeature(LocalServer server) : IFeature
{
    const int No = 0;
    const int Yes = 1;
    const int Regular = 0;
    const int Own = 1;
    const int FirstOwnOffice = 100;
    const int MembersOnPage = 20;

    public void Register(Router router)
    {
        On(AllianceOrders.CS_GUILD_REQUEST_POS_INFO, (session, _, alliance) => TellList(session, alliance));
        On(AllianceOrders.CS_GUILD_REQUEST_POS_ASSIGN_INFO, (session, _, alliance) => TellHolders(session, alliance));
        On(AllianceOrders.CS_GUILD_REQUEST_POS_RIGHT, static (session, args, alliance) =>
            TellRights(session, alliance, args.Int())
        );
        On(AllianceOrders.CS_GUILD_MODIFY_PRIV, OnChangeRights);
        On(AllianceOrders.CS_GUILD_CREATE_POS, OnCreate);
        On(AllianceOrders.CS_GUILD_DELETE_POS, OnDelete);
        On(AllianceOrders.CS_GUILD_ASSIGN_POS, OnAppoint);
        On(AllianceOrders.CS_GUILD_REPLACE_POS, OnReplace);
        On(AllianceOrders.CS_GUILD_EXPEL_POS, OnRelieve);
        On(AllianceOrders.CS_GUILD_LEAVE_POS, (session, _, alliance) => OnGiveUp(session, alliance));

        On(AllianceOrders.CS_GUILD_REQUEST_GROUP_NUM, TellGroups);
        On(AllianceOrders.CS_GUILD_REQUEST_GROUP_MEM_DATA, (session, args, alliance) =>
            TellGroupMembers(session, alliance, args.Text())
        );
        On(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, (session, args, alliance) =>
            Move(
                session,
                alliance,
                args.Text(),
                AllianceAnswers.SC_GUILD_BE_MOVE_TO_GROUP_RESULT,
                AllianceNews.IntoGroup,
                0,
                Alliances.OfficeOf(alliance, session.Me)
            )
        );
        On(AllianceOrders.CS_GUILD_MOVE_OUT_GROUP, (session, args, alliance) =>
            Move(
                session,
                alliance,
                args.Text(),
                AllianceAnswers.SC_GUILD_BE_MOVE_OUT_GROUP_RESULT,
                AllianceNews.OutOfGroup,
                Alliances.OfficeOf(alliance, session.Me),
                0
            )
        );
        On(AllianceOrders.CS_GUILD_CLEAR_GROUP_MEMBER, (session, _, alliance) => OnClearGroup(session, alliance));

        On(AllianceOrders.CS_GUILD_DO_DEMISE, OnHandOver);
        On(AllianceOrders.CS_GUILD_CANCEL_DEMISE, (session, _, alliance) => OnKeepLeadership(session, alliance));
        On(AllianceOrders.CS_GUILD_DEMISE_INFO, (session, _, alliance) =>
            Reply(
                session,
                AllianceAnswers.SC_GUILD_DEMISE_INFO,
                alliance.Long("handed over"),
                new WideText(server.World.PlayerBy(alliance.Text("heir"))?.Name ?? "")
            )
        );
        router.EverySecond(now =>
        {
            foreach (var alliance in server.World.All(Alliances.Kind))
                if (
                    alliance.Text("heir").Length > 0
                    && alliance.Long("handed over") + GameTables.Setting("DemiseTime") <= now
                )
                    ReplaceLeader(alliance, now);
        });

        void On(Order sub, Action<Session, Args, Thing> act) => router.On(sub, (session, args) =>
            {
                if (Alliances.Of(session.Me) is { } alliance)
                    act(session, args, alliance);
                else
                    session.Refuse("AllianceBuildPanel7");
            });
    }

    static void Reply(Session session, Answer sub, params ReadOnlySpan<object> values) => session.Reply(sub, values);

    /// <summary>
    /// Makes a change if it is allowed and updates all members' offices and rights, or tells the player why it isn't.
    /// </summary>
    void Change(Session session, Thing alliance, Answer answer, bool may, Action change, bool isMember = true)
    {
        if (may)
        {
            change();
            Alliances.UpdateMembers(server.World, alliance);
        }
        // The member may have left while the officer was looking at the list.
        else
            session.Refuse(isMember ? "UIAlliance_NoRight" : "UIAlliance_NoMember");
        Reply(session, answer, may ? Yes : No);
    }

    static (Player Player, Row Row)? Member(Session session, Thing alliance, string name) =>
        session.World.PlayerNamed(name) is { } player && Alliances.MemberRow(alliance, player) is { } row
            ? (player, row)
            : null;

    static bool IsLeader(Session session, Thing alliance) =>
        Alliances.OfficeOf(alliance, session.Me) == Alliances.Leader;

    /// <summary>
    /// Returns whether the player may give a member an office. Both the new office and the member's current one must
    /// rank below the player's.
    /// </summary>
    static bool CanAppoint(Session session, Thing alliance, Row member, int office)
    {
        var mine = Alliances.Rank(Alliances.OfficeOf(alliance, session.Me));
        return office > Alliances.Leader
            && OfficesOf(alliance).Contains(office)
            && mine < Alliances.Rank(office)
            && mine < Alliances.Rank(member.Int("office"));
    }

    /// <summary>Tells a member that they were given an office or lost it.</summary>
    void NotifyMember(Session session, Thing alliance, Player member, string text, int office) =>
        News.Tell(server, member, text, session.Me.Name, Alliances.Written(alliance, office));

    static void Tell(Session session, Thing alliance, AllianceNews what, string name, int office) =>
        Alliances.Tell(
            alliance,
            session.Clock.Now,
            what,
            NewsKind.Members,
            session.Me.Name,
            name,
            Alliances.Written(alliance, office)
        );

    // ---------- offices

    /// <summary>Returns the offices that come with the alliance's level, and those that it created itself.</summary>
    static List<int> OfficesOf(Thing alliance) =>
        [
            .. Alliances.Level(alliance.Int("level"))?.List("AvailablePos").Select(int.Parse) ?? [],
            .. alliance
                .Table("offices")
                .Rows.Where(static row => row.Int("own") == Own)
                .Select(static row => row.Int("office")),
        ];

    static int IsOwn(Thing alliance, int office) =>
        Alliances.OwnOffice(alliance, office) is { } own && own.Int("own") == Own ? Own : Regular;

    static WideText NameOf(Thing alliance, int office) => new(Alliances.Written(alliance, office).Split(';')[1]);

    WideText HolderOf(Thing alliance, int office) =>
        new(
            Alliances
                .MembersOf(server.World, alliance)
                .FirstOrDefault(member => member.Row.Int("office") == office)
                .Player?.Name
                ?? ""
        );

    void TellList(Session session, Thing alliance)
    {
        var offices = OfficesOf(alliance);
        Reply(
            session,
            AllianceAnswers.SC_GUILD_RESPONSE_POS_INFO,
            [
                offices.Count,
                .. offices.SelectMany(office =>
                    new object[]
                    {
                        office,
                        NameOf(alliance, office),
                        IsOwn(alliance, office),
                        HolderOf(alliance, office),
                    }
                ),
                // These values come last, so that clients that don't know them can still read the others.
                .. offices.Select(office =>
                    (object)(server.World.PlayerNamed(HolderOf(alliance, office).Value)?.Thing.Int("PhotoID") ?? 0)
                ),
            ]
        );
    }

    void TellHolders(Session session, Thing alliance)
    {
        var offices = OfficesOf(alliance).Where(static office => office != Alliances.Leader).ToList();
        Reply(
            session,
            AllianceAnswers.SC_GUILD_RESPONSE_ASSIGN_POS_INFO,
            [
                offices.Count,
                .. offices.SelectMany(office =>
                    new object[]
                    {
                        office,
                        IsOwn(alliance, office),
                        NameOf(alliance, office),
                        HolderOf(alliance, office),
                    }
                ),
            ]
        );
    }

    static void TellRights(Session session, Thing alliance, int office)
    {
        var rights = Alliances.RightsOf(alliance, office);
        var list = Enum.GetValues<AllianceRight>()
            .Where(right => (rights >> (int)right & 1) == 1)
            .Select(static right => $"{(int)right}")
            .ToList();
        Reply(session, AllianceAnswers.SC_GUILD_RESPONSE_POS_RIGHT, [office, (long)list.Count, .. list]);
    }

    /// <summary>
    /// Changes the rights of an office. The request lists the numbers of the rights to switch on or off.
    /// </summary>
    void OnChangeRights(Session session, Args args, Thing alliance)
    {
        var office = args.Int();
        var turned = 0;
        for (var left = Math.Min(args.Int(), 32); left > 0; left--)
            turned |= 1 << (args.Int() & 31);
        if (
            office <= Alliances.Leader
            || !OfficesOf(alliance).Contains(office)
            || Alliances.Rank(Alliances.OfficeOf(alliance, session.Me)) >= Alliances.Rank(office)
        )
        {
            session.Refuse("UIAlliance_NoRight");
            return;
        }
        var before = Alliances.RightsOf(alliance, office);
        var mine = Alliances.RightsOf(alliance, Alliances.OfficeOf(alliance, session.Me));
        var after =
            before
            ^ OfficeRights.Bits(
                Enum.GetValues<AllianceRight>()
                    .Select(static right => (int)right)
                    .Where(right =>
                        (turned >> right & 1) == 1
                        && OfficeRights.MayTurn(right, before, mine, Alliances.Always(office), Alliances.Never(office))
                    )
            );
        var row = Alliances.OwnOffice(alliance, office) ?? alliance.Table("offices").Add(("office", office));
        row["rights"] = after;
        Alliances.Tell(
            alliance,
            session.Clock.Now,
            AllianceNews.RightsChanged,
            NewsKind.Members,
            session.Me.Name,
            Alliances.Written(alliance, office),
            $"{after & ~before}",
            $"{before & ~after}"
        );
        Alliances.UpdateMembers(server.World, alliance);
        Reply(session, AllianceAnswers.SC_GUILD_MODIFY_PRIV, Yes);
    }

    void OnCreate(Session session, Args args, Thing alliance)
    {
        var name = args.Text().Trim();
        var own = alliance.Table("offices").Rows.Where(static row => row.Int("own") == Own).ToList();
        var room = Alliances.Level(alliance.Int("level"))?.Int("CustomPosMax") ?? 0;
        var office = own.Select(static row => row.Int("office")).DefaultIfEmpty(FirstOwnOffice - 1).Max() + 1;
        if (own.Count >= room)
            session.Refuse("UIAlliance_Offices", room);
        else if (!PlayerNames.Fits(name, PlayerNames.LongestOffice))
            session.Refuse("AllianceAuthor0011");
        else
        {
            alliance.Table("offices").Add(("office", office), ("own", Own), ("name", name));
            Alliances.Tell(
                alliance,
                session.Clock.Now,
                AllianceNews.OfficeMade,
                NewsKind.Members,
                session.Me.Name,
                Alliances.Written(alliance, office)
            );
            Reply(session, AllianceAnswers.SC_GUILD_CREATE_POS, Yes, office, new WideText(name));
            return;
        }
        Reply(session, AllianceAnswers.SC_GUILD_CREATE_POS, No, 0, new WideText(name));
    }

    void OnDelete(Session session, Args args, Thing alliance)
    {
        var office = args.Int();
        var may =
            IsOwn(alliance, office) == Own
            && Alliances.Rank(Alliances.OfficeOf(alliance, session.Me)) < Alliances.Rank(office);
        if (may)
        {
            Alliances.Tell(
                alliance,
                session.Clock.Now,
                AllianceNews.OfficeAbolished,
                NewsKind.Members,
                session.Me.Name,
                Alliances.Written(alliance, office)
            );
            if (server.World.PlayerNamed(HolderOf(alliance, office).Value) is { } holder)
                NotifyMember(session, alliance, holder, "UIAlliance_Relieved", office);
            foreach (var row in alliance.Table("members").Rows)
            {
                if (row.Int("office") == office)
                    row["office"] = Alliances.NoOffice;
                if (row.Int("group") == office)
                    row["group"] = 0;
            }
            alliance.Table("offices").Remove(Alliances.OwnOffice(alliance, office)!);
            Alliances.UpdateMembers(server.World, alliance);
        }
        else
            session.Refuse("UIAlliance_NoRight");
        Reply(session, AllianceAnswers.SC_GUILD_DELETE_POS, may ? Yes : No, office);
    }

    // ---------- appointments

    void OnAppoint(Session session, Args args, Thing alliance)
    {
        var member = Member(session, alliance, args.Text());
        var office = args.Int();
        var may =
            member is not null
            && HolderOf(alliance, office).Value == ""
            && CanAppoint(session, alliance, member.Value.Row, office);
        Change(
            session,
            alliance,
            AllianceAnswers.SC_GUILD_ASSIGN_POS,
            may,
            () =>
            {
                member!.Value.Row["office"] = office;
                Tell(session, alliance, AllianceNews.Appointed, member.Value.Player.Name, office);
                NotifyMember(session, alliance, member.Value.Player, "UIAlliance_Appointed", office);
            },
            member is not null
        );
    }

    void OnReplace(Session session, Args args, Thing alliance)
    {
        var holder = Member(session, alliance, args.Text());
        var member = Member(session, alliance, args.Text());
        var office = args.Int();
        var may =
            holder is not null
            && member is not null
            && holder.Value.Row.Int("office") == office
            && CanAppoint(session, alliance, member.Value.Row, office);
        Change(
            session,
            alliance,
            AllianceAnswers.SC_GUILD_REPLACE_POS_RESULT,
            may,
            () =>
            {
                (holder!.Value.Row["office"], member!.Value.Row["office"]) = (Alliances.NoOffice, office);
                Alliances.Tell(
                    alliance,
                    session.Clock.Now,
                    AllianceNews.Replaced,
                    NewsKind.Members,
                    holder.Value.Player.Name,
                    member.Value.Player.Name,
                    Alliances.Written(alliance, office)
                );
                NotifyMember(session, alliance, holder.Value.Player, "UIAlliance_Relieved", office);
                NotifyMember(session, alliance, member.Value.Player, "UIAlliance_Appointed", office);
            },
            member is not null
        );
    }

    void OnRelieve(Session session, Args args, Thing alliance)
    {
        var member = Member(session, alliance, args.Text());
        var office = member?.Row.Int("office") ?? Alliances.NoOffice;
        Change(
            session,
            alliance,
            AllianceAnswers.SC_GUILD_EXPEL_POS_RESULT,
            office > Alliances.Leader && CanAppoint(session, alliance, member!.Value.Row, office),
            () =>
            {
                member!.Value.Row["office"] = Alliances.NoOffice;
                Tell(session, alliance, AllianceNews.Relieved, member.Value.Player.Name, office);
                NotifyMember(session, alliance, member.Value.Player, "UIAlliance_Relieved", office);
            },
            member is not null
        );
    }

    void OnGiveUp(Session session, Thing alliance)
    {
        var row = Alliances.MemberRow(alliance, session.Me)!;
        var office = row.Int("office");
        Change(session, alliance, AllianceAnswers.SC_GUILD_LEAVE_POS_RESULT, office > Alliances.Leader, () =>
        {
            row["office"] = Alliances.NoOffice;
            Alliances.Tell(
                alliance,
                session.Clock.Now,
                AllianceNews.GaveUpOffice,
                NewsKind.Members,
                session.Me.Name,
                Alliances.Written(alliance, office)
            );
        });
    }

    // ---------- succession

    void OnHandOver(Session session, Args args, Thing alliance)
    {
        var heir = Member(session, alliance, args.Text());
        Change(
            session,
            alliance,
            AllianceAnswers.SC_GUILD_REQUEST_DEMISE,
            IsLeader(session, alliance) && heir is not null && heir.Value.Player != session.Me,
            () =>
            {
                if (alliance.Text("heir") != heir!.Value.Player.Uid)
                    TellHeir(session, alliance, "UIAlliance_OtherHeir");
                (alliance["heir"], alliance["handed over"]) = (heir.Value.Player.Uid, session.Clock.Now);
                TellHeir(session, alliance, "UIAlliance_WillLead");
            },
            heir is not null
        );
    }

    void OnKeepLeadership(Session session, Thing alliance) =>
        Change(session, alliance, AllianceAnswers.SC_GUILD_CANCEL_DEMISE_RESULT, IsLeader(session, alliance), () =>
        {
            TellHeir(session, alliance, "UIAlliance_LeadsOn");
            (alliance["heir"], alliance["handed over"]) = ("", 0L);
        });

    /// <summary>Sends news to the chosen successor, if there is one.</summary>
    void TellHeir(Session session, Thing alliance, string text)
    {
        if (server.World.PlayerBy(alliance.Text("heir")) is { } heir)
            News.Tell(server, heir, text, session.Me.Name, alliance.Text("name"));
    }

    void ReplaceLeader(Thing alliance, long now)
    {
        var before = server.World.PlayerBy(alliance.Text("leader"));
        var after = server.World.PlayerBy(alliance.Text("heir"));
        (alliance["heir"], alliance["handed over"]) = ("", 0L);
        if (after is null || Alliances.MemberRow(alliance, after) is not { } heir)
            return;
        if (before is not null && Alliances.MemberRow(alliance, before) is { } row)
            row["office"] = Alliances.NoOffice;
        heir["office"] = Alliances.Leader;
        alliance["leader"] = after.Uid;
        Alliances.Tell(alliance, now, AllianceNews.HandedOver, NewsKind.Members, before?.Name ?? "", after.Name);
        Alliances.UpdateMembers(server.World, alliance);
        News.Tell(server, after, "UIAlliance_Leads", alliance.Text("name"));
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
            server.Sessions.GetValueOrDefault(member)?.Reply(AllianceAnswers.SC_GUILD_DEMISE_HEADER, Yes);
    }

    // ---------- groups

    /// <summary>
    /// Sends the groups, one for each office that has the right to lead one. The last entry counts the members without
    /// a group.
    /// </summary>
    void TellGroups(Session session, Args _, Thing alliance)
    {
        var groups = OfficesOf(alliance)
            .Where(office => Alliances.LeadsGroup(alliance, office) && HolderOf(alliance, office).Value != "")
            .Select(office =>
                (
                    Key: Alliances.Written(alliance, office),
                    Holder: HolderOf(alliance, office),
                    Count: InGroup(alliance, office).Count()
                )
            )
            .ToList();
        groups.Add(("", new(""), InGroup(alliance, 0).Count()));
        Reply(
            session,
            AllianceAnswers.SC_GUILD_RESPONSE_GROUP_NUM_INFO,
            [
                groups.Count,
                .. groups.SelectMany(static group =>
                    new object[] { new WideText(group.Key), group.Holder, group.Count }
                ),
            ]
        );
    }

    IEnumerable<(Player Player, Row Row)> InGroup(Thing alliance, int group) =>
        Alliances.MembersOf(server.World, alliance).Where(member => Alliances.GroupOf(alliance, member.Row) == group);

    void TellGroupMembers(Session session, Thing alliance, string key)
    {
        const int leads = 2;
        var group = int.TryParse(key.Split(';')[0], out var office) ? office : 0;
        var pages = InGroup(alliance, group).Chunk(MembersOnPage).DefaultIfEmpty([]).ToList();
        foreach (var (page, members) in pages.Index())
            Reply(
                session,
                AllianceAnswers.SC_GUILD_RESPONSE_GROUP_MEM_INFO,
                [
                    pages.Count,
                    page,
                    members.Length,
                    .. members.SelectMany(member =>
                    {
                        var all = AllianceFeature.MemberValues(alliance, member.Player, member.Row);
                        return (object[])
                            [
                                .. all[..10],
                                group != 0 && member.Row.Int("office") == group ? leads : 0,
                                all[13],
                                all[12],
                                all[10],
                                all[14],
                                all[15],
                            ];
                    }),
                ]
            );
    }

    void OnClearGroup(Session session, Thing alliance)
    {
        var group = Alliances.OfficeOf(alliance, session.Me);
        Change(session, alliance, AllianceAnswers.SC_GUILD_CLEAR_GROUP_RESULT, true, () =>
        {
            foreach (var row in alliance.Table("members").Rows.Where(row => row.Int("group") == group))
                row["group"] = 0;
        });
    }

    void Move(Session session, Thing alliance, string name, Answer answer, AllianceNews what, int from, int to)
    {
        var member = Member(session, alliance, name);
        // Members who lead a group, or belong to that of another officer, can't be moved.
        Change(
            session,
            alliance,
            answer,
            member is not null
                && !Alliances.LeadsGroup(alliance, member.Value.Row.Int("office"))
                && Alliances.GroupOf(alliance, member.Value.Row) == from,
            () =>
            {
                member!.Value.Row["group"] = to;
                Tell(session, alliance, what, member.Value.Player.Name, Math.Max(from, to));
            },
            member is not null
        );
    }
}
