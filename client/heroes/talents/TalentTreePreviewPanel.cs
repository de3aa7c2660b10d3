/*
 * Turns the cards passed to the window into book rows once, in OnShow, and keeps them sorted by
 * descending color. Refresh shows the same rows again, which updates the selection and the heroes
 * who know the book but not the conditions in the rows.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window with the talent books that an item can contain.</summary>
[Layout("TalentTreePreviewPanel")]
public sealed class TalentTreePreviewPanel : TalentBooksPanel
{
    List<FreeTalentPointCellData> books = [];

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        books =
        [
            .. (varStore?.Get<TalentTreePreviewPanelService.Arguments>()?.Cards ?? [])
                .Select(CreateRow)
                .OfType<FreeTalentPointCellData>()
                .OrderByDescending(static book => book.color),
        ];
        Refresh();
    }

    public override void Refresh() => ShowIcons(books);

    protected override void SetCellClass(LoopVerticalScrollRect list) =>
        list.SetCellClass<FreeTalentPreviewPointCell>();

    static FreeTalentPointCellData? CreateRow(MaterialCard card)
    {
        // A card without an entry in the book table gives null, which OnShow filters out.
        if (Tables.Get<DFreeTalentItemSer>()?.GetByID(card.strID) is not { } talent)
            return null;
        var book = TalentBooks.CreateRow(talent, hero: null);
        book.weightPercent = card.pubPercent;
        return book;
    }
}
