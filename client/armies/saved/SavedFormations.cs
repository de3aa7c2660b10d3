namespace Ordovan.GameLogic.Net;

/// <summary>An army as the player kept it: who stood where, in which formation.</summary>
public sealed class CustomFormationRecData : IRecordRow
{
    public string UID { get; set; } = "";
    /// <summary>By their positions; empty where nobody stood. The first one led.</summary>
    public List<string> heroList { get; private set; } = [];
    public string Name { get; set; } = "";
    public int FormationID { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        UID = vStore.GetString();
        heroList = [vStore.GetString(), vStore.GetString(), vStore.GetString(), vStore.GetString(), vStore.GetString()];
        Name = vStore.GetWideStr();
        FormationID = vStore.GetShort();
    }
}

public sealed class CustomFormationRec() : Record<CustomFormationRecData>(RecordNameDefine.CUSTOMFORMATIONREC);

/// <summary>What the server is asked to do with them. It answers by changing the record and the army.</summary>
public static class SavedFormations
{
    public static void Save(string name, string army) => Helper.Net.Send(SavedArmyOrders.Save, new Wide(name), army);
    public static void Delete(string formation) => Helper.Net.Send(SavedArmyOrders.Delete, formation);
    public static void Load(string formation, string city, string army) => Helper.Net.Send(SavedArmyOrders.Load, formation, city, army);
}
