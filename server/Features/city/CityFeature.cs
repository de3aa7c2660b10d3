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

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN, 1, (session, args) =>
    {
        if (session.Me.City(args.Text()) is not { } city) return;
        session.City = city;
        session.Server.Mirror.WatchCity(session, city);
    });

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
