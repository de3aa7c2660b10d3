using Server.World;

namespace Server.Holdings;

/// <summary>
/// Carts with rewards that don't fit into the stores. They stay in the bag until the player opens them.
/// </summary>
static class Carts
{
    // "Cart of crop" / "Cart of wood" / "Cart of metal" / "Cart of stone"
    static readonly string[] ids = ["ResourcesCrop1", "ResourcesWood1", "ResourcesMetal1", "ResourcesStone1"];

    /// <summary>
    /// Splits a reward of resources: what doesn't fit into the stores comes in full carts, and the remainder goes into
    /// the stores. Other rewards are returned unchanged.
    /// </summary>
    public static IEnumerable<Drop> Load(Player player, Drop drop)
    {
        if (Purse.NumberOfResource(drop.Id) is not { } resource)
        {
            yield return drop;
            yield break;
        }
        var cart = ids[resource - 1];
        var capacity = CapacityOf(cart);
        var carts = (int)(Math.Max(0, drop.Count - RoomOf(player, resource)) / capacity);
        if (carts > 0)
        {
            player.World.Events.Tell(player, GameEvent.Carted, cart, carts);
            yield return Rewards.One(cart, carts);
        }
        yield return drop with
        {
            Count = drop.Count - carts * capacity,
        };
    }

    static long RoomOf(Player player, int resource) =>
        Math.Max(0, Purse.Stock(player, resource).Maximum - Purse.Resource(player, resource));

    static int CapacityOf(string cart) =>
        Rewards.Choices(GameTables.Get<HeroConfig>().Find(cart)!.DropGroupID).Single().Count;
}
