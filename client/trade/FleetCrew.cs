namespace Ordovan.GameLogic.UI;

/// <summary>
/// The condition for armies that sail to trade houses: enough heroes, and a merchant among them. The list of armies
/// only has room for a few words, so its texts are shorter than the server's <see cref="SeaTrade.NeedsMerchant"/>.
/// </summary>
public static class FleetCrew
{
    /// <summary>Returns the text key of the reason why these heroes can't sail, or null if they can.</summary>
    public static string? GetObstacle(List<General> heroes)
    {
        if (heroes.Count < SeaTrade.HeroesAboard)
            return "ArmyDynamicStatus_IncongruentHeroAmount";
        return heroes.Exists(static hero => SeaTrade.IsMerchant(hero.AssistJob, hero.Policy))
            ? null
            : "ArmyDynamicStatus_IncongruentAssistSkill";
    }
}
