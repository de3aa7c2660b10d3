namespace Ordovan.GameLogic.Net;

/// <summary>A saved army: its formation, and the heroes at their positions.</summary>
public sealed class CustomFormationRecData : IRecordRow
{
    public string UID { get; set; } = "";

    /// <summary>The heroes' UIDs by position, starting with the leader. Empty positions are empty strings.</summary>
    public List<string> heroList { get; private set; } = [];

    public string Name { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        UID = vStore.GetString();
        heroList = [vStore.GetString(), vStore.GetString(), vStore.GetString(), vStore.GetString(), vStore.GetString()];
        Name = vStore.GetWideStr();
        FormationID = vStore.GetShort();
    }

    // ---------- not in use

    public int FormationID { get; set; }
}

/// <summary>The armies that the player has saved.</summary>
public sealed class CustomFormationRec() : Record<CustomFormationRecData>(RecordNameDefine.CUSTOMFORMATIONREC);

/// <summary>Requests about saved armies. The server answers by changing the record and the army.</summary>
public static class SavedArmies
{
    public static void Delete(string saved) => Helper.Net.Send(SavedArmyOrders.Delete, saved);

    public static void Load(string saved, string city, string army) =>
        Helper.Net.Send(
            SavedArmyOrders.Load,
            new LoadSavedArmy
            {
                Saved = saved,
                City = city,
                Army = army,
            }
        );
}
