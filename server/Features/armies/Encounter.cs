using System.Globalization;
using Common;
using Server.World;

namespace Server.Features;

public enum Outcome
{
    Lost,
    Drawn,
    Won,
}

/// <summary>An army that stands in the way of another, as it is before the fight.</summary>
/// <param name="Reader">The player who gets the defender's report, or null for nobody.</param>
/// <param name="After">Applies the result of the fight to this army.</param>
/// <param name="Army">The uid of a player's army, or empty for guards.</param>
public sealed record Opponent(
    BattleSide Side,
    string Teams,
    Player? Reader,
    Action<BattleOutcome> After,
    string Army = ""
)
{
    public static Opponent Guard(PlainRow guard, Player? holder, Action? beaten = null) =>
        new(
            holder is null ? BattleSide.Of(guard) : BattleSide.Of(guard).For(holder),
            Battles.ArmyOf(guard),
            holder,
            battle =>
            {
                if (battle.Won)
                    beaten?.Invoke();
            }
        );
}

/// <summary>
/// The fights of an army against its opponents, one after the other, each time with the soldiers that the last fight
/// has left it.
/// </summary>
/// <param name="holder">The player who holds the place, or null if nobody does.</param>
/// <param name="lessons">Returns the factor by which a victory's experience is multiplied.</param>
/// <param name="traps">How much of the army is lost to traps before the first fight, in percent.</param>
public sealed class Encounter(
    LocalServer server,
    Player player,
    Army army,
    BattlePrize prize,
    Player? holder = null,
    Func<int>? lessons = null,
    int traps = 0
)
{
    const int NobodyWon = 0;

    /// <summary>
    /// The uid of the last battle that each reader was told of. The next report continues it, so that readers get a
    /// single one for all fights.
    /// </summary>
    readonly Dictionary<(Player Reader, bool Attacked), string> told = [];

    /// <param name="win">Called after the last victory. It returns what was won, which both sides can read in the
    /// report.</param>
    public Outcome Fight(IReadOnlyList<Opponent> others, Func<BattlePrize> win)
    {
        var trapped = LosePercent(traps);
        if (others.Count == 0)
        {
            var battle = BattleOutcome.NoFight(Battles.ArmyOf(player, army));
            var attacker = BattleSide.Of(player, army);
            attacker.Story.LostToTraps = trapped;
            var won = win();
            // Taking a place brings prestige even without a fight, if its guards fell in an earlier attack or if it is
            // a fort.
            if (
                won is { Taken: AttackResult.BATTLE_REPORT_IS_OCCUPY, IsCity: true }
                && (holder is null || Forts.KindOf((int)won.Type) is not null)
            )
                won = won with { Prestige = server.Rules.Feature<StandingFeature>().LandWon(player, won) };
            SendReports(
                server.World.NextUid('B'),
                0,
                won,
                attacker,
                holder is null ? BattleSide.Nobody : BattleSide.Nobody.For(holder),
                battle,
                holder
            );
            return Outcome.Won;
        }
        // If one of the two sides has chosen the next opponent, that army fights first.
        if (Garrisons.Of(player, army)?.Foe is { Length: > 0 } foe)
            others = [.. others.OrderByDescending(other => other.Army == foe)];
        var lost = LoseToTerrain();
        for (var i = 0; i < others.Count; i++, lost = trapped = 0)
        {
            var battle = FightNext(others[i], lost, trapped, i == others.Count - 1 ? win : null);
            if (!battle.Won)
                return IsDrawn(battle) ? Outcome.Drawn : Outcome.Lost;
        }
        return Outcome.Won;
    }

    bool IsDrawn(BattleOutcome battle) => battle.Result == NobodyWon && army.TotalCount > 0;

    /// <summary>
    /// Removes the soldiers who die of thirst or frost on harsh terrain before the fight, and returns their number.
    /// </summary>
    int LoseToTerrain() =>
        Battles.LandOf(Battles.TerrainAt(server, prize.X, prize.Y)) is var (_, ground)
        && GameTables.Get<PreLoseConfig>().Find("Terrain", ground) is { } hard
            ? LosePercent(hard.Percent)
            : 0;

    /// <summary>
    /// Removes part of the army, unless it is only waiting at the place for another fight after a draw.
    /// </summary>
    /// <returns>The number of soldiers lost.</returns>
    int LosePercent(int percent)
    {
        if (percent == 0 || Garrisons.Of(player, army) is not null)
            return 0;
        var before = army.TotalCount;
        Armies.LosePercent(player, army, percent);
        return before - army.TotalCount;
    }

    /// <param name="lost">Soldiers who were lost to the terrain before the fight.</param>
    /// <param name="win">Called after a victory, and returns what was won. Null while more opponents are
    /// waiting.</param>
    BattleOutcome FightNext(Opponent other, int lost, int trapped, Func<BattlePrize>? win)
    {
        var uid = server.World.NextUid('B');
        var seed = uint.Parse(uid.AsSpan(1), CultureInfo.InvariantCulture);
        var attacker = BattleSide.Of(player, army);
        attacker.Story.LostToTerrain = lost;
        attacker.Story.LostToTraps = trapped;
        other.Side.Story.Begin();
        var battle = Battles.Fight(
            Battles.ArmyOf(player, army, more: WarEffects.Attack(player, army, server.Clock.Now)),
            other.Teams,
            seed,
            Battles.TerrainAt(server, prize.X, prize.Y)
        );
        server.Rules.Feature<BattleCheckFeature>().Ask(player, battle, seed);
        other.After(battle);
        Armies.ApplyLosses(player, army, battle, server.Clock.Now + BuildingEffects.WoundedSeconds(player));
        Deeds.RewardBeatenSoldiers(
            player,
            army,
            other.Side.Soldiers - battle.LivingDefenders,
            other.Side.Level,
            other.Reader,
            battle.Won ? lessons?.Invoke() ?? 1 : 1
        );
        // If the armies fight again after this draw, the report must not say yet that the place was held.
        var goesOn = battle.Won
            ? win is null
            : prize.Taken == AttackResult.BATTLE_REPORT_NO_OCCUPY
                && IsDrawn(battle)
                && MarchFeature.FightsAgain(Garrisons.Of(player, army));
        var won =
            goesOn ? prize with { Taken = AttackResult.BATTLE_REPORT_GOES_ON }
            : battle.Won ? win!()
            : prize;
        if (won.Taken == AttackResult.BATTLE_REPORT_IS_OCCUPY)
            won = won with { Prestige = server.Rules.Feature<StandingFeature>().LandWon(player, won) };
        SendReports(uid, seed, won, attacker, other.Side, battle, other.Reader);
        // If an ally's army was the last to defend the place, its holder still gets a report of the outcome. All
        // members can read about a fort anyway.
        if (
            battle.Won
            && win is not null
            && holder is not null
            && holder != other.Reader
            && Forts.KindOf((int)won.Type) is null
        )
            BattleReports.AddReport(
                holder,
                false,
                server.World.NextUid('B'),
                seed,
                server.Clock.Now,
                won,
                attacker,
                other.Side with
                {
                    KeepsLand = true,
                    Story = other.Side.Story.WithoutGains(),
                },
                battle,
                told.GetValueOrDefault((holder, false), "")
            );
        return battle;
    }

    void SendReports(
        string uid,
        uint seed,
        BattlePrize won,
        BattleSide attacker,
        BattleSide defender,
        BattleOutcome battle,
        Player? other
    )
    {
        foreach (var (reader, attacked) in new (Player?, bool)[] { (player, true), (other, false) })
        {
            if (reader is null)
                continue;
            BattleReports.AddReport(
                reader,
                attacked,
                uid,
                seed,
                server.Clock.Now,
                won,
                attacker,
                defender,
                battle,
                told.GetValueOrDefault((reader, attacked), "")
            );
            told[(reader, attacked)] = uid;
        }
    }
}
