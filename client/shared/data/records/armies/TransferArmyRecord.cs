/*
 * Holds the armies of the city's guard that belong elsewhere, as a table of a virtual object. The
 * base class creates the rows and has SetData fill them whenever a table message arrives; Exists
 * then searches the current rows.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>An army that guards the city but lives elsewhere.</summary>
public sealed class TransferArmyData : IRecordRow
{
    public string ArmyUID { get; set; } = "";
    public string MainGeneralConfigID { get; set; } = "";
    public string PlayerUID { get; set; } = "";
    public string ArmyOwnerCityUID { get; set; } = "";
    public int MainGeneralLevel { get; set; }
    public int MainGeneralGradelevel { get; set; }
    public int Soldiers { get; set; }
    public string PlayerName { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        // The columns are read by sequence, not by name, so a new one must be inserted where the
        // server sends it.
        ArmyUID = vStore.GetString();
        MainGeneralConfigID = vStore.GetString();
        PlayerUID = vStore.GetString();
        ArmyOwnerCityUID = vStore.GetString();
        MainGeneralLevel = vStore.GetInt();
        MainGeneralGradelevel = vStore.GetInt();
        Soldiers = vStore.GetInt();
        // Read as a wide string, unlike the ids above.
        PlayerName = vStore.GetWideStr();
    }
}

public sealed class TransferArmyRecord()
    : VirtualObjectRecord<TransferArmyData>(RecordNameDefine.RECORDNAME_TRANSFER_ARMY_REC)
{
    public bool Exists(string ArmyUID) => m_data.Exists(army => army.ArmyUID == ArmyUID);
}
