/*
 * Handles the book list and the detail view for windows that differ in which books they offer. A
 * subclass chooses the cell class, builds its rows and passes them to ShowIcons from its Refresh.
 * A click only stores the book's id and calls Refresh, so the new selection travels through the
 * subclass and back into ShowIcons, which finds the row again and fills the details.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The base of windows with talent books. Beside the list they show what the selected book teaches, to whom, and who
/// has learned it.
/// </summary>
public abstract class TalentBooksPanel : IPanel
{
    [Child("Mask")]
    CButton mMaskBtn = null!;

    [Child("UI/BtnClose")]
    CButton mbtnClose = null!;

    [Child("UI/ToLearn/IconScroll")]
    LoopVerticalScrollRect mIconScroll = null!;

    [Child("UI/ToLearn/TipNone")]
    SceneObject mTipsNoneTxt = null!;

    [Child("UI/Detail")]
    SceneObject mDetailObj = null!;

    [Child("UI/Detail/Icon")]
    PropItemBase mSelIcon = null!;

    [Child("UI/Detail/Title")]
    CText mDetailTitleTxt = null!;

    [Child("UI/Detail/stars")]
    Transform mStarsObj = null!;

    [Child("UI/Detail/ContentScroll")]
    LoopVerticalScrollRect mDetailScroll = null!;

    [Child("UI/Detail/Known")]
    SceneObject mKnown = null!;

    [Child("UI/Detail/HeroScroll")]
    LoopHorizontalScrollRect mHeroScroll = null!;

    /// <summary>
    /// An id rather than a row, because a refresh may build new row objects and a kept reference
    /// would no longer be found in the list.
    /// </summary>
    string selectedId = "";

    /// <summary>The selected book.</summary>
    protected FreeTalentPointCellData? mSelTalentCellData { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        mMaskBtn.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        // Runs during OnStart, so an override can't rely on anything that is set in OnShow.
        SetCellClass(mIconScroll);
        mIconScroll.On<FreeTalentPointCellData>(FreeTalentPointCell.ON_CLICK, book =>
        {
            selectedId = book.dfreeItemInfo?.ID ?? "";
            Refresh();
        });
        mDetailScroll.SetCellClass<TalentLearnDetailCell>();
        mHeroScroll.SetCellClass<HeroIconCell>();
        mHeroScroll.On<General>(HeroIconCell.ON_CLICK, static hero => NewHeroCardInfoPanelSvr.OpenFor(hero));
    }

    /// <summary>
    /// An implementation has to end up in ShowIcons, or a click on a book changes nothing on
    /// screen.
    /// </summary>
    public abstract void Refresh();

    /// <summary>Sets the class of the cells in the list of books.</summary>
    protected abstract void SetCellClass(LoopVerticalScrollRect list);

    /// <summary>Lists the books, and shows the selected one, or else the first one, in detail.</summary>
    protected void ShowIcons(List<FreeTalentPointCellData> books)
    {
        // The fallback to the first book leaves selectedId alone, so the clicked book is selected
        // again once it is back in the list, for example after switching tabs.
        mSelTalentCellData = books.Find(book => book.dfreeItemInfo?.ID == selectedId) ?? books.FirstOrDefault();
        // For an empty list the row is null and IndexOf returns -1, so no book is selected.
        mIconScroll.SelectedIndex = books.IndexOf(mSelTalentCellData!);
        mIconScroll.Fill(books);
        mTipsNoneTxt.SetActive(books.Count == 0);
        mDetailObj.SetActive(mSelTalentCellData is not null);
        if (mSelTalentCellData is not { dfreeItemInfo: { } talent } book)
            return;
        mSelIcon.Init(static () => { });
        mSelIcon.SetData(talent.ID, amount: 0);
        mSelIcon.SetOnlyShowIcon(true);
        mDetailTitleTxt.text = book.Name;
        HeroManager.Instance.SetHereStar(mStarsObj, book.color, stageLv: 0, Card_Type.TalentBook);
        mDetailScroll.Fill(CreateLines(book));
        var heroes = API.DataService.Running<HeroTalentDataService>()?.FindHeroesWithBook(talent.ID) ?? [];
        mKnown.SetActive(heroes.Count > 0);
        mHeroScroll.Fill(heroes);
    }

    /// <summary>
    /// The row must have its dfreeItemInfo. Empty condition texts are dropped, and the text about a
    /// clashing talent is used only if that condition fails. A hero's row without a clash thus
    /// gives up to three lines under the second title, and one with a clash up to four.
    /// </summary>
    public static List<TalentLearnDetailData> CreateLines(FreeTalentPointCellData book) =>
        [
            new(TextLine.Type.Title, API.Text.GetUIString("UI_FreeTalent_01")), // "What it does"
            new(TextLine.Type.Desc, API.Text.GetUIString(book.dfreeItemInfo!.Des)),
            new(TextLine.Type.Title, API.Text.GetUIString("UI_FreeTalent_02")), // "Who can learn it"
            .. (
                new string[]
                {
                    book.learnLvCondStr,
                    book.soldierTypeCondStr,
                    book.learnAmountCondStr,
                    book.learntSameTypeOrColor5Cond ? "" : book.learntSameTypeOrColor5CondStr,
                }
            )
                .Where(static line => line.Length > 0)
                .Select(static line => new TalentLearnDetailData(TextLine.Type.Desc, line)),
        ];

    /// <summary>
    /// The null check lets the window be destroyed even if its icon was never bound.
    /// </summary>
    public override void OnDestroy()
    {
        mSelIcon?.Destroy();
        base.OnDestroy();
    }
}
