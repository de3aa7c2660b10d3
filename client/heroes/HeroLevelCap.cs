namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The level cap of heroes, which holds until the player raises it with a seal. No cap can be higher than the highest
/// level of the era.
/// </summary>
public static class HeroLevelCap
{
    /// <summary>The highest level that heroes can reach in this era.</summary>
    static int EraLimit => API.DataService.Running<WorldTrendDataService>()?.MaxPlayerLevelLimit ?? 0;

    /// <summary>
    /// Returns the hero's level cap. On servers without seals, heroes have none of their own, and the era's limit
    /// counts.
    /// </summary>
    public static int Of(General hero) => hero.BreachLevel > 0 ? hero.BreachLevel : EraLimit;

    /// <summary>
    /// Returns the new level cap that a seal would bring. Returns 0 before the hero has reached the current cap, and
    /// when no seal can raise it.
    /// </summary>
    public static int GetNext(General hero) =>
        HeroLevels.CanRaiseCap(hero.nLevel, hero.BreachLevel, EraLimit)
            ? Tables.Get<HeroLevelBreachSerializer>()?.GetNewBreakLevel(hero.BreachLevel) ?? 0
            : 0;

    /// <summary>
    /// Returns the seal that raises the hero's cap, now or later, or an empty string when there is none.
    /// </summary>
    public static string GetSeal(General hero) =>
        Tables.Get<HeroLevelBreachSerializer>()?.GetBreakItemID(hero.BreachLevel) ?? "";

    // ---------- experience, which heroes can gain until the bar is full at the cap

    public static bool CanGainExperience(General hero) =>
        !HeroLevels.IsFull(hero.nLevel, Of(hero), hero.lExp, hero.lMaxExp);

    /// <summary>Returns how much experience the hero can still gain, up to a full bar at the level cap.</summary>
    public static long GetMissingExperience(General hero) =>
        (Tables.Get<HeroLevelSerializer>()?.GetHeroLeveUP(Of(hero), hero.nLevel) ?? 0) - hero.lExp;

    /// <summary>
    /// Returns whether the hero can still use any experience card. Shortly before the cap, the missing experience can
    /// be less than even the smallest card contains.
    /// </summary>
    public static bool CanUseAnyCard(General hero) =>
        Tables.Get<CardExpSerializer>()?.mArrays is { Length: > 0 } cards
        && cards.Min(static card => card.Exp) <= GetMissingExperience(hero);

    // ---------- texts

    /// <summary>
    /// Returns the text that says why the hero can't get beyond the level cap, for the hero's page, where the player
    /// can use a seal.
    /// </summary>
    public static string ExplainOnPage(General hero)
    {
        var cap = Of(hero);
        if (cap < EraLimit)
            return API.Text.GetUIString("UIHeroLevelUp_Sealed", cap);
        return API.DataService.Running<WorldTrendDataService>()?.GetNextTrendName() is { Length: > 0 } nextEra
            ? API.Text.GetUIString("UIHeroLevelUp_Era", cap, nextEra)
            : API.Text.GetUIString("TrainGeneral_Done", cap);
    }

    /// <summary>
    /// Returns the text that says why the hero can't gain any more experience, for other windows. If a seal can help,
    /// the text leads to the hero's page.
    /// </summary>
    public static string ExplainElsewhere(General hero) =>
        API.Text.GetUIString(Of(hero) < EraLimit ? "TrainGeneral_Sealed" : "TrainGeneral_Done", hero.nLevel);
}
