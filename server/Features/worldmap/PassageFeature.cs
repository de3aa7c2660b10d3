using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Passage through provinces, which alliances buy from the holder of the famous city there. Clients calculate the same
/// paths for marches as the server, so they are told of every change at once.
/// </summary>
sealed class PassageFeature(LocalServer server) : IFeature
{
    internal const int Bases = 73;
    internal const int NoBases = 74;
    internal const int Added = 3;
    internal const int Ended = 4;

    /// <summary>What the members of an alliance know about passage. It is replaced when something changes.</summary>
    /// <param name="open">Provinces whose famous city nobody holds, except those that the era opens to everybody
    /// anyway.</param>
    sealed class Land(Passages passages, int era, HashSet<int> open)
    {
        public Passages Passages => passages;
        public int Era => era;
        public HashSet<int> Open => open;
    }

    /// <summary>What each player was told last.</summary>
    readonly Dictionary<Player, Land> told = [];
    Dictionary<string, Land> lands = [];

    static readonly Passages nothing = new([], [], []);

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_QUERY_PASS_RIGHT, (session, args) =>
            TellOffer(session, AllianceAnswers.SC_GUILD_QUERY_PASS_RIGHT, args.Int())
        );
        router.On(AllianceOrders.CS_GUILD_BUY_PASS_RIGHT, (session, args) => OnBuy(session, args.Int(), args.Int()));
        router.On(AllianceOrders.CS_GUILD_REQUEST_GUILD_PART_REGION_ROUTE, (session, _) =>
        {
            var bases = Passages.Of(server, Alliances.Of(session.Me)).Bases;
            session.Reply(
                AllianceAnswers.SC_GUILD_REQUEST_GUILD_PART_REGION_ROUTE,
                [bases.Count, .. bases.Cast<object>()]
            );
        });
        router.On(MarchOrders.CS_MSG_GUILD_PASS_INFO, (session, _) =>
        {
            var won = Passages.Of(server, Alliances.Of(session.Me)).Won;
            session.Reply(MarchAnswers.SC_MSG_GUILD_PASS_INFO, [won.Count, .. won.Cast<object>()]);
        });
        server.Events.Listen(GameEvent.Left, (player, _, _) => told.Remove(player));
        router.EverySecond(_ =>
        {
            foreach (var alliance in server.World.All(Alliances.Kind).ToList())
                if (Passages.EndedOf(server, alliance) is { } province)
                    Announce(alliance, null, "UIAlliance_PassageEnded", province);
            var now = new Dictionary<string, Land>();
            foreach (var (player, session) in server.Sessions)
            {
                var alliance = player.Thing.Text("GuildName");
                if (!now.TryGetValue(alliance, out var land))
                    now[alliance] = land = LandOf(alliance, Passages.Of(server, Alliances.Of(player)));
                var before = told.GetValueOrDefault(player);
                if (before == land)
                    continue;
                told[player] = land;
                TellChanges(session, before?.Passages ?? nothing, land);
            }
            lands = now;
        });
    }

    Land LandOf(string alliance, Passages passages)
    {
        var era = Eras.Now(server.World);
        if (lands.TryGetValue(alliance, out var known) && known.Era == era && known.Passages.IsSame(passages))
            return known;
        return new(
            passages,
            era,
            [
                .. (server.Places.Realm?.Capitals.Keys ?? []).Where(province =>
                    !passages.Taken.Contains(province) && !server.Roads.IsYoung(province)
                ),
            ]
        );
    }

    void TellChanges(Session session, Passages before, Land land)
    {
        var now = land.Passages;
        Tell(ServerMsgDefine.SERVER_CUSTOMMSG_MARCH, Added, now.Won.Except(before.Won));
        Tell(ServerMsgDefine.SERVER_CUSTOMMSG_MARCH, Ended, before.Won.Except(now.Won));
        Tell(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, Bases, now.Bases.Except(before.Bases));
        Tell(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, NoBases, before.Bases.Except(now.Bases));
        var free = land.Open.ToHashSet();
        var table = session.Role.Table("camp_neutral_region");
        foreach (var row in table.Rows.ToList())
            if (!free.Remove(row.Int("region id")))
                table.Remove(row);
        foreach (var province in free)
            table.Add(("region id", province));

        void Tell(int message, int what, IEnumerable<int> provinces)
        {
            if (provinces.ToList() is { Count: > 0 } all)
                session.Reply(message, [what, all.Count, .. all.Cast<object>()]);
        }
    }

    // ---------- buying

    static int Price => GameTables.Setting("PassagePrice");

    int StateOf(Thing alliance, int province)
    {
        if (Passages.BoughtBy(server, alliance) is { } bought && bought.Int("province") == province)
            return PassageOffer.Held;
        if (
            server.Roads.IsYoung(province)
            || Passages.SellerOf(server, province) is not { } seller
            || seller == alliance
            || Alliances.Between(alliance, seller) == Alliances.Hostile
        )
            return PassageOffer.NotSold;
        return Passages.BoughtBy(server, alliance) is null ? PassageOffer.ForSale : PassageOffer.InPlaceOfAnother;
    }

    void TellOffer(Session session, Answer answer, int province)
    {
        var alliance = Alliances.Of(session.Me);
        var state = alliance is null ? PassageOffer.NotSold : StateOf(alliance, province);
        var left =
            state == PassageOffer.Held ? Passages.BoughtBy(server, alliance!)!.Long("until") - session.Clock.Now : 0L;
        session.Reply(
            answer,
            province,
            state,
            new WideText(Passages.SellerOf(server, province)?.Text("name") ?? ""),
            (long)Price,
            left
        );
    }

    void OnBuy(Session session, int province, int offered)
    {
        if (Alliances.Of(session.Me) is not { } alliance)
            session.Refuse("AllianceBuildPanel7");
        else if (StateOf(alliance, province) is var state && state is PassageOffer.NotSold)
            session.Refuse("March_NoPassage");
        // Another officer may have bought it first. The player should see the current state before they pay.
        else if (state != offered || state is PassageOffer.Held)
            TellOffer(session, AllianceAnswers.SC_GUILD_BUY_PASS_RIGHT, province);
        else if (Passages.SellerOf(server, province) is { } seller && Costs.Pay(session, ("Copper", Price)))
        {
            Passages.Buy(alliance, province, session.Clock.Now + GameTables.Setting("PassageHours") * 3600L);
            TellOffer(session, AllianceAnswers.SC_GUILD_BUY_PASS_RIGHT, province);
            Announce(alliance, seller, "UIAlliance_PassageBought", province);
        }
    }

    /// <summary>
    /// Tells members of both alliances who are online, and sends letters to their other diplomats, because foreign
    /// armies will cross the land.
    /// </summary>
    void Announce(Thing buyer, Thing? seller, string text, int province)
    {
        foreach (
            var (member, _) in Alliances
                .MembersOf(server.World, buyer)
                .Concat(seller is null ? [] : Alliances.MembersOf(server.World, seller))
        )
            if (server.Sessions.ContainsKey(member) || Alliances.HasRight(member, AllianceRight.Diplomacy))
                News.Tell(server, member, text, buyer.Text("name"), News.Text(PlaceNames.Province(province)));
    }
}
