/*
 * Shows received talent books from a queue, one at a time. OnShow starts the queue with the book
 * from the arguments, and Add appends more while the window is open. The mask and the OK button
 * step to the next book and close the window after the last, whereas the close button skips those
 * that are left.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// A talent book that the player has just received: what it teaches, and to whom. Several books are shown one after the
/// other.
/// </summary>
[Layout("ObtainFreeTalentPanel")]
public sealed class ObtainFreeTalentPanel : IPanel
{
    [Child("Mask")]
    CButton mMaskBtn = null!;

    [Child("UI/Close")]
    CButton mCloseBtn = null!;

    [Child("UI/sure")]
    CButton mOkBtn = null!;

    [Child("UI/sure/Text")]
    CText mOkText = null!;

    [Child("UI/Icon")]
    PropItemBase mIcon = null!;

    [Child("UI/stars")]
    Transform mStarsObj = null!;

    [Child("UI/Name")]
    CText mTalentNameTxt = null!;

    [Child("UI/ContentScroll")]
    LoopVerticalScrollRect mDetailScroll = null!;

    readonly List<DFreeTalentItemInfo> books = [];
    /// <summary>
    /// The position in the list of the book on display. Books before it stay in the list, so the
    /// number left has to be derived from both fields.
    /// </summary>
    int index;

    public override void OnStart()
    {
        base.OnStart();
        mMaskBtn.Clicked.Add(ShowNext);
        mOkBtn.Clicked.Add(ShowNext);
        mCloseBtn.Clicked.Add(Close);
        mDetailScroll.SetCellClass<TalentLearnDetailCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        books.Clear();
        index = 0;
        Add(varStore?.Get<ObtainFreeTalentPanelService.Arguments>()?.Book);
        // Add skips an ID that the table doesn't know, so the list can be empty here, and there is
        // nothing to show.
        if (books.Count == 0)
            Close();
        else
            ShowBook(books[0]);
    }

    /// <summary>Adds a book behind those that are still to be shown.</summary>
    public void Add(string? id)
    {
        if (Tables.Get<DFreeTalentItemSer>()?.GetByID(id) is { } talent)
            books.Add(talent);
        // The book on display stays, but the number on its button has to grow.
        ShowRemaining();
    }

    void ShowRemaining()
    {
        // With three books and the first on display, 3 - 0 - 1 = 2 are left. The last book gives
        // 0, and an empty list gives -1; both lead to the plain OK text.
        var remainingBooks = books.Count - index - 1;
        mOkText.text =
            remainingBooks > 0
                ? API.Text.GetUIString("UI_ObtainFreeTalentNext", remainingBooks)
                : API.Text.GetUIString("UIEnsure");
    }

    void ShowNext()
    {
        index++;
        if (index >= books.Count)
            Close();
        else
            ShowBook(books[index]);
    }

    void ShowBook(DFreeTalentItemInfo talent)
    {
        ShowRemaining();
        var book = TalentBooks.CreateRow(talent, hero: null);
        // The icon gets a handler that does nothing, so a click on it doesn't step to the next
        // book.
        mIcon.Init(static () => { });
        mIcon.SetData(talent.ID, amount: 0);
        mIcon.SetOnlyShowIcon(true);
        HeroManager.Instance.SetHereStar(mStarsObj, book.color, stageLv: 0, Card_Type.TalentBook);
        mTalentNameTxt.text = API.Text.GetUIString("UI_FreeTalent_13", book.Name); // "Talent: {0}"
        var lines = TalentBooksPanel.CreateLines(book);
        lines.Add(new(TextLine.Type.Desc, API.Text.GetUIString("UI_ObtainFreeTalent01"))); // "Loose pages make more…"
        mDetailScroll.Fill(lines);
    }

    public override void OnDestroy()
    {
        mIcon?.Destroy();
        base.OnDestroy();
    }
}
