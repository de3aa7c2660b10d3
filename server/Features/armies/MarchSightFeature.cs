using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The marches of others that a player sees: those that cross the part of the map on their screen, and attacks on their
/// land. Marches home are never shown.
/// </summary>
sealed class MarchSightFeature(LocalServer server) : IFeature
{
    /// <summary>Columns that other players see with the same values as the army's owner.</summary>
    static readonly string[] shared =
    [
        "army uid",
        "start tile text",
        "target tile text",
        "purpose",
        "owner uid",
        "soldier types text",
        "boat style",
        "boat level",
        "march style",
        "march style level",
        "portrait",
        "frame",
        "speed",
    ];

    readonly record struct Seen(Player Player, March March, MarchRoute Way);

    public void Register(Router router) =>
        router.EverySecond(_ =>
        {
            if (server.Sessions.Count == 0)
                return;
            List<Seen> marches =
            [
                .. from player in server.World.Players
                from march in player.Role.Marches
                where march.Purpose != MarchType.PURPOSE_TYPE_RETURN
                select new Seen(player, march, MarchRoute.Of(march)),
            ];
            var threatened = marches.Select(static march => march.March.Against).ToHashSet();
            // Armies that wait for another fight after a draw are still a threat.
            threatened.UnionWith(
                from player in server.World.Players
                from stay in player.Role.StandingArmies
                where stay.IsAttack()
                select MarchFeature.GetThreatenedPlayer(server, stay.Purpose, Garrisons.PlaceOf(stay))
            );
            foreach (var viewer in server.Sessions.Keys)
                Show(viewer, marches, threatened.Contains(viewer.Uid));
        });

    void Show(Player viewer, List<Seen> marches, bool isThreatened)
    {
        // The client shows an alarm around the whole screen while somebody is attacking the player's land.
        viewer.Role.AlertFlag = isThreatened ? 1 : 0;
        var shown = viewer.Role.OtherMarches;
        if (marches.Count == 0 && shown.Count == 0)
            return;
        var tiles = server.Rules.Feature<TileFeature>();
        var seen = new Dictionary<string, Seen>();
        foreach (var march in marches)
        {
            if (march.Player == viewer)
                continue;
            var way = march.Way;
            if (
                isThreatened && march.March.Against == viewer.Uid
                || tiles.Sees(viewer, way.Left, way.Top, way.Right, way.Bottom)
            )
                seen[march.March.ArmyUid] = march;
        }
        foreach (var row in shown.ToList())
        {
            if (seen.Remove(row.ArmyUid, out var still) && row.TargetTileText == still.March.TargetTileText)
                foreach (var (column, value) in Now(still.Player, still.March))
                    row[column] = value;
            else
                shown.Remove(row);
        }
        foreach (var (player, march, _) in seen.Values)
            shown.Add(Now(player, march));

        // The owner may join an alliance or change the army's look during the march, so all values are sent again.
        (string Column, object Value)[] Now(Player player, March march) =>
            [
                .. shared.Select(column => (column, march[column])),
                ("relation", RelationOf(player, march, viewer)),
                ("owner name", player.Name),
                ("alliance name", player.Role.GuildName),
                ("sub-state", (int)march.SubState),
            ];
    }

    static int RelationOf(Player player, March march, Player viewer)
    {
        if (march.Against == viewer.Uid)
            return MarchSides.Enemy;
        if (Alliances.Of(viewer) is not { } own || Alliances.Of(player) is not { } other)
            return MarchSides.Stranger;
        return own == other ? MarchSides.Ally
            : Alliances.RelationBetween(own, other) == eGuideRelation.GUILD_RELATION_ENEMY ? MarchSides.Enemy
            : MarchSides.Stranger;
    }
}
