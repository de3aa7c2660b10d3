using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Between two fights for a place, players can choose the next opponent of their army, and fight at once.
/// </summary>
sealed class ChallengeFeature(LocalServer server) : IFeature
{
    const int MostFoes = 5;

    /// <summary>An army at a place. Those that live there have no <see cref="Stay"/>.</summary>
    readonly record struct Standing(Player Owner, Thing Army, Row? Stay);

    public void Register(Router router)
    {
        router.On(BattleQueueOrders.CS_SUB_MSG_RANDOM_TARGET, (session, args) =>
        {
            var foes = FoesOf(session.Me, args.Text()).ToArray();
            Random.Shared.Shuffle(foes);
            session.Reply(
                BattleQueueAnswers.SC_SUB_MSG_RANDOM_TARGET,
                [
                    Math.Min(foes.Length, MostFoes),
                    .. foes.Take(MostFoes)
                        .SelectMany(static foe => new object[] { foe.Army.Uid, new WideText(foe.Owner.Name) }),
                ]
            );
        });
        router.On(BattleQueueOrders.CS_SUB_MSG_CHALLENGE, (session, args) =>
        {
            var own = args.Text();
            var other = args.Text();
            var foe = FoesOf(session.Me, own).FirstOrDefault(foe => foe.Army.Uid == other);
            // The fight always starts with the attacker's army, whichever side has asked for it.
            var (attack, target) =
                StayOf(session.Me, own) is { } stay && March.IsAttack(stay.Int("purpose"))
                    ? (stay, other)
                    : (foe.Stay, own);
            if (foe.Army is null || attack is null)
                session.Refuse("UIWar_FoeGone");
            else
                (attack["foe"], attack["end time"]) = (target, server.Clock.Now);
        });
    }

    static Row? StayOf(Player player, string army) =>
        Armies.Of(player, army) is { } own ? Garrisons.Of(player, own) : null;

    IEnumerable<Standing> FoesOf(Player player, string army)
    {
        if (StayOf(player, army) is not { } stay)
            return [];
        var place = Garrisons.PlaceOf(stay);
        var all = March.IsAttack(stay.Int("purpose")) ? DefendersOf(place) : AttackersOf(place);
        // Allies can be opponents, too, on the island or if a city was left to the alliance. Only the player's own
        // armies can't.
        return all.Where(other => other.Owner != player);
    }

    /// <summary>Returns the armies that were sent to defend a place, and those that live there.</summary>
    IEnumerable<Standing> DefendersOf((int X, int Y) place)
    {
        foreach (var (owner, army) in Garrisons.At(server.World, place))
            yield return new(owner, army, Garrisons.Of(owner, army));
        if (Forts.At(server.World, place.X, place.Y) is { } fort)
            foreach (var (owner, army) in Forts.ArmiesOf(server.World, fort).Where(other => IsReady(other.Army)))
                yield return new(owner, army, null);
        if (
            Cities.At(server, place.X, place.Y) is not { Owner: { } lord } city
            || lord.Thing.Int("DisableAutoDefend") != 0
        )
            yield break;
        foreach (var army in lord.Own(Schema.ArmyOwner))
            if (army.Text("CityUID") == city.State!.Text("city uid") && IsReady(army))
                yield return new(lord, army, null);

        bool IsReady(Thing army) => Armies.IsFree(army) && !Armies.IsHurt(army, server.Clock.Now);
    }

    IEnumerable<Standing> AttackersOf((int X, int Y) place) =>
        from player in server.World.Players
        from stay in player.Thing.Table("army_pos_rec").Rows
        where Garrisons.PlaceOf(stay) == place && March.IsAttack(stay.Int("purpose"))
        let army = Armies.Of(player, stay.Text("army uid"))
        where army is not null
        select new Standing(player, army, stay);
}
