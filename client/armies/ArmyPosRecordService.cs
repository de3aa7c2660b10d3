namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until armies stand on the map.</summary>
public sealed class ArmyPosRecordService : ShellService
{
    /// <summary>The player's armies that stand somewhere on the map.</summary>
    public List<ArmyPos> ArmyDatas { get; } = [];
    public ArmyPosBase? GetAllArmyPosInfoInclude(string armyUID) => ArmyDatas.Find(army => army.strArmyUID == armyUID);
    public List<ArmyPos> GetArmyPosInfo(int x, int y) => ArmyDatas.FindAll(army => (army.nPosX, army.nPosY) == (x, y));
}
