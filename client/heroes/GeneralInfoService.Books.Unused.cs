/*
 * Looks up cards in the two books, heroes and soldier cards, by soldier class, subclass or colour.
 * The static methods filter whatever list they get, and the instance methods hand them the
 * matching book. Filters return new lists, so changing a result leaves the book's list alone.
 */
namespace Ordovan.GameLogic.Service;

// Other names for the books in CardBooks, and for parts of them.
public sealed partial class GeneralInfoService
{
    public List<General> GetHandBookCards => CardBooks.Heroes;

    public List<General> GetMetialBookCards => CardBooks.Soldiers;

    public List<General> GetMetrialBookBySoldierType(int type) => GetGeneralsBySoldierType(type, GetMetialBookCards);

    /// <summary>
    /// If the table isn't loaded, the left side is null and equals no subclass, so the result is
    /// empty.
    /// </summary>
    public List<General> GetSoldierCardsBySoldierSubClassEnum(SoldierSubClassEnum soldierSubClass) =>
        GetMetialBookCards.FindAll(card =>
            Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierSubClass(SoldierRules.LineOf(card.nSoldierLvType))
            == soldierSubClass
        );

    /// <summary>
    /// Compares nColSoldierType, which SetData doesn't fill, so pass cards rather than owned
    /// heroes. A null list gives an empty one.
    /// </summary>
    public static List<General> GetGeneralsBySoldierType(int type, List<General>? list) =>
        list?.FindAll(card => card.nColSoldierType == type) ?? [];

    /// <param name="filterNewWorld">Whether to leave out heroes who don't exist in the player's world.</param>
    public static List<General> GetGeneralsByColor(int color, List<General>? list, bool filterNewWorld) =>
        list?.FindAll(card => card.nColor == color && (!filterNewWorld || CardBooks.IsKnownHere(card.strID))) ?? [];

    public List<General> GetPreviewCards(IEnumerable<GuestChance> guests) =>
        HeroDropCardsPanelService.CreateCards(guests);

    public List<General> GetHandBookBySoldierType(int type) => GetGeneralsBySoldierType(type, GetHandBookCards);

    public List<General> GetHandBookByColor(int color) =>
        GetGeneralsByColor(color, GetHandBookCards, filterNewWorld: true);

    public List<General> GetMetrialBookByColor(int color) =>
        GetGeneralsByColor(color, GetMetialBookCards, filterNewWorld: false);
}
