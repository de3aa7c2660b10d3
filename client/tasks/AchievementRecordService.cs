namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until there are achievements.</summary>
public sealed class AchievementRecordService : ShellService
{
    public bool RedPoint { get; set; }
}
