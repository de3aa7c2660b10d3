using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>The offices of an alliance with their rights, the groups that they lead, and the leadership that passes on.</summary>
sealed class OfficeFeature(LocalServer server) : IFeature
{
    internal const int Appoint = 15, ChangeRights = 16, Create = 17, IntoGroup = 18, Replace = 19, OutOfGroup = 20, ClearGroup = 21, GiveUp = 23, Relieve = 24,
        Delete = 25, List = 26, Rights = 27,
        Groups = 28, GroupMembers = 29, Holders = 30, HandOver = 31, KeepLeadership = 32, HandOverAt = 33;
    const int Appointed = 14, Created = 15, Deleted = 16, GivenUp = 18, Relieved = 19, RightsChanged = 21, Replaced = 23, TakenIntoGroup = 28,
        TakenOutOfGroup = 30, ListIs = 35, RightsAre = 36,
        GroupsAre = 37, GroupMembersAre = 38, HoldersAre = 40, LeaderChanged = 41, LeadershipKept = 43, HandOverIs = 44, GroupCleared = 45, HandOverBegan = 56;
    const int No = 0, Yes = 1, Usual = 0, Own = 1, FirstOwnOffice = 100, MembersOnPage = 20;

    public void Register(Router router)
    {
        On(List, (session, _, alliance) => TellList(session, alliance));
        On(Holders, (session, _, alliance) => TellHolders(session, alliance));
        On(Rights, static (session, args, alliance) => TellRights(session, alliance, args.Int()));
        On(ChangeRights, OnChangeRights);
        On(Create, OnCreate);
        On(Delete, OnDelete);
        On(Appoint, OnAppoint);
        On(Replace, OnReplace);
        On(Relieve, OnRelieve);
        On(GiveUp, (session, _, alliance) => OnGiveUp(session, alliance));

        On(Groups, TellGroups);
        On(GroupMembers, (session, args, alliance) => TellGroupMembers(session, alliance, args.Text()));
        On(IntoGroup, (session, args, alliance) => Move(session, alliance, args.Text(), TakenIntoGroup, AllianceNews.IntoGroup, 0,
            Alliances.OfficeOf(alliance, session.Me)));
        On(OutOfGroup, (session, args, alliance) => Move(session, alliance, args.Text(), TakenOutOfGroup, AllianceNews.OutOfGroup,
            Alliances.OfficeOf(alliance, session.Me), 0));
        On(ClearGroup, (session, _, alliance) => OnClearGroup(session, alliance));

        On(HandOver, OnHandOver);
        On(KeepLeadership, (session, _, alliance) => OnKeepLeadership(session, alliance));
        On(HandOverAt, (session, _, alliance) => Reply(session, HandOverIs, alliance.Long("handed over"),
            new WideText(server.World.PlayerBy(alliance.Text("heir"))?.Name ?? "")));
        router.EverySecond(now =>
        {
            foreach (var alliance in server.World.All(Alliances.Kind))
                if (alliance.Text("heir").Length > 0 && alliance.Long("handed over") + GameTables.Setting("DemiseTime") <= now) PassOn(alliance, now);
        });

        void On(int sub, Action<Session, Args, Thing> act) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_GUILD, sub, (session, args) =>
        {
            if (Alliances.Of(session.Me) is { } alliance) act(session, args, alliance);
            else session.Refuse("AllianceBuildPanel7");
        });
    }

    static void Reply(Session session, int sub, params ReadOnlySpan<object> values) => session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, [sub, .. values]);

    /// <summary>Does it and tells all members where they stand now; or the player reads that he may not.</summary>
    void Change(Session session, Thing alliance, int answer, bool may, Action change)
    {
        if (may)
        {
            change();
            Alliances.RenewAll(server.World, alliance);
        }
        else session.Refuse("UIAlliance_NoRight");
        Reply(session, answer, may ? Yes : No);
    }

    static (Player Player, Row Row)? Member(Session session, Thing alliance, string name) =>
        session.World.PlayerNamed(name) is { } player && Alliances.MemberRow(alliance, player) is { } row ? (player, row) : null;

    static bool Leads(Session session, Thing alliance) => Alliances.OfficeOf(alliance, session.Me) == Alliances.Leader;

    /// <summary>Nobody changes the office of somebody who stands as high as he does, nor gives one as high as his own.</summary>
    static bool MayGive(Session session, Thing alliance, Row member, int office)
    {
        var mine = Alliances.Rank(Alliances.OfficeOf(alliance, session.Me));
        return office > Alliances.Leader && OfficesOf(alliance).Contains(office)
            && mine < Alliances.Rank(office) && mine < Alliances.Rank(member.Int("office"));
    }

    /// <summary>Whose office it is, or was.</summary>
    void Hear(Session session, Thing alliance, Player member, string text, int office) =>
        News.Tell(server, member, text, session.Me.Name, Alliances.Written(alliance, office));

    static void Tell(Session session, Thing alliance, AllianceNews what, string name, int office) =>
        Alliances.Tell(alliance, session.Clock.Now, what, NewsKind.Members, session.Me.Name, name, Alliances.Written(alliance, office));

    // ---------- offices

    /// <summary>Those of the level, and those that the alliance made itself.</summary>
    static List<int> OfficesOf(Thing alliance) =>
    [
        .. Alliances.Level(alliance.Int("level"))?.List("AvailablePos").Select(int.Parse) ?? [],
        .. alliance.Table("offices").Rows.Where(static row => row.Int("own") == Own).Select(static row => row.Int("office")),
    ];

    static int IsOwn(Thing alliance, int office) => Alliances.OwnOffice(alliance, office) is { } own && own.Int("own") == Own ? Own : Usual;
    static WideText NameOf(Thing alliance, int office) => new(Alliances.Written(alliance, office).Split(';')[1]);
    WideText HolderOf(Thing alliance, int office) =>
        new(Alliances.MembersOf(server.World, alliance).FirstOrDefault(member => member.Row.Int("office") == office).Player?.Name ?? "");

    void TellList(Session session, Thing alliance)
    {
        var offices = OfficesOf(alliance);
        Reply(session, ListIs, [offices.Count, .. offices.SelectMany(office =>
            new object[] { office, NameOf(alliance, office), IsOwn(alliance, office), HolderOf(alliance, office) }),
            // Behind them all, so that whoever doesn't know of them reads the rest as before.
            .. offices.Select(office => (object)(server.World.PlayerNamed(HolderOf(alliance, office).Value)?.Thing.Int("PhotoID") ?? 0))]);
    }

    void TellHolders(Session session, Thing alliance)
    {
        var offices = OfficesOf(alliance).Where(static office => office != Alliances.Leader).ToList();
        Reply(session, HoldersAre, [offices.Count, .. offices.SelectMany(office =>
            new object[] { office, IsOwn(alliance, office), NameOf(alliance, office), HolderOf(alliance, office) })]);
    }

    static void TellRights(Session session, Thing alliance, int office)
    {
        var rights = Alliances.RightsOf(alliance, office);
        var list = Enum.GetValues<AllianceRight>().Where(right => (rights >> (int)right & 1) == 1).Select(static right => $"{(int)right}").ToList();
        Reply(session, RightsAre, [office, (long)list.Count, .. list]);
    }

    /// <summary>The numbers are those of the rights that turn over.</summary>
    void OnChangeRights(Session session, Args args, Thing alliance)
    {
        var (office, turned) = (args.Int(), 0);
        for (var left = Math.Min(args.Int(), 32); left > 0; left--) turned |= 1 << (args.Int() & 31);
        if (office <= Alliances.Leader || !OfficesOf(alliance).Contains(office)
            || Alliances.Rank(Alliances.OfficeOf(alliance, session.Me)) >= Alliances.Rank(office))
        {
            session.Refuse("UIAlliance_NoRight");
            return;
        }
        var (before, mine) = (Alliances.RightsOf(alliance, office), Alliances.RightsOf(alliance, Alliances.OfficeOf(alliance, session.Me)));
        var after = before ^ OfficeRights.Bits(Enum.GetValues<AllianceRight>().Select(static right => (int)right)
            .Where(right => (turned >> right & 1) == 1 && OfficeRights.MayTurn(right, before, mine, Alliances.Always(office), Alliances.Never(office))));
        var row = Alliances.OwnOffice(alliance, office) ?? alliance.Table("offices").Add(("office", office));
        row["rights"] = after;
        Alliances.Tell(alliance, session.Clock.Now, AllianceNews.RightsChanged, NewsKind.Members, session.Me.Name, Alliances.Written(alliance, office),
            $"{after & ~before}", $"{before & ~after}");
        Alliances.RenewAll(server.World, alliance);
        Reply(session, RightsChanged, Yes);
    }

    void OnCreate(Session session, Args args, Thing alliance)
    {
        var name = args.Text().Trim();
        var own = alliance.Table("offices").Rows.Where(static row => row.Int("own") == Own).ToList();
        var room = Alliances.Level(alliance.Int("level"))?.Int("CustomPosMax") ?? 0;
        var office = own.Select(static row => row.Int("office")).DefaultIfEmpty(FirstOwnOffice - 1).Max() + 1;
        if (own.Count >= room) session.Refuse("UIAlliance_Offices", room);
        else if (!PlayerNames.Fits(name, PlayerNames.LongestOffice)) session.Refuse("AllianceAuthor0011");
        else
        {
            alliance.Table("offices").Add(("office", office), ("own", Own), ("name", name));
            Alliances.Tell(alliance, session.Clock.Now, AllianceNews.OfficeMade, NewsKind.Members, session.Me.Name, Alliances.Written(alliance, office));
            Reply(session, Created, Yes, office, new WideText(name));
            return;
        }
        Reply(session, Created, No, 0, new WideText(name));
    }

    void OnDelete(Session session, Args args, Thing alliance)
    {
        var office = args.Int();
        var may = IsOwn(alliance, office) == Own && Alliances.Rank(Alliances.OfficeOf(alliance, session.Me)) < Alliances.Rank(office);
        if (may)
        {
            Alliances.Tell(alliance, session.Clock.Now, AllianceNews.OfficeAbolished, NewsKind.Members, session.Me.Name, Alliances.Written(alliance, office));
            foreach (var row in alliance.Table("members").Rows)
            {
                if (row.Int("office") == office) row["office"] = Alliances.NoOffice;
                if (row.Int("group") == office) row["group"] = 0;
            }
            alliance.Table("offices").Remove(Alliances.OwnOffice(alliance, office)!);
            Alliances.RenewAll(server.World, alliance);
        }
        else session.Refuse("UIAlliance_NoRight");
        Reply(session, Deleted, may ? Yes : No, office);
    }

    // ---------- who holds them

    void OnAppoint(Session session, Args args, Thing alliance)
    {
        var (member, office) = (Member(session, alliance, args.Text()), args.Int());
        var may = member is not null && HolderOf(alliance, office).Value == "" && MayGive(session, alliance, member.Value.Row, office);
        Change(session, alliance, Appointed, may, () =>
        {
            member!.Value.Row["office"] = office;
            Tell(session, alliance, AllianceNews.Appointed, member.Value.Player.Name, office);
            Hear(session, alliance, member.Value.Player, "UIAlliance_Appointed", office);
        });
    }

    void OnReplace(Session session, Args args, Thing alliance)
    {
        var (holder, member, office) = (Member(session, alliance, args.Text()), Member(session, alliance, args.Text()), args.Int());
        var may = holder is not null && member is not null && holder.Value.Row.Int("office") == office
            && MayGive(session, alliance, member.Value.Row, office);
        Change(session, alliance, Replaced, may, () =>
        {
            (holder!.Value.Row["office"], member!.Value.Row["office"]) = (Alliances.NoOffice, office);
            Alliances.Tell(alliance, session.Clock.Now, AllianceNews.Replaced, NewsKind.Members, holder.Value.Player.Name, member.Value.Player.Name,
                Alliances.Written(alliance, office));
            Hear(session, alliance, holder.Value.Player, "UIAlliance_Relieved", office);
            Hear(session, alliance, member.Value.Player, "UIAlliance_Appointed", office);
        });
    }

    void OnRelieve(Session session, Args args, Thing alliance)
    {
        var member = Member(session, alliance, args.Text());
        var office = member?.Row.Int("office") ?? Alliances.NoOffice;
        Change(session, alliance, Relieved, office > Alliances.Leader && MayGive(session, alliance, member!.Value.Row, office), () =>
        {
            member!.Value.Row["office"] = Alliances.NoOffice;
            Tell(session, alliance, AllianceNews.Relieved, member.Value.Player.Name, office);
            Hear(session, alliance, member.Value.Player, "UIAlliance_Relieved", office);
        });
    }

    void OnGiveUp(Session session, Thing alliance)
    {
        var row = Alliances.MemberRow(alliance, session.Me)!;
        var office = row.Int("office");
        Change(session, alliance, GivenUp, office > Alliances.Leader, () =>
        {
            row["office"] = Alliances.NoOffice;
            Alliances.Tell(alliance, session.Clock.Now, AllianceNews.GaveUpOffice, NewsKind.Members, session.Me.Name, Alliances.Written(alliance, office));
        });
    }

    // ---------- the leadership passes on

    void OnHandOver(Session session, Args args, Thing alliance)
    {
        var heir = Member(session, alliance, args.Text());
        Change(session, alliance, HandOverBegan, Leads(session, alliance) && heir is not null && heir.Value.Player != session.Me, () =>
        {
            if (alliance.Text("heir") != heir!.Value.Player.Uid) TellHeir(session, alliance, "UIAlliance_OtherHeir");
            (alliance["heir"], alliance["handed over"]) = (heir.Value.Player.Uid, session.Clock.Now);
            TellHeir(session, alliance, "UIAlliance_WillLead");
        });
    }

    void OnKeepLeadership(Session session, Thing alliance) => Change(session, alliance, LeadershipKept, Leads(session, alliance), () =>
    {
        TellHeir(session, alliance, "UIAlliance_LeadsOn");
        (alliance["heir"], alliance["handed over"]) = ("", 0L);
    });

    /// <summary>Whoever is to lead next, if there is one.</summary>
    void TellHeir(Session session, Thing alliance, string text)
    {
        if (server.World.PlayerBy(alliance.Text("heir")) is { } heir) News.Tell(server, heir, text, session.Me.Name, alliance.Text("name"));
    }

    void PassOn(Thing alliance, long now)
    {
        var (before, after) = (server.World.PlayerBy(alliance.Text("leader")), server.World.PlayerBy(alliance.Text("heir")));
        (alliance["heir"], alliance["handed over"]) = ("", 0L);
        if (after is null || Alliances.MemberRow(alliance, after) is not { } heir) return;
        if (before is not null && Alliances.MemberRow(alliance, before) is { } row) row["office"] = Alliances.NoOffice;
        heir["office"] = Alliances.Leader;
        alliance["leader"] = after.Uid;
        Alliances.Tell(alliance, now, AllianceNews.HandedOver, NewsKind.Members, before?.Name ?? "", after.Name);
        Alliances.RenewAll(server.World, alliance);
        News.Tell(server, after, "UIAlliance_Leads", alliance.Text("name"));
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
            server.Sessions.GetValueOrDefault(member)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, LeaderChanged, Yes);
    }

    // ---------- groups

    /// <summary>Each office with the right leads one; who belongs to none stands in the last.</summary>
    void TellGroups(Session session, Args _, Thing alliance)
    {
        var groups = OfficesOf(alliance).Where(office => Alliances.LeadsGroup(alliance, office) && HolderOf(alliance, office).Value != "")
            .Select(office => (Key: Alliances.Written(alliance, office), Holder: HolderOf(alliance, office), Count: InGroup(alliance, office).Count()))
            .ToList();
        groups.Add(("", new(""), InGroup(alliance, 0).Count()));
        Reply(session, GroupsAre, [groups.Count, .. groups.SelectMany(static group => new object[] { new WideText(group.Key), group.Holder, group.Count })]);
    }

    IEnumerable<(Player Player, Row Row)> InGroup(Thing alliance, int group) =>
        Alliances.MembersOf(server.World, alliance).Where(member => Alliances.GroupOf(alliance, member.Row) == group);

    void TellGroupMembers(Session session, Thing alliance, string key)
    {
        const int leads = 2;
        var group = int.TryParse(key.Split(';')[0], out var office) ? office : 0;
        var pages = InGroup(alliance, group).Chunk(MembersOnPage).DefaultIfEmpty([]).ToList();
        foreach (var (page, members) in pages.Index())
            Reply(session, GroupMembersAre, [pages.Count, page, members.Length, .. members.SelectMany(member =>
            {
                var all = AllianceFeature.MemberValues(alliance, member.Player, member.Row);
                return (object[])[.. all[..10], group != 0 && member.Row.Int("office") == group ? leads : 0, all[13], all[12], all[10], all[14], all[15]];
            })]);
    }

    void OnClearGroup(Session session, Thing alliance)
    {
        var group = Alliances.OfficeOf(alliance, session.Me);
        Change(session, alliance, GroupCleared, true, () =>
        {
            foreach (var row in alliance.Table("members").Rows.Where(row => row.Int("group") == group)) row["group"] = 0;
        });
    }

    void Move(Session session, Thing alliance, string name, int answer, AllianceNews what, int from, int to)
    {
        var member = Member(session, alliance, name);
        // Whoever leads a group, or belongs to somebody else's, stays there.
        Change(session, alliance, answer, member is not null && !Alliances.LeadsGroup(alliance, member.Value.Row.Int("office"))
            && Alliances.GroupOf(alliance, member.Value.Row) == from, () =>
        {
            member!.Value.Row["group"] = to;
            Tell(session, alliance, what, member.Value.Player.Name, Math.Max(from, to));
        });
    }
}
