/*
 * Resolves what an army does at its target, with one instance serving one army of one player.
 * Fight picks the branch by what stands at the place; a branch describes the prize, lists the
 * defenders in fighting order and hands both to an Encounter. The callback passed along holds what
 * follows the last defender's defeat, such as opening a treasure or taking a field, and returns
 * the prize completed with the result. Sweep uses the same path but leaves the place untouched,
 * while Duel calculates a single battle itself and books no losses.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>An army's fight at its target, and what it wins there.</summary>
/// <param name="sendHome">Sends a beaten defender's army home.</param>
sealed partial class Assault(LocalServer server, Player player, Army army, Action<Player, Army> sendHome)
{
    /// <summary>
    /// Whatever is not one of the four listed kinds, null included, is fought as a field, so the
    /// place must then have a field entry.
    /// </summary>
    public Outcome Fight((int X, int Y) place) =>
        Targets.At(server, place.X, place.Y) switch
        {
            Treasure treasure => FightForTreasure(treasure),
            WildPlace robbers => FightRobbers(robbers),
            Fort fort => AttackFort(fort),
            MapCity city => AttackCity(city),
            _ => AttackField(place),
        };

    Outcome FightForTreasure(Treasure treasure)
    {
        var prize = TreasureFeature.PrizeOf(treasure);
        // Passed as a function, so that double experience is used only when the encounter asks for
        // the factor, not when the attack is set up. Great treasures pass null.
        Func<int>? getExperienceFactor = TreasureFeature.IsGreat(treasure)
            ? null
            : () => TreasureFeature.UseDoubleExperience(player);
        return new Encounter(server, player, army, prize, getExperienceFactor: getExperienceFactor).Fight(
            TreasureFeature.GuardOf(treasure) is { } guard ? [Opponent.Guard(guard)] : [],
            () =>
            {
                // Opening belongs in the callback, because before the fight it would hand out the
                // contents even to a beaten army.
                var (found, lesson) = server.Rules.Feature<TreasureFeature>().Open(player, army, treasure);
                return prize with { Found = found, Lesson = lesson };
            }
        );
    }

    Outcome FightRobbers(WildPlace place)
    {
        var feature = server.Rules.Feature<WildFeature>();
        var prize = BattlePrize.Wild(place);
        // Runs before the guard is read and outside the callback, so it takes effect even if the
        // army then loses.
        feature.PutOnGuard(player, place);
        return new Encounter(server, player, army, prize).Fight(
            feature.GuardOf(place) is { } guard ? [Opponent.Guard(guard)] : [],
            () =>
                prize with
                {
                    AttackResult = AttackResult.BATTLE_REPORT_IS_OCCUPY,
                    Found = feature.Take(player, place),
                }
        );
    }

    /// <summary>Fights only the guards of a place, for experience. The place keeps its holder.</summary>
    public Outcome Sweep((int X, int Y) place)
    {
        var outcome = FightGuard(place);
        // A place without guards counts as won without a battle, so the event is told there too.
        if (outcome == Outcome.Won)
            server.Events.Tell(player, GameEvent.Swept);
        return outcome;
    }

    /// <summary>
    /// Looks for a city first; any other place must be a field. The callbacks return the prize
    /// unchanged, so a victory damages no walls and takes nothing.
    /// </summary>
    Outcome FightGuard((int X, int Y) place)
    {
        if (Cities.At(server, place.X, place.Y) is { } city)
        {
            if (Cities.GuardArmyOf(city) is not { } guardArmy)
                return Outcome.Won;
            var cityPrize = BattlePrize.City(city) with { AttackResult = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY };
            return new Encounter(server, player, army, cityPrize).Fight([Opponent.Guard(guardArmy)], () => cityPrize);
        }
        var field = Fields.At(server, place.X, place.Y)!;
        var prize = BattlePrize.Field(place, field) with { AttackResult = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY };
        return Fields.GuardOf(field) is { } guard
            ? new Encounter(server, player, army, prize).Fight(
                [Opponent.Guard(guard, onBeaten: () => TellGuardBeaten(place, field))],
                () => prize
            )
            : Outcome.Won;
    }

    /// <summary>
    /// Attacks and sweeps both report through here, so a beaten field guard counts the same either
    /// way.
    /// </summary>
    void TellGuardBeaten((int X, int Y) place, ResourcesBlockConfig field) =>
        RegionalEvents.Tell(server, player, GameEvent.GuardBeaten, place, $"{field.ResType}", field.ResLevel);

    /// <summary>
    /// Fights the first army at home in another player's city, for honour only: nobody loses any soldiers.
    /// </summary>
    /// <returns>False if no army with soldiers is at home.</returns>
    public bool Duel((int X, int Y) place)
    {
        // A place without a city, or a city without an owner or stored state, also gives false.
        if (Cities.At(server, place.X, place.Y) is not { Owner: { } rival, State: { } home } city)
            return false;
        var rivalArmy = rival
            .Own<Army>()
            .FirstOrDefault(other => other.CityUID == home.CityUid && Armies.IsFree(other));
        if (rivalArmy is null)
            return false;
        var (uid, seed) = Battles.Begin(server.World);
        var now = server.Clock.Now;
        var prize = BattlePrize.City(city) with { AttackResult = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY };
        var attacker = BattleSide.Of(player, army);
        var defender = BattleSide.Of(rival, rivalArmy);
        // The battle is calculated directly instead of through an Encounter, and nothing here
        // applies its result to either army. That is what keeps the duel free of losses.
        var battle = Battles.Fight(
            Battles.WriteArmy(player, army),
            Battles.WriteArmy(rival, rivalArmy, isDefender: true),
            seed,
            Battles.TerrainAt(server, place.X, place.Y)
        );
        // The report carries the same seed that the battle was calculated with.
        var fought = new FoughtBattle(uid, seed, prize, attacker, defender, battle);
        BattleReports.AddReport(player, isAttacker: true, fought, now);
        // Allies see both reports, so the second one needs an id of its own.
        BattleReports.AddReport(rival, isAttacker: false, fought with { Uid = server.World.NextUid('B') }, now);
        // Told whoever wins. True means that a duel took place, not that the player won it.
        server.Events.Tell(player, GameEvent.DuelFought);
        return true;
    }

    Outcome AttackField((int X, int Y) place)
    {
        var field = Fields.At(server, place.X, place.Y)!;
        var prize = BattlePrize.Field(place, field);
        var holder = Cities.HolderOrLeaderOf(server, place);
        var building = holder is null ? null : Estates.At(holder, place.X, place.Y);
        // The report then names the building and its level instead of the field's.
        if (building is not null)
            prize = prize with { Name = Estates.KindOf(building.Type)!.Name, Level = building.Level };
        // Armies sent to the field fight first, and its own guard is added last.
        List<Opponent> defenders =
        [
            .. Defenders
                .SentTo(server, player, place)
                .Select(defender => CreateDefender(defender.Owner, defender.Army)),
        ];
        if (Fields.GuardOf(field) is { } guard)
            defenders.Add(Opponent.Guard(guard, holder, () => TellGuardBeaten(place, field)));
        return new Encounter(server, player, army, prize, holder).Fight(defenders, () =>
            ConquerField(place, field, building, prize)
        );
    }

    /// <summary>Takes a field after the last defender was beaten, unless a building on it still stands.</summary>
    BattlePrize ConquerField((int X, int Y) place, ResourcesBlockConfig field, Estate? building, BattlePrize prize)
    {
        if (building is not null)
        {
            var damage = Estates.DamageWalls(building, Armies.WallDamageOf(player, army), server.Clock.Now);
            Deeds.AddWallDamage(player, damage);
            prize = prize with { WallDamage = damage };
            // With any wall health left, the field keeps its holder and the prize gains only the
            // wall damage. At exactly zero, the building has fallen and the field is taken below.
            if (Estates.WallHealth(building, server.Clock.Now) > 0)
                return prize;
            prize = prize with { Fate = "UIBattleReport_EstateFell" };
        }
        Fields.Take(server, player, place.X, place.Y);
        // The amount told is the army's wall strength, not damage dealt, so it doesn't depend on
        // whether a building stood here.
        if (AllianceLand.IsAllianceLand(field))
            server.Events.Tell(
                player,
                GameEvent.AllianceLandTaken,
                $"{field.ResType}",
                Armies.WallDamageOf(player, army)
            );
        return prize with { AttackResult = AttackResult.BATTLE_REPORT_IS_OCCUPY };
    }

    /// <param name="bonus">Bonus to the army's defence, in percent.</param>
    /// <param name="guardedCity">The city that the army was sent to defend. If it isn't the lord's own army, the lord
    /// is told of its victory, because only its owner gets the report.</param>
    Opponent CreateDefender(Player owner, Army defender, int bonus = 0, MapCity? guardedCity = null)
    {
        // Percentages are added, not multiplied: 10 from war effects and a bonus of 5 give 15.
        var defenceBonus = WarEffects.DefenceBonus(owner, defender, server.Clock.Now) + bonus;
        return new(
            BattleSide.Of(owner, defender),
            Battles.WriteArmy(owner, defender, isDefender: true, bonus: defenceBonus),
            owner,
            battle =>
            {
                // Losses come first, because the check for an empty army below must see the
                // soldiers who are left.
                Armies.ApplyLosses(owner, defender, battle, server.Clock.Now, isDefender: true);
                // The fallen attackers are the difference between the army's count and the
                // survivors: 1000 soldiers with 400 living give 600. This holds only while the
                // attacker's own losses from this battle are not yet booked.
                Deeds.RewardBeatenSoldiers(
                    owner,
                    defender,
                    army.TotalCount - battle.LivingAttackers,
                    BattleSide.Of(player, army).LeaderLevel,
                    player
                );
                // Won and Lost are seen from the attacker's side. A defender that wasn't beaten
                // stays, unless it has no soldiers left.
                if (battle.Won || defender.TotalCount == 0)
                    sendHome(owner, defender);
                if (battle.Lost && guardedCity?.Owner is { } host && host != owner)
                    News.Tell(server, host, "March_HelperWon", owner.Name, player.Name, guardedCity.X, guardedCity.Y);
            },
            defender.Uid
        );
    }
}
