using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Training of heroes in the camp of their soldiers. In later eras, masters can also raise a hero to the standard of
/// the era in a single training.
/// </summary>
sealed class TrainingFeature : IFeature
{
    public void Register(Router router)
    {
        router.OnHero<TrainHero>(HeroOrders.CS_SUB_MSG_HERO_TRAIN, OnTrain);
        router.On<string>(HeroTrainingOrders.CS_CHALLENGE_MSG_HERO_TRAIN, static (session, card) =>
        {
            if (Heroes.FindHeroOf(session.Me, card) is not { } hero)
                return;
            if (GameTables.Get<MasterTrainingConfig>().Find("Era", Eras.Now(session.World)) is { } standard)
                TrainWithMaster(session, hero, standard);
            else
                session.Refuse("STrain_Closed");
        });
        router.EveryDay(player => player.Role.HeroTrainCount = 0);
    }

    /// <summary>
    /// Trains a hero once, or several times. The further trainings must be free of silver, and one order covers no more
    /// than <see cref="HeroTraining.FreePerDay"/>.
    /// </summary>
    static void OnTrain(Session session, Hero hero, TrainHero order)
    {
        if (FindTraining(session.Me, hero) is not { } training)
        {
            session.Refuse(
                "TrainGeneral_NoCamp",
                GameTables.Get<InnerCityBuildConfig>().Find("BuildType", CampOf(hero))!.BuildName
            );
            return;
        }
        if (GrowthFeature.IsFull(hero))
        {
            session.Refuse(GrowthFeature.NoMoreUse);
            return;
        }
        if (!TrainOnce(session, hero, training))
            return;
        var maxTrainings = order.Mode == HeroTraining.SingleTraining ? 1 : HeroTraining.FreePerDay;
        for (var trainings = 1; trainings < maxTrainings; trainings++)
        {
            if (GrowthFeature.IsFull(hero) || !CanTrainForFree(session, hero, training))
                break;
            TrainOnce(session, hero, training);
        }
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_MSG_HERO_TRAIN);
    }

    /// <summary>Trains a hero, or tells the player why that isn't possible.</summary>
    static bool TrainOnce(Session session, Hero hero, CampTrainingConfig training)
    {
        if (!CanTrainToday(session, hero))
        {
            session.Refuse("TrainGeneral_Enough");
            return false;
        }
        if (!Costs.Pay(session, [.. ResourcesFor(training), (Currencies.Silver, SilverFor(session, hero))]))
            return false;
        if (IsLimited(session, hero))
            session.Role.HeroTrainCount += 1;
        Heroes.GainExperience(session.Me, hero, training.GetExpNew);
        return true;
    }

    static bool CanTrainForFree(Session session, Hero hero, CampTrainingConfig training) =>
        SilverFor(session, hero) == 0
        && CanTrainToday(session, hero)
        && ResourcesFor(training).All(part => Costs.Held(session.Me, part.Id) >= part.Count);

    static bool CanTrainToday(Session session, Hero hero) =>
        HeroTraining.CanTrainToday(hero.Level, Eras.LevelLimit(session.World), session.Role.HeroTrainCount);

    /// <summary>
    /// Returns whether the daily limit applies. Heroes who are far below the highest level of the era can train as
    /// often as the player wants.
    /// </summary>
    static bool IsLimited(Session session, Hero hero) =>
        !HeroTraining.IsFarBehind(hero.Level, Eras.LevelLimit(session.World));

    /// <summary>
    /// Returns the silver for the next training. The first ones of a day are free, and so are all those of heroes
    /// who are far below the highest level of the era.
    /// </summary>
    static long SilverFor(Session session, Hero hero)
    {
        if (!IsLimited(session, hero))
            return 0;
        var next = session.Role.HeroTrainCount + 1;
        return GameTables.Get<TrainingPriceConfig>().Find("Times", next)?.CostSilver ?? 0;
    }

    static IEnumerable<(string Id, long Count)> ResourcesFor(CampTrainingConfig training) =>
        training.CostRes.Select(static part => (Currencies.IdOf((ResType)int.Parse(part.Name)), part.Value));

    /// <summary>Returns the type of building where the hero's soldiers are trained.</summary>
    static int CampOf(Hero hero) => Recruits.CampOf(hero.SoldierType);

    /// <summary>
    /// Returns the costs and experience of a training, which depend on the level of the camp, or null without a camp.
    /// </summary>
    static CampTrainingConfig? FindTraining(Player player, Hero hero)
    {
        var camp = (BuildType)CampOf(hero);
        var campLevels = player
            .City(player.Role.MainCityUID)
            ?.Buildings.Where(building => building.BuildingType == camp)
            .Select(static building => building.Level);
        return GameTables.Get<CampTrainingConfig>().Find("CampLevel", campLevels?.DefaultIfEmpty().Max() ?? 0);
    }

    /// <param name="standard">The row with the level and other values to which heroes can be raised in this
    /// era.</param>
    static void TrainWithMaster(Session session, Hero hero, MasterTrainingConfig standard)
    {
        if (SoldierRules.AreWeak(Soldiers.LevelOf(hero.SoldierLvType).Color))
            session.Refuse("STrain_Weak");
        else if (Masters.HaveTaughtAll(hero, standard))
            session.Refuse("STrain_Done");
        else if (Costs.Pay(session, (standard.ConsumeItem, 1)))
            Masters.Teach(session.Me, hero, standard);
    }
}
