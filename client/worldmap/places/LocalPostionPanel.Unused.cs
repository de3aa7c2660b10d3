namespace Ordovan.GameLogic.UI;

public sealed partial class LocalPostionPanel
{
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
