namespace Ordovan.GameLogic.UI;

// The part that loads prepared battles. Each has a report, the fight, its result, both armies and the results of their
// teams.
public sealed partial class LocalSecretMsg
{
    /// <summary>
    /// Loads a battle of the tutorial, for the player's country or else for their city's style. Returns an empty list
    /// if there is none.
    /// </summary>
    public VarStore LoadGuideDataFile(string index)
    {
        var folder = Tables.Get<DJoinCountrySer>()?.GetBattleGuidePathByID(API.Role.AncientID.ToString());
        if (string.IsNullOrEmpty(folder))
            folder = ((BuildStyle)API.Role.InnerCityStyle).ToString();
        return LoadFightDataFile(folder + "/" + index);
    }

    /// <summary>
    /// Loads a prepared battle by its path, for the tutorial or for an activity. Returns an empty list if there is
    /// none.
    /// </summary>
    public VarStore LoadFightDataFile(string name)
    {
        var values = VarStore.CreateVarStore();
        if (Helper.Asset.LoadAsset(ResourceDefine.FightGuidePath + name) is not TextAsset record)
            return values;
        LocalFile.Read(record.Bytes, reader =>
        {
            values.AddString(reader.ReadString());
            values.AddString(reader.ReadString());
            values.AddInt(reader.ReadInt32());
            values.AddString(reader.ReadString());
            values.AddString(reader.ReadString());
            values.AddString(reader.ReadString());
            reader.BaseStream.Seek(0, SeekOrigin.End); // ignore the rest
        });
        return values;
    }
}
