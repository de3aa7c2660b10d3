namespace Ordovan.GameLogic.Service;

/// <summary>Not in use. The heroes of each army, by the army's leading hero.</summary>
public sealed class ArmyDataManager
{
    static ArmyDataManager() => StaticState.OnReset(static () => Instance.Clear());

    public static ArmyDataManager Instance { get; } = new();

    public Dictionary<string, List<General>> armyGeneralInfo { get; } = [];

    public void Clear() => armyGeneralInfo.Clear();
}
