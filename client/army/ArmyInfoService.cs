namespace Ordovan.GameLogic.Service;

public sealed class ArmyInfoService : ShellService
{
    public IReadOnlyList<ArmyInfo?> ArmyList => [];
}
