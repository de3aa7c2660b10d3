namespace Ordovan.GameLogic.Service;

public sealed class AchievementRecordService : ShellService
{
    public bool RedPoint { get; set; }
}
