namespace Ordovan.GameLogic.UI;

/// <summary>A city that can hold armies, and how many it has.</summary>
public sealed class CityArmyInfo(
    int index,
    string uid,
    string name,
    int armies,
    int maxArmies,
    bool isMainCity,
    int level
)
{
    public int Index { get; private set; } = index;
    public string CityUID { get; } = uid;
    public string CityName { get; } =
        API
            .Text.GetUIString(
                "UIFomationPanel0112",
                isMainCity ? API.Text.GetUIString("UIRedeploy4") : name // "Main city"
            )
            .Trim();
    public int CityArmyCount { get; } = armies;
    public int CityArmyMaxCount { get; } = maxArmies;

    /// <summary>How many more armies the city can hold.</summary>
    public int LeftArmyCount { get; } = Math.Max(0, maxArmies - armies);
    public bool IsMainCity { get; } = isMainCity;
    public int Level { get; } = level;
    public bool bSelect { get; set; }

    /// <summary>The text about the number of the city's armies and their limit.</summary>
    public string DropDownInfo =>
        // "Armies: {0} of {1}" / "Armies: {0} of {1} (full)"
        API.Text.GetUIString(LeftArmyCount > 0 ? "UICityArmy001" : "UICityArmy002", CityArmyCount, CityArmyMaxCount);

    public void SetIndex(int index) => Index = index;
}
