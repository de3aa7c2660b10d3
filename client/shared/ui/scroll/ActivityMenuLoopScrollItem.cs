namespace Ordovan.GameLogic.UI;

/// <summary>An entry of a menu at the side of a window.</summary>
/// <param name="Entry">The object that the window gets back when the player clicks the entry.</param>
/// <param name="Name">A text key.</param>
public sealed record MenuEntry(object Entry, string Name, bool HasRedPoint, bool IsChosen);

/// <summary>The cell of an entry in a menu at the side of a window.</summary>
[Layout("ActivityMenuLoopScrollItem")]
public sealed class ActivityMenuLoopScrollItem : ScrollCellBase
{
    /// <summary>
    /// Raised when the player selects the entry, with the object that the menu's window has put into it.
    /// </summary>
    public const int AVTIVITYMENUCLICK = 2001;

    [Child("BtnActivity")]
    CButton mButton = null!;

    [Child("BtnActivity/imgSelected")]
    SceneObject mSelected = null!;

    [Child("BtnActivity/Text")]
    CText mName = null!;

    [Child("BtnActivity/RedPoint")]
    SceneObject mRedPoint = null!;

    /// <summary>
    /// Fills the menu and makes sure that the selected entry is visible. The scroll position stays the same if neither
    /// the number of entries nor the selection has changed.
    /// </summary>
    public static void Fill(LoopVerticalScrollRect menu, List<MenuEntry> entries)
    {
        const int visibleRows = 7;
        const int rowsAbove = 3;
        var hasSameLength = menu.totalCount == entries.Count;
        var previousChoice = menu.ObjectData?.OfType<MenuEntry>().FirstOrDefault(static entry => entry.IsChosen)?.Name;
        menu.Renew(entries);
        var chosenIndex = entries.FindIndex(static entry => entry.IsChosen);
        if (chosenIndex < 0 || hasSameLength && entries[chosenIndex].Name == previousChoice)
            return;
        // The last cell may be visible only in part, so it doesn't count as in sight.
        if (chosenIndex < menu.itemTypeStart || chosenIndex >= Math.Max(visibleRows, menu.itemTypeEnd - 1))
            menu.GoTo(chosenIndex - rowsAbove);
    }

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() =>
        {
            if (m_data is MenuEntry { IsChosen: false } entry)
                Raise(AVTIVITYMENUCLICK, entry.Entry);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not MenuEntry entry)
            return;
        mName.text = API.Text.GetStringPlus(entry.Name);
        mSelected.SetActive(entry.IsChosen);
        mRedPoint.SetActive(entry.HasRedPoint);
    }
}
