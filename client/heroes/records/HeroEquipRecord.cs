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

    /// <summary>Always 0, because a hero wears only one piece of equipment.</summary>
    public int EquipIndex { get; set; }

    /// <summary>Always 0. The item's id already tells which kind of equipment it is.</summary>
    public int EquipType { get; set; }
}

/// <summary>
/// The record of the equipment that a hero wears. Windows notice its changes by the hero's attributes, which the server
/// recalculates and sends after them.
/// </summary>
public sealed partial class HeroEquipRecord(int serial)
    : HeroRecord<HeroEquipRecordInfo>(serial, ItemRecordNameDef.HeroEquipRec);
