namespace Ordovan.GameLogic.UI;

/// <summary>The window with the talent books that an item can contain.</summary>
[Layout("TalentTreePreviewPanel")]
public sealed class TalentTreePreviewPanel : TalentBooksPanel
{
    List<FreeTalentPointCellData> books = [];

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var offered = varStore?.Get<List<FreeTalentPointCellData>>() ?? [];
        books =
        [
            .. offered
                .Where(static book => book.dfreeItemInfo is not null)
                .Select(CopyWithChance)
                .OrderByDescending(static book => book.color),
        ];
        Refresh();
    }

    public override void Refresh() => ShowIcons(books);

    protected override void SetCellClass(LoopVerticalScrollRect list) =>
        list.SetCellClass<FreeTalentPreviewPointCell>();

    static FreeTalentPointCellData CopyWithChance(FreeTalentPointCellData offered)
    {
        var book = TalentBooks.CreateRow(offered.dfreeItemInfo!, hero: null);
        book.weightPercent = offered.weightPercent;
        book.learnAmountCondStr = "";
        return book;
    }
}
