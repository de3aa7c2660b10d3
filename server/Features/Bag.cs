/*
 * Reaches a player's possessions through one string id, whether they are money, resources, number
 * fields of the player's own thing, or cards. Count, Take and Give test the id against the same
 * lists in the same order and treat what is in none of them as a card. Take checks the balance
 * through Count before it changes anything, and GiveReward unpacks a table row into calls of Give.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>What a player owns, by the ids of the tables: money, resources and points where they are kept, all else as cards.</summary>
static class Bag
{
    /// <summary>
    /// The order matters: an index here plus 1 is the number that Purse gets, so "ResWood" at index
    /// 1 becomes kind 2.
    /// </summary>
    static readonly string[] money = ["Copper", "Silver"], resources = ["ResCrop", "ResWood", "ResMetal", "ResStone"], points = ["ExploitCur", "ArenaScorePoint"];

    public static long Count(Player player, string id) =>
        Array.IndexOf(money, id) is >= 0 and var currency ? Purse.Money(player.Thing, currency + 1).Long("value")
        : Array.IndexOf(resources, id) is >= 0 and var kind ? Purse.Resource(player.Thing, kind + 1)
        : points.Contains(id) ? player.Thing.Int(id) : Card(player, id)?.Int("Amount") ?? 0;

    /// <summary>All or nothing.</summary>
    public static bool Take(GameWorld world, Player player, string id, int count)
    {
        // A negative count is refused, because subtracting it would add to the stock.
        if (count < 0 || Count(player, id) < count) return false;
        if (Array.IndexOf(money, id) is >= 0 and var currency) return Purse.PayMoney(player.Thing, currency + 1, count);
        if (Array.IndexOf(resources, id) is >= 0 and var kind) return Purse.Pay(player.Thing, [(kind + 1, count)]);
        if (points.Contains(id)) player.Thing[id] = player.Thing.Int(id) - count;
        else if (Card(player, id) is { } card)
        {
            // A used-up card leaves the world instead of staying with amount 0: taking 5 of 5
            // removes it, taking 3 of 5 leaves 2.
            if (card.Int("Amount") > count) card["Amount"] = card.Int("Amount") - count;
            else world.Take(player, card);
        }
        return true;
    }

    public static void Give(GameWorld world, Player player, string id, int count)
    {
        // An id that is in no list, not owned and without a row in the table brings nothing, and
        // the caller isn't told.
        if (Array.IndexOf(money, id) is >= 0 and var currency) Purse.GiveMoney(player.Thing, currency + 1, count);
        else if (Array.IndexOf(resources, id) is >= 0 and var kind) Purse.Give(player.Thing, kind + 1, count);
        else if (points.Contains(id)) player.Thing[id] = player.Thing.Int(id) + count;
        else if (Card(player, id) is { } card) card["Amount"] = card.Int("Amount") + count;
        else if (GameTables.Get("Hero").Find("ID", id) is { } row)
            world.Give(player, Schema.MaterialOwner, thing =>
            {
                (thing["Config"], thing["UniqueID"], thing["Amount"]) = (id, thing.Uid, count);
                (thing["Color"], thing["CharacterSuitID"], thing["SoldierLvType"]) = (row.Int("Color"), row.Int("CharacterSuitID"), row.Int("SoldierLvType"));
            });
    }

    /// <summary>Everything that a row of the rewards holds.</summary>
    public static void GiveReward(GameWorld world, Player player, int reward)
    {
        if (GameTables.Get("Reward").Find("ID", reward) is not { } row) return;
        foreach (var group in (string[])["Capital", "Resource", "Item", "Hero"])
            foreach (var (id, count) in row.Pairs(group)) Give(world, player, id, (int)count);
    }

    static Thing? Card(Player player, string id) => player.Own(Schema.MaterialOwner).FirstOrDefault(thing => thing.Text("Config") == id);
}
