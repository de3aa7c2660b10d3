namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The books with the heroes and the soldier cards that exist in the player's world, including those that the player
/// doesn't have.
/// </summary>
public static class CardBooks
{
    /// <summary>All heroes in their first form, the best first.</summary>
    public static List<General> Heroes =>
        Create(Card_Type.HeroCard, General.ShowCardsType.HerosBook, static id =>
            DSerMgr.Ins.GetEvoInfoByNewHeroID(id) is null
        );

    /// <summary>All soldier cards, except those that promote soldiers.</summary>
    public static List<General> Soldiers =>
        Create(Card_Type.SoldierUp, General.ShowCardsType.MetriaslBook, static id =>
            Tables.Get<DSoldierEvoSer>()?.GetByUpConsumeItem1(id) is null
        );

    static List<General> Create(Card_Type type, General.ShowCardsType book, Predicate<string> isInBook) =>
        HeroManager.SortBestFirst(
            Tables
                .Get<HeroSerializer>()
                ?.GetInfoByType((int)type)
                ?.Where(card => isInBook(card.ID) && IsKnownHere(card.ID))
                .Select(card => new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0)
                {
                    mShowCardType = book,
                })
                ?? []
        );

    /// <summary>
    /// Returns whether a card exists in the player's world. Some cards appear only in later types of worlds.
    /// </summary>
    public static bool IsKnownHere(string id) =>
        Tables.Get<DShowHeroCfgSer>()?.GetByID(id) is not { } row || API.Role.WorldType >= row.ShowWorldType;
}
