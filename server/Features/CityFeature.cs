using Common;
using Server.World;

namespace Server.Features;

/// <summary>Shows a client the city that it asks for, and keeps it current from then on.</summary>
sealed class CityFeature : IFeature
{
    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN, 1, (session, args) =>
    {
        if (session.Me.City(args.Text()) is not { } city) return;
        session.City = city;
        session.Server.Mirror.WatchCity(session, city);
    });

    /// <summary>What stands in a city on its first day.</summary>
    public void Begin(Thing city)
    {
    }
}
