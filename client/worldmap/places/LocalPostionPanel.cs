/*
 * Keeps both lists that the service hands to ShowPlaces, so that a click on a tab redraws from
 * them without a new request. Both ways end in ShowTab, which fills the scroll list from the
 * chosen one. A click on a place goes out through the panel to the service.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The list of the player's own places, with a separate tab for the buildings of their alliance.</summary>
[Layout("LocalPostionPanel")]
public sealed partial class LocalPostionPanel : IPanel
{
    const int AllianceTab = 0;
    const int OwnTab = 1;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Frame/CloseBtn")]
    CButton mClose = null!;

    [Child("Frame/CityList/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("Frame/CityList/None")]
    SceneObject mNone = null!;

    [Child("Frame/TabGroup")]
    CToggleGroup mTabs = null!;

    List<LocalItemCellData> ownPlaces = [];
    List<LocalItemCellData> allianceBuildings = [];

    int shownTab = OwnTab;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mScroll.SetCellClass<LocalItemCell>();
        Forward(mScroll, LocalItemCell.JumpTo);
        mTabs.OnNotifyToggleOnEvent.Add(tab =>
        {
            // Any index but 0 counts as the player's own tab.
            shownTab = tab.ToggleIndex == AllianceTab ? AllianceTab : OwnTab;
            ShowTab();
        });
    }

    public void ShowPlaces(List<LocalItemCellData> own, List<LocalItemCellData> ofAlliance)
    {
        ownPlaces = own;
        allianceBuildings = ofAlliance;
        ShowTab();
    }

    void ShowTab()
    {
        var places = shownTab == OwnTab ? ownPlaces : allianceBuildings;
        mNone.SetActive(places.Count == 0);
        // The scroll list gets a copy, so that it doesn't share a List object with the fields.
        mScroll.Fill(new List<LocalItemCellData>(places));
    }
}
