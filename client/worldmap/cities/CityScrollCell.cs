namespace Ordovan.GameLogic.UI;

/// <summary>One of the player's cities, as a place to jump to.</summary>
[Layout("CityScrollCell")]
public sealed class CityScrollCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks the city. Values: its x and y.</summary>
    public const int CitySelected = 2001;

    [Child("Button")]
    CButton mButton = null!;

    [Child("Button/Name")]
    CText mName = null!;

    [Child("Button/Pos")]
    CText mPos = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() =>
        {
            if (m_data is City city)
                Raise(CitySelected, city.nPosX, city.nPosY);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not City city)
            return;
        mName.text = city.strName;
        mPos.text = Wording.Place(city.nPosX, city.nPosY);
    }
}
