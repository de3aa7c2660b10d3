/*
 * Routes players' orders about a hero's soldiers to their handlers, and holds those that switch
 * the soldiers in use, raise their level or promote them. Training and promotion run alike: check
 * the hero and the soldiers, take the price, exchange the old level type for the new one through
 * Soldiers.Teach, and reply with recalculated values. Costs.Pay comes last among the conditions,
 * so an order that fails an earlier check costs nothing. The next level is looked up as level type
 * + 1, whereas a promotion leads to the type named in its table row. An offer of other soldiers is
 * kept on the hero, so it can be sent again when the player enters.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The soldiers of heroes, who can train and promote them, replace them by others, and learn to lead new ones.
/// </summary>
sealed partial class SoldierFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        RegisterUnused(router);
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, OnUnlock);
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_SOLDIER_STUDY, OnLearn);
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, OnReplace);
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE_OK, OnDecide);
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER, OnChange);
        router.OnHero<SoldierOrder>(HeroOrders.CS_SUB_MSG_SOLDIER_EVOLUTION, OnPromote);
        // Two different orders share this message. They are told apart only by the number of
        // values left to read, so LetHeroTeach and TrainSoldiers must not have the same number of
        // values.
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
                // An offer that is still open is repeated, because it stays on the hero until the
                // player decides. Without a session for the player nothing is sent, and the offer
                // remains.
                if (hero.SoldiersOffered != 0)
                    server
                        .Sessions.GetValueOrDefault(player)
                        ?.Reply(HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE, OfferTo(hero));
            }
        });
    }

    static void OnChange(Session session, Hero hero, SoldierOrder order)
    {
        var levelType = order.LevelType;
        // Soldiers that the hero doesn't know end the order silently, before the check whether the
        // hero is away.
        if (!Soldiers.Knows(hero, levelType) || Heroes.RefuseIfAway(session, hero))
            return;
        Soldiers.Lead(session.Me, hero, levelType);
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_SOLDIER_CHANGE, levelType);
    }

    // ---------- levels and promotion

    static void OnTrain(Session session, TrainSoldiers order)
    {
        // The conditions run from left to right, so payment is tried only after all checks have
        // passed. The price combines the items of the next level's row with money that depends on
        // the hero's color.
        if (
            Heroes.Of(session.Me, order.Hero) is { } hero
            && FindNextLevel(session, hero, order.LevelType) is { } next
            && CheckHeroLevel(session, hero, next.Level)
            && Costs.Pay(session, [.. next.ConsumeItems, PriceOf(next, hero)])
        )
            RaiseLevel(session, hero, order.LevelType);
    }

    /// <summary>
    /// Raises the soldiers by one level at the expense of another hero, the teacher, who is
    /// dismissed. The teacher takes the place of the items in ConsumeItems, so only the money is
    /// paid.
    /// </summary>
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
        // The teacher is given up only after the payment has succeeded, since a failed payment
        // must leave both heroes as they were.
        Heroes.Dismiss(session.Me, teacher);
        RaiseLevel(session, hero, order.LevelType);
    }

    /// <summary>
    /// Returns the next level of soldiers, or null if they have to be promoted first or can't be trained any further.
    /// </summary>
    static SoldierSubTypeLvConfig? FindNextLevel(Session session, Hero hero, int levelType)
    {
        // Level types of successive levels are successive numbers: for type 101 this looks for row
        // 102. Without such a row there is nothing further to train, and the order ends without a
        // message.
        if (!Soldiers.Knows(hero, levelType) || Soldiers.Find(levelType + 1) is not { } next)
            return null;
        if (!SoldierRules.CanReachLevel(next.Color, next.Level))
        {
            session.Refuse(SoldierRules.NeedsStars);
            return null;
        }
        // Only soldiers with a row in the promotion table are held back here. Those without one
        // could never be promoted, so they go on to the next level directly.
        if (SoldierRules.NeedsPromotion(next.Level) && FindPromotion(levelType) is not null)
        {
            session.Refuse("UI_SoldierEvoTips_05"); // "These soldiers have learned all they can at this rank…"
            return null;
        }
        return next;
    }

    static (string Id, long Count) PriceOf(SoldierSubTypeLvConfig nextLevel, Hero hero) =>
        Costs.OfImprovement(nextLevel.ConsumeMoney, hero.Color);

    /// <summary>
    /// Expects that the caller has found the row of levelType + 1 and taken the price, because
    /// nothing is checked here. The new type replaces the old one instead of being added to it.
    /// </summary>
    static void RaiseLevel(Session session, Hero hero, int levelType)
    {
        Soldiers.Teach(session.Me, hero, levelType + 1, instead: levelType);
        session.World.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Config);
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_MSG_SOLDIER_TYPE_LEVEL_UP);
    }

    /// <summary>
    /// A teacher must be another hero, neither protected nor busy. What counts are the soldiers on
    /// the teacher's card, not those that the teacher has learned.
    /// </summary>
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
        // The era is checked before the hero's level and the payment, so a player who is too early
        // pays nothing and learns which era is needed.
        if (session.Role.WorldType < WorldTypes.PromotesSoldiers)
        {
            var era = Eras.Row(WorldTypes.EraOf(WorldTypes.PromotesSoldiers));
            session.Refuse("UI_SoldierEvoBtn2", era?.AgeName ?? ""); // "This opens in the era "{0}"."
            return;
        }
        // The hero's level is compared with the present level of the soldiers, not with that of
        // the promoted ones.
        if (
            !CheckHeroLevel(session, hero, Soldiers.LevelOf(levelType).Level)
            || !Costs.Pay(session, [.. promotion.ConsumeItem, .. Costs.MoneyIn(promotion, "ConsumeMoney")])
        )
            return;
        Soldiers.Teach(session.Me, hero, promotion.TargetSoldierLvType, instead: levelType);
        session.World.Events.Tell(session.Me, GameEvent.HeroTaught, hero.Config);
        // The reply names the soldiers as they were before the promotion, not the new type.
        session.RecalculateAndReply(
            hero,
            HeroAnswers.SC_SUB_MSG_SOLDIER_EVOLUTION,
            new PromotedSoldiers { LevelType = levelType }
        );
    }

    /// <summary>
    /// Returns null for soldiers that have no promotion, which callers use as the test for whether
    /// one exists.
    /// </summary>
    static SoldierEvolutionConfig? FindPromotion(int levelType) =>
        GameTables.Get<SoldierEvolutionConfig>().Find("SoldierLvType", levelType);

    /// <summary>
    /// Returns whether a hero's level is high enough for soldiers of a certain level. If it isn't, the player is told
    /// which level the hero needs.
    /// </summary>
    static bool CheckHeroLevel(Session session, Hero hero, int soldierLevel)
    {
        // A soldier level without a row needs hero level 0, so it holds no hero back.
        var needed = GameTables.Get<SoldierHeroLvConfig>().Find("SoldierLv", soldierLevel)?.HeroLv ?? 0;
        if (hero.Level >= needed)
            return true;
        session.Refuse("HeroSoldierReachLevel", needed);
        return false;
    }
}
