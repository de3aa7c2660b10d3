using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>
/// Armies that march without further orders, either to defend a place whenever it's attacked or to repeat a fight.
/// </summary>
sealed class StandingOrderFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<string>(MapOrders.CS_SUB_MSG_CANCEL_AUTO_MARCH, (session, uid) =>
        {
            if (Armies.Of(session.Me, uid) is not { } army || OrderOf(session.Me, army) is not { } order)
                return;
            // The army may be out for something else by now, such as a voyage, which must not be cancelled.
            if (IsOutFor(session.Me, army, order))
                server.Rules.Feature<MarchFeature>().CallHome(session.Me, army);
            order.Table.Remove(order);
        });
        router.AtStart(CorrectPlaces);
        router.EverySecond(_ =>
        {
            foreach (var player in server.World.Players)
                if (player.Role.StandingOrders.Count > 0)
                    foreach (var order in player.Role.StandingOrders.ToList())
                        CarryOut(player, order);
        });
    }

    /// <summary>
    /// Corrects worlds from older versions, in which an order can name the edge of a city or fort. No march ends there,
    /// so the army would never notice an attack.
    /// </summary>
    void CorrectPlaces()
    {
        foreach (var player in server.World.Players)
        foreach (var order in player.Role.StandingOrders)
            order.RoadText = TextOf(server.Rules.Feature<MarchFeature>().MiddleOf(PlaceOf(order)));
    }

    static StandingOrder? OrderOf(Player player, Army army) =>
        player.Role.StandingOrders.Find(order => order.ArmyUid == army.Uid);

    static MarchType PurposeOf(StandingOrder order) => StandingOrderKind.Of(order.State)!.March;

    /// <summary>Returns whether the army is out for this order, and not for another one.</summary>
    static bool IsOutFor(Player player, Army army, StandingOrder order) =>
        player.Role.Marches.Find(march => march.ArmyUid == army.Uid) is { } march
            ? march.Purpose == PurposeOf(order) && march.TargetTileText == order.RoadText
            : StandingArmies.Of(player, army) is { } stay
                && stay.Purpose == PurposeOf(order)
                && StandingArmies.PlaceOf(stay) == PlaceOf(order);

    static (int X, int Y) PlaceOf(StandingOrder order)
    {
        var parts = order.RoadText.Split(',');
        return (int.Parse(parts[0]), int.Parse(parts[1]));
    }

    static string TextOf((int X, int Y) place) => $"{place.X},{place.Y}";

    static bool HasPrivilege(Player player, long now) => player.Role.AutoDefendEndDate > now;

    /// <summary>
    /// Gives an army a standing order. An army that is to fight sets out immediately. One that is to defend a place
    /// waits until the place is attacked.
    /// </summary>
    /// <param name="place">Where the marches end, which is the middle of a city or fort.</param>
    /// <returns>The reason why the army can't follow the order, as a text key, or null if it can.</returns>
    public string? Begin(Player player, Army army, StandingOrderKind kind, (int X, int Y) place)
    {
        if (!HasPrivilege(player, server.Clock.Now))
            return StandingOrderKind.NoPrivilege;
        if (Armies.Obstacle(army) is { } obstacle)
            return obstacle;
        var refusal =
            kind.State == AutoArmyState.AS_DEFEND
                ? Targets.Refusal(server, player, kind.March, place.X, place.Y)
                : server.Rules.Feature<MarchFeature>().SendOut(player, army, new(kind.March, place));
        if (refusal is not null)
            return refusal;
        if (OrderOf(player, army) is { } oldOrder)
            oldOrder.Table.Remove(oldOrder);
        player.Role.StandingOrders.Add(
            new()
            {
                ArmyUid = army.Uid,
                RoadText = TextOf(place),
                BeginTime = server.Clock.Now,
                State = kind.State,
                Sought = Targets.WorthOf(server, place),
            }
        );
        return null;
    }

    void CarryOut(Player player, StandingOrder order)
    {
        if (Armies.Of(player, order.ArmyUid) is not { } army || !Armies.IsLed(army))
            order.Table.Remove(order);
        else if (!HasPrivilege(player, server.Clock.Now))
            End(player, order, StandingOrderKind.NoPrivilege);
        else if (order.State == AutoArmyState.AS_DEFEND)
            Defend(player, army, order);
        else if (Armies.IsIdle(army))
            RepeatFight(player, army, order);
    }

    /// <summary>Sends an army to its place when that is attacked, and home when the attackers are gone.</summary>
    void Defend(Player player, Army army, StandingOrder order)
    {
        var marches = server.Rules.Feature<MarchFeature>();
        var place = PlaceOf(order);
        if (Targets.Refusal(server, player, PURPOSE_TYPE_Defend, place.X, place.Y) is MarchRefusals.Foreign)
        {
            End(player, order, MarchRefusals.Foreign);
            return;
        }
        var isAttacked = IsAttacked(player, place);
        // Ignore a refusal, for example if the army is too tired: it tries again later.
        if (isAttacked && Armies.IsFree(army))
            marches.SendOut(player, army, new(PURPOSE_TYPE_Defend, place));
        else if (
            !isAttacked
            && army.MoveStatus == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND
            && StandingArmies.Of(player, army) is { } stay
            && StandingArmies.PlaceOf(stay) == place
        )
            marches.SendHome(player, army);
    }

    /// <summary>Sends an army that is back at home to its next fight.</summary>
    void RepeatFight(Player player, Army army, StandingOrder order)
    {
        var place = PlaceOf(order);
        var purpose = PurposeOf(order);
        // End the order if what the army was sent for is gone, such as a treasure or another player's city. The army
        // must not attack what is left there.
        if (order.Sought > Targets.WorthOf(server, place))
        {
            End(player, order, MarchRefusals.Gone);
            return;
        }
        // Another player may hold the place by now. An attack would end the player's own protection, which only the
        // player may decide, so wait.
        var wouldEndProtection =
            Targets.IsAttackOnHolder(server, purpose, place)
            && Cities.IsProtected(player, server.Clock.Now)
            && Targets.Refusal(server, player, PURPOSE_TYPE_FIGHT, place.X, place.Y) is null;
        if (wouldEndProtection)
            return;
        var refusal = server.Rules.Feature<MarchFeature>().SendOut(player, army, new(purpose, place));
        // Robbers who are on their guard can be attacked again in a few hours, so keep the order.
        if (refusal is not null && refusal != MarchRefusals.OnGuard)
            End(player, order, refusal);
    }

    /// <summary>Removes a standing order, and tells the player the reason.</summary>
    /// <param name="reason">A text key.</param>
    void End(Player player, StandingOrder order, string reason)
    {
        var place = PlaceOf(order);
        order.Table.Remove(order);
        News.Tell(server, player, "March_NoMore", place.X, place.Y, News.Text(reason));
    }

    /// <summary>
    /// Returns whether an enemy army is marching to attack a place, or waits there to fight again after a draw. The
    /// place may belong to an ally or the alliance, so attacks on other players count, too.
    /// </summary>
    bool IsAttacked(Player player, (int X, int Y) place)
    {
        foreach (
            var stay in server.World.Tiles.Rows<StandingArmy>(RecordNameDefine.RECORDNAME_ARMY_POS, place.X, place.Y)
        )
            if (stay.Purpose.IsAttack() && !Alliances.AreAllies(player, server.World.PlayerOf(stay)))
                return true;
        var tileText = TextOf(place);
        foreach (var other in server.World.Players)
        foreach (var march in other.Role.Marches)
            if (march.Purpose.IsAttack() && march.TargetTileText == tileText && !Alliances.AreAllies(player, other))
                return true;
        return false;
    }
}
