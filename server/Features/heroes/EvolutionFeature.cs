using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The evolution of a hero with all stars into another one, who looks different and is stronger, but starts again
/// without stars and with a new skill.
/// </summary>
sealed class EvolutionFeature : IFeature
{
    /// <summary>The tables for a hero's first and second evolution.</summary>
    static readonly string[] tables = ["HeroEvolution", "HeroEvolution2"];

    /// <summary>Returns how often a hero has evolved.</summary>
    public static int TimesOf(Hero hero) =>
        Array.FindLastIndex(tables, table => GameTables.Get(table).Find("NewHeroID", hero.Config) is not null) + 1;

    public void Register(Router router)
    {
        router.On(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, static (session, args) =>
            OnEvolve(session, tables[0], args.Text())
        );
        router.On(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION2, static (session, args) =>
            OnEvolve(session, tables[1], args.Text())
        );
    }

    /// <param name="card">The id of the hero's card.</param>
    static void OnEvolve(Session session, string table, string card)
    {
        // FindHeroOf finds an evolved hero by the old card, too. Such a hero can't evolve from that card again.
        if (
            GameTables.Get(table).Find("HeroID", card) is not { } row
            || Heroes.FindHeroOf(session.Me, card) is not { } hero
            || hero.Config != card
        )
            return;
        if (hero.Stage < hero.Color || Heroes.SkillOf(hero).Level < EvolutionRules.SkillLevel)
        {
            session.Refuse("HeroEvo_NotReady");
            return;
        }
        var money = (Purse.MoneyIds[row.Int("MoneyType") - 1], row.Long("MoneyNum"));
        if (!Costs.Pay(session, [(row["ConsumeCardID"], 1), money, .. PriceOfTraining(hero)]))
            return;
        Heroes.Evolve(session.Me, hero, row["NewHeroID"]);
        session.Server.Events.Tell(session.Me, GameEvent.Awakened, row["NewHeroID"]);
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_HERO_EVOLUTION,
            new EvolvedHero
            {
                Card = row["NewHeroID"],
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
            .TrainingCost(
                hero.SoldierTypes.Select(static row => row.LevelType),
                hero.Color,
                static type => Soldiers.Find(type)?.ConsumeMoney,
                static (kind, color) =>
                    HeroValues.Price(kind, color) is var (id, amount)
                        ? (Array.IndexOf(Purse.MoneyIds, id), amount)
                        : null
            )
            .Select(static part => (Purse.MoneyIds[part.Key], part.Value));
}
