using Server.World;

namespace Server.Features;

/// <summary>
/// The message that tells players that they got carts instead of resources, and where to find them. All that arrive in
/// the same second make one message.
/// </summary>
sealed class CartFeature(LocalServer server) : IFeature
{
    readonly Dictionary<Player, long> came = [];

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Carted, (player, _, count) =>
            came[player] = came.GetValueOrDefault(player) + count
        );
        router.EverySecond(_ =>
        {
            foreach (var (player, count) in came)
                News.TellIfOnline(server, player, "Store_Carts", count);
            came.Clear();
        });
    }
}
