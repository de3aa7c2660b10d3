using Common;
using Server.World;

namespace Server.Features;

/// <summary>How an attack ended, as the attacker sees it.</summary>
public enum Outcome
{
    Lost,
    Drawn,
    Won,
}

/// <summary>An army that stands in the way of another, as it is before the fight.</summary>
/// <param name="ArmyText">The army in the format of the battle library.</param>
/// <param name="Reader">The player who gets the defender's report, or null if there is none.</param>
/// <param name="After">Applies the result of the fight to this army.</param>
/// <param name="Army">The uid of a player's army, or empty for guards.</param>
public sealed record Opponent(
    BattleSide Side,
    string ArmyText,
    Player? Reader,
    Action<BattleOutcome> After,
    string Army = ""
)
{
    /// <summary>Returns an army that the game controls.</summary>
    /// <param name="holder">The player for whom the army fights, or null if there is none.</param>
    /// <param name="onBeaten">Called when the army has lost the fight.</param>
    public static Opponent Guard(PlainRow guard, Player? holder = null, Action? onBeaten = null) =>
        new(
            holder is null ? BattleSide.Of(guard) : BattleSide.Of(guard).For(holder),
            Battles.WriteArmy(guard),
            holder,
            battle =>
            {
                if (battle.Won)
                    onBeaten?.Invoke();
            }
        );
}

/// <summary>
/// The fights of an army against its opponents, one after the other, each time with the soldiers that the last fight
/// has left it.
/// </summary>
/// <param name="holder">The player who holds the place, or null if there is none.</param>
/// <param name="getExperienceFactor">Returns the factor for the experience that a victory brings, or null for
/// 1.</param>
/// <param name="trapPercent">How much of the army is lost to traps before the first fight, in percent.</param>
public sealed class Encounter(
    LocalServer server,
    Player player,
    Army army,
    BattlePrize prize,
    Player? holder = null,
    Func<int>? getExperienceFactor = null,
    int trapPercent = 0
)
{
    /// <summary>
    /// The uid of the last battle that each reader has a report of. The next report continues it, so that readers get a
    /// single one for all fights.
    /// </summary>
    readonly Dictionary<(Player Reader, bool IsAttacker), string> reportedBattles = [];

    /// <param name="win">Called when no opponent is left. It returns what was won, which both sides can read in the
    /// report.</param>
    public Outcome Fight(IReadOnlyList<Opponent> opponents, Func<BattlePrize> win)
    {
        var lostToTraps = LosePercent(trapPercent);
        if (opponents.Count == 0)
        {
            WinUnopposed(lostToTraps, win);
            return Outcome.Won;
        }
        // If one of the two sides has chosen the next opponent, that army fights first.
        if (StandingArmies.Of(player, army)?.Foe is { Length: > 0 } foe)
            opponents = [.. opponents.OrderByDescending(opponent => opponent.Army == foe)];
        var lostToTerrain = LoseToTerrain();
        foreach (var (index, opponent) in opponents.Index())
        {
            var isLast = index == opponents.Count - 1;
            var battle = FightNext(opponent, lostToTerrain, lostToTraps, isLast ? win : null);
            if (!battle.Won)
                return IsDrawn(battle) ? Outcome.Drawn : Outcome.Lost;
            // The soldiers were lost before the first fight, so only its report mentions them.
            lostToTerrain = 0;
            lostToTraps = 0;
        }
        return Outcome.Won;
    }

    void WinUnopposed(int lostToTraps, Func<BattlePrize> win)
    {
        var battle = BattleOutcome.NoFight(Battles.WriteArmy(player, army));
        var attacker = BattleSide.Of(player, army);
        attacker.Story.LostToTraps = lostToTraps;
        var gains = win();
        // Destroying a building of an alliance, or taking a city that nobody holds, brings prestige even if no
        // defenders were left to fight.
        if (
            gains is { AttackResult: AttackResult.BATTLE_REPORT_IS_OCCUPY, IsCity: true }
            && (holder is null || Forts.KindOf(gains.PlaceType) is not null)
        )
            gains = gains with { Prestige = server.Rules.Feature<StandingFeature>().LandWon(player, gains) };
        var defender = holder is null ? BattleSide.Nobody : BattleSide.Nobody.For(holder);
        SendReports(new(server.World.NextUid('B'), Seed: 0, gains, attacker, defender, battle), holder);
    }

    bool IsDrawn(BattleOutcome battle) => battle.Result == FightResultType.Draw && army.TotalCount > 0;

    /// <summary>
    /// Removes the soldiers who die of thirst or frost on harsh terrain before the fight, and returns their number.
    /// </summary>
    int LoseToTerrain() =>
        Battles.LandOf(Battles.TerrainAt(server, prize.X, prize.Y)) is { } land
        && GameTables.Get<PreLoseConfig>().Find("Terrain", land.Ground) is { } harshTerrain
            ? LosePercent(harshTerrain.Percent)
            : 0;

    /// <summary>
    /// Removes part of the army, unless it is only waiting at the place for another fight after a draw.
    /// </summary>
    /// <returns>The number of soldiers lost.</returns>
    int LosePercent(int percent)
    {
        if (percent == 0 || StandingArmies.Of(player, army) is not null)
            return 0;
        var oldCount = army.TotalCount;
        Armies.LosePercent(player, army, percent);
        return oldCount - army.TotalCount;
    }

    /// <param name="lostToTerrain">Soldiers who were lost to the terrain before the fight.</param>
    /// <param name="lostToTraps">Soldiers who were lost to traps before the fight.</param>
    /// <param name="win">Called after a victory, and returns what was won. Null while more opponents are
    /// waiting.</param>
    BattleOutcome FightNext(Opponent opponent, int lostToTerrain, int lostToTraps, Func<BattlePrize>? win)
    {
        var (uid, seed) = Battles.Begin(server.World);
        var attacker = BattleSide.Of(player, army);
        attacker.Story.LostToTerrain = lostToTerrain;
        attacker.Story.LostToTraps = lostToTraps;
        opponent.Side.Story.Begin();
        var battle = Battles.Fight(
            Battles.WriteArmy(player, army, bonus: WarEffects.AttackBonus(player, army, server.Clock.Now)),
            opponent.ArmyText,
            seed,
            Battles.TerrainAt(server, prize.X, prize.Y)
        );
        server.Rules.Feature<BattleCheckFeature>().Ask(player, battle, seed);
        opponent.After(battle);
        Armies.ApplyLosses(player, army, battle, server.Clock.Now);
        Deeds.RewardBeatenSoldiers(
            player,
            army,
            opponent.Side.SoldiersBefore - battle.LivingDefenders,
            opponent.Side.LeaderLevel,
            opponent.Reader,
            battle.Won && getExperienceFactor is not null ? getExperienceFactor() : 1
        );
        var gains = GetGains(battle, win);
        var fought = new FoughtBattle(uid, seed, gains, attacker, opponent.Side, battle);
        SendReports(fought, opponent.Reader);
        var isLastVictory = battle.Won && win is not null;
        if (isLastVictory && holder is not null && holder != opponent.Reader)
            ReportToHolder(holder, fought);
        return battle;
    }

    /// <summary>Returns what a fight meant for the place, and what the army has won there.</summary>
    BattlePrize GetGains(BattleOutcome battle, Func<BattlePrize>? win)
    {
        // If the armies fight again after this draw, the report must not say yet that the place was held.
        var goesOn = battle.Won
            ? win is null
            : prize.AttackResult == AttackResult.BATTLE_REPORT_NO_OCCUPY
                && IsDrawn(battle)
                && MarchFeature.FightsAgain(StandingArmies.Of(player, army));
        if (goesOn)
            return prize with { AttackResult = AttackResult.BATTLE_REPORT_GOES_ON };
        var gains = battle.Won ? win!() : prize;
        return gains.AttackResult == AttackResult.BATTLE_REPORT_IS_OCCUPY
            ? gains with
            {
                Prestige = server.Rules.Feature<StandingFeature>().LandWon(player, gains),
            }
            : gains;
    }

    /// <summary>
    /// Sends the holder of the place a report of the outcome, if an ally's army was the last to defend it. All members
    /// can read about a fort anyway.
    /// </summary>
    void ReportToHolder(Player holder, FoughtBattle battle)
    {
        if (Forts.KindOf(battle.Prize.PlaceType) is not null)
            return;
        var lastDefender = battle.Defender;
        var ownBattle = battle with
        {
            Uid = server.World.NextUid('B'),
            Defender = lastDefender with { KeepsLand = true, Story = lastDefender.Story.WithoutGains() },
        };
        BattleReports.AddReport(
            holder,
            isAttacker: false,
            ownBattle,
            server.Clock.Now,
            reportedBattles.GetValueOrDefault((Reader: holder, IsAttacker: false), "")
        );
    }

    void SendReports(FoughtBattle battle, Player? defendingReader)
    {
        Send(player, isAttacker: true);
        if (defendingReader is null)
            return;
        // Allies see both reports, even if the fighters joined them later, so the second one needs an id of its own.
        battle = battle with { Uid = server.World.NextUid('B') };
        Send(defendingReader, isAttacker: false);

        void Send(Player reader, bool isAttacker)
        {
            var before = reportedBattles.GetValueOrDefault((reader, isAttacker), "");
            BattleReports.AddReport(reader, isAttacker, battle, server.Clock.Now, before);
            reportedBattles[(reader, isAttacker)] = battle.Uid;
        }
    }
}
