namespace Ordovan.GameLogic.UI;

/// <summary>Battles prepared in advance: a report, the fight, its result, both armies and the result's text.</summary>
public sealed partial class LocalSecretMsg
{
    /// <summary>A battle of the tutorial, of the player's country or else of his city's style. Empty when there is none.</summary>
    public VarStore LoadGuideDataFile(string index)
    {
        var folder = API.Serial.GetXmlSerializer<DJoinCountrySer>()?.GetBattleGuidePathByID(API.Role.AncientID.ToString());
        if (string.IsNullOrEmpty(folder)) folder = ((BuildStyle)API.Role.InnerCityStyle).ToString();
        return LoadFightDataFile(folder + "/" + index);
    }

    /// <summary>A battle that an activity shows.</summary>
    public VarStore LoadFightDataFile(string name)
    {
        var values = VarStore.CreateVarStore();
        if (Helper.Asset.LoadAsset(ResourceDefine.FightGuidePath + name) is not TextAsset record) return values;
        LocalFile.Read(record.Bytes, reader =>
        {
            values.AddString(reader.ReadString());
            values.AddString(reader.ReadString());
            values.AddInt(reader.ReadInt32());
            for (var text = 0; text < 3; text++) values.AddString(reader.ReadString());
            reader.BaseStream.Seek(0, SeekOrigin.End);              // what follows is not read
        });
        return values;
    }

    /// <summary>Records one, for those who prepare them.</summary>
    public void SaveGuideDataFile(VarStore var, int index)
    {
        var.Position = 0;
        LocalFile.Write(LocalPathDefine.mlocalGuideDataPath + index, writer =>
        {
            writer.Write(var.GetString());
            writer.Write(var.GetString());
            writer.Write(var.GetInt());
            for (var text = 0; text < 3; text++) writer.Write(var.GetString());
        });
    }
}
