using Common;
using Server.World;

namespace Server.Features;

/// <summary>The development of heroes: levels, stars, skills, and higher level caps.</summary>
sealed class GrowthFeature : IFeature
{
    public const string NoMoreUse = "UIHeroLevelUp015"; // "You have none left, or this hero can't use any more."

    /// <summary>The largest number of experience cards that an order can use.</summary>
    const int MaxCards = 100_000;

    public void Register(Router router)
    {
        router.OnHero<AddStar>(HeroOrders.CS_SUB_MSG_STAGE_UP, OnAddStar);
        router.OnHero<UseExperienceCards>(HeroOrders.CS_SUB_MSG_LEVEL_UP_EXP, OnUseExperienceCards);
        router.OnHero<RaiseSkill>(HeroOrders.CS_SUB_MSG_SKILL_UP, OnRaiseSkill);
        router.OnHero(HeroOrders.CS_SUB_MSG_LEVEL_BREAH, OnRaiseLevelCap);
        router.OnHero<ResetHero>(HeroOrders.CS_SUB_MSG_CHANGE_RESET_HERO, OnReset);
        router.OnHero(HeroOrders.CS_SUB_MSG_CHANGE_LOCK_STATE, OnLock);
    }

    // ---------- stars

    static void OnAddStar(Session session, Hero hero)
    {
        var stars = hero.Stage + 1;
        if (
            HeroLevels.HasAllStars(hero.Stage, hero.Color)
            || HeroValues.FindStar(hero, stars) is not { } terms
            || Heroes.StarCard(hero.Config) is not { } card
            || !Costs.Pay(session, (card, 1), Costs.OfImprovement(terms.ConsumeMoney, hero.Color))
        )
            return;
        hero.Stage = stars;
        var points = TalentPointsOf(hero);
        hero.TalentPoint += points;
        hero.AllTalentPoint += points;
        session.World.Events.Tell(session.Me, GameEvent.StarGained, hero.Config, stars);
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_MSG_STAGE_UP, stars);
    }

    /// <summary>Returns how many talent points the hero's last star brings.</summary>
    static int TalentPointsOf(Hero hero)
    {
        var effect = GameTables
            .Get<PropAffectConfig>()
            .Rows.FirstOrDefault(effect => effect.Type == HeroLevels.StarBonus && effect.AffectValue == hero.Stage);
        if (effect is null || GameTables.Get<HeroPointConfig>().Find(effect.Output) is not { } points)
            return 0;
        return GameTables.Get<HeroConfig>().Find(hero.Config)?.SuperCard == true
            ? points.SuperPoint
            : points.NormalPoint;
    }

    // ---------- levels

    static void OnUseExperienceCards(Session session, Hero hero, UseExperienceCards order)
    {
        if (
            order.CardCount is < 1 or > MaxCards
            || GameTables.Get<CardExpConfig>().Find("ExpCard", order.Card) is not { } card
        )
            return;
        if (IsFull(hero))
        {
            session.Refuse(NoMoreUse);
            return;
        }
        // An order may come late or twice, so take only as many cards as the hero can still learn from.
        // The last card may bring more experience than the hero needs. The client never offers such a card.
        var experience = card.Exp;
        var usefulCards = (MissingExperience(hero) + experience - 1) / experience;
        var count = Math.Min(order.CardCount, usefulCards);
        if (!Costs.Pay(session, (order.Card, count), (Currencies.Crop, count * card.CapitalNum)))
            return;
        Heroes.GainExperience(session.Me, hero, count * experience);
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_MSG_LEVEL_UP_EXP);
    }

    /// <summary>
    /// Returns the experience that the hero still needs to reach the end of the highest level that they can have now.
    /// </summary>
    static long MissingExperience(Hero hero) =>
        GameTables
            .Get<HeroLevelConfig>()
            .Rows.Where(level => level.ID >= hero.Level && level.ID <= hero.BreachLevel)
            .Sum(static level => level.Exp) - hero.Exp;

    /// <summary>Returns whether the hero can't gain any more experience until their level cap is raised.</summary>
    public static bool IsFull(Hero hero) => HeroLevels.IsFull(hero.Level, hero.BreachLevel, hero.Exp, hero.MaxExp);

    static void OnRaiseLevelCap(Session session, Hero hero)
    {
        var eraLimit = Eras.LevelLimit(session.World);
        if (!HeroLevels.CanRaiseCap(hero.Level, hero.BreachLevel, eraLimit))
            session.Refuse(NoMoreUse);
        else if (FindNextCap(hero.BreachLevel) is { } next && Costs.Pay(session, next.Price))
            hero.BreachLevel = Math.Min(next.Cap, eraLimit);
    }

    /// <summary>Returns the next level cap after this one, and its price. Null if this is the last one.</summary>
    static (int Cap, (string Id, long Count) Price)? FindNextCap(int cap)
    {
        foreach (var row in GameTables.Get<HeroLevelBreachConfig>().Rows)
        {
            if (row.HeroLevelLimit == cap)
                return (row.HeroLevelLimitBreach1, row.BreachConsumeItem1.First());
            if (row.HeroLevelLimitBreach1 == cap)
                return (row.HeroLevelLimitBreach2, row.BreachConsumeItem2.First());
        }
        return null;
    }

    /// <summary>
    /// Returns a hero to the first level, and turns their experience into cards for others. Their equipment returns to
    /// the bag. Stars, skill, soldiers and the level cap stay.
    /// </summary>
    static void OnReset(Session session, Hero hero)
    {
        if (Heroes.RefuseIfBusy(session, hero))
            return;
        var experience = Heroes.TotalExperience(hero);
        Heroes.ReturnEquipment(session.Me, hero);
        hero.Level = 1;
        hero.Exp = 0;
        var cards = CardsFor(experience);
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_MSG_CHANGE_RESET_HERO);
        if (cards.Count > 0)
            Rewards.Show(session, Rewards.Give(session.Me, cards));
    }

    /// <summary>
    /// Returns the cards for which a hero's experience is exchanged. Experience that isn't enough for another card is
    /// lost.
    /// </summary>
    static List<Drop> CardsFor(long experience)
    {
        var cards = new List<Drop>();
        foreach (var card in GameTables.Get<CardExpConfig>().Rows.OrderByDescending(static card => card.Exp))
        {
            var count = (int)(experience / card.Exp);
            experience %= card.Exp;
            if (count > 0)
                cards.Add(Rewards.One(card.ExpCard, count));
        }
        return cards;
    }

    // ---------- skill and lock

    static void OnRaiseSkill(Session session, Hero hero)
    {
        var (skill, level) = Heroes.SkillOf(hero);
        var upgrade = HeroLevels.SkillUpgrade(level, static level =>
            GameTables.Get<HeroSkillUpgradeConfig>().Find("Level", level)
        );
        if (
            upgrade is null
            || !Costs.Pay(
                session,
                (TreatiseFor(hero.Color), upgrade.ConsumeNum),
                Costs.OfImprovement(upgrade.ConsumeMoneyID, hero.Color)
            )
        )
            return;
        hero.Skill = $"{skill}:{level + 1}";
        session.World.Events.Tell(session.Me, GameEvent.SkillGained, hero.Config, level + 1);
        session.RecalculateAndReply(
            hero,
            HeroAnswers.SC_SUB_MSG_SKILL_UP,
            new RaisedSkill { Skill = int.Parse(skill), Level = level + 1 }
        );
    }

    /// <summary>Returns the treatise that raises the skill of heroes of this quality.</summary>
    static string TreatiseFor(int color) =>
        GameTables
            .Get<HeroConfig>()
            .Rows.First(card => card.ItemType == Card_Type.SkillUp && card.Color == HeroLevels.TreatiseColor(color))
            .ID;

    /// <summary>Locks or unlocks a hero. Locked heroes can't be given away to teach others.</summary>
    static void OnLock(Session session, Hero hero)
    {
        hero.ProtectState = !hero.ProtectState;
        session.RecalculateAndReply(hero, HeroAnswers.SC_SUB_MSG_CHANGE_LOCK_STATE, hero.ProtectState ? 1 : 0);
    }
}
