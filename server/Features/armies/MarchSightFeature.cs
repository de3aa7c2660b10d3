using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The marches of others that a player sees: those near the part of the map on their screen, and attacks on their
/// cities and land. For the leader of an alliance, these include attacks on places that the alliance itself holds.
/// Marches home are never shown. This feature also raises the alarm about such attacks, and sends the routes.
/// </summary>
sealed class MarchSightFeature(LocalServer server) : IFeature
{
    readonly record struct VisibleMarch(Player Owner, March March, MarchRoute Route);

    public void Register(Router router)
    {
        router.On<AskRoute>(MarchOrders.AskRoute, SendRoute);
        router.EverySecond(_ =>
        {
            if (server.Sessions.Count == 0)
                return;
            List<VisibleMarch> marches =
            [
                .. from player in server.World.Players
                from march in player.Role.Marches
                where march.Purpose != MarchType.PURPOSE_TYPE_RETURN
                select new VisibleMarch(player, march, MarchRoute.Of(march)),
            ];
            var threatenedPlayers = FindThreatenedPlayers(marches);
            foreach (var viewer in server.Sessions.Keys)
            {
                // The client shows an alarm around the whole screen as long as this is true.
                viewer.Role.AlertFlag = threatenedPlayers.Contains(viewer.Uid);
                Show(viewer, marches);
            }
        });
    }

    // ---------- alarm

    /// <summary>Returns the uids of the players whose cities or land are attacked, and perhaps an empty text.</summary>
    HashSet<string> FindThreatenedPlayers(List<VisibleMarch> marches)
    {
        var threatenedPlayers = marches.Select(static march => march.March.Against).ToHashSet();
        // Armies that wait for another fight after a draw are still a threat.
        threatenedPlayers.UnionWith(
            from player in server.World.Players
            from stay in player.Role.StandingArmies
            where stay.Purpose.IsAttack()
            select GetThreatenedPlayer(server, stay.Purpose, StandingArmies.PlaceOf(stay))
        );
        return threatenedPlayers;
    }

    /// <summary>
    /// Updates which player a march threatens: when it begins, and whenever the holder of its target may have changed.
    /// </summary>
    public static void UpdateThreat(LocalServer server, March march, (int X, int Y) target) =>
        march.Against = GetThreatenedPlayer(server, march.Purpose, target);

    /// <summary>
    /// Returns the uid of the player whose city or land a march threatens, or an empty text. For a city or field of an
    /// alliance, it is the alliance's leader.
    /// </summary>
    static string GetThreatenedPlayer(LocalServer server, MarchType purpose, (int X, int Y) target) =>
        purpose.IsAttack() ? Cities.HolderOrLeaderOf(server, target)?.Uid ?? "" : "";

    // ---------- marches of others

    /// <summary>
    /// Updates the player's list of other players' marches. Unlike for standing armies, it doesn't matter whether the
    /// land is explored.
    /// </summary>
    void Show(Player viewer, List<VisibleMarch> marches)
    {
        var shownMarches = viewer.Role.OtherMarches;
        if (marches.Count == 0 && shownMarches.Count == 0)
            return;
        var views = server.Rules.Feature<TileArmiesFeature>();
        var newMarches = new Dictionary<string, VisibleMarch>();
        foreach (var march in marches)
        {
            if (march.Owner == viewer)
                continue;
            var route = march.Route;
            if (
                march.March.Against == viewer.Uid
                || views.Sees(viewer, route.Left, route.Top, route.Right, route.Bottom)
            )
                newMarches[march.March.ArmyUid] = march;
        }
        foreach (var shown in shownMarches.ToList())
        {
            // The owner may join an alliance or change the army's look during the march, so update all values.
            if (newMarches.Remove(shown.ArmyUid, out var march) && shown.TargetTileText == march.March.TargetTileText)
                Copy(march, shown, viewer);
            else
                shownMarches.Remove(shown);
        }
        foreach (var march in newMarches.Values)
        {
            var shown = new March();
            Copy(march, shown, viewer);
            shownMarches.Add(shown);
        }
    }

    /// <summary>Copies what another player sees of a march into a row of that player.</summary>
    static void Copy(VisibleMarch visible, March shown, Player viewer)
    {
        var (owner, march, _) = visible;
        shown.ArmyUid = march.ArmyUid;
        shown.StartTileText = march.StartTileText;
        shown.TargetTileText = march.TargetTileText;
        shown.Purpose = march.Purpose;
        shown.OwnerUid = march.OwnerUid;
        shown.SoldierTypesText = march.SoldierTypesText;
        shown.BoatStyle = march.BoatStyle;
        shown.BoatLevel = march.BoatLevel;
        shown.MarchStyle = march.MarchStyle;
        shown.MarchStyleLevel = march.MarchStyleLevel;
        shown.Portrait = march.Portrait;
        shown.Frame = march.Frame;
        shown.Speed = march.Speed;
        shown.Relation = RelationOf(owner, march, viewer);
        shown.OwnerName = owner.Name;
        shown.AllianceName = owner.Role.GuildName;
        shown.SubState = march.SubState;
    }

    static MarchSides RelationOf(Player owner, March march, Player viewer)
    {
        if (march.Against == viewer.Uid)
            return MarchSides.Enemy;
        if (Alliances.Of(viewer) is not { } own || Alliances.Of(owner) is not { } other)
            return MarchSides.Stranger;
        if (own == other)
            return MarchSides.Ally;
        return Alliances.RelationBetween(own, other) == eGuideRelation.GUILD_RELATION_ENEMY
            ? MarchSides.Enemy
            : MarchSides.Stranger;
    }

    /// <summary>Sends the route of a march, if it is the player's own or visible to them.</summary>
    void SendRoute(Session session, AskRoute question)
    {
        var (army, owner) = (question.Army, question.Player);
        var isVisible = owner == session.Me.Uid || session.Role.OtherMarches.Exists(march => march.ArmyUid == army);
        var marches = server.World.PlayerBy(owner)?.Role.Marches;
        if (!isVisible || marches?.Find(march => march.ArmyUid == army) is not { } march)
            return;
        var stops = MarchRoute.Of(march).Stops;
        session.Reply(
            MarchAnswers.Route,
            new ArmyRoute
            {
                Army = army,
                Stops =
                [
                    .. stops.Select(static stop => new RouteStop
                    {
                        X = stop.X,
                        Y = stop.Y,
                        Arrival = stop.Time,
                    }),
                ],
            }
        );
    }
}
