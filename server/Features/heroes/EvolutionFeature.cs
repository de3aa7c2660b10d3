using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The evolution of a hero with all stars into another one, who looks different and is stronger, but starts again
/// without stars and with a new skill.
/// </summary>
sealed class EvolutionFeature : IFeature
{
    public void Register(Router router)
    {
        router.On<string>(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, static (session, card) =>
            OnEvolve(session, card, GameTables.Get<HeroEvolutionConfig>().Find("HeroID", card))
        );
        router.On<string>(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION2, static (session, card) =>
            OnEvolve(session, card, GameTables.Get<HeroEvolution2Config>().Find("HeroID", card))
        );
    }

    /// <param name="card">The id of the hero's card.</param>
    /// <param name="evolution">Null if heroes of this card can't evolve.</param>
    static void OnEvolve(Session session, string card, EvolutionRow? evolution)
    {
        if (evolution is null || session.Me.Own<Hero>().FirstOrDefault(hero => hero.Config == card) is not { } hero)
            return;
        if (!EvolutionRules.IsReady(hero.Stage, hero.Color, Heroes.SkillOf(hero).Level))
        {
            session.Refuse("HeroEvo_NotReady");
            return;
        }
        var money = (Currencies.IdOf(evolution.MoneyType), evolution.MoneyNum);
        if (!Costs.Pay(session, [(evolution.ConsumeCardID, 1), money, .. PriceOfTraining(hero)]))
            return;
        Heroes.Evolve(session.Me, hero, evolution.NewHeroID);
        session.Server.Events.Tell(session.Me, GameEvent.Awakened, evolution.NewHeroID);
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_HERO_EVOLUTION,
            new EvolvedHero
            {
                Card = evolution.NewHeroID,
                Level = hero.Level,
                Soldiers = hero.SoldierLvType,
            }
        );
    }

    /// <summary>
    /// Returns the price for the hero's soldiers, whose training costs more for the stronger new form.
    /// </summary>
    static IEnumerable<(string Id, long Count)> PriceOfTraining(Hero hero) =>
        EvolutionRules
            .TrainingCost<string>(
                hero.SoldierTypes.Select(static soldiers => soldiers.LevelType),
                hero.Color,
                static type => Soldiers.Find(type)?.ConsumeMoney,
                static (kind, color) => Costs.OfImprovement(kind, color)
            )
            .Select(static part => (part.Key, part.Value));
}
