using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>
/// The end of armies' stays at places on the map. After each change of land, owners, alliances or truces, armies go
/// home from where they can't stay any more, so that features which make such changes don't have to deal with the
/// armies. Defenders return to their work when an attacker is gone.
/// </summary>
sealed class StayFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The result of <see cref="ComputeSignature"/> when all armies that had to leave had last done so. While it stays
    /// the same, no army has to leave.
    /// </summary>
    int lastSignature;

    public void Register(Router router) => router.EverySecond(_ => CheckArmies());

    void CheckArmies()
    {
        var signature = ComputeSignature();
        var hasChanged = signature != lastSignature;
        ResumeInterruptedDuties();
        if (!hasChanged)
            return;
        // Armies in a fight can't be sent home yet, so check again in the next second.
        var haveAllLeft = true;
        foreach (var player in server.World.Players)
        {
            haveAllLeft &= EndStays(player);
            LeaveForts(player);
            foreach (var march in player.Role.Marches)
                MarchSightFeature.UpdateThreat(server, march, MarchRoute.Of(march).Target);
        }
        if (haveAllLeft)
            lastSignature = signature;
    }

    /// <summary>Lets defenders return to their work when the army that attacked them is gone.</summary>
    void ResumeInterruptedDuties()
    {
        // Find the attacked places only if there is a fight, because this runs every second.
        HashSet<(int X, int Y)>? attackedPlaces = null;
        foreach (var player in server.World.Players)
        foreach (var stay in player.Role.StandingArmies)
            if (Armies.Of(player, stay.ArmyUid) is { } army && Armies.IsFighting(army))
            {
                attackedPlaces ??= GetAttackedPlaces();
                if (!attackedPlaces.Contains(StandingArmies.PlaceOf(stay)))
                    StandingArmies.ResumeDuty(army, stay);
            }
    }

    /// <summary>Sends home the player's armies from tiles where they can't stay any more.</summary>
    /// <returns>False if some of them can't leave yet, because they are in a fight.</returns>
    bool EndStays(Player player)
    {
        var haveAllLeft = true;
        var finishedPlaces = new HashSet<(int X, int Y)>();
        foreach (var stay in player.Role.StandingArmies.ToList())
        {
            if (Armies.Of(player, stay.ArmyUid) is not { } army || MayStay(player, stay))
                continue;
            if (Armies.IsFighting(army))
            {
                haveAllLeft = false;
                continue;
            }
            var place = StandingArmies.PlaceOf(stay);
            var hasFinishedWork = HasNothingLeftToDo(player, stay);
            server.Rules.Feature<MarchFeature>().SendHome(player, army);
            // Several armies may have worked at the same place, but one message is enough.
            if (!hasFinishedWork)
                TellSentHome(player, place);
            else if (finishedPlaces.Add(place))
                News.Tell(server, player, "March_WorkDone", place.X, place.Y);
        }
        return haveAllLeft;
    }

    /// <summary>Returns whether an army may stay on the tile where it stands.</summary>
    bool MayStay(Player player, StandingArmy stay)
    {
        var purpose = stay.Purpose;
        var (x, y) = StandingArmies.PlaceOf(stay);
        // Harbours are open to all.
        if (purpose.IsVoyage())
            return true;
        // The army is already there, so limits on further armies or on visits per day don't matter.
        if (purpose == PURPOSE_TYPE_STUDY_SINGULARTIY)
            return server.Rules.Feature<SingularityFeature>().At(x, y) is not null;
        if (purpose.IsExplorerMarch())
            return Cities.HolderOrLeaderOf(server, (x, y)) is null;
        return Targets.RefusalOfStanding(server, player, purpose, x, y) is null;
    }

    /// <summary>
    /// Returns whether an army that can't stay has finished its work, because there is nothing left to study or to
    /// build.
    /// </summary>
    bool HasNothingLeftToDo(Player player, StandingArmy stay) =>
        stay.Purpose == PURPOSE_TYPE_STUDY_SINGULARTIY
        || stay.Purpose == PURPOSE_TYPE_BUILD_FORT
            && Targets.Refusal(server, player, PURPOSE_TYPE_BUILD_FORT, stay.X, stay.Y) == MarchRefusals.NothingToBuild;

    /// <summary>Moves the player's armies out of forts where they can't live any more.</summary>
    void LeaveForts(Player player)
    {
        foreach (var army in player.Own<Army>().ToList())
        {
            if (MayLive(player, army))
                continue;
            (int X, int Y) fort = (army.ReturnX, army.ReturnZ);
            server.Rules.Feature<FortFeature>().SendAway(player, army);
            if (Armies.IsLed(army))
                TellSentHome(player, fort);
        }
    }

    /// <summary>
    /// Returns whether an army may go on living where it does. In a fort, it needs a leader, and the fort must still
    /// stand and belong to the player's alliance.
    /// </summary>
    static bool MayLive(Player player, Army army) =>
        !Forts.LivesInFort(army)
        || Armies.IsLed(army) && Forts.FortOf(player, army) is { } fort && Forts.IsOurs(player, fort);

    /// <summary>
    /// Tells the player that an army had to go home, for example because the place was given up or its holder has left
    /// the alliance.
    /// </summary>
    void TellSentHome(Player player, (int X, int Y) place) =>
        News.Tell(server, player, "March_SentHome", place.X, place.Y);

    HashSet<(int X, int Y)> GetAttackedPlaces() =>
        [
            .. from player in server.World.Players
            from march in player.Role.Marches
            where march.SubState == SubMarchState.PURPOSE_SUB_TYPE_FIGHTING && march.Purpose.IsAttack()
            select MarchRoute.Of(march).Target,
        ];

    /// <summary>Returns a hash that changes with land, owners, alliances, truces, forts and singularities.</summary>
    int ComputeSignature()
    {
        var all = new HashCode();
        foreach (var player in server.World.Players)
        {
            var role = player.Role;
            all.Add(role.GuildName);
            all.Add((role.Fields.Version, role.Cities.Version, role.ExtraCities.Version, role.Estates.Version));
            foreach (var army in player.Own<Army>())
                if (Forts.LivesInFort(army))
                    all.Add(Armies.IsLed(army));
        }
        foreach (var alliance in server.World.All<Alliance>())
            all.Add(
                (
                    alliance.Uid,
                    FamousCities.VersionOf(alliance),
                    AllianceLand.VersionOf(alliance),
                    alliance.Relations.Version
                )
            );
        foreach (var fort in server.World.All<Fort>())
            all.Add((fort.Uid, fort.WorkEnds));
        foreach (var (x, y) in server.Rules.Feature<SingularityFeature>().Found.Select(SingularityFeature.PlaceOf))
            all.Add((x, y));
        return all.ToHashCode();
    }
}
