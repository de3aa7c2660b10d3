namespace Ordovan.GameLogic.UI;

/// <summary>The list of the player's own places, with a separate tab for the buildings of their alliance.</summary>
[Layout("LocalPostionPanel")]
public sealed class LocalPostionPanel : IPanel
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

    List<LocalItemCellData> mCityLocalList = [];
    List<LocalItemCellData> mOtherLocalList = [];

    public int Table
    {
        get;
        set
        {
            field = value;
            var places = value == OwnTab ? mCityLocalList : mOtherLocalList;
            mNone.SetActive(places.Count == 0);
            mScroll.Fill(new List<LocalItemCellData>(places));
        }
    } = OwnTab;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mScroll.SetCellClass<LocalItemCell>();
        Forward(mScroll, LocalItemCell.JumpTo);
        mTabs.OnNotifyToggleOnEvent.Add(tab => Table = tab.ToggleIndex == AllianceTab ? AllianceTab : OwnTab);
    }

    public void FreshPanle(List<LocalItemCellData> cityLocalList, List<LocalItemCellData> otherLocalList)
    {
        mCityLocalList = cityLocalList;
        mOtherLocalList = otherLocalList;
        Table = Table;
    }
}
