using Common;
using Server.World;

namespace Server.Features;

/// <summary>For orders an alliance has the land searched: near the city of each member something turns up.</summary>
sealed class TreasureHuntFeature(LocalServer server) : IFeature
{
    const int MostOfDay = 2, MostOfWeek = 6;

    /// <summary>What members were told last of their alliance's orders.</summary>
    readonly Dictionary<Thing, int> told = [];

    public void Register(Router router)
    {
        // Compares, so that nobody who gives or spends some has to tell.
        router.EverySecond(_ =>
        {
            foreach (var alliance in server.World.All(Alliances.Kind))
                if (told.GetValueOrDefault(alliance, -1) != alliance.Int("orders")) Tell(alliance);
            foreach (var gone in told.Keys.Except(server.World.All(Alliances.Kind)).ToList()) told.Remove(gone);
        });
        // Members may have spent some while his connection was lost.
        server.Events.Listen(GameEvent.Entered, (player, _, _) => { if (Alliances.Of(player) is { } alliance) Tell(alliance, player); });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_UPDATE_GUILDTRE_DATA, (session, _) =>
        {
            const int citiesOfNewLand = 0;
            if (Alliances.Of(session.Me) is not { } alliance) return;
            var (today, week) = Counts(alliance);
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DATA, FamousCities.Of(alliance).Count, citiesOfNewLand, today, MostOfDay, week,
                MostOfWeek, alliance.Int("orders"));
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE, (session, args) =>
        {
            if (GameTables.Get("GuildFindTre").Find("ID", args.Int()) is { } search && Alliances.Of(session.Me) is { } alliance)
                OnSearch(session, alliance, search);
        });
    }

    /// <summary>Of this day and this week.</summary>
    (int Today, int Week) Counts(Thing alliance)
    {
        var day = server.Clock.Day;
        return (alliance.Long("hunt day") == day ? alliance.Int("hunts today") : 0,
            alliance.Long("hunt week") == server.Clock.Week ? alliance.Int("hunts of the week") : 0);
    }

    void OnSearch(Session session, Thing alliance, PlainRow search)
    {
        var ((today, week), price, day) = (Counts(alliance), search.Int("NeedGuildOrder"), server.Clock.Day);
        if (Eras.Now(server.World) < TreasureHunts.FirstEra(session.Role.Int("WorldType")))
            session.Refuse("TreasurePanel009", Eras.Row(TreasureHunts.FirstEra(session.Role.Int("WorldType")))?["AgeName"] ?? "");
        else if (today >= MostOfDay || week >= MostOfWeek) session.Refuse("TreasurePanel_Enough");
        else if (FamousCities.Of(alliance).Count < search.Int("SCiytCount")) session.Refuse("TreasurePanel_Cities", search.Int("SCiytCount"));
        else if (alliance.Int("orders") < price) session.Refuse("war_insufficient_amount");
        else
        {
            (alliance["orders"], alliance["hunt day"], alliance["hunts today"]) = (alliance.Int("orders") - price, day, today + 1);
            (alliance["hunt week"], alliance["hunts of the week"]) = (server.Clock.Week, week + 1);
            Alliances.Tell(alliance, server.Clock.Now, AllianceNews.OrdersSpent, NewsKind.Events, session.Me.Name, $"{price}");
            foreach (var (member, _) in Alliances.MembersOf(server.World, alliance)) LayFor(member, session.Me, search);
            Tell(alliance);
        }
    }

    /// <summary>Whoever plays hears of it at once, and all find a letter that leads there.</summary>
    void LayFor(Player member, Player officer, PlainRow search)
    {
        var places = search.Pairs("Finds").Select(find => server.Rules.Feature<TreasureFeature>().LayOnce(member, int.Parse(find.Name), (int)find.Value)).OfType<(int X, int Y)>().ToList();
        if (places.Count == 0 || Cities.HomeOf(member) is not { } home) return;
        var (x, y) = places.MinBy(place => TradeHouses.Distance(place, home));
        object[] about = [officer.Name, places.Count, x, y];
        News.Say(server, member, "TreasurePanel_Found", about);
        Mails.Send(member, MailKind.Alliance, "Letter_Realm", "UIAlliance_Treasure", News.Write("TreasurePanel_Found", about), server.Clock.Now);
    }

    /// <summary>How often it has searched, and its orders.</summary>
    void Tell(Thing alliance)
    {
        told[alliance] = alliance.Int("orders");
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance)) Tell(alliance, member);
    }

    void Tell(Thing alliance, Player member)
    {
        var (today, week) = Counts(alliance);
        server.Sessions.GetValueOrDefault(member)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE, today, week, alliance.Int("orders"));
    }
}
