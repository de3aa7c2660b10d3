/*
 * Rebuilds a row of the server menu, with its page buttons, whenever SetData runs. A click on the
 * title only raises an event: ChooseServerPanel then moves the selected index and refreshes the
 * cells. Page choices, whether clicked or made by default, go through SelectMenuItem, whose event
 * makes the panel fill the server grid.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// A menu entry. When it is selected, it shows its pages below the title, and requests the first of them.
/// </summary>
[Layout("ChooseServerMenuCell")]
public sealed class MenuLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the entry. Value: the index of the entry.</summary>
    public const int MenuLoopScrollItemClickEvent = 10001;

    /// <summary>Raised when a page is to be shown. Values: the indexes of the entry and of the page.</summary>
    public const int MenuLoopMenuItemClickEvent = 10002;

    const int NoPage = -1;
    const float Width = 189;
    const float TitleHeight = 90;
    const float PageHeight = 57;

    [Child("Checkmark")]
    CImage mCheckMark = null!;

    [Child("Background/ServerName")]
    CText ServerName = null!;

    [Child("Background")]
    CButton mBtn = null!;

    [Child("MenuItems")]
    SceneObject mMenuItems = null!;

    [Child("MenuItems/Item")]
    SceneObject mMenuItem = null!;

    readonly List<MenuItem> mMenuItemList = [];
    int selectedItemIndex = NoPage;

    public override void Init()
    {
        base.Init();
        mMenuItem.SetActive(false);
        mBtn.Clicked.Add(ServerNameBtnClick);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Runs before the type check, so that a row given other data doesn't keep old pages.
        ClearPages();
        if (value is not ChooseServerPanel.MenuType entry)
            return;
        // Must precede the reads of Datas, which is empty until the entry is selected; otherwise
        // the row would get no pages.
        entry.Selected = Selected;
        ServerName.text = entry.Title;
        mCheckMark.Owner.SetActive(Selected);
        // Three pages give 90 + 57 * 3 = 261; an unselected entry has only the title's 90.
        ResetItemSize(new(Width, TitleHeight + PageHeight * entry.Datas.Count));
        foreach (var page in entry.Datas)
        {
            var copy = EngineObject.Copy(mMenuItem);
            copy.Transform.SetParent(mMenuItems.Transform, keepWorld: false);
            copy.SetActive(true);
            var item = new MenuItem(copy);
            item.SetData(page);
            item.On<ChooseServerPanel.ServerItem>(MenuItem.MenuItemClickEvent, OnPageClicked);
            mMenuItemList.Add(item);
        }
        // Entries without pages, such as the visited servers, raise the event too; the panel
        // ignores their page index.
        if (Selected)
            SelectMenuItem(0);
    }

    public override void Destroy()
    {
        ClearPages();
        base.Destroy();
    }

    void ClearPages()
    {
        foreach (var item in mMenuItemList)
            item.OnDestroy();
        mMenuItemList.Clear();
    }

    void SelectMenuItem(int itemIndex)
    {
        selectedItemIndex = itemIndex;
        for (var i = 0; i < mMenuItemList.Count; i++)
            mMenuItemList[i].Selected = i == itemIndex;
        Raise(MenuLoopMenuItemClickEvent, index, selectedItemIndex);
    }

    void OnPageClicked(ChooseServerPanel.ServerItem page)
    {
        var pageIndex = mMenuItemList.FindIndex(item => ReferenceEquals(item.mServerItem, page));
        // If the page isn't among the current copies, the present selection is requested again.
        SelectMenuItem(pageIndex < 0 ? selectedItemIndex : pageIndex);
    }

    void ServerNameBtnClick() => Raise(MenuLoopScrollItemClickEvent, index);
}
