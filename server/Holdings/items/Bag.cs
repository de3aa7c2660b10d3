using Server.World;

namespace Server.Holdings;

/// <summary>The cards and items that a player holds in stacks, by their ids in the hero table.</summary>
public static class Bag
{
    public static int Count(Player player, string item) => Stack(player, item)?.Amount ?? 0;

    public static void Add(Player player, string item, int amount)
    {
        if (amount <= 0)
            return;
        if (Stack(player, item) is { } held)
            held.Amount = (int)Math.Min((long)held.Amount + amount, int.MaxValue);
        else
        {
            player.World.Give<Material>(player, stack =>
            {
                stack.Config = item;
                stack.Amount = amount;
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
        if (amount <= 0 || Stack(player, item) is not { } held || held.Amount < amount)
            return false;
        if (held.Amount == amount)
        {
            player.World.Take(player, held);
            Medals.RemoveMedal(player, item);
        }
        else
            held.Amount -= amount;
        return true;
    }

    static Material? Stack(Player player, string item) =>
        player.Own<Material>().FirstOrDefault(stack => stack.Config == item);
}
