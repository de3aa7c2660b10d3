using Server.World;

namespace Server.Features;

/// <summary>
/// The message that tells players that they got carts instead of resources, and where to find them. There is one
/// message for all carts that arrive in the same second.
/// </summary>
sealed class CartFeature(LocalServer server) : IFeature
{
    /// <summary>The number of carts that each player has got since the last message about them.</summary>
    readonly Dictionary<Player, long> newCarts = [];

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Carted, (player, _, count) =>
            newCarts[player] = newCarts.GetValueOrDefault(player) + count
        );
        router.EverySecond(_ =>
        {
            foreach (var (player, count) in newCarts)
                News.TellIfOnline(server, player, "Store_Carts", count);
            newCarts.Clear();
        });
    }
}
