using System.Globalization;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>An army fights on a field: with each army that defends it, then with the guard.</summary>
sealed class FieldFight(LocalServer server, Player player, Thing army, (int X, int Y) place)
{
    const long HurtSeconds = 600;

    readonly PlainRow field = Fields.At(server, place.X, place.Y)!;

    /// <summary>Whether the army won. Who defended the field in vain goes home.</summary>
    /// <param name="sendHome">What becomes of an army that was beaten.</param>
    public bool Take(Action<Player, Thing> sendHome)
    {
        foreach (var (owner, defender) in Garrisons.At(server.World, place))
        {
            if (owner == player) continue;
            var battle = Meet(BattleSide.Of(owner, defender), Battles.ArmyOf(owner, defender, defends: true), owner);
            Armies.Suffer(owner, defender, battle, server.Clock.Now + HurtSeconds, defended: true);
            if (battle.Won || defender.Int("TotalCount") == 0) sendHome(owner, defender);
            if (!battle.Won) return false;
        }
        return BeatGuard(Fields.HolderOf(server.World, place.X, place.Y));
    }

    /// <summary>Guards fight in the name of who holds the land.</summary>
    /// <param name="holder">Null when nobody has to hear of it.</param>
    public bool BeatGuard(Player? holder) => Fields.GuardOf(field) is not { } guard || Meet(BattleSide.Of(guard), Battles.ArmyOf(guard), holder).Won;

    BattleOutcome Meet(BattleSide defender, string defenders, Player? holder)
    {
        var (uid, now) = (server.World.NextUid('B'), server.Clock.Now);
        var seed = uint.Parse(uid.AsSpan(1), CultureInfo.InvariantCulture);
        var attacker = BattleSide.Of(player, army);
        var battle = Battles.Fight(Battles.ArmyOf(player, army), defenders, seed);
        Armies.Suffer(player, army, battle, now + HurtSeconds);
        foreach (var hero in Armies.HeroesOf(player, army)) Heroes.Gain(player, hero, defender.Soldiers - battle.LivingDefenders);
        foreach (var (reader, attacked) in ((Player?, bool)[])[(player, true), (holder, false)])
            if (reader is not null) BattleReports.Tell(reader, attacked, uid, seed, now, BattlePrize.Field(place, field), attacker, defender, battle);
        return battle;
    }
}
