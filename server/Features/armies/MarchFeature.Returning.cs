using Common;
using Server.World;
using static Common.ARMY_DYNAMIC_STATUS;
using static Common.MarchType;

namespace Server.Features;

// How armies return. In the names below, an army that is called, sent or sent back marches home. One that is withdrawn
// or brought home is there immediately. Players can call or withdraw an army, but withdrawn ones lose soldiers. The
// game sends armies home after a fight or other work, and brings them home when their city moves or is lost.
partial class MarchFeature
{
    // ---------- orders of the player

    void OnCallHome(Session session, CallArmyHome order)
    {
        if (Armies.Of(session.Me, order.Army) is not { } army)
            session.Refuse(Armies.NotChosen);
        else if (CallHome(session.Me, army) is { } refusal)
            session.Refuse(refusal);
    }

    void OnWithdraw(Session session, string uid)
    {
        if (Armies.Of(session.Me, uid) is { } army)
            Withdraw(session, army);
    }

    /// <summary>
    /// Withdraws an army if it is stationed somewhere or already returning. If it can't be withdrawn now, tells the
    /// player the reason and returns false.
    /// </summary>
    public bool Withdraw(Session session, Army army)
    {
        var isAtSea = MarchOf(session.Me, army)?.Purpose.IsVoyage() == true;
        var obstacle = GetCallHomeObstacle(session.Me, army)
            ?? ArmyRules.WithdrawalObstacle(Armies.StateOf(army), isAtSea);
        if (obstacle is null)
            return BringHomeWithLosses(session.Me, army);
        session.Refuse(obstacle);
        return false;
    }

    /// <summary>
    /// Brings an army home immediately, even from a march to a target. It loses some of its soldiers for this.
    /// </summary>
    /// <returns>False if the army can't be called home now, or isn't on the map.</returns>
    public bool BringHomeWithLosses(Player player, Army army)
    {
        if (GetCallHomeObstacle(player, army) is not null || !BringHome(player, army))
            return false;
        Armies.LosePercent(player, army, GameTables.Setting(ArmyRules.WithdrawalLossSetting));
        return true;
    }

    /// <summary>Returns the reason why an army can't be called home now, as a text key, or null if it can.</summary>
    public static string? GetCallHomeObstacle(Player player, Army army) =>
        Armies.IsFighting(army) ? ArmyRules.Busy : FleetFeature.RefusalToReturn(player, army);

    /// <summary>
    /// Tells clients which armies can be called home. Contrary to the property's name, 0 means that the army can.
    /// </summary>
    static void UpdateCanWithdraw(Player player)
    {
        foreach (var march in player.Role.Marches)
            Update(march.ArmyUid);
        foreach (var stay in player.Role.StandingArmies)
            Update(stay.ArmyUid);

        void Update(string uid)
        {
            if (Armies.Of(player, uid) is { } army)
                army.CanWithdraw = GetCallHomeObstacle(player, army) is null ? 0 : 1;
        }
    }

    // ---------- returning

    static March? MarchOf(Player player, Army army)
    {
        var uid = army.Uid;
        return player.Role.Marches.Find(march => march.ArmyUid == uid);
    }

    /// <summary>Returns the place of the city or fort in which an army lives.</summary>
    static (int X, int Y) HomeTileOf(Army army) => (army.ReturnX, army.ReturnZ);

    /// <summary>Lets an army march home, whether it is on its way to a place or stationed somewhere.</summary>
    /// <returns>The reason why the army can't be called home, as a text key, or null if it is coming.</returns>
    public string? CallHome(Player player, Army army)
    {
        if (GetCallHomeObstacle(player, army) is { } obstacle)
            return obstacle;
        if (MarchOf(player, army) is not { } march)
            SendHome(player, army);
        else if (march.Purpose != PURPOSE_TYPE_RETURN)
        {
            var routeHome = MarchRoute.Of(march).ReverseFrom(server.Clock.Now);
            march.Table.Remove(march);
            BeginMarch(player, army, new(PURPOSE_TYPE_RETURN, routeHome[^1], Load: march.Load), routeHome);
        }
        return null;
    }

    public void SendHome(Player player, Army army) => SendHome(player, army, hasWon: false);

    /// <summary>
    /// Sends an army home from the tile where it is stationed, even if land on its route has been closed in the
    /// meantime.
    /// </summary>
    void SendHome(Player player, Army army, bool hasWon)
    {
        if (StandingArmies.Remove(player, army) is not { } place)
            return;
        server.Rules.Feature<ArmyWorkFeature>().End(player, army);
        SendHomeFrom(player, army, place, hasWon);
    }

    /// <summary>
    /// Sends an army home from a place. If there is no route home any more, it marches in a straight line.
    /// </summary>
    public void SendHomeFrom(Player player, Army army, (int X, int Y) place, bool hasWon = false)
    {
        var home = HomeTileOf(army);
        var route = server.Roads.FindRoute(player, place, home);
        BeginMarch(
            player,
            army,
            new(PURPOSE_TYPE_RETURN, home, HasWon: hasWon),
            route.Count > 1 && route[^1] == home ? route : [place, home]
        );
    }

    /// <summary>Sends an army back from its target, by the route on which it came.</summary>
    void SendBack(Player player, Army army, March march, string load = "", bool hasWon = false)
    {
        var routeHome = MarchRoute.Of(march).Reverse();
        march.Table.Remove(march);
        BeginMarch(player, army, new(PURPOSE_TYPE_RETURN, routeHome[^1], Load: load, HasWon: hasWon), routeHome);
    }

    /// <summary>
    /// Brings an army home immediately, wherever it is, with everything that it carries. It loses no soldiers.
    /// </summary>
    /// <returns>False if the army wasn't on the map.</returns>
    public bool BringHome(Player player, Army army)
    {
        var march = MarchOf(player, army);
        if (march is null && StandingArmies.Remove(player, army) is null)
            return false;
        server.Rules.Feature<ArmyWorkFeature>().End(player, army);
        if (march is not null)
        {
            Freight.Unload(player, army, march.Load);
            march.Table.Remove(march);
        }
        FleetFeature.ClearVoyage(army);
        army.MoveStatus = ARMY_DYNAMIC_STATUS_NULL;
        army.PredictTime = 0;
        return true;
    }
}
