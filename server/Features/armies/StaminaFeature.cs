using Common;
using Server.World;

namespace Server.Features;

/// <summary>Marches and work tire heroes. They rest wherever they are, also while the server sleeps.</summary>
sealed class StaminaFeature(LocalServer server) : IFeature
{
    /// <summary>For one point. All of it comes back in five hours.</summary>
    const long RestSeconds = 180;
    const long Often = 30;

    long next;

    public void Register(Router router) => router.EverySecond(now =>
    {
        var all = now >= next;
        if (all) next = now + Often;
        foreach (var player in server.World.Players)
            foreach (var hero in player.Own(Schema.HeroOwner))
                // Whoever reads that he is ready can march in the same second.
                if (all || hero.Long("TiredToTime") == now) Rest(hero, now);
    });

    /// <summary>A march takes of each hero. Whoever has too little left for another one is tired until he has rested.</summary>
    public static void Tire(Player player, Thing army, int price, long now)
    {
        foreach (var hero in Armies.HeroesOf(player, army)) Take(hero, price, now);
        Armies.CountRest(player, army);
    }

    /// <summary>Rest at once, for all of them.</summary>
    public static void Refresh(Player player, Thing army, int points, long now)
    {
        Tire(player, army, -points, now);
        foreach (var hero in Armies.HeroesOf(player, army)) hero["Stamina"] = Math.Min((float)hero["Stamina"], hero.Int("MaxStamina"));
    }

    /// <summary>Whatever tires a hero does it here: his rest begins at once.</summary>
    public static void Take(Thing hero, float price, long now)
    {
        Rest(hero, now);
        if (hero.Long("RestedTo") == 0 || (float)hero["Stamina"] >= hero.Int("MaxStamina")) hero["RestedTo"] = now;
        hero["Stamina"] = (float)hero["Stamina"] - price;
        var missing = MarchPrice.Least(GameTables.Setting) - (float)hero["Stamina"];
        hero["TiredToTime"] = missing > 0 ? hero.Long("RestedTo") + (long)Math.Ceiling(missing) * RestSeconds : 0L;
    }

    static void Rest(Thing hero, long now)
    {
        var (stamina, most, since) = ((float)hero["Stamina"], hero.Int("MaxStamina"), hero.Long("RestedTo"));
        if (stamina >= most)
        {
            if (since != 0) hero["RestedTo"] = 0L;
            return;
        }
        if (since == 0) hero["RestedTo"] = now;
        else if ((now - since) / RestSeconds is > 0 and var points)
            (hero["Stamina"], hero["RestedTo"]) = (Math.Min(most, stamina + points), since + points * RestSeconds);
    }
}
