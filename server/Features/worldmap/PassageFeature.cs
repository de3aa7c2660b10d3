using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Passage through provinces, which alliances buy from the holder of the famous city there. Clients calculate the
/// routes of marches themselves and must get the same result as the server, so they are told of every change
/// immediately.
/// </summary>
sealed class PassageFeature(LocalServer server) : IFeature
{
    static readonly Passages noPassages = new([], [], []);

    /// <summary>
    /// The provinces through which all members of an alliance can pass. The object is only replaced after a change, so
    /// that comparing the references is enough to find the clients that must be told.
    /// </summary>
    /// <param name="openProvinces">Provinces whose famous city has no holder, except those that the era opens to
    /// all players anyway.</param>
    sealed class Knowledge(Passages passages, int era, HashSet<int> openProvinces)
    {
        public Passages Passages => passages;
        public int Era => era;
        public HashSet<int> OpenProvinces => openProvinces;
    }

    /// <summary>The data that was last sent to each player who is online.</summary>
    readonly Dictionary<Player, Knowledge> knownToPlayers = [];

    /// <summary>
    /// The data that was last sent to each alliance, by its name. Players without an alliance have an empty name.
    /// </summary>
    Dictionary<string, Knowledge> knownToAlliances = [];

    public void Register(Router router)
    {
        router.NeedsRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP, AllianceOrders.CS_GUILD_BUY_PASS_RIGHT);
        router.On<int>(AllianceOrders.CS_GUILD_QUERY_PASS_RIGHT, (session, province) =>
            SendOffer(session, AllianceAnswers.SC_GUILD_QUERY_PASS_RIGHT, province)
        );
        router.On<BuyPassage>(AllianceOrders.CS_GUILD_BUY_PASS_RIGHT, OnBuy);
        router.On(AllianceOrders.CS_GUILD_REQUEST_GUILD_PART_REGION_ROUTE, (session, _) =>
            SendProvinces(
                session,
                AllianceAnswers.SC_GUILD_REQUEST_GUILD_PART_REGION_ROUTE,
                Passages.Of(server, Alliances.Of(session.Me)).Bases
            )
        );
        router.On(MarchOrders.CS_MSG_GUILD_PASS_INFO, (session, _) =>
            SendProvinces(
                session,
                MarchAnswers.SC_MSG_GUILD_PASS_INFO,
                Passages.Of(server, Alliances.Of(session.Me)).HeldOrBought
            )
        );
        server.Events.Listen(GameEvent.Left, (player, _, _) => knownToPlayers.Remove(player));
        router.EverySecond(_ =>
        {
            EndPassages();
            SendChanges();
        });
    }

    static void SendProvinces(Session session, Answer answer, IEnumerable<int> provinces) =>
        session.Reply(answer, new ProvinceList { Provinces = [.. provinces] });

    void EndPassages()
    {
        foreach (var alliance in server.World.All<Alliance>().ToList())
            if (Passages.RemoveEnded(server, alliance) is { } province)
                Announce(alliance, seller: null, "UIAlliance_PassageEnded", province);
    }

    // ---------- changes

    void SendChanges()
    {
        var newKnowledge = new Dictionary<string, Knowledge>();
        foreach (var (player, session) in server.Sessions)
        {
            var alliance = player.Role.GuildName;
            if (!newKnowledge.TryGetValue(alliance, out var knowledge))
            {
                knowledge = KnowledgeOf(alliance, Passages.Of(server, Alliances.Of(player)));
                newKnowledge[alliance] = knowledge;
            }
            var oldKnowledge = knownToPlayers.GetValueOrDefault(player);
            if (oldKnowledge == knowledge)
                continue;
            knownToPlayers[player] = knowledge;
            SendChanges(session, oldKnowledge?.Passages ?? noPassages, knowledge.Passages);
            UpdateOpenProvinces(session, knowledge.OpenProvinces);
        }
        knownToAlliances = newKnowledge;
    }

    Knowledge KnowledgeOf(string alliance, Passages passages)
    {
        var era = Eras.Now(server.World);
        if (
            knownToAlliances.TryGetValue(alliance, out var known)
            && known.Era == era
            && known.Passages.IsSame(passages)
        )
            return known;
        var provinces = server.Places.Realm?.Capitals.Keys ?? [];
        return new(
            passages,
            era,
            [.. provinces.Where(province => !passages.Taken.Contains(province) && !server.Roads.IsYoung(province))]
        );
    }

    static void SendChanges(Session session, Passages old, Passages now)
    {
        SendIfAny(MarchAnswers.SC_MSG_GUILD_ADD_PASS, now.HeldOrBought.Except(old.HeldOrBought));
        SendIfAny(MarchAnswers.SC_MSG_GUILD_DEL_PASS, old.HeldOrBought.Except(now.HeldOrBought));
        SendIfAny(AllianceAnswers.SC_GUILD_REQUEST_GUILD_PART_REGION_ROUTE, now.Bases.Except(old.Bases));
        SendIfAny(AllianceAnswers.SC_GUILD_REMOVE_GUILD_PART_REGION_ROUTE, old.Bases.Except(now.Bases));

        void SendIfAny(Answer answer, IEnumerable<int> provinces)
        {
            if (provinces.Any())
                SendProvinces(session, answer, provinces);
        }
    }

    static void UpdateOpenProvinces(Session session, HashSet<int> openProvinces)
    {
        var listedProvinces = session.Role.FreeProvinces;
        var missingProvinces = openProvinces.ToHashSet();
        foreach (var listed in listedProvinces.ToList())
            if (!missingProvinces.Remove(listed.RegionId))
                listedProvinces.Remove(listed);
        foreach (var province in missingProvinces)
            listedProvinces.Add(new() { RegionId = province });
    }

    // ---------- buying

    static int Price => GameTables.Setting("PassagePrice");

    /// <summary>
    /// Returns whether an alliance can buy passage through a province.
    /// </summary>
    PassageOffer OfferTo(Alliance alliance, int province)
    {
        var bought = Passages.BoughtBy(server, alliance);
        if (bought?.Province == province)
            return PassageOffer.Held;
        if (server.Roads.IsYoung(province) || Passages.SellerOf(server, province) is not { } seller)
            return PassageOffer.NotSold;
        if (seller == alliance || Alliances.RelationBetween(alliance, seller) == eGuideRelation.GUILD_RELATION_ENEMY)
            return PassageOffer.NotSold;
        return bought is null ? PassageOffer.ForSale : PassageOffer.InPlaceOfAnother;
    }

    void SendOffer(Session session, AllianceAnswers answer, int province)
    {
        var alliance = Alliances.Of(session.Me);
        var offer = alliance is null ? PassageOffer.NotSold : OfferTo(alliance, province);
        session.Reply(
            answer,
            new PassageState
            {
                Province = province,
                Offer = offer,
                Seller = Passages.SellerOf(server, province)?.Name ?? "",
                Price = Price,
                SecondsLeft =
                    offer == PassageOffer.Held ? Passages.BoughtBy(server, alliance!)!.Until - session.Clock.Now : 0,
            }
        );
    }

    void OnBuy(Session session, BuyPassage order)
    {
        var province = order.Province;
        if (Alliances.Of(session.Me) is not { } alliance)
        {
            session.Refuse("AllianceBuildPanel7"); // "Join an alliance first."
            return;
        }
        var offer = OfferTo(alliance, province);
        if (offer == PassageOffer.NotSold)
            session.Refuse("March_NoPassage");
        // Another officer may have bought the passage first. The player should see the current offer before they pay.
        else if (offer != order.Offer || offer == PassageOffer.Held)
            SendOffer(session, AllianceAnswers.SC_GUILD_BUY_PASS_RIGHT, province);
        else if (Passages.SellerOf(server, province) is { } seller && Costs.Pay(session, (Currencies.Copper, Price)))
        {
            Passages.Buy(alliance, province, session.Clock.Now + GameTables.Setting("PassageHours") * 3600L);
            SendOffer(session, AllianceAnswers.SC_GUILD_BUY_PASS_RIGHT, province);
            Announce(alliance, seller, "UIAlliance_PassageBought", province);
        }
    }

    /// <summary>
    /// Tells members of both alliances who are online, and sends letters to their other diplomats, because foreign
    /// armies will cross the land.
    /// </summary>
    /// <param name="seller">Null for a passage that has ended, which concerns only the buyer.</param>
    void Announce(Alliance buyer, Alliance? seller, string text, int province)
    {
        var members = Alliances.MembersOf(server.World, buyer);
        if (seller is not null)
            members = members.Concat(Alliances.MembersOf(server.World, seller));
        foreach (var (member, _) in members)
            if (
                server.Sessions.ContainsKey(member)
                || Alliances.HasRight(member, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP)
            )
                News.Tell(server, member, text, buyer.Name, News.Text(PlaceNames.Province(province)));
    }
}
