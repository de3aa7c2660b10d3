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
    public static int TimesOf(Thing hero) =>
        Array.FindLastIndex(tables, table => GameTables.Get(table).Find("NewHeroID", hero.Text("Config")) is not null)
        + 1;

    public void Register(Router router)
    {
        router.On(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, (session, args) =>
            OnEvolve(session, tables[0], args.Text())
        );
        router.On(HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION2, (session, args) =>
            OnEvolve(session, tables[1], args.Text())
        );
    }

    static void OnEvolve(Session session, string table, string id)
    {
        if (
            GameTables.Get(table).Find("HeroID", id) is not { } row
            || Heroes.FindHeroOf(session.Me, id) is not { } hero
            || hero.Text("Config") != id
        )
            return;
        if (hero.Int("Stage") < hero.Int("Color") || Heroes.SkillOf(hero).Level < EvolutionRules.SkillLevel)
            session.Refuse("HeroEvo_NotReady");
        else if (
            Costs.Pay(
                session,
                [
                    (row["ConsumeCardID"], 1),
                    (Purse.MoneyIds[row.Int("MoneyType") - 1], row.Long("MoneyNum")),
                    .. TrainingOf(hero),
                ]
            )
        )
        {
            Heroes.Evolve(session.Me, hero, row["NewHeroID"]);
            session.Server.Events.Tell(session.Me, GameEvent.Awakened, row["NewHeroID"]);
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_HERO_EVOLUTION,
                new EvolvedHero
                {
                    Card = row["NewHeroID"],
                    Level = hero.Int("Level"),
                    Soldiers = hero.Int("SoldierLvType"),
                }
            );
        }
    }

    static IEnumerable<(string Id, long Count)> TrainingOf(Thing hero) =>
        EvolutionRules
            .Training(
                hero.Table("soldier_type_rec").Rows.Select(static row => row.Int("level type")),
                hero.Int("Color"),
                static type => Soldiers.Find(type)?.Int("ConsumeMoney"),
                static (kind, color) =>
                    HeroValues.Price(kind, color) is var (id, amount)
                        ? (Array.IndexOf(Purse.MoneyIds, id), amount)
                        : null
            )
            .Select(static part => (Purse.MoneyIds[part.Key], part.Value));
}
