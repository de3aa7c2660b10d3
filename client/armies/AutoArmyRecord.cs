namespace Ordovan.GameLogic.Net;

/// <summary>The standing order of an army, such as to guard a tile. The army carries it out again and again.</summary>
public sealed class AutoArmyData : IRecordRow
{
    public string armyUID { get; set; } = "";

    /// <summary>The tile of the order, written as x,y.</summary>
    public string armyRoad { get; set; } = "";

    /// <summary>The activity of the army at the tile of the order, such as guarding it.</summary>
    public AutoArmyState eState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        armyUID = vStore.GetString();
        armyRoad = vStore.GetString();
        beginTime = vStore.GetInt64();
        eState = (AutoArmyState)vStore.GetInt();
    }

    // ---------- not in use

    /// <summary>The server time at which the player gave the order.</summary>
    public long beginTime { get; set; }
}

/// <summary>The record of the standing orders of the player's armies.</summary>
public sealed class AutoArmyRecord() : Record<AutoArmyData>(RecordNameDefine.AUTO_DEFEND_ARMY_REC)
{
    /// <summary>Returns the standing order of an army, or null if it has none.</summary>
    public AutoArmyData? GetAutoArmyData(string armyuid) => m_data.Find(army => army.armyUID == armyuid);
}
