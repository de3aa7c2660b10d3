namespace Ordovan.GameLogic.Service;

public sealed class MarchingRecordService : ShellService
{
    /// <summary>The player's own marches.</summary>
    public List<MarchInfo> MineArmy => [];
}
