namespace Server.Features;

/// <summary>The id of this world, which clients need to request its <see cref="Rankings"/>.</summary>
sealed class RankFeature(LocalServer server) : IFeature
{
    public void Register(Router router) =>
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => player.Role.RankID = LocalServer.Id);
}
