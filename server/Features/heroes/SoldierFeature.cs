using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The soldiers of heroes, who can train and promote them, replace them by others, and learn to lead new ones.
/// </summary>
sealed class SoldierFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, OnUnlock);
        router.OnHero(HeroOrders.CS_SUB_MSG_REQUEST_SOLDIER_TYPE, SendSoldiers);
        router.OnHero(HeroOrders.CS_SUB_MSG_SOLDIER_STUDY, OnLearn);
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, OnReplace);
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE_OK, OnDecide);
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER, OnChange);
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_SOLDIER_EVOLUTION, OnPromote);
        router.On(HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP, static (session, args) =>
        {
            if (args.Left == LetHeroTeach.ValueCount)
                OnLetHeroTeach(session, args.Read<LetHeroTeach>());
            else
                OnTrain(session, args.Read<TrainSoldiers>());
        });
        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            foreach (var hero in player.Own<Hero>())
            {
                Soldiers.TeachFirst(player, hero);
                if (hero.SoldiersOffered != 0)
                    server
                        .Sessions.GetValueOrDefault(player)
                        ?.Reply(HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE, OfferTo(hero));
            }
        });
    }

    /// <summary>Sends all types of soldiers that a hero can lead, now or after they are unlocked.</summary>
    static void SendSoldiers(Session session, Hero hero)
    {
        var unlocked = Soldiers.LedBy(hero).Select(static levelType => StateOf(levelType, SoldierState.Unlocked));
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

    static void OnChange(Session session, Hero hero, SoldierOrder order)
    {
        var levelType = order.LevelType;
        if (!Soldiers.Knows(hero, levelType) || Heroes.RefuseIfAway(session, hero))
            return;
        Soldiers.Lead(session.Me, hero, levelType);
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_SOLDIER_CHANGE, levelType);
    }

    // ---------- levels and promotion

    static void OnTrain(Session session, TrainSoldiers order)
    {
        if (
            Heroes.Of(session.Me, order.Hero) is { } hero
            && FindNextLevel(session, hero, order.LevelType) is { } next
            && CheckHeroLevel(session, hero, next.Level)
            && Costs.Pay(session, [.. next.ConsumeItems, PriceOf(next, hero)])
        )
            RaiseLevel(session, hero, order.LevelType);
    }

    static void OnLetHeroTeach(Session session, LetHeroTeach order)
    {
        if (
            Heroes.Of(session.Me, order.Hero) is not { } hero
            || FindNextLevel(session, hero, order.LevelType) is not { } next
            || Heroes.Of(session.Me, order.Teacher) is not { } teacher
            || !CanTeach(session.Me, teacher, hero, order.LevelType)
            || !CheckHeroLevel(session, hero, next.Level)
            || !Costs.Pay(session, PriceOf(next, hero))
        )
            return;
        Heroes.Dismiss(session.Me, teacher);
        RaiseLevel(session, hero, order.LevelType);
    }

    /// <summary>
    /// Returns the next level of soldiers, or null if they have to be promoted first or can't be trained any further.
    /// </summary>
    static SoldierSubTypeLvConfig? FindNextLevel(Session session, Hero hero, int levelType)
    {
        if (!Soldiers.Knows(hero, levelType) || Soldiers.Find(levelType + 1) is not { } next)
            return null;
        if (!SoldierRules.CanReachLevel(next.Color, next.Level))
        {
            session.Refuse("UI_SoldierEvoTips_10"); // "Only heroes with four or more stars can train soldiers further."
            return null;
        }
        if (SoldierRules.NeedsPromotion(next.Level) && FindPromotion(levelType) is not null)
        {
            session.Refuse("UI_SoldierEvoTips_05"); // "These soldiers have learned all they can at this rank…"
            return null;
        }
        return next;
    }

    static (string Id, long Count) PriceOf(SoldierSubTypeLvConfig nextLevel, Hero hero) =>
        Costs.OfImprovement(nextLevel.ConsumeMoney, hero.Color);

    static void RaiseLevel(Session session, Hero hero, int levelType)
    {
        Soldiers.Teach(session.Me, hero, levelType + 1, levelType);
        session.World.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Config);
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_MSG_SOLDIER_TYPE_LEVEL_UP);
    }

    static bool CanTeach(Player player, Hero teacher, Hero hero, int levelType) =>
        teacher != hero
        && SoldierRules.CanTeach(
            teacher.Color,
            hero.Color,
            isFree: !teacher.ProtectState && Heroes.WhyNotFree(player, teacher) is null,
            Soldiers.OfCard(teacher),
            levelType
        );

    static void OnPromote(Session session, Hero hero, SoldierOrder order)
    {
        var levelType = order.LevelType;
        if (!Soldiers.Knows(hero, levelType) || FindPromotion(levelType) is not { } promotion)
            return;
        if (session.Role.WorldType < WorldTypes.PromotesSoldiers)
        {
            var era = Eras.Row(WorldTypes.EraOf(WorldTypes.PromotesSoldiers));
            session.Refuse("UI_SoldierEvoBtn2", era?.AgeName ?? ""); // "This opens in the era "{0}"."
            return;
        }
        if (
            !CheckHeroLevel(session, hero, Soldiers.LevelOf(levelType).Level)
            || !Costs.Pay(session, [.. promotion.ConsumeItem, .. Costs.MoneyIn(promotion, "ConsumeMoney")])
        )
            return;
        Soldiers.Teach(session.Me, hero, promotion.TargetSoldierLvType, levelType);
        session.World.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Config);
        session.RecalculateAndReply(
            hero,
            HeroAnswers.SC_SUB_MSG_SOLDIER_EVOLUTION,
            new PromotedSoldiers { LevelType = levelType }
        );
    }

    static SoldierEvolutionConfig? FindPromotion(int levelType) =>
        GameTables.Get<SoldierEvolutionConfig>().Find("SoldierLvType", levelType);

    // ---------- new soldiers

    /// <summary>
    /// Lets a hero lead further soldiers. The hero's card lists them, but the hero doesn't know them from the start.
    /// </summary>
    static void OnUnlock(Session session, Hero hero, SoldierOrder order)
    {
        var levelType = order.LevelType;
        if (!Soldiers.OfCard(hero).Contains(levelType) || Soldiers.KnowsLine(hero, levelType))
            return;
        var row = Soldiers.LevelOf(levelType);
        var item = row.UnlockConsume;
        if (item.Length > 0 && !Costs.Pay(session, (item, row.UnlockConsumeValue)))
            return;
        Soldiers.Teach(session.Me, hero, levelType);
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_MSG_SOLDIER_UNLOCK, levelType);
    }

    static void OnLearn(Session session, Hero hero)
    {
        if (
            !Soldiers.HasRoom(hero)
            || BuyRandomSoldiers(session, hero, Soldiers.OfCard(hero).First()) is not { } levelType
        )
            return;
        Soldiers.Teach(session.Me, hero, levelType);
        session.RecalculateAndReply(
            hero,
            HeroAnswers.SC_SUB_MSG_SOLDIER_STUDY,
            new LearnedSoldiers { LevelType = levelType }
        );
    }

    /// <summary>
    /// Offers a hero other soldiers in exchange. The offer stays until the player answers it, and is paid only once,
    /// even if the player asks again with other soldiers to give up.
    /// </summary>
    static void OnReplace(Session session, Hero hero, SoldierOrder order)
    {
        var oldSoldiers = order.LevelType;
        if (
            !Soldiers.Knows(hero, oldSoldiers)
            || !Soldiers.IsGreat(hero)
            || SoldierRules.AreWeak(Soldiers.LevelOf(oldSoldiers).Color)
        )
            return;
        var hasOpenOffer = hero.SoldiersOffered != 0 && !Soldiers.KnowsLine(hero, hero.SoldiersOffered);
        if (!hasOpenOffer)
        {
            if (BuyRandomSoldiers(session, hero, oldSoldiers) is not { } newSoldiers)
                return;
            hero.SoldiersGivenUp = oldSoldiers;
            hero.SoldiersOffered = newSoldiers;
        }
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE, OfferTo(hero));
    }

    static OfferedSoldiers OfferTo(Hero hero) =>
        new()
        {
            OldSoldiers = SoldiersToReplace(hero),
            NewSoldiers = hero.SoldiersOffered,
            Hero = hero.Uid,
        };

    /// <summary>
    /// Returns the soldiers that would be replaced by those on offer. Their level may have changed since, because they
    /// have been trained.
    /// </summary>
    static int SoldiersToReplace(Hero hero) =>
        Soldiers.LedBy(hero).FirstOrDefault(levelType => Soldiers.HaveOneOrigin(levelType, hero.SoldiersGivenUp));

    /// <summary>Ends the offer of new soldiers. The hero leads the new soldiers or keeps the old ones.</summary>
    static void OnDecide(Session session, Hero hero, SoldierOrder order)
    {
        var chosen = order.LevelType;
        var oldSoldiers = SoldiersToReplace(hero);
        var newSoldiers = hero.SoldiersOffered;
        if (newSoldiers == 0 || chosen != oldSoldiers && chosen != newSoldiers || !Soldiers.Knows(hero, oldSoldiers))
            return;
        var keepsOldSoldiers = chosen == oldSoldiers;
        var leadsOldSoldiers = hero.SoldierLvType == oldSoldiers;
        if (!keepsOldSoldiers && leadsOldSoldiers && Heroes.RefuseIfAway(session, hero))
            return;
        hero.SoldiersGivenUp = 0;
        hero.SoldiersOffered = 0;
        if (keepsOldSoldiers)
            return;
        // The hero may have unlocked the offered soldiers in the meantime.
        if (Soldiers.KnowsLine(hero, newSoldiers))
        {
            session.Refuse("UI_LearnSoldier_Known");
            return;
        }
        Soldiers.Teach(session.Me, hero, newSoldiers, oldSoldiers);
        session.RecalculateAndReply(hero, HeroAnswers.SoldiersTaken, newSoldiers);
    }

    /// <summary>
    /// Takes the price for new soldiers and returns a random kind, but not the one that is already on offer. Returns
    /// null if there is no other kind, or the player can't pay.
    /// </summary>
    /// <param name="like">Soldiers of the subclass from which the new ones are chosen.</param>
    static int? BuyRandomSoldiers(Session session, Hero hero, int like)
    {
        var possible = Soldiers
            .LearnableBy(session.Me, hero, like)
            .FindAll(levelType => !Soldiers.HaveOneOrigin(levelType, hero.SoldiersOffered));
        if (possible.Count == 0)
        {
            session.Refuse("UI_LearnSoldier_None");
            return null;
        }
        if (!Costs.Pay(session, (SoldierRules.Lesson, 1), (Currencies.Copper, SoldierRules.LessonCopper)))
            return null;
        return possible[Random.Shared.Next(possible.Count)];
    }

    /// <summary>
    /// Returns whether a hero's level is high enough for soldiers of a certain level. If it isn't, the player is told
    /// which level the hero needs.
    /// </summary>
    static bool CheckHeroLevel(Session session, Hero hero, int soldierLevel)
    {
        var needed = GameTables.Get<SoldierHeroLvConfig>().Find("SoldierLv", soldierLevel)?.HeroLv ?? 0;
        if (hero.Level >= needed)
            return true;
        session.Refuse("HeroSoldierReachLevel", needed);
        return false;
    }
}
