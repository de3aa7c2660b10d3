/*
 * Reads the rows of automatic armies and finds one by its army's UID.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>An army that acts automatically.</summary>
public sealed class AutoArmyData : IRecordRow
{
    public string armyUID { get; set; } = "";
    public string armyRoad { get; set; } = "";
    public long beginTime { get; set; }
    public AutoArmyState eState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        // Each getter moves on to the next value, so these calls must keep the order and types of
        // the server's columns.
        armyUID = vStore.GetString();
        armyRoad = vStore.GetString();
        beginTime = vStore.GetInt64();
        eState = (AutoArmyState)vStore.GetInt();
    }
}

public sealed class AutoArmyRecord() : Record<AutoArmyData>(RecordNameDefine.AUTO_DEFEND_ARMY_REC)
{
    /// <summary>
    /// Returns null if no row matches.
    /// </summary>
    public AutoArmyData? GetAutoArmyData(string armyuid) => m_data.Find(army => army.armyUID == armyuid);
}
