namespace Ordovan.GameLogic.UI;

/// <summary>A city in the list from which the player chooses the home of a new army.</summary>
[Layout("CityArmyInfoCell")]
public sealed class CityArmyInfoCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks the city, with its index in the list.</summary>
    public const int OnSelect = 10001;

    [Child("Item Background")]
    CButton mButton = null!;

    [Child("Item Checkmark")]
    SceneObject mMark = null!;

    [Child("Item CityName")]
    CText CityName = null!;

    [Child("Item ArmyNum")]
    CText ArmyNum = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() =>
        {
            if (m_data is CityArmyInfo city)
                Raise(OnSelect, city.Index);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not CityArmyInfo city)
            return;
        CityName.text = city.CityName;
        ArmyNum.text = city.DropDownInfo;
        mMark.SetActive(city.bSelect);
    }
}
