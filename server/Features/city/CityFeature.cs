using Common;
using Server.World;

namespace Server.Features;

/// <summary>The city that a client asks for, and from then on all changes of it.</summary>
sealed class CityFeature(LocalServer server) : IFeature
{
    // The stocks that every player starts with.
    const long FirstResources = 5000;
    const long FirstSilver = 200;
    const long FirstCopper = 1000;

    /// <summary>
    /// The heroes that every player starts with, one for each class of soldiers. The first of them leads the army.
    /// </summary>
    static readonly string[] firstHeroes = ["Hero3001", "Hero3002", "Hero4003"];

    public void Register(Router router)
    {
        router.On(CitySyncOrders.Whole, (session, args) =>
        {
            if (session.Me.City(args.Text()) is not { } city)
                return;
            session.City = city;
            session.Server.Mirror.WatchCity(session, city);
        });
        router.On(CitySyncOrders.Parts, (session, args) => ShowParts(session, args, again: false));
        // Without a sub-message, clients ask for parts that they already have and want to read again.
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN, (session, args) => ShowParts(session, args, again: true));
    }

    /// <summary>
    /// Sends parts of a city. The request lists properties and then tables, with the length in front of each list.
    /// </summary>
    static void ShowParts(Session session, Args args, bool again)
    {
        var uid = args.Text();
        var names = new HashSet<string>();
        for (var lists = 0; lists < 2; lists++)
        for (var left = args.Int(); left > 0; left--)
            names.Add(args.Text());
        if (session.Me.City(uid) is { } city)
            session.Server.Mirror.WatchCity(session, city, names, again);
    }

    /// <summary>Completes a new city. The player's first one comes with resources and an army.</summary>
    public void OnFounded(Player player)
    {
        server.Rules.UpdateProduction(player);
        foreach (var city in player.Own(Schema.CityOwner))
            Armies.FillPlaces(player, city);
        if (player.Own(Schema.CityOwner).Count() > 1)
            return;
        player.Thing["MainCityLevel"] = 1;
        for (var kind = 1; kind <= Purse.Kinds; kind++)
            Purse.Give(player, kind, FirstResources);
        Purse.GiveMoney(player, Purse.Silver, FirstSilver);
        Purse.GiveMoney(player, Purse.Copper, FirstCopper);
        Armies.Form(
            player,
            player.Own(Schema.CityOwner).Single(),
            [.. firstHeroes.Select(id => Heroes.Recruit(player, id)).OfType<Thing>()]
        );
    }
}
