namespace Ordovan.GameLogic.UI;

public sealed partial class RetreatInfoCellData
{
    /// <inheritdoc cref="ArmyInfo.nCanWithdraw"/>
    public int nCanWithdraw => armyInfo?.nCanWithdraw ?? 0;
}
