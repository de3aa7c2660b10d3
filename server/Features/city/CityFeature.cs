using Common;
using Server.World;

namespace Server.Features;

/// <summary>Shows a client the city that it asks for, and keeps it current from then on.</summary>
sealed class CityFeature(LocalServer server) : IFeature
{
    /// <summary>What the settlers bring along.</summary>
    const long FirstResources = 5000, FirstSilver = 200, FirstCopper = 1000;
    /// <summary>One of each kind of soldiers. The first of them leads the army.</summary>
    static readonly string[] firstHeroes = ["Hero3001", "Hero3002", "Hero4003"];

    public void Register(Router router)
    {
        router.On(CitySyncOrders.Whole, (session, args) =>
        {
            if (session.Me.City(args.Text()) is not { } city) return;
            session.City = city;
            session.Server.Mirror.WatchCity(session, city);
        });
        router.On(CitySyncOrders.Parts, (session, args) => ShowParts(session, args, again: false));
        // A client that wants all that it has once more names it without saying so first.
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN, (session, args) => ShowParts(session, args, again: true));
    }

    /// <summary>Properties, then tables, each after their count.</summary>
    static void ShowParts(Session session, Args args, bool again)
    {
        var (uid, names) = (args.Text(), new HashSet<string>());
        for (var lists = 0; lists < 2; lists++)
            for (var left = args.Int(); left > 0; left--) names.Add(args.Text());
        if (session.Me.City(uid) is { } city) session.Server.Mirror.WatchCity(session, city, names, again);
    }

    /// <summary>A player's first city comes with stores and an army.</summary>
    public void Founded(Player player)
    {
        server.Rules.Recount(player);
        foreach (var city in player.Own(Schema.CityOwner)) Armies.Settle(player, city);
        if (player.Own(Schema.CityOwner).Count() > 1) return;
        player.Thing["MainCityLevel"] = 1;
        for (var kind = 1; kind <= Purse.Kinds; kind++) Purse.Give(player, kind, FirstResources);
        Purse.GiveMoney(player, Purse.Silver, FirstSilver);
        Purse.GiveMoney(player, Purse.Copper, FirstCopper);
        Armies.Form(player, player.Own(Schema.CityOwner).Single(), [.. firstHeroes.Select(id => Heroes.Recruit(player, id)).OfType<Thing>()]);
    }
}
