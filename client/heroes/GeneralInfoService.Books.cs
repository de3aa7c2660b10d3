using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

// The books with all cards that exist in the player's world, including those that the player doesn't have.
public sealed partial class GeneralInfoService
{
    /// <summary>All heroes that exist in the player's world, in their first form, the best first.</summary>
    public List<General> GetHandBookCards =>
        CreateBook(Card_Type.HeroCard, General.ShowCardsType.HerosBook, static id =>
            DSerMgr.Ins.GetEvoInfoByNewHeroID(id) is null
        );

    /// <summary>All soldier cards that exist in the player's world, except those that promote soldiers.</summary>
    public List<General> GetMetialBookCards =>
        CreateBook(Card_Type.SoldierUp, General.ShowCardsType.MetriaslBook, static id =>
            Tables.Get<DSoldierEvoSer>()?.GetByUpConsumeItem1(id) is null
        );

    /// <summary>
    /// Returns the soldier cards that exist in the player's world for a class of soldiers, such as cavalry.
    /// </summary>
    public List<General> GetMetrialBookBySoldierType(int type) => GetGeneralsBySoldierType(type, GetMetialBookCards);

    public List<General> GetSoldierCardsBySoldierSubClassEnum(SoldierSubClassEnum soldierSubClass) =>
        GetMetialBookCards.FindAll(card =>
            Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierSubClass(SoldierRules.LineOf(card.nSoldierLvType))
            == soldierSubClass
        );

    public static List<General> GetGeneralsBySoldierType(int type, List<General>? list) =>
        list?.FindAll(card => card.nColSoldierType == type) ?? [];

    /// <summary>Returns the heroes of a quality from a list.</summary>
    /// <param name="filterNewWorld">Whether to leave out heroes who don't exist in the player's world.</param>
    public static List<General> GetGeneralsByColor(int color, List<General>? list, bool filterNewWorld) =>
        list?.FindAll(card => card.nColor == color && (!filterNewWorld || IsKnownHere(card.strID))) ?? [];

    static List<General> CreateBook(Card_Type type, General.ShowCardsType book, Predicate<string> isInBook) =>
        SortHeroes(
            Heroes
                ?.GetInfoByType((int)type)
                ?.Where(card => isInBook(card.ID) && IsKnownHere(card.ID))
                .Select(card => new General(card, bHandBook: true, 1, 0) { mShowCardType = book })
                ?? [],
            Instance.SortHeroColorLv
        );

    /// <summary>
    /// Returns whether a card exists in the player's world. Some cards appear only in later types of worlds.
    /// </summary>
    public static bool IsKnownHere(string id) =>
        Tables.Get<DShowHeroCfgSer>()?.GetByID(id) is not { } row || API.Role.WorldType >= row.ShowWorldType;
}
