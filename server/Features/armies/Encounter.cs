using System.Globalization;
using Common;
using Server.World;

namespace Server.Features;

public enum Outcome { Lost, Drawn, Won }

/// <summary>An army in the way of another, as it stands before the fight.</summary>
/// <param name="Reader">Who reads of the fight besides the attacker; null for nobody.</param>
/// <param name="After">What the fight does to it.</param>
/// <param name="Army">A player's, by its uid.</param>
public sealed record Opponent(BattleSide Side, string Teams, Player? Reader, Action<BattleOutcome> After, string Army = "")
{
    public static Opponent Guard(PlainRow guard, Player? holder, Action? beaten = null) =>
        new(holder is null ? BattleSide.Of(guard) : BattleSide.Of(guard).For(holder), Battles.ArmyOf(guard), holder, battle =>
    {
        if (battle.Won) beaten?.Invoke();
    });
}

/// <summary>An army fights those who stand in its way, one after the other, with the soldiers that each fight leaves it.</summary>
/// <param name="holder">Whose place it is; null for nobody's.</param>
/// <param name="lessons">How many times as much as usual a victory teaches.</param>
/// <param name="traps">Take so many percent of the army before it fights.</param>
public sealed class Encounter(LocalServer server, Player player, Thing army, BattlePrize prize, Player? holder = null, Func<int>? lessons = null, int traps = 0)
{
    const int NobodyWon = 0;

    /// <summary>Who reads of it reads of all his fights at once.</summary>
    readonly Dictionary<(Player Reader, bool Attacked), string> told = [];

    /// <param name="win">The last victory brings this. Both sides read of it in its report.</param>
    public Outcome Fight(IReadOnlyList<Opponent> others, Func<BattlePrize> win)
    {
        var trapped = Lose(traps);
        if (others.Count == 0)
        {
            var (battle, attacker) = (BattleOutcome.NoFight(Battles.ArmyOf(player, army)), BattleSide.Of(player, army));
            attacker.Story.Trapped = trapped;
            var won = win();
            // Its guards fell to an earlier blow, or it was a fort.
            if (won is { Taken: 1, IsCity: true } && (holder is null || Forts.KindOf(won.Type) is not null))
                won = won with { Prestige = server.Rules.Feature<StandingFeature>().LandWon(player, won) };
            Tell(server.World.NextUid('B'), 0, won, attacker, holder is null ? BattleSide.Nobody : BattleSide.Nobody.For(holder), battle, holder);
            return Outcome.Won;
        }
        // Somebody may have been challenged.
        if (Garrisons.Of(player, army)?.Text("foe") is { Length: > 0 } foe) others = [.. others.OrderByDescending(other => other.Army == foe)];
        var lost = OnHardGround();
        for (var i = 0; i < others.Count; i++, lost = trapped = 0)
        {
            var battle = Meet(others[i], lost, trapped, i == others.Count - 1 ? win : null);
            if (!battle.Won) return IsDrawn(battle) ? Outcome.Drawn : Outcome.Lost;
        }
        return Outcome.Won;
    }

    bool IsDrawn(BattleOutcome battle) => battle.Result == NobodyWon && army.Int("TotalCount") > 0;

    /// <summary>Thirst and frost take some before the fight.</summary>
    int OnHardGround() => Battles.LandOf(Battles.TerrainAt(server, prize.X, prize.Y)) is var (_, ground)
        && GameTables.Get("PreLose").Find("Terrain", ground) is { } hard ? Lose(hard.Int("Percent")) : 0;

    /// <summary>Whoever waits there for another fight has been through it.</summary>
    /// <returns>How many.</returns>
    int Lose(int percent)
    {
        if (percent == 0 || Garrisons.Of(player, army) is not null) return 0;
        var before = army.Int("TotalCount");
        Armies.Lose(player, army, percent);
        return before - army.Int("TotalCount");
    }

    /// <param name="lost">So many fell before it.</param>
    /// <param name="win">Null while others still wait behind this one.</param>
    BattleOutcome Meet(Opponent other, int lost, int trapped, Func<BattlePrize>? win)
    {
        var uid = server.World.NextUid('B');
        var seed = uint.Parse(uid.AsSpan(1), CultureInfo.InvariantCulture);
        var attacker = BattleSide.Of(player, army);
        (attacker.Story.LostBefore, attacker.Story.Trapped) = (lost, trapped);
        other.Side.Story.Begin();
        var battle = Battles.Fight(Battles.ArmyOf(player, army, more: WarEffects.Attack(player, army, server.Clock.Now)), other.Teams, seed,
            Battles.TerrainAt(server, prize.X, prize.Y));
        server.Rules.Feature<BattleCheckFeature>().Ask(player, battle, seed);
        other.After(battle);
        Armies.Suffer(player, army, battle, server.Clock.Now + BuildingEffects.Recovery(player));
        Deeds.Beat(player, army, other.Side.Soldiers - battle.LivingDefenders, other.Side.Level, other.Reader,
            battle.Won ? lessons?.Invoke() ?? 1 : 1);
        // After an undecided round the place has not held out yet.
        var goesOn = battle.Won ? win is null : prize.Taken == 0 && IsDrawn(battle) && MarchFeature.FightsAgain(Garrisons.Of(player, army));
        var won = goesOn ? prize with { Taken = BattlePrize.GoesOn } : battle.Won ? win!() : prize;
        if (won.Taken == 1) won = won with { Prestige = server.Rules.Feature<StandingFeature>().LandWon(player, won) };
        Tell(uid, seed, won, attacker, other.Side, battle, other.Reader);
        // Where somebody else was the last to defend it, its lord still reads what became of it. All members read of a fort.
        if (battle.Won && win is not null && holder is not null && holder != other.Reader && Forts.KindOf(won.Type) is null)
            BattleReports.Tell(holder, false, server.World.NextUid('B'), seed, server.Clock.Now, won, attacker,
                other.Side with { KeepsLand = true, Story = other.Side.Story.WithoutGains() }, battle, told.GetValueOrDefault((holder, false), ""));
        return battle;
    }

    void Tell(string uid, uint seed, BattlePrize won, BattleSide attacker, BattleSide defender, BattleOutcome battle, Player? other)
    {
        foreach (var (reader, attacked) in ((Player?, bool)[])[(player, true), (other, false)])
        {
            if (reader is null) continue;
            BattleReports.Tell(reader, attacked, uid, seed, server.Clock.Now, won, attacker, defender, battle, told.GetValueOrDefault((reader, attacked), ""));
            told[(reader, attacked)] = uid;
        }
    }
}
