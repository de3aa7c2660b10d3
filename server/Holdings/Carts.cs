using Server.World;

namespace Server.Holdings;

/// <summary>
/// Carts with rewards that don't fit into the stores. They stay in the bag until the player opens them.
/// </summary>
static class Carts
{
    static readonly string[] ids = ["ResourcesCrop1", "ResourcesWood1", "ResourcesMetal1", "ResourcesStone1"];

    /// <summary>
    /// Returns as many full carts as the stores have no room for. An amount that would not fill a cart goes into the
    /// stores in addition.
    /// </summary>
    public static IEnumerable<Drop> Load(Player player, Drop drop)
    {
        var kind = Array.IndexOf(Purse.ResourceIds, drop.Id);
        var carts = kind < 0 ? 0 : (int)(Math.Max(0, drop.Count - RoomOf(player, kind + 1)) / CapacityOf(ids[kind]));
        if (carts > 0)
        {
            player.World.Events.Tell(player, GameEvent.Carted, ids[kind], carts);
            yield return Rewards.One(ids[kind], carts);
        }
        yield return carts > 0 ? drop with { Count = drop.Count - carts * CapacityOf(ids[kind]) } : drop;
    }

    static long RoomOf(Player player, int resource) =>
        Math.Max(0, Purse.Stock(player, resource).Long("maximum") - Purse.Resource(player, resource));

    static int CapacityOf(string cart) =>
        Rewards.Choices(GameTables.Get("Hero").Find("ID", cart)!.Int("DropGroupID")).Single().Count;
}
