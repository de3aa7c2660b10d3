namespace Ordovan.GameLogic.Service;

/// <summary>The orders for levelling up heroes with items.</summary>
public static class HeroGrowth
{
    public static void UseExperienceCards(General hero, CardexpInfo card, int count) =>
        Helper.Net.Send(
            HeroOrders.CS_SUB_MSG_LEVEL_UP_EXP,
            new UseExperienceCards
            {
                Hero = hero.strUID,
                Resource = card.CapitalType,
                Card = card.ExpCard,
                CardCount = count,
            }
        );

    /// <summary>Raises the hero's level cap with a seal.</summary>
    public static void RaiseLevelCap(General hero) => Helper.Net.Send(HeroOrders.CS_SUB_MSG_LEVEL_BREAH, hero.strUID);
}
