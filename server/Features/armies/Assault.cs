using Common;
using Server.World;

namespace Server.Features;

/// <summary>An army's fight at its target, and what it wins there.</summary>
/// <param name="sendHome">Sends a beaten defender's army home.</param>
sealed class Assault(LocalServer server, Player player, Army army, Action<Player, Army> sendHome)
{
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
        Func<int>? getExperienceFactor = TreasureFeature.IsGreat(treasure)
            ? null
            : () => TreasureFeature.UseDoubleExperience(player);
        return new Encounter(server, player, army, prize, getExperienceFactor: getExperienceFactor).Fight(
            TreasureFeature.GuardOf(treasure) is { } guard ? [Opponent.Guard(guard, null)] : [],
            () =>
            {
                var (found, lesson) = server.Rules.Feature<TreasureFeature>().Open(player, army, treasure);
                return prize with { Found = found, Lesson = lesson };
            }
        );
    }

    Outcome FightRobbers(WildPlace place)
    {
        var feature = server.Rules.Feature<WildFeature>();
        var prize = BattlePrize.Wild(place);
        feature.PutOnGuard(player, place);
        return new Encounter(server, player, army, prize).Fight(
            feature.GuardOf(place) is { } guard ? [Opponent.Guard(guard, null)] : [],
            () => prize with { Taken = AttackResult.BATTLE_REPORT_IS_OCCUPY, Found = feature.Take(player, place) }
        );
    }

    /// <summary>Fights only the guards of a place, for experience. The place keeps its holder.</summary>
    public Outcome Sweep((int X, int Y) place)
    {
        var outcome = FightGuard(place);
        if (outcome == Outcome.Won)
            server.Events.Tell(player, GameEvent.Swept);
        return outcome;
    }

    Outcome FightGuard((int X, int Y) place)
    {
        if (Cities.At(server, place.X, place.Y) is { } city)
        {
            if (Cities.GuardArmyOf(city) is not { } guardArmy)
                return Outcome.Won;
            var cityPrize = BattlePrize.City(city) with { Taken = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY };
            return new Encounter(server, player, army, cityPrize).Fight([Opponent.Guard(guardArmy, null)], () =>
                cityPrize
            );
        }
        var field = Fields.At(server, place.X, place.Y)!;
        var prize = BattlePrize.Field(place, field) with { Taken = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY };
        return Fields.GuardOf(field) is { } guard
            ? new Encounter(server, player, army, prize).Fight(
                [Opponent.Guard(guard, null, () => TellGuardBeaten(place, field))],
                () => prize
            )
            : Outcome.Won;
    }

    void TellGuardBeaten((int X, int Y) place, ResourcesBlockConfig field) =>
        Whereabouts.Tell(server, player, GameEvent.GuardBeaten, place, $"{field.ResType}", field.ResLevel);

    /// <summary>
    /// Fights the first army at home in another player's city, for honour only: nobody loses any soldiers.
    /// </summary>
    /// <returns>False if no army with soldiers is at home.</returns>
    public bool Duel((int X, int Y) place)
    {
        if (Cities.At(server, place.X, place.Y) is not { Owner: { } rival, State: { } home } city)
            return false;
        var rivalArmy = rival
            .Own<Army>()
            .FirstOrDefault(other => other.CityUID == home.CityUid && Armies.IsFree(other));
        if (rivalArmy is null)
            return false;
        var (uid, seed) = Battles.Begin(server.World);
        var now = server.Clock.Now;
        var prize = BattlePrize.City(city) with { Taken = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY };
        var attacker = BattleSide.Of(player, army);
        var defender = BattleSide.Of(rival, rivalArmy);
        var battle = Battles.Fight(
            Battles.ArmyOf(player, army),
            Battles.ArmyOf(rival, rivalArmy, isDefender: true),
            seed,
            Battles.TerrainAt(server, place.X, place.Y)
        );
        var fought = new FoughtBattle(uid, seed, prize, attacker, defender, battle);
        BattleReports.AddReport(player, attacked: true, fought, now);
        // Allies see both reports, so the second one needs an id of its own.
        BattleReports.AddReport(rival, attacked: false, fought with { Uid = server.World.NextUid('B') }, now);
        server.Events.Tell(player, GameEvent.DuelFought);
        return true;
    }

    /// <summary>
    /// Returns the armies stationed at a place that fight against the player's army. On open land, armies of allies
    /// don't. In a city they do, because an officer may have released it to the alliance, and any member can then
    /// defend it against the others.
    /// </summary>
    public static List<(Player Owner, Army Army)> Garrison(LocalServer server, Player player, (int X, int Y) place)
    {
        var isCity = Cities.At(server, place.X, place.Y) is not null;
        return Garrisons
            .At(server.World, place)
            .FindAll(other => other.Owner != player && (isCity || !Targets.AreAllies(player, other.Owner)));
    }

    Outcome AttackField((int X, int Y) place)
    {
        var field = Fields.At(server, place.X, place.Y)!;
        var prize = BattlePrize.Field(place, field);
        var holder = Cities.HolderOf(server, place);
        var building = holder is null ? null : Estates.At(holder, place.X, place.Y);
        if (building is not null)
            prize = prize with { Name = Estates.KindOf(building.Type)!.Name, Level = building.Level };
        List<Opponent> defenders =
        [
            .. Garrison(server, player, place).Select(defender => CreateDefender(defender.Owner, defender.Army)),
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
            prize = prize with { Walls = damage };
            if (Estates.WallHealth(building, server.Clock.Now) > 0)
                return prize;
            prize = prize with { Fate = "UIBattleReport_EstateFell" };
        }
        Fields.Take(server, player, place.X, place.Y);
        if (AllianceLand.IsAllianceLand(field))
            server.Events.Tell(
                player,
                GameEvent.AllianceLandTaken,
                $"{field.ResType}",
                Armies.WallDamageOf(player, army)
            );
        return prize with { Taken = AttackResult.BATTLE_REPORT_IS_OCCUPY };
    }

    // ---------- cities

    Outcome AttackCity(MapCity city)
    {
        var prize = BattlePrize.City(city);
        FamousCities.NoteAttack(server.World, city, player, server.Clock.Now);
        var encounter = new Encounter(
            server,
            player,
            army,
            prize,
            Cities.HolderOf(server.World, city),
            trapPercent: BuildingEffects.TrappedPercent(city)
        );
        var outcome = encounter.Fight([.. Defenders(city)], () => DamageCity(city, prize));
        if (outcome != Outcome.Won)
            LogCityAttack(city, isRepelled: outcome == Outcome.Lost);
        return outcome;
    }

    /// <summary>
    /// Damages the walls of a city after its last defender was beaten. If the walls fall, decides what becomes of the
    /// city.
    /// </summary>
    BattlePrize DamageCity(MapCity city, BattlePrize prize)
    {
        LogCityAttack(city, isRepelled: false);
        var now = server.Clock.Now;
        var lord = Cities.HolderOf(server.World, city);
        var strength = Wars.ApplyStratagems(
            server.World,
            Alliances.Of(player),
            lord is null ? null : Alliances.Of(lord),
            Armies.WallDamageOf(player, army),
            now
        );
        var damage = Cities.DamageWalls(server.World, city, strength, now);
        Deeds.AddWallDamage(player, damage);
        if (lord is not null)
            Wars.CountWallDamage(player, lord, damage);
        // Read the city again: if this was its first damage, its state has only just been stored.
        city = Cities.At(server, city.X, city.Y)!;
        prize = prize with { Walls = damage };
        return Cities.WallHealth(city, now) == 0 ? ConquerCity(city, now, prize) : prize;
    }

    /// <summary>Adds an attack on a city to the logs of both sides' alliances.</summary>
    /// <param name="isRepelled">Whether the attack has failed.</param>
    void LogCityAttack(MapCity city, bool isRepelled)
    {
        if (FamousCities.IsForAlliances(city.Kind))
            LogForAlliances(
                city.Alliance,
                AllianceLogEvent.CityAttacks,
                AllianceLogEvent.CityAttacked,
                FamousCities.NameOf(server, city),
                city.Place,
                isRepelled
            );
        else if (city.Owner is not { } lord)
            return;
        else if (!isRepelled)
            Cities.TellAlliances(
                server,
                player,
                lord,
                city,
                AllianceLogEvent.MemberAttacks,
                AllianceLogEvent.MemberAttacked
            );
        else if (!Targets.AreAllies(player, lord))
            LogForAlliances(
                Alliances.Of(lord),
                AllianceLogEvent.MemberAttacks,
                AllianceLogEvent.MemberAttacked,
                lord.Name,
                city.Place,
                isRepelled
            );
    }

    /// <summary>Adds one line about the attack to the logs of both alliances, for members who were offline.</summary>
    /// <param name="holders">The alliance of the attacked side, or null for none.</param>
    /// <param name="attackEvent">The entry for the attacker's alliance, unless the attack has failed.</param>
    /// <param name="defenceEvent">The entry for the other alliance, unless the attack has failed.</param>
    /// <param name="target">The name of the attacked player or place.</param>
    void LogForAlliances(
        Alliance? holders,
        AllianceLogEvent attackEvent,
        AllianceLogEvent defenceEvent,
        string target,
        (int X, int Y) place,
        bool isRepelled
    )
    {
        var own = Alliances.Of(player);
        AddLine(own, attackEvent);
        AddLine(holders, defenceEvent);

        void AddLine(Alliance? alliance, AllianceLogEvent what)
        {
            if (alliance is not null)
                Alliances.AddToLog(
                    alliance,
                    server.Clock.Now,
                    isRepelled ? AllianceLogEvent.BeatenOff : what,
                    AliLogEventType.War,
                    player.Name,
                    own?.Name ?? "",
                    "",
                    "",
                    target,
                    $"{place.X}",
                    $"{place.Y}"
                );
        }
    }

    static AttackResult ResultFor(bool isTaken) =>
        isTaken ? AttackResult.BATTLE_REPORT_IS_OCCUPY : AttackResult.BATTLE_REPORT_NO_OCCUPY;

    const string CityMoves = "UIBattleReport_CityMoves";

    /// <summary>
    /// Decides what becomes of a city whose walls fell. In the ruins or on the island, its owner is sent home.
    /// Elsewhere, the victor takes the city if nobody lives there or if it was released to allies. Otherwise its lord
    /// loses part of their stores, and a main city has to move.
    /// </summary>
    BattlePrize ConquerCity(MapCity city, long now, BattlePrize prize)
    {
        if (Away.AreInSameBattle(player, city))
        {
            if (Island.IsInside(player))
                server.Rules.Feature<IslandFeature>().DriveOut(city.Owner!);
            else
                server.Rules.Feature<RuinsFeature>().DriveOut(player, city.Owner!);
            return prize with { Taken = AttackResult.BATTLE_REPORT_WALLS_FELL, Fate = CityMoves };
        }
        if (Targets.IsForVictor(player, city))
        {
            // An army that is away for a battle can't take a city, so repair the walls for the next attacker.
            if (Away.IsAway(player))
                city.State!.Damage = 0;
            else
                Cities.Take(server, player, city);
            return prize with { Taken = ResultFor(isTaken: !Away.IsAway(player)) };
        }
        var home = city.State!;
        var loser = city.Owner!;
        prize = prize with { Taken = AttackResult.BATTLE_REPORT_WALLS_FELL, Spoils = Spoils.Take(player, loser) };
        if (Cities.CanGiveUp(city))
        {
            home.Damage = 0;
            Cities.SetTruce(home, AvoidWarState.AVOID_WAR_AUTO, now + LostCities.ProtectionSeconds);
            // Clients ask for confirmation before an attack that would end this protection. Keep the conqueror's name
            // if the main city was lost, too.
            loser.Role.OccupyProtectTime = now + LostCities.ProtectionSeconds;
            if (!LostCities.Has(loser))
                loser.Role.OccupyMainCity = "";
            News.Tell(server, loser, "City_Sacked", player.Name, city.X, city.Y);
            return prize with { Fate = "UIBattleReport_CitySacked" };
        }
        loser.Role.OccupyMainCity = player.Name;
        loser.Role.LostResInfo = string.Join(',', prize.Spoils);
        Cities.TellAlliances(server, player, loser, city);
        LostCities.RemoveCity(server, loser, LostCityReasonType.LOST_REASON_BE_OCCUPY);
        // Players who are online read of it in the window where they choose a new place.
        if (!server.Sessions.ContainsKey(loser))
            News.Tell(server, loser, "City_Lost", player.Name, city.X, city.Y);
        return prize with { Fate = CityMoves };
    }

    /// <summary>
    /// Returns the city's defenders: armies that were sent there, then armies that live there if their lord lets them
    /// defend it, then the game's guards.
    /// </summary>
    IEnumerable<Opponent> Defenders(MapCity city)
    {
        const int housedBonus = 10;
        var freeBeds = BuildingEffects.MaxAlliedGuards(city);
        foreach (var (owner, defender) in Garrison(server, player, city.Place))
        {
            var hasBed = owner != city.Owner && freeBeds > 0;
            if (hasBed)
                freeBeds--;
            yield return CreateDefender(owner, defender, hasBed ? housedBonus : 0, city);
        }
        if (city.Owner is { } lord && !lord.Role.DisableAutoDefend)
            foreach (var defender in lord.Own<Army>())
                if (
                    defender.CityUID == city.State!.CityUid
                    && Armies.IsFree(defender)
                    && !Armies.IsHurt(defender, server.Clock.Now)
                )
                    yield return CreateDefender(lord, defender);
        if (Cities.GuardsOf(city, server.Clock.Now) is not { } guards)
            yield break;
        var holder = Cities.HolderOf(server.World, city);
        for (var i = 0; i < guards.Count; i++)
        {
            var guard = Opponent.Guard(guards.Army, null, () => Cities.BeatGuard(server.World, city, server.Clock.Now));
            // If an alliance holds the city, the guards fight in its name. Its leader gets the report, through which
            // all members can see it.
            yield return guard with
            {
                Reader = holder,
                Side = guard.Side with { Alliance = city.Alliance?.Name ?? "" },
            };
        }
    }

    // ---------- forts

    /// <summary>
    /// Attacks a building of an alliance. It can't be captured: once its walls are broken, it is gone. Without
    /// defenders, the leader of its alliance gets the report.
    /// </summary>
    Outcome AttackFort(Fort fort)
    {
        var prize = BattlePrize.Fort(fort);
        var builders = Forts.AllianceOf(server.World, fort);
        var leader = builders is null ? null : server.World.PlayerBy(builders.Leader);
        var defenders = Garrisons
            .At(server.World, Forts.PlaceOf(fort))
            .Concat(
                Forts
                    .ArmiesOf(server.World, fort)
                    .Where(defender => Armies.IsFree(defender.Army) && !Armies.IsHurt(defender.Army, server.Clock.Now))
            );
        var outcome = new Encounter(server, player, army, prize, leader).Fight(
            [.. defenders.Select(defender => CreateDefender(defender.Owner, defender.Army))],
            () => DamageFort(fort, builders, prize)
        );
        if (outcome != Outcome.Won)
            LogFortAttack(fort, builders, wallDamage: 0, isRepelled: outcome == Outcome.Lost);
        return outcome;
    }

    /// <summary>Damages the walls of a fort after its last defender was beaten. Without walls, it is gone.</summary>
    BattlePrize DamageFort(Fort fort, Alliance? builders, BattlePrize prize)
    {
        var now = server.Clock.Now;
        var strength = Wars.ApplyStratagems(
            server.World,
            Alliances.Of(player),
            builders,
            Armies.WallDamageOf(player, army),
            now
        );
        var damage = Forts.DamageWalls(fort, strength, now);
        Deeds.AddWallDamage(player, damage);
        LogFortAttack(fort, builders, damage, isRepelled: false);
        var hasFallen = Forts.WallHealth(fort, now) == 0;
        if (hasFallen)
            server.Rules.Feature<FortFeature>().Fall(fort, player);
        return prize with { Walls = damage, Taken = ResultFor(hasFallen) };
    }

    /// <summary>Adds an attack to the fort's own log, and to those of both sides' alliances.</summary>
    void LogFortAttack(Fort fort, Alliance? builders, int wallDamage, bool isRepelled)
    {
        LogForAlliances(
            builders,
            AllianceLogEvent.FortAttacks,
            AllianceLogEvent.FortAttacked,
            fort.Name,
            Forts.PlaceOf(fort),
            isRepelled
        );
        Forts.AddToLog(
            fort,
            server.Clock.Now,
            Fort_Log_TYPE.FORT_LOG_TYPE_ATTACK,
            player.Name,
            player.Role.GuildName,
            wallDamage
        );
    }

    /// <param name="bonus">Bonus to the army's defence, in percent.</param>
    /// <param name="guardedCity">The city that the army was sent to defend. If it isn't the lord's own army, the lord
    /// is told of its victory, because only its owner gets the report.</param>
    Opponent CreateDefender(Player owner, Army defender, int bonus = 0, MapCity? guardedCity = null)
    {
        var defenceBonus = WarEffects.DefenceBonus(owner, defender, server.Clock.Now) + bonus;
        return new(
            BattleSide.Of(owner, defender),
            Battles.ArmyOf(owner, defender, isDefender: true, bonus: defenceBonus),
            owner,
            battle =>
            {
                Armies.ApplyLosses(
                    owner,
                    defender,
                    battle,
                    server.Clock.Now + BuildingEffects.WoundedSeconds(owner),
                    defended: true
                );
                Deeds.RewardBeatenSoldiers(
                    owner,
                    defender,
                    army.TotalCount - battle.LivingAttackers,
                    BattleSide.Of(player, army).LeaderLevel,
                    player
                );
                if (battle.Won || defender.TotalCount == 0)
                    sendHome(owner, defender);
                if (battle.Lost && guardedCity?.Owner is { } host && host != owner)
                    News.Tell(server, host, "March_HelperWon", owner.Name, player.Name, guardedCity.X, guardedCity.Y);
            },
            defender.Uid
        );
    }
}
