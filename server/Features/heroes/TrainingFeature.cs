using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Training of heroes in the camp of their soldiers. In later eras, masters can also raise them to the standard of the
/// era at once.
/// </summary>
sealed class TrainingFeature : IFeature
{
    public void Register(Router router)
    {
        GrowthFeature.On(router, HeroOrders.CS_SUB_MSG_HERO_TRAIN, OnTrain);
        router.On(HeroTrainingOrders.CS_CHALLENGE_MSG_HERO_TRAIN, (session, args) =>
        {
            if (Heroes.FindHeroOf(session.Me, args.Text()) is not { } hero)
                return;
            if (GameTables.Get("HeroTrain").Find("Era", Eras.Now(session.World)) is { } height)
                TrainWithMaster(session, hero, height);
            else
                session.Refuse("STrain_Closed");
        });
        router.EveryDay(player => player.Thing["HeroTrainCount"] = 0);
    }

    /// <summary>
    /// Trains a hero once, or several times as long as it is free and the resources last. One request covers no more
    /// lessons than are free in a day. Heroes who are far below the level limit can train as often as the player asks.
    /// </summary>
    static void OnTrain(Session session, Thing hero, Args args)
    {
        var allFree = args.Int() != TrainingRules.Once;
        if (Lesson(session.Me, hero) is not { } lesson)
        {
            session.Refuse(
                "TrainGeneral_NoCamp",
                GameTables.Get("InnerCityBuild").Find("BuildType", CampOf(hero))!["BuildName"]
            );
            return;
        }
        if (GrowthFeature.IsFull(hero))
        {
            session.Refuse("UIHeroLevelUp015");
            return;
        }
        var cost = lesson
            .Pairs("CostRes")
            .Select(static part => (Purse.ResourceIds[int.Parse(part.Name) - 1], part.Value))
            .ToList();
        var trained = 0;
        do
        {
            var count = session.Role.Int("HeroTrainCount");
            var isLimited = !TrainingRules.IsFarBehind(hero.Int("Level"), Eras.LevelLimit(session.World));
            var silver = isLimited
                ? GameTables.Get("HeroTrainingConfig").Find("Times", count + 1)?.Long("CostSilver") ?? 0
                : 0;
            if (trained > 0 && (silver > 0 || cost.Exists(part => Costs.Held(session.Me, part.Item1) < part.Value)))
                break;
            if (isLimited && count >= TrainingRules.Most)
            {
                if (trained == 0)
                    session.Refuse("TrainGeneral_Enough");
                break;
            }
            if (!Costs.Pay(session, [.. cost, ("Silver", silver)]))
                break;
            if (isLimited)
                session.Role["HeroTrainCount"] = count + 1;
            Heroes.Gain(session.Me, hero, lesson.Int("GetExpNew"));
            trained++;
        } while (allFree && trained < TrainingRules.Free && !GrowthFeature.IsFull(hero));
        if (trained > 0)
            GrowthFeature.Answer(session, hero, HeroAnswers.SC_SUB_MSG_HERO_TRAIN);
    }

    /// <summary>Returns the type of building where the hero's soldiers are trained.</summary>
    static int CampOf(Thing hero) => Recruits.CampOf(hero.Int("SoldierType"), inBranchCity: false);

    /// <summary>
    /// Returns the costs and experience of a lesson, which depend on the level of the camp, or null without a camp.
    /// </summary>
    static PlainRow? Lesson(Player player, Thing hero)
    {
        var camp = CampOf(hero);
        var levels = player
            .City(player.Thing.Text("MainCityUID"))
            ?.Table("BuildingIndexRec")
            .Rows.Where(row => row.Int("building type") == camp)
            .Select(static row => row.Int("level"));
        return GameTables.Get("HeroTraining").Find("CampLevel", levels?.DefaultIfEmpty().Max() ?? 0);
    }

    static void TrainWithMaster(Session session, Thing hero, PlainRow height)
    {
        if (SoldierRules.AreWeak(Soldiers.LevelOf(hero.Int("SoldierLvType")).Int("Color")))
            session.Refuse("STrain_Weak");
        else if (Heroes.IsAtHeight(hero, height))
            session.Refuse("STrain_Done");
        else if (Costs.Pay(session, (height["ConsumeItem"], 1)))
            Heroes.Raise(session.Me, hero, height);
    }
}
