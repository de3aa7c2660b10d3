using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The end of stays. Armies go home from places where they can't stay any more, and defenders return to their work when
/// an attacker is gone.
/// </summary>
sealed class StayFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The result of <see cref="ComputeSignature"/> at the last check. While it stays the same, no army has to leave.
    /// </summary>
    int lastSignature;

    public void Register(Router router) =>
        router.EverySecond(_ =>
        {
            var now = ComputeSignature();
            var changed = now != lastSignature;
            // Armies in a fight can't be sent home yet, so check again in the next second.
            var busy = false;
            HashSet<(int X, int Y)>? attacked = null;
            var worked = new HashSet<(Player, (int X, int Y))>();
            foreach (var player in server.World.Players)
            {
                foreach (var stay in player.Role.StandingArmies.ToList())
                {
                    if (Armies.Of(player, stay.ArmyUid) is not { } army)
                        continue;
                    if (
                        army.MoveStatus == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT
                        && !(attacked ??= GetAttackedPlaces()).Contains(Garrisons.PlaceOf(stay))
                    )
                        Garrisons.ResumeDuty(army, stay);
                    if (!changed || Stays.MayStand(server, player, stay))
                        continue;
                    if (army.MoveStatus == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT)
                        busy = true;
                    else
                    {
                        var place = Garrisons.PlaceOf(stay);
                        var done = Stays.HasDone(server, player, stay);
                        server.Rules.Feature<MarchFeature>().SendHome(player, army);
                        // Several armies may have worked at the same place, but one message is enough.
                        if (!done)
                            TellSentHome(player, place);
                        else if (worked.Add((player, place)))
                            News.Tell(server, player, "March_WorkDone", place.X, place.Y);
                    }
                }
                if (!changed)
                    continue;
                foreach (var army in player.Own<Army>().ToList())
                {
                    if (Stays.MayLive(player, army))
                        continue;
                    (int X, int Y) fort = (army.ReturnX, army.ReturnZ);
                    server.Rules.Feature<FortFeature>().SendAway(player, army);
                    if (Armies.IsLed(army))
                        TellSentHome(player, fort);
                }
                foreach (var march in player.Role.Marches)
                    march.Against = MarchFeature.GetThreatenedPlayer(
                        server,
                        march.Purpose,
                        MarchFeature.TargetOf(march)
                    );
            }
            if (!busy)
                lastSignature = now;
        });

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
            where march.SubState == SubMarchState.PURPOSE_SUB_TYPE_FIGHTING && march.IsAttack()
            select MarchFeature.TargetOf(march),
        ];

    /// <summary>Returns a hash that changes with land, owners, alliances, truces, forts and singularities.</summary>
    int ComputeSignature()
    {
        var all = new HashCode();
        foreach (var player in server.World.Players)
        {
            all.Add(player.Role.GuildName);
            foreach (
                var land in (ReadOnlySpan<string>)
                    [
                        RecordNameDefine.RECORDNAME_PLAYER_GRID,
                        RecordNameDefine.RECORDNAME_CITY,
                        Cities.Outposts,
                        Estates.Built,
                    ]
            )
                all.Add(player.Role.Table(land).Version);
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
