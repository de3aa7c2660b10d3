namespace Server.Features;

/// <summary>Rank lists are kept by world: a client asks for those of the world that its player carries.</summary>
sealed class RankFeature(LocalServer server) : IFeature
{
    public void Register(Router router) => server.Events.Listen(GameEvent.Entered, static (player, _, _) => player.Thing["RankID"] = LocalServer.Id);
}
