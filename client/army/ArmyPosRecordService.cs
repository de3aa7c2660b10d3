namespace Ordovan.GameLogic.Service;

public sealed class ArmyPosRecordService : ShellService
{
    /// <summary>The player's armies that stand somewhere on the map.</summary>
    public List<ArmyPos> ArmyDatas { get; } = [];
}
