using Server.World;

namespace Server.Features;

/// <summary>Whoever gets carts in the place of resources hears of it, and where they wait: once for all that came together.</summary>
sealed class CartFeature(LocalServer server) : IFeature
{
    readonly Dictionary<Player, long> came = [];

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Carted, (player, _, count) => came[player] = came.GetValueOrDefault(player) + count);
        router.EverySecond(_ =>
        {
            foreach (var (player, count) in came) News.Say(server, player, "Store_Carts", count);
            came.Clear();
        });
    }
}
