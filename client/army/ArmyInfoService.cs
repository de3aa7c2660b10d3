/*
 * Reports no armies: the list is always empty and every lookup gives null.
 */
namespace Ordovan.GameLogic.Service;

public sealed class ArmyInfoService : ShellService
{
    public IReadOnlyList<ArmyInfo?> ArmyList => [];
    public ArmyInfo? GetArmyInfoByUID(string UID) => null;
}
