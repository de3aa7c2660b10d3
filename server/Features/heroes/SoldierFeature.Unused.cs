using Common;
using Server.World;

namespace Server.Features;

// The answer to a request that only comes from client windows which are not in use.
sealed partial class SoldierFeature
{
    static void RegisterUnused(Router router) =>
        router.OnHero(HeroOrders.CS_SUB_MSG_REQUEST_SOLDIER_TYPE, SendSoldiers);

    /// <summary>Sends all types of soldiers that a hero can lead, now or after they are unlocked.</summary>
    static void SendSoldiers(Session session, Hero hero)
    {
        var unlocked = Soldiers.KnownBy(hero).Select(static levelType => StateOf(levelType, SoldierState.Unlocked));
        var locked = Soldiers
            .OfCard(hero)
            .Where(levelType => !Soldiers.KnowsLine(hero, levelType))
            .Select(static levelType => StateOf(levelType, SoldierState.Locked));
        session.Reply(
            HeroAnswers.SC_SUB_MSG_RESPONSE_SOLDIER_TYPE,
            new LeadableSoldiers { Soldiers = [.. unlocked, .. locked] }
        );

        static HeroSoldierState StateOf(int levelType, SoldierState state) =>
            new()
            {
                LevelType = levelType,
                State = state,
                Level = Soldiers.LevelOf(levelType).Level,
            };
    }
}
