namespace Ordovan.GameLogic.Net;

/// <summary>A piece of equipment that a hero wears.</summary>
public sealed class HeroEquipRecordInfo : IRecordRow
{
    /// <summary>The item id of the piece of equipment.</summary>
    public string EquipID { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        EquipIndex = vStore.GetInt();
        EquipType = vStore.GetInt();
        EquipID = vStore.GetString();
    }

    // ---------- not in use

    /// <summary>The number of the piece of equipment. A hero wears only one.</summary>
    public int EquipIndex { get; set; }

    /// <summary>The kind of the piece of equipment.</summary>
    public int EquipType { get; set; }
}

/// <summary>
/// The record of the equipment that a hero wears. Windows notice its changes by the hero's attributes, which the server
/// recalculates and sends after them.
/// </summary>
public sealed partial class HeroEquipRecord(int serial)
    : HeroRecord<HeroEquipRecordInfo>(serial, ItemRecordNameDef.HeroEquipRec);
