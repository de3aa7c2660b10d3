namespace Server.Features;

/// <summary>The rankings that clients must ask for, because they are kept for each world.</summary>
sealed class RankFeature(LocalServer server) : IFeature
{
    public void Register(Router router) =>
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => player.Thing["RankID"] = LocalServer.Id);
}
