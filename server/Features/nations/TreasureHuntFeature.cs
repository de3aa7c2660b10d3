using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Treasure hunts. An alliance pays for one with orders, and something to find appears near the city of each member.
/// </summary>
sealed class TreasureHuntFeature(LocalServer server) : IFeature
{
    const int MostPerDay = 2;
    const int MostPerWeek = 6;

    /// <summary>For each alliance, the number of orders that its members were told last.</summary>
    readonly Dictionary<Thing, int> told = [];

    public void Register(Router router)
    {
        // Compare the numbers every second, so that code that changes them doesn't have to tell anybody.
        router.EverySecond(_ =>
        {
            foreach (var alliance in server.World.All(Alliances.Kind))
                if (told.GetValueOrDefault(alliance, -1) != alliance.Int("orders"))
                    Tell(alliance);
            foreach (var gone in told.Keys.Except(server.World.All(Alliances.Kind)).ToList())
                told.Remove(gone);
        });
        // Other members may have spent orders while the player's connection was lost.
        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            if (Alliances.Of(player) is { } alliance)
                Tell(alliance, player);
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_UPDATE_GUILDTRE_DATA, (session, _) =>
        {
            const int citiesOfNewLand = 0;
            if (Alliances.Of(session.Me) is not { } alliance)
                return;
            var (today, week) = Counts(alliance);
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DATA,
                FamousCities.Of(alliance).Count,
                citiesOfNewLand,
                today,
                MostPerDay,
                week,
                MostPerWeek,
                alliance.Int("orders")
            );
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE, (session, args) =>
        {
            if (
                GameTables.Get("GuildFindTre").Find("ID", args.Int()) is { } search
                && Alliances.Of(session.Me) is { } alliance
            )
                OnSearch(session, alliance, search);
        });
    }

    /// <summary>Returns how often the alliance has searched today and this week.</summary>
    (int Today, int Week) Counts(Thing alliance)
    {
        var day = server.Clock.Day;
        return (
            alliance.Long("hunt day") == day ? alliance.Int("hunts today") : 0,
            alliance.Long("hunt week") == server.Clock.Week ? alliance.Int("hunts of the week") : 0
        );
    }

    void OnSearch(Session session, Thing alliance, PlainRow search)
    {
        var ((today, week), price, day) = (Counts(alliance), search.Int("NeedGuildOrder"), server.Clock.Day);
        if (Eras.Now(server.World) < TreasureHunts.FirstEra(session.Role.Int("WorldType")))
            session.Refuse(
                "TreasurePanel009",
                Eras.Row(TreasureHunts.FirstEra(session.Role.Int("WorldType")))?["AgeName"] ?? ""
            );
        else if (today >= MostPerDay || week >= MostPerWeek)
            session.Refuse("TreasurePanel_Enough");
        else if (FamousCities.Of(alliance).Count < search.Int("SCiytCount"))
            session.Refuse("TreasurePanel_Cities", search.Int("SCiytCount"));
        else if (alliance.Int("orders") < price)
            session.Refuse("war_insufficient_amount");
        else
        {
            (alliance["orders"], alliance["hunt day"], alliance["hunts today"]) = (
                alliance.Int("orders") - price,
                day,
                today + 1
            );
            (alliance["hunt week"], alliance["hunts of the week"]) = (server.Clock.Week, week + 1);
            Alliances.Tell(
                alliance,
                server.Clock.Now,
                AllianceNews.OrdersSpent,
                NewsKind.Events,
                session.Me.Name,
                $"{price}"
            );
            foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
                PlaceTreasuresFor(member, session.Me, search);
            Tell(alliance);
        }
    }

    /// <summary>
    /// Places something to find near a member. They get a mail with a link, and a message at once if they are online.
    /// </summary>
    void PlaceTreasuresFor(Player member, Player officer, PlainRow search)
    {
        var places = search
            .Pairs("Finds")
            .Select(find =>
                server.Rules.Feature<TreasureFeature>().PlaceOnce(member, int.Parse(find.Name), (int)find.Value)
            )
            .OfType<(int X, int Y)>()
            .ToList();
        if (places.Count == 0 || Cities.HomeOf(member) is not { } home)
            return;
        var (x, y) = places.MinBy(place => TradeHouses.Distance(place, home));
        object[] about = [officer.Name, places.Count, x, y];
        News.TellIfOnline(server, member, "TreasurePanel_Found", about);
        Mails.Send(
            member,
            MailKind.Alliance,
            "Letter_Realm",
            "UIAlliance_Treasure",
            News.Write("TreasurePanel_Found", about),
            server.Clock.Now
        );
    }

    /// <summary>Tells all members how often the alliance has searched, and how many orders it has left.</summary>
    void Tell(Thing alliance)
    {
        told[alliance] = alliance.Int("orders");
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
            Tell(alliance, member);
    }

    void Tell(Thing alliance, Player member)
    {
        var (today, week) = Counts(alliance);
        server
            .Sessions.GetValueOrDefault(member)
            ?.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE,
                today,
                week,
                alliance.Int("orders")
            );
    }
}
