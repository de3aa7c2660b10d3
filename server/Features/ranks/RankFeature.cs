namespace Server.Features;

/// <summary>Tells clients which rankings to ask for, because they are kept for each world.</summary>
sealed class RankFeature(LocalServer server) : IFeature
{
    public void Register(Router router) => server.Events.Listen(GameEvent.Entered, static (player, _, _) => player.Thing["RankID"] = LocalServer.Id);
}
