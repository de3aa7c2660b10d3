using Common;
using Server.World;

namespace Server.Features;

// Soldiers that a hero doesn't know yet: those on the card, which are unlocked, and random ones from lessons.
sealed partial class SoldierFeature
{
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
            !Soldiers.CanLearnAnother(hero)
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
            || !SoldierRules.CanBeReplaced(hero.Color, Soldiers.LevelOf(oldSoldiers).Color)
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
        Soldiers.KnownBy(hero).FirstOrDefault(levelType => Soldiers.HaveOneOrigin(levelType, hero.SoldiersGivenUp));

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
        Soldiers.Teach(session.Me, hero, newSoldiers, instead: oldSoldiers);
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
            session.Refuse(SoldierRules.KnowsAll);
            return null;
        }
        if (!Costs.Pay(session, (SoldierRules.Lesson, 1), (Currencies.Copper, SoldierRules.LessonCopper)))
            return null;
        return possible[Random.Shared.Next(possible.Count)];
    }
}
