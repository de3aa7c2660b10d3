using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The stamina of heroes. Marches and work use it up, and it recovers everywhere, even while the server isn't running.
/// </summary>
sealed class StaminaFeature(LocalServer server) : IFeature
{
    /// <summary>Seconds until a hero recovers one point. A full recovery takes five hours.</summary>
    const long RecoverySeconds = 180;

    const long UpdateSeconds = 30;

    long nextUpdate;

    public void Register(Router router) =>
        router.EverySecond(now =>
        {
            var updateAll = now >= nextUpdate;
            if (updateAll)
                nextUpdate = now + UpdateSeconds;
            foreach (var player in server.World.Players)
            foreach (var hero in player.Own<Hero>())
                // Update a tired hero exactly when the client's countdown ends, because the player may send the hero
                // out immediately.
                if (updateAll || hero.TiredToTime == now)
                    Recover(hero, now);
        });

    /// <summary>
    /// Takes stamina from each hero of an army. Heroes who have too little left for another march are tired until they
    /// have recovered.
    /// </summary>
    public static void UseStamina(Player player, Army army, int price, long now)
    {
        foreach (var hero in Armies.HeroesOf(player, army))
            Take(hero, price, now);
        Armies.UpdateRest(player, army);
    }

    /// <summary>Gives all heroes of an army some stamina immediately, up to their maximum.</summary>
    public static void Refresh(Player player, Army army, int points, long now)
    {
        UseStamina(player, army, -points, now);
        foreach (var hero in Armies.HeroesOf(player, army))
            hero.Stamina = Math.Min(hero.Stamina, hero.MaxStamina);
    }

    /// <summary>
    /// Takes stamina from a hero. Everything that tires heroes must use this method, because it also starts their
    /// recovery.
    /// </summary>
    public static void Take(Hero hero, float price, long now)
    {
        Recover(hero, now);
        if (hero.RestedTo == 0 || hero.Stamina >= hero.MaxStamina)
            hero.RestedTo = now;
        hero.Stamina -= price;
        var missing = MarchPrice.MinStamina(GameTables.Setting) - hero.Stamina;
        hero.TiredToTime = missing > 0 ? hero.RestedTo + (long)Math.Ceiling(missing) * RecoverySeconds : 0;
    }

    static void Recover(Hero hero, long now)
    {
        if (hero.Stamina >= hero.MaxStamina)
        {
            hero.RestedTo = 0;
            return;
        }
        if (hero.RestedTo == 0)
        {
            hero.RestedTo = now;
            return;
        }
        var points = (now - hero.RestedTo) / RecoverySeconds;
        if (points <= 0)
            return;
        hero.Stamina = Math.Min(hero.MaxStamina, hero.Stamina + points);
        hero.RestedTo += points * RecoverySeconds;
    }
}
