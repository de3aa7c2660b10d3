namespace Ordovan.GameLogic.UI;

/// <summary>One of the player's cities in the list.</summary>
[Layout("CityItemCell")]
public sealed class CityItemCell : ScrollCellBase
{
    /// <summary>Raised with the data of the city that the player wants to see on the map.</summary>
    public const int JumpTo = 10001;

    /// <summary>Raised with the data of the city that the player wants to make the main city.</summary>
    public const int SetMainCity = 10002;

    const float Gap = 10;

    [Child("CityName")]
    CText mCityName = null!;

    [Child("CityType")]
    CText mCityType = null!;

    [Child("Pos/Pos")]
    CText mCityPos = null!;

    [Child("JumpTo")]
    CButton mJumpToBtn = null!;

    [Child("SetMainCity")]
    CButton mSetMainCityBtn = null!;

    public override void Init()
    {
        base.Init();
        mJumpToBtn.Clicked.Add(() => Raise(JumpTo, m_data));
        mSetMainCityBtn.Clicked.Add(() => Raise(SetMainCity, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not CityItemCellData { City: var city })
            return;
        mCityName.text = city.Name;
        mCityType.text = GetKind(city);
        mCityPos.text = Wording.Place(city.Position.x, city.Position.y);
        mSetMainCityBtn.Owner.SetActive(city.Sort != eCitySort.MainCity);
        // Without the second button, the first one takes its place at the edge.
        var box = (CanvasRect)mJumpToBtn.Transform;
        var edge = (CanvasRect)mSetMainCityBtn.Transform;
        box.AnchoredPosition = box.AnchoredPosition with
        {
            X = edge.AnchoredPosition.X - (city.Sort == eCitySort.MainCity ? 0 : edge.Size.X + Gap),
        };
    }

    public static string GetKind(IOwnCity city) =>
        API.Text.GetUIString(
            city.Sort switch
            {
                eCitySort.MainCity => "UIRedeploy4", // "Main city"
                eCitySort.SubCity => "ui_landinfo_fencheng",
                _ => "ui_landinfo_fushuchengshi",
            }
        );
}

/// <summary>One of the player's cities in the list.</summary>
public sealed partial record CityItemCellData(IOwnCity City);
