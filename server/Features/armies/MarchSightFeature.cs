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

    readonly record struct Seen(Player Player, Row March, MarchWay Way);

    public void Register(Router router) =>
        router.EverySecond(_ =>
        {
            if (server.Sessions.Count == 0)
                return;
            List<Seen> marches =
            [
                .. from player in server.World.Players
                from march in player.Thing.Table(RecordNameDefine.RECORDNAME_MARCH).Rows
                where !march.Is("purpose", MarchType.PURPOSE_TYPE_RETURN)
                select new Seen(player, march, MarchWay.Of(march)),
            ];
            var threatened = marches.Select(static march => march.March.Text("against")).ToHashSet();
            // Armies that wait for another fight after a draw are still a threat.
            threatened.UnionWith(
                from player in server.World.Players
                from stay in player.Thing.Table(RecordNameDefine.RECORDNAME_ARMY_POS).Rows
                where March.IsAttack(stay)
                select MarchFeature.GetThreatenedPlayer(server, March.PurposeOf(stay), Garrisons.PlaceOf(stay))
            );
            foreach (var viewer in server.Sessions.Keys)
                Show(viewer, marches, threatened.Contains(viewer.Uid));
        });

    void Show(Player viewer, List<Seen> marches, bool isThreatened)
    {
        // The client shows an alarm around the whole screen while somebody is attacking the player's land.
        viewer.Thing["AlertFlag"] = isThreatened ? 1 : 0;
        var shown = viewer.Thing.Table(RecordNameDefine.RECORDNAME_OTHER_MARCH);
        if (marches.Count == 0 && shown.Rows.Count == 0)
            return;
        var tiles = server.Rules.Feature<TileFeature>();
        var seen = new Dictionary<string, Seen>();
        foreach (var march in marches)
        {
            if (march.Player == viewer)
                continue;
            var way = march.Way;
            if (
                isThreatened && march.March.Text("against") == viewer.Uid
                || tiles.Sees(viewer, way.Left, way.Top, way.Right, way.Bottom)
            )
                seen[march.March.Text("army uid")] = march;
        }
        foreach (var row in shown.Rows.ToList())
        {
            if (
                seen.Remove(row.Text("army uid"), out var still)
                && row.Text("target tile text") == still.March.Text("target tile text")
            )
                foreach (var (column, value) in Now(still.Player, still.March))
                    row[column] = value;
            else
                shown.Remove(row);
        }
        foreach (var (player, march, _) in seen.Values)
            shown.Add(Now(player, march));

        // The owner may join an alliance or change the army's look during the march, so all values are sent again.
        (string Column, object Value)[] Now(Player player, Row march) =>
            [
                .. shared.Select(column => (column, march[column])),
                ("relation", RelationOf(player, march, viewer)),
                ("owner name", player.Name),
                ("alliance name", player.Thing.Text("GuildName")),
                ("sub-state", march.Int("sub-state")),
            ];
    }

    static int RelationOf(Player player, Row march, Player viewer)
    {
        if (march.Text("against") == viewer.Uid)
            return MarchSides.Enemy;
        if (Alliances.Of(viewer) is not { } own || Alliances.Of(player) is not { } other)
            return MarchSides.Stranger;
        return own == other ? MarchSides.Ally
            : Alliances.RelationBetween(own, other) == eGuideRelation.GUILD_RELATION_ENEMY ? MarchSides.Enemy
            : MarchSides.Stranger;
    }
}
