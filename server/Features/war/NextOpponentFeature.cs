using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The choice of an army's next opponent. Players can make it between two fights for the same place, and the next fight
/// then starts immediately.
/// </summary>
sealed class NextOpponentFeature(LocalServer server) : IFeature
{
    /// <summary>The largest number of opponents that a player can choose from.</summary>
    const int MaxOpponents = 5;

    /// <summary>An army that takes part in the fights for a place.</summary>
    /// <param name="Stay">The army's row in the list of armies on the map. Null for an army that lives at the
    /// place.</param>
    readonly record struct Fighter(Player Owner, Army Army, StandingArmy? Stay);

    public void Register(Router router)
    {
        router.On<string>(BattleQueueOrders.CS_SUB_MSG_RANDOM_TARGET, SendOpponents);
        router.On<ChallengeArmy>(BattleQueueOrders.CS_SUB_MSG_CHALLENGE, OnChallenge);
    }

    void SendOpponents(Session session, string army)
    {
        var opponents = OpponentsOf(session.Me, army).ToArray();
        Random.Shared.Shuffle(opponents);
        session.Reply(
            BattleQueueAnswers.SC_SUB_MSG_RANDOM_TARGET,
            new OpponentList
            {
                Opponents =
                [
                    .. opponents
                        .Take(MaxOpponents)
                        .Select(static opponent => new ListedOpponent
                        {
                            Army = opponent.Army.Uid,
                            Player = opponent.Owner.Name,
                        }),
                ],
            }
        );
    }

    void OnChallenge(Session session, ChallengeArmy order)
    {
        var (ownArmy, otherArmy) = (order.OwnArmy, order.EnemyArmy);
        var opponent = OpponentsOf(session.Me, ownArmy).FirstOrDefault(other => other.Army.Uid == otherArmy);
        var ownStay = StayOf(session.Me, ownArmy);
        // The next fight is stored with the attacking army, whichever side has chosen the opponent.
        var isAttacker = ownStay is not null && ownStay.Purpose.IsAttack();
        var attack = isAttacker ? ownStay : opponent.Stay;
        if (opponent.Army is null || attack is null)
        {
            session.Refuse("UIWar_FoeGone");
            return;
        }
        attack.Foe = isAttacker ? otherArmy : ownArmy;
        // This ends the wait after the last fight, so that MarchFeature.FinishStay begins the next one.
        attack.EndTime = server.Clock.Now;
    }

    static StandingArmy? StayOf(Player player, string uid) =>
        Armies.Of(player, uid) is { } army ? StandingArmies.Of(player, army) : null;

    IEnumerable<Fighter> OpponentsOf(Player player, string army)
    {
        if (StayOf(player, army) is not { } stay)
            return [];
        var place = StandingArmies.PlaceOf(stay);
        var otherSide = stay.Purpose.IsAttack()
            ? Defenders
                .Against(server, player, place)
                .Select(static other => new Fighter(
                    other.Owner,
                    other.Army,
                    StandingArmies.Of(other.Owner, other.Army)
                ))
            : AttackersOf(place);
        // Allies can be opponents, too, on the island or if a city was released to the alliance. Only the player's own
        // armies can't.
        return otherSide.Where(other => other.Owner != player);
    }

    IEnumerable<Fighter> AttackersOf((int X, int Y) place) =>
        from player in server.World.Players
        from stay in player.Role.StandingArmies
        where StandingArmies.PlaceOf(stay) == place && stay.Purpose.IsAttack()
        let army = Armies.Of(player, stay.ArmyUid)
        where army is not null
        select new Fighter(player, army, stay);
}
