using Common;
using Server.World;

namespace Server.Features;

/// <summary>An army's fight at its target, and what it wins there.</summary>
/// <param name="sendHome">Sends a beaten defender's army home.</param>
sealed class Assault(LocalServer server, Player player, Army army, Action<Player, Army> sendHome)
{
    public Outcome Fight((int X, int Y) place) =>
        server.Rules.Feature<TreasureFeature>().At(place.X, place.Y) is { } treasure ? FightForTreasure(treasure)
        : server.Rules.Feature<WildFeature>().At(place.X, place.Y) is { } wild ? FightForWildBuilding(wild)
        : Forts.At(server.World, place.X, place.Y) is { } fort ? AttackFort(fort)
        : Cities.At(server, place.X, place.Y) is { } city ? AttackCity(city)
        : AttackField(place);

    Outcome FightForTreasure(Treasure treasure)
    {
        var prize = TreasureFeature.PrizeOf(treasure);
        Func<int>? lessons = TreasureFeature.IsGreat(treasure)
            ? null
            : () => TreasureFeature.UseDoubleExperience(player);
        return new Encounter(server, player, army, prize, lessons: lessons).Fight(
            TreasureFeature.GuardOf(treasure) is { } guard ? [Opponent.Guard(guard, null)] : [],
            () =>
            {
                var (found, lesson) = server.Rules.Feature<TreasureFeature>().Open(player, army, treasure);
                return prize with { Found = found, Lesson = lesson };
            }
        );
    }

    Outcome FightForWildBuilding(WildPlace place)
    {
        var feature = server.Rules.Feature<WildFeature>();
        var prize = BattlePrize.Wild(place);
        feature.PutOnGuard(player, place);
        return new Encounter(server, player, army, prize).Fight(
            feature.GuardOf(place) is { } guard ? [Opponent.Guard(guard, null)] : [],
            () => prize with { Taken = AttackResult.BATTLE_REPORT_IS_OCCUPY, Found = feature.Take(player, place) }
        );
    }

    /// <summary>Fights only the guards of a place, for experience. Nobody loses the place.</summary>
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
            if (Cities.GuardsOf(city, 0) is not var (outlaws, _))
                return Outcome.Won;
            var lesson = BattlePrize.City(city) with { Taken = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY };
            return new Encounter(server, player, army, lesson).Fight([Opponent.Guard(outlaws, null)], () => lesson);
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
        Whereabouts.Tell(server, player, GameEvent.GuardBeaten, place, field["ResType"], field.ResLevel);

    /// <summary>
    /// Fights the first army at home in another player's city, for honour only: nobody loses any soldiers.
    /// </summary>
    /// <returns>False if no army with soldiers is at home.</returns>
    public bool Duel((int X, int Y) place)
    {
        if (Cities.At(server, place.X, place.Y) is not { Owner: { } rival, State: { } home } city)
            return false;
        if (
            rival.Own<Army>().FirstOrDefault(other => other.CityUID == home.CityUid && Armies.IsFree(other))
            is not { } other
        )
            return false;
        var uid = server.World.NextUid('B');
        var now = server.Clock.Now;
        var prize = BattlePrize.City(city) with { Taken = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY };
        var seed = (uint)Random.Shared.Next();
        var attacker = BattleSide.Of(player, army);
        var defender = BattleSide.Of(rival, other);
        var battle = Battles.Fight(
            Battles.ArmyOf(player, army),
            Battles.ArmyOf(rival, other, isDefender: true),
            seed,
            Battles.TerrainAt(server, place.X, place.Y)
        );
        BattleReports.AddReport(player, true, uid, seed, now, prize, attacker, defender, battle);
        // Allies see both reports, so the second one needs an id of its own.
        BattleReports.AddReport(rival, false, server.World.NextUid('B'), seed, now, prize, attacker, defender, battle);
        server.Events.Tell(player, GameEvent.DuelFought);
        return true;
    }

    /// <summary>
    /// Returns the armies at a place that fight against the player's army. On open land, armies of allies don't. In a
    /// city they do, because its lord may have left it to the alliance, and any member can then defend it against the
    /// others.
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
            prize = prize with { Name = Estates.KindOf((int)building.Type)!.Name, Level = building.Level };
        List<Opponent> others =
        [
            .. Garrison(server, player, place).Select(other => CreateDefender(other.Owner, other.Army)),
        ];
        if (Fields.GuardOf(field) is { } guard)
            others.Add(Opponent.Guard(guard, holder, () => TellGuardBeaten(place, field)));
        return new Encounter(server, player, army, prize, holder).Fight(others, () =>
        {
            if (building is not null)
            {
                var broken = Estates.DamageWalls(building, Armies.WallDamageOf(player, army), server.Clock.Now);
                Deeds.AddWallDamage(player, broken);
                // The land can only be taken once its building is destroyed.
                prize = prize with { Walls = broken };
                if (Estates.WallHealth(building, server.Clock.Now) > 0)
                    return prize;
                prize = prize with { Fate = "UIBattleReport_EstateFell" };
            }
            Fields.Take(server, player, place.X, place.Y);
            if (AllianceLand.IsAllianceLand(field))
                server.Events.Tell(
                    player,
                    GameEvent.AllianceLandTaken,
                    field["ResType"],
                    Armies.WallDamageOf(player, army)
                );
            return prize with { Taken = AttackResult.BATTLE_REPORT_IS_OCCUPY };
        });
    }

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
            traps: BuildingEffects.TrappedPercent(city)
        );
        var outcome = encounter.Fight([.. Defenders(city)], () =>
        {
            LogAttack(beaten: false);
            var now = server.Clock.Now;
            var lord = Cities.HolderOf(server.World, city);
            var strength = Wars.ApplyStratagems(
                server.World,
                Alliances.Of(player),
                lord is null ? null : Alliances.Of(lord),
                Armies.WallDamageOf(player, army),
                now
            );
            var broken = Cities.DamageWalls(server.World, city, strength, now);
            Deeds.AddWallDamage(player, broken);
            if (lord is not null)
                Wars.AddWallDamage(player, lord, broken);
            // Read the city again: if this was its first damage, its state has only just been stored.
            city = Cities.At(server, city.X, city.Y)!;
            prize = prize with { Walls = broken };
            return Cities.WallHealth(city, now) == 0 ? ConquerCity(city, now, prize) : prize;
        });
        if (outcome != Outcome.Won)
            LogAttack(beaten: outcome == Outcome.Lost);
        return outcome;

        void LogAttack(bool beaten)
        {
            if (FamousCities.IsForAlliances(city.Kind))
                LogForAlliances(
                    city.Alliance,
                    AllianceNews.CityAttacks,
                    AllianceNews.CityAttacked,
                    FamousCities.NameOf(server, city),
                    city.Place,
                    beaten
                );
            else if (city.Owner is not { } lord)
                return;
            else if (!beaten)
                Cities.TellAlliances(
                    server,
                    player,
                    lord,
                    city,
                    AllianceNews.MemberAttacks,
                    AllianceNews.MemberAttacked
                );
            else if (!Targets.AreAllies(player, lord))
                LogForAlliances(
                    Alliances.Of(lord),
                    AllianceNews.MemberAttacks,
                    AllianceNews.MemberAttacked,
                    lord.Name,
                    city.Place,
                    beaten
                );
        }
    }

    /// <summary>Adds one line about the attack to the logs of both alliances, for members who were offline.</summary>
    void LogForAlliances(
        Alliance? holders,
        AllianceNews attacks,
        AllianceNews attacked,
        string what,
        (int X, int Y) place,
        bool beaten
    )
    {
        if (beaten)
            attacks = attacked = AllianceNews.BeatenOff;
        var own = Alliances.Of(player);
        foreach (var (alliance, news) in new (Alliance?, AllianceNews)[] { (own, attacks), (holders, attacked) })
            if (alliance is not null)
                Alliances.Tell(
                    alliance,
                    server.Clock.Now,
                    news,
                    AliLogEventType.War,
                    player.Name,
                    own?.Name ?? "",
                    "",
                    "",
                    what,
                    $"{place.X}",
                    $"{place.Y}"
                );
    }

    /// <summary>
    /// Attacks a fort. It can't be captured: once its walls are broken, it is gone. Without defenders, the leader of
    /// its alliance gets the report.
    /// </summary>
    Outcome AttackFort(Fort fort)
    {
        var prize = BattlePrize.Fort(fort);
        var now = server.Clock.Now;
        var builders = Forts.AllianceOf(server.World, fort);
        var leader = builders is null ? null : server.World.PlayerBy(builders.Leader);
        var armies = Garrisons
            .At(server.World, Forts.PlaceOf(fort))
            .Concat(
                Forts
                    .ArmiesOf(server.World, fort)
                    .Where(other => Armies.IsFree(other.Army) && !Armies.IsHurt(other.Army, now))
            );
        var outcome = new Encounter(server, player, army, prize, leader).Fight(
            [.. armies.Select(other => CreateDefender(other.Owner, other.Army))],
            () =>
            {
                LogAttack(beaten: false);
                var broken = Forts.DamageWalls(
                    fort,
                    Wars.ApplyStratagems(
                        server.World,
                        Alliances.Of(player),
                        builders,
                        Armies.WallDamageOf(player, army),
                        now
                    ),
                    now
                );
                Deeds.AddWallDamage(player, broken);
                TellFort(broken);
                var fallen = Forts.WallHealth(fort, now) == 0;
                if (fallen)
                    server.Rules.Feature<FortFeature>().Fall(fort, player);
                return prize with { Walls = broken, Taken = ResultFor(fallen) };
            }
        );
        if (outcome != Outcome.Won)
        {
            LogAttack(beaten: outcome == Outcome.Lost);
            TellFort(broken: 0);
        }
        return outcome;

        void TellFort(int broken) =>
            Forts.Tell(fort, now, Fort_Log_TYPE.FORT_LOG_TYPE_ATTACK, player.Name, player.Role.GuildName, broken);
        void LogAttack(bool beaten) =>
            LogForAlliances(
                builders,
                AllianceNews.FortAttacks,
                AllianceNews.FortAttacked,
                fort.Name,
                Forts.PlaceOf(fort),
                beaten
            );
    }

    static AttackResult ResultFor(bool isTaken) =>
        isTaken ? AttackResult.BATTLE_REPORT_IS_OCCUPY : AttackResult.BATTLE_REPORT_NO_OCCUPY;

    const string Moves = "UIBattleReport_CityMoves";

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
            return prize with { Taken = AttackResult.BATTLE_REPORT_WALLS_FELL, Fate = Moves };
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
        return prize with { Fate = Moves };
    }

    /// <summary>
    /// Returns the city's defenders: armies that were sent there, then armies that live there if their lord lets them
    /// defend it, then the game's guards.
    /// </summary>
    IEnumerable<Opponent> Defenders(MapCity city)
    {
        const int housed = 10;
        var beds = BuildingEffects.MaxAlliedGuards(city);
        foreach (var (owner, other) in Garrison(server, player, city.Place))
            yield return CreateDefender(owner, other, owner != city.Owner && beds-- > 0 ? housed : 0, city);
        if (city.Owner is { } lord && !lord.Role.DisableAutoDefend)
            foreach (var other in lord.Own<Army>())
                if (
                    other.CityUID == city.State!.CityUid
                    && Armies.IsFree(other)
                    && !Armies.IsHurt(other, server.Clock.Now)
                )
                    yield return CreateDefender(lord, other);
        if (Cities.GuardsOf(city, server.Clock.Now) is not var (guard, count))
            yield break;
        var keeper = Cities.HolderOf(server.World, city);
        for (var i = 0; i < count; i++)
        {
            var other = Opponent.Guard(guard, null, () => Cities.BeatGuard(server.World, city, server.Clock.Now));
            // If an alliance holds the city, the guards fight in its name. Its leader gets the report, through which
            // all members can see it.
            yield return other with
            {
                Reader = keeper,
                Side = other.Side with { Alliance = city.Alliance?.Name ?? "" },
            };
        }
    }

    /// <param name="better">Bonus to the army's defence, in percent.</param>
    /// <param name="guarded">The city that a guest defends. Its lord is told of a victory, because only the guest gets
    /// the report.</param>
    Opponent CreateDefender(Player owner, Army defender, int better = 0, MapCity? guarded = null)
    {
        var stronger = WarEffects.Defence(owner, defender, server.Clock.Now) + better;
        return new(
            BattleSide.Of(owner, defender),
            Battles.ArmyOf(owner, defender, isDefender: true, more: stronger),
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
                    BattleSide.Of(player, army).Level,
                    player
                );
                if (battle.Won || defender.TotalCount == 0)
                    sendHome(owner, defender);
                if (battle.Lost && guarded?.Owner is { } host && host != owner)
                    News.Tell(server, host, "March_HelperWon", owner.Name, player.Name, guarded.X, guarded.Y);
            },
            defender.Uid
        );
    }
}
