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
        API
            .Text.GetUIString(
                "UIFomationPanel0112",
                ismainCity ? API.Text.GetUIString("UIRedeploy4") : cityname // "Main city"
            )
            .Trim();
    public int CityArmyCount { get; } = CurCnt;
    public int CityArmyMaxCount { get; } = MaxCnt;

    /// <summary>How many more armies the city can hold.</summary>
    public int LeftArmyCount { get; } = Math.Max(0, MaxCnt - CurCnt);
    public bool IsMainCity { get; } = ismainCity;
    public int Level { get; } = level;
    public bool bSelect { get; set; }

    /// <summary>The text about the number of the city's armies and their limit.</summary>
    public string DropDownInfo =>
        // "Armies: {0} of {1}" / "Armies: {0} of {1} (full)"
        API.Text.GetUIString(LeftArmyCount > 0 ? "UICityArmy001" : "UICityArmy002", CityArmyCount, CityArmyMaxCount);

    public void SetIndex(int index) => Index = index;
}
