/*
 * Fills one row of the bookmark list and reports clicks on its buttons. Init wires the buttons,
 * SetData keeps the row's bookmark and writes the texts, and the click handlers raise the events
 * of CollectPosPanel with that bookmark. The cell changes nothing itself: CollectPosPanelService
 * reacts to the events.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A bookmark in the list, with buttons to visit, share and delete it.</summary>
[Layout("CollectPosCell")]
public sealed class CollectPosCell : ScrollCellBase
{
    [Child("type")]
    CText mTypeName = null!;

    [Child("location")]
    CText mLocation = null!;

    [Child("location/Region")]
    CText mRegion = null!;

    [Child("belong")]
    CText mBelong = null!;

    [Child("distance")]
    CText mDistance = null!;

    [Child("BtnGo")]
    CButton mBtnGo = null!;

    [Child("BtnShare")]
    CButton mBtnShare = null!;

    [Child("BtnDelete")]
    CButton mBtnDelete = null!;

    /// <summary>
    /// Read at the moment of a click, so a cell that is given new data reports the new bookmark.
    /// Null if the data isn't a CollectPos.
    /// </summary>
    CollectPos? mCollectPos;

    public override void Init()
    {
        base.Init();
        mBtnGo.Clicked.Add(OnClickGoHandler);
        mBtnDelete.Clicked.Add(OnClickDeleteHandler);
        mBtnShare.Clicked.Add(OnClickShareHandler);
        // Checked once, here: without sharing of places the button stays hidden.
        mBtnShare.Owner.SetActive(SharePosSubPanelService.SharesPlaces);
    }

    void OnClickGoHandler() => Raise(CollectPosPanel.CLICK_GOTO, mCollectPos);

    void OnClickDeleteHandler() => Raise(CollectPosPanel.CLICK_DELETE, mCollectPos);

    void OnClickShareHandler() => Raise(CollectPosPanel.CLICK_SHARE, mCollectPos);

    public override void SetData(object? value)
    {
        base.SetData(value);
        mCollectPos = value as CollectPos;
        if (mCollectPos is not { } bookmark)
            return;
        var x = bookmark.nPosX;
        var y = bookmark.nPosY;
        var questionMark = API.Text.GetUIString("UI_QuestionMask");
        mTypeName.text = bookmark.strName;
        mLocation.text = IsHidden(bookmark)
            ? API.Text.GetUIString("UICollect1", questionMark, questionMark)
            : API.Text.GetUIString("UICollect1", x, y);
        mRegion.text = WorldMapManager.ProvinceNameAt(x, y);
        mBelong.text = GetHolderText(bookmark, questionMark);
        mDistance.text = IntVector2.Distance(WorldSceneService.GetHomeTile(), new(x, y)).ToString();
    }

    /// <summary>
    /// Relies on strBelong, which CollectPosPanelService fills before it shows the list. Free land
    /// is named even if the place is hidden. A hidden place held by another shows a question mark,
    /// but one held by the player shows the player's name.
    /// </summary>
    static string GetHolderText(CollectPos bookmark, string questionMark)
    {
        if (bookmark.strBelong.Length == 0)
            return API.Text.GetUIString("UICollect11"); // "Wilderness"
        var isOwn = bookmark.strBelong == API.Role.Name;
        return IsHidden(bookmark) && !isOwn ? questionMark : bookmark.strBelong;
    }

    /// <summary>Returns whether the place is on the island while its places are secret.</summary>
    static bool IsHidden(CollectPos bookmark) => Island.IsHidden(bookmark.nPosX, bookmark.nPosY);
}
