namespace Ordovan.GameLogic.UI;

// Members that nothing calls.
public sealed partial class CreatAlliancePanel
{
    /// <summary>Shows the strongest alliances.</summary>
    public void GetVirTableData(List<AllianceData> alliances) => ShowStrongest(alliances);
}
