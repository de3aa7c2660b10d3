using Common;
using Server.World;

namespace Server.Features;

/// <summary>The armies of others that stand on tiles in the part of the map on a player's screen.</summary>
sealed class TileArmiesFeature(LocalServer server) : IFeature
{
    /// <summary>The largest distance from the centre of a player's view to its edge, in tiles.</summary>
    const int MaxSight = 64;

    readonly record struct View(int X, int Y, int Across, int Down)
    {
        /// <summary>
        /// Returns whether the view includes a tile. The distance is a long, because a client may send a position so
        /// far away that an int would overflow.
        /// </summary>
        public bool Contains(int x, int y) => Math.Abs((long)x - X) <= Across && Math.Abs((long)y - Y) <= Down;

        public bool Overlaps(int left, int top, int right, int bottom) =>
            left <= X + Across && right >= X - Across && top <= Y + Down && bottom >= Y - Down;
    }

    readonly record struct ArmyOnMap(Player Player, StandingArmy Place, int X, int Y);

    readonly Dictionary<Player, View> views = [];

    /// <summary>All armies that stand on a tile, updated every second.</summary>
    List<ArmyOnMap> standingArmies = [];

    public void Register(Router router)
    {
        router.On<MapScreen>(MapOrders.CS_SUB_MSG_QUERY_ARMIES_ON_MAP, OnLook);
        server.Events.Listen(GameEvent.Left, (player, _, _) => views.Remove(player));
        router.EverySecond(_ =>
        {
            standingArmies = FindStandingArmies();
            foreach (var player in server.Sessions.Keys)
                ShowArmies(player);
        });
    }

    /// <summary>Returns whether a part of the map is on the player's screen.</summary>
    public bool Sees(Player viewer, int left, int top, int right, int bottom) =>
        views.TryGetValue(viewer, out var view) && view.Overlaps(left, top, right, bottom);

    void OnLook(Session session, MapScreen screen)
    {
        views[session.Me] = new(
            screen.X,
            screen.Y,
            Across: HalfInTiles(screen.Width),
            Down: HalfInTiles(screen.Height)
        );
        ShowArmies(session.Me);

        static int HalfInTiles(int pixels) => Math.Clamp(pixels / MapScreen.PixelsOfTile / 2, 1, MaxSight);
    }

    List<ArmyOnMap> FindStandingArmies()
    {
        var armies = new List<ArmyOnMap>();
        foreach (var player in server.World.Players)
        foreach (var place in player.Role.StandingArmies)
            armies.Add(new(player, place, place.X, place.Y));
        return armies;
    }

    /// <summary>Updates the player's list of other armies that stand on the part of the map on their screen.</summary>
    void ShowArmies(Player viewer)
    {
        if (!views.TryGetValue(viewer, out var view))
            return;
        var shownArmies = viewer.Role.OtherStandingArmies;
        var newArmies = FindVisibleArmies(viewer, view);
        foreach (var shownArmy in shownArmies.ToList())
            if (newArmies.TryGetValue(shownArmy.ArmyUid, out var army) && shownArmy.TileText == TileText(army.Place))
            {
                UpdateShownArmy(shownArmy, army.Player, army.Place);
                newArmies.Remove(shownArmy.ArmyUid);
            }
            else
                shownArmies.Remove(shownArmy);
        foreach (var army in newArmies.Values)
            shownArmies.Add(DescribeArmy(army.Player, army.Place));
    }

    /// <summary>Returns the armies of others that a player can see on tiles, by their uids.</summary>
    Dictionary<string, ArmyOnMap> FindVisibleArmies(Player viewer, View view)
    {
        var visibleArmies = new Dictionary<string, ArmyOnMap>();
        foreach (var army in standingArmies)
            if (
                view.Contains(army.X, army.Y)
                && army.Player != viewer
                // Players can see armies in the ruins of the current era even if there is fog.
                && (Fog.IsExplored(server, viewer, army.X, army.Y) || Ruins.Contains(server, army.X, army.Y))
            )
                visibleArmies.TryAdd(army.Place.ArmyUid, army);
        return visibleArmies;
    }

    /// <summary>Returns an army as other players see it.</summary>
    /// <param name="place">The army as its owner sees it.</param>
    static StandingArmy DescribeArmy(Player owner, StandingArmy place)
    {
        var army = Armies.Of(owner, place.ArmyUid);
        var shownArmy = new StandingArmy
        {
            ArmyUid = place.ArmyUid,
            MainHeroConfigId = army?.Config ?? "",
            SoldierTypesText = army is null ? "" : Armies.TypesOf(owner, army),
            TileText = TileText(place),
            OwnerUid = owner.Uid,
        };
        UpdateShownArmy(shownArmy, owner, place);
        return shownArmy;
    }

    /// <summary>Updates what may change while an army stands on its tile.</summary>
    /// <param name="shownArmy">The army as other players see it.</param>
    /// <param name="place">The army as its owner sees it.</param>
    static void UpdateShownArmy(StandingArmy shownArmy, Player owner, StandingArmy place)
    {
        // While the army is being attacked, the end of its work isn't sent, because it won't finish by then.
        var waitsForNextFight = place.Highlight;
        var isAttacked = place.StateOnTheTile == ArmyStateOnGrid.GRID_STATUS_BATTLE && !waitsForNextFight;
        Looks.Show(owner, shownArmy);
        shownArmy.StateOnTheTile = place.StateOnTheTile;
        shownArmy.OwnerName = owner.Name;
        shownArmy.AllianceName = owner.Role.GuildName;
        shownArmy.EndTime = isAttacked ? 0 : place.EndTime;
    }

    static string TileText(StandingArmy place) => $"{place.X},{place.Y}";
}
