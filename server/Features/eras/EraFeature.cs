using Common;

namespace Server.Features;

/// <summary>The realm stands in its first era, which began with its first player.</summary>
sealed class EraFeature : IFeature
{
    const int Query = 1;
    public const int Current = 0;
    /// <summary>What this era allows at most.</summary>
    const int BuildingLevel = 20, PlayerLevel = 20;
    public const int HeroLevel = PlayerLevel;

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_WORLD_TREND, Query, (session, _) =>
    {
        var begun = session.World.Players.Min(player => player.Thing.Long("RoleCreateTime"));
        var cities = session.World.Players.Sum(player => player.Own(Schema.CityOwner).Count());
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_WORLD_TREND, Query, Current, begun, BuildingLevel, PlayerLevel, cities);
    });
}
