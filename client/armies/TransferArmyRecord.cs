namespace Ordovan.GameLogic.Net;

/// <summary>An army that guards the city but lives elsewhere.</summary>
public sealed class TransferArmyData : IRecordRow
{
    public string ArmyUID { get; set; } = "";

    /// <summary>The configuration id of the hero who leads the army.</summary>
    public string MainGeneralConfigID { get; set; } = "";

    /// <summary>The name of the army's owner.</summary>
    public string PlayerName { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        ArmyUID = vStore.GetString();
        MainGeneralConfigID = vStore.GetString();
        PlayerUID = vStore.GetString();
        ArmyOwnerCityUID = vStore.GetString();
        MainGeneralLevel = vStore.GetInt();
        MainGeneralGradelevel = vStore.GetInt();
        Soldiers = vStore.GetInt();
        PlayerName = vStore.GetWideStr();
    }

    // ---------- not in use

    /// <summary>The id of the army's owner.</summary>
    public string PlayerUID { get; set; } = "";

    /// <summary>The id of the city or fort where the army lives.</summary>
    public string ArmyOwnerCityUID { get; set; } = "";

    public int MainGeneralLevel { get; set; }

    /// <summary>The number of stars of the hero who leads the army.</summary>
    public int MainGeneralGradelevel { get; set; }

    public int Soldiers { get; set; }
}

/// <summary>The record of the armies that guard a city but live elsewhere.</summary>
public sealed class TransferArmyRecord()
    : VirtualObjectRecord<TransferArmyData>(RecordNameDefine.RECORDNAME_TRANSFER_ARMY_REC)
{
    /// <summary>Returns whether the army guards this city but lives elsewhere.</summary>
    public bool Exists(string ArmyUID) => m_data.Exists(army => army.ArmyUID == ArmyUID);
}
