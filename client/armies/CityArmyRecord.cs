namespace Ordovan.GameLogic.Net;

/// <summary>An army stationed in the city.</summary>
public sealed class CityArmyData : IRecordRow
{
    public string ArmyUID { get; set; } = "";

    /// <summary>The configuration id of the hero who leads the army.</summary>
    public string MainGeneralCfgID { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        ArmyUID = vStore.GetString();
        MainGeneralCfgID = vStore.GetString();
    }
}

/// <summary>The record of the armies that are stationed in a city.</summary>
public sealed class CityArmyRecord() : VirtualObjectRecord<CityArmyData>(RecordNameDefine.RECORDNAME_CITY_ARMY_REC)
{
    /// <summary>Returns whether the army is stationed in this city.</summary>
    public bool Exists(string ArmyUID) => m_data.Exists(army => army.ArmyUID == ArmyUID);
}
