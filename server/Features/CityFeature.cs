using Common;
using Server.World;

namespace Server.Features;

/// <summary>Shows a client the city that it asks for, and keeps it current from then on.</summary>
sealed class CityFeature(LocalServer server) : IFeature
{
    const int Locked = 0, Free = 2;
    /// <summary>What the settlers bring along.</summary>
    const long FirstResources = 5000, FirstSilver = 200, FirstCopper = 1000;

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN, 1, (session, args) =>
    {
        if (session.Me.City(args.Text()) is not { } city) return;
        session.City = city;
        session.Server.Mirror.WatchCity(session, city);
    });

    /// <summary>What stands in a city on its first day: the default buildings of its open regions.</summary>
    public void Begin(Thing city)
    {
        foreach (var region in GameTables.Get("AreaInfoRec").Rows)
        {
            var open = !region.Bool("NeedUnlock");
            city.Table("UnlockAreaRec").Add(("region id", region.Int("AreaID")), ("region state", open ? Free : Locked));
            if (open) Settle(city, region.Int("AreaID"));
        }
    }

    /// <summary>A player's first city comes with stores.</summary>
    public void Founded(Player player)
    {
        server.Rules.Recount(player);
        if (player.Own(Schema.CityOwner).Count() > 1) return;
        player.Thing["MainCityLevel"] = 1;
        for (var kind = 1; kind <= Purse.Kinds; kind++) Purse.Give(player.Thing, kind, FirstResources);
        Purse.GiveMoney(player.Thing, Purse.Silver, FirstSilver);
        Purse.GiveMoney(player.Thing, Purse.Copper, FirstCopper);
    }

    static void Settle(Thing city, int region)
    {
        foreach (var plot in GameTables.Get("InnerCityChunk").Rows)
            if (plot.Int("AreaID") == region && plot.Int("UnlockDefault") is > 0 and var type)
                city.Table("BuildingIndexRec").Add(("chunk id", plot.Int("ChunkID")), ("area id", region), ("building type", type), ("level", 1));
    }
}
