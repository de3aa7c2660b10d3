/*
 * Passes other names on to the panel's own lists, tab and ShowPlaces, and keeps no state itself.
 */
namespace Ordovan.GameLogic.UI;

public sealed partial class LocalPostionPanel
{
    List<LocalItemCellData> mCityLocalList => ownPlaces;
    List<LocalItemCellData> mOtherLocalList => allianceBuildings;

    /// <summary>
    /// Setting it redraws the list at once; any value but 1 shows the alliance's buildings.
    /// </summary>
    public int Table
    {
        get => shownTab;
        set
        {
            shownTab = value;
            ShowTab();
        }
    }

    public void FreshPanle(List<LocalItemCellData> cityLocalList, List<LocalItemCellData> otherLocalList) =>
        ShowPlaces(cityLocalList, otherLocalList);
}
