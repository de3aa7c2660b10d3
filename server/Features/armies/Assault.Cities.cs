using Common;
using Server.World;

namespace Server.Features;

// Attacks on cities and forts. After the last defender, the army damages the walls.
partial class Assault
{
    const string CityHasToMove = "UIBattleReport_CityMoves";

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
            Cities.HolderOrLeaderOf(server.World, city),
            trapPercent: BuildingEffects.TrappedPercent(city)
        );
        var outcome = encounter.Fight([.. GetOpponents(city)], () => DamageCity(city, prize));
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
        var lord = Cities.HolderOrLeaderOf(server.World, city);
        var strength = Wars.ApplyStratagems(
            server.World,
            Alliances.Of(player),
            lord is null ? null : Alliances.Of(lord),
            Armies.WallDamageOf(player, army),
            now
        );
        var damage = Cities.DamageWalls(server.World, city, strength, now);
        Deeds.AddWallDamage(player, damage, lord);
        // Read the city again: if this was its first damage, its state has only just been stored.
        city = Cities.At(server, city.X, city.Y)!;
        prize = prize with { WallDamage = damage };
        return Cities.WallHealth(city, now) == 0 ? ConquerCity(city, now, prize) : prize;
    }

    /// <summary>Adds an attack on a city to the logs of both sides' alliances.</summary>
    /// <param name="isRepelled">Whether the attack has failed.</param>
    void LogCityAttack(MapCity city, bool isRepelled)
    {
        if (FamousCities.IsForAlliances(city.Kind))
        {
            LogForAlliances(
                city.Alliance,
                AllianceLogEvent.CityAttacks,
                AllianceLogEvent.CityAttacked,
                FamousCities.NameOf(server, city),
                city.Place,
                isRepelled
            );
            return;
        }
        if (city.Owner is not { } lord)
            return;
        if (!isRepelled)
            Cities.TellAlliances(
                server,
                player,
                lord,
                city,
                AllianceLogEvent.MemberAttacks,
                AllianceLogEvent.MemberAttacked
            );
        else if (!Alliances.AreAllies(player, lord))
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
            return prize with { AttackResult = AttackResult.BATTLE_REPORT_WALLS_FELL, Fate = CityHasToMove };
        }
        if (Targets.IsForVictor(player, city))
        {
            // An army that is away for a battle can't take a city, so repair the walls for the next attacker.
            if (Away.IsAway(player))
                city.State!.Damage = 0;
            else
                Cities.Take(server, player, city);
            return prize with { AttackResult = ResultFor(isTaken: !Away.IsAway(player)) };
        }
        prize = prize with
        {
            AttackResult = AttackResult.BATTLE_REPORT_WALLS_FELL,
            Spoils = Spoils.Take(player, city.Owner!),
        };
        if (Cities.IsFurtherCity(city))
        {
            ProtectSackedCity(city, now);
            return prize with { Fate = "UIBattleReport_CitySacked" };
        }
        RemoveMainCity(city, prize.Spoils);
        return prize with { Fate = CityHasToMove };
    }

    /// <summary>Repairs the walls of a city that stays with its lord, and protects it for a while.</summary>
    void ProtectSackedCity(MapCity city, long now)
    {
        var loser = city.Owner!;
        city.State!.Damage = 0;
        Cities.Protect(loser, city.State, now);
        // If the player has also lost their main city, keep the name of its conqueror.
        if (!LostCities.Has(loser))
            loser.Role.OccupyMainCity = "";
        News.Tell(server, loser, "City_Sacked", player.Name, city.X, city.Y);
    }

    /// <summary>Takes a main city off the map until its lord chooses a new place for it.</summary>
    void RemoveMainCity(MapCity city, IEnumerable<long> spoils)
    {
        var loser = city.Owner!;
        loser.Role.OccupyMainCity = player.Name;
        loser.Role.LostResInfo = string.Join(',', spoils);
        Cities.TellAlliances(server, player, loser, city);
        LostCities.RemoveCity(server, loser, LostCityReasonType.LOST_REASON_BE_OCCUPY);
        // Players who are online learn of the loss in the window where they choose a new place.
        if (!server.Sessions.ContainsKey(loser))
            News.Tell(server, loser, "City_Lost", player.Name, city.X, city.Y);
    }

    /// <summary>
    /// Returns the city's defenders: armies that were sent there, then armies that live there, then the game's guards.
    /// </summary>
    IEnumerable<Opponent> GetOpponents(MapCity city)
    {
        var freePlaces = BuildingEffects.MaxHousedGuests(city);
        foreach (var (owner, defender) in Defenders.SentTo(server, player, city.Place))
        {
            var isHoused = owner != city.Owner && freePlaces > 0;
            if (isHoused)
                freePlaces--;
            yield return CreateDefender(owner, defender, isHoused ? BuildingEffects.HousedGuestBonus : 0, city);
        }
        foreach (var (owner, defender) in Defenders.LivingAt(server, city.Place))
            yield return CreateDefender(owner, defender);
        if (Cities.GuardsOf(city, server.Clock.Now) is not { } guards)
            yield break;
        var holder = Cities.HolderOrLeaderOf(server.World, city);
        for (var i = 0; i < guards.Count; i++)
        {
            var guard = Opponent.Guard(guards.Army, onBeaten: () =>
                Cities.BeatGuard(server.World, city, server.Clock.Now)
            );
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
        var defenders = Defenders.Against(server, player, Forts.PlaceOf(fort));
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
        return prize with { WallDamage = damage, AttackResult = ResultFor(hasFallen) };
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
}
