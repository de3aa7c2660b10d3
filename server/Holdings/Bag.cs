using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The cards and items that a player holds in stacks, by their ids in the hero table.</summary>
public static class Bag
{
    public static int Count(Player player, string item) => Stack(player, item)?.Int("Amount") ?? 0;

    public static void Add(Player player, string item, int amount)
    {
        if (amount <= 0)
            return;
        if (Stack(player, item) is { } held)
            held["Amount"] = (int)Math.Min((long)held.Int("Amount") + amount, int.MaxValue);
        else
        {
            player.World.Give(player, Schema.MaterialOwner, stack =>
            {
                stack["Config"] = item;
                stack["Amount"] = amount;
            });
            Heroes.RememberCard(player, item);
            Medals.AddMedal(player, item);
        }
    }

    /// <summary>
    /// Takes an amount of an item from the player. If they have less, takes nothing and returns false.
    /// </summary>
    public static bool Take(Player player, string item, int amount)
    {
        if (amount <= 0 || Stack(player, item) is not { } held || held.Int("Amount") < amount)
            return false;
        if (held.Int("Amount") == amount)
        {
            player.World.Take(player, held);
            Medals.RemoveMedal(player, item);
        }
        else
            held["Amount"] = held.Int("Amount") - amount;
        return true;
    }

    static Thing? Stack(Player player, string item) =>
        player.Own(Schema.MaterialOwner).FirstOrDefault(stack => stack.Text("Config") == item);
}
