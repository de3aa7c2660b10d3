namespace Ordovan.GameLogic.UI;

/// <summary>An entry of the list: one of the player's cities or outposts, or a building of their alliance.</summary>
public sealed record LocalItemCellData(
    string CityUID,
    string Name,
    int PosX,
    int PosY,
    ARMY_POS armyPos,
    int ArmyNum,
    int Level,
    bool bIsCity
)
{
    public bool bMainCity { get; } = CityUID == API.Role.MainCityUID;
}

/// <summary>The list of the player's own places, with a separate tab for the buildings of their alliance.</summary>
[Layout("LocalPostionPanel")]
public sealed class LocalPostionPanel : IPanel
{
    const int Alliance = 0;
    const int Own = 1;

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
            var places = value == Own ? mCityLocalList : mOtherLocalList;
            mNone.SetActive(places.Count == 0);
            mScroll.SetObjectsToFill(new List<LocalItemCellData>(places));
            mScroll.RefillCells();
        }
    } = Own;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mScroll.SetCellClass<LocalItemCell>();
        Forward(mScroll, LocalItemCell.JumpTo);
        mTabs.OnNotifyToggleOnEvent.Add(tab => Table = tab.ToggleIndex == Alliance ? Alliance : Own);
    }

    public void FreshPanle(List<LocalItemCellData> cityLocalList, List<LocalItemCellData> otherLocalList)
    {
        mCityLocalList = cityLocalList;
        mOtherLocalList = otherLocalList;
        Table = Table;
    }
}

[Layout("LocalItemCell")]
public sealed class LocalItemCell : ScrollCellBase
{
    /// <summary>Raised with the data of the place that the player wants to see.</summary>
    public const int JumpTo = 10001;

    [Child("Button")]
    CButton mButton = null!;

    [Child("imgIconBg/imgIcon")]
    CImage mIcon = null!;

    [Child("txtCityName")]
    CText mName = null!;

    [Child("txtPlace")]
    CText mPlace = null!;

    [Child("imgArmyIcon/txtArmyNum")]
    CText mArmies = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() =>
        {
            if (m_data is LocalItemCellData place)
                Raise(JumpTo, place);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not LocalItemCellData place)
            return;
        mIcon.ChangeSprite(
            place.armyPos switch
            {
                ARMY_POS.GUILD_BARRACKS => "UI_BuildFunc_AllianceBarracks",
                ARMY_POS.GUILD_FORT => "UI_BuildFunc_Fortess",
                _ => place.bMainCity ? "UI_BuildFunc_SetMain" : "UI_BuildFunc_Auxiliary",
            }
        );
        mName.text = API.ChatDataTool.ProcessBuildName(place.Name);
        mPlace.text = Wording.Place(place.PosX, place.PosY);
        mArmies.text = place.ArmyNum.ToString();
    }
}
