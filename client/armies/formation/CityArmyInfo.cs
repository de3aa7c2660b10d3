namespace Ordovan.GameLogic.UI;

/// <summary>A city that can hold armies, and how many it has.</summary>
public sealed class CityArmyInfo(
    int index,
    string cityuid,
    string cityname,
    int CurCnt,
    int MaxCnt,
    bool ismainCity,
    int level
)
{
    public int Index { get; private set; } = index;
    public string CityUID { get; } = cityuid;
    public string CityName { get; } =
        API.Text.GetUIString("UIFomationPanel0112", ismainCity ? API.Text.GetUIString("UIRedeploy4") : cityname).Trim();
    public int CityArmyCount { get; } = CurCnt;
    public int CityArmyMaxCount { get; } = MaxCnt;
    public int LeftArmyCount { get; } = Math.Max(0, MaxCnt - CurCnt);
    public bool IsMainCity { get; } = ismainCity;
    public int Level { get; } = level;
    public bool bSelect { get; set; }

    public string DropDownInfo =>
        API.Text.GetUIString(LeftArmyCount > 0 ? "UICityArmy001" : "UICityArmy002", CityArmyCount, CityArmyMaxCount);

    public void SetIndex(int index) => Index = index;
}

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
        (CityName.text, ArmyNum.text) = (city.CityName, city.DropDownInfo);
        mMark.SetActive(city.bSelect);
    }
}
