namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class LocalSecretMsg
{
    /// <summary>Records a battle, for developers who prepare one.</summary>
    public void SaveGuideDataFile(VarStore var, int index)
    {
        var.Position = 0;
        LocalFile.Write(LocalPathDefine.mlocalGuideDataPath + index, writer =>
        {
            writer.Write(var.GetString());
            writer.Write(var.GetString());
            writer.Write(var.GetInt());
            for (var text = 0; text < 3; text++)
                writer.Write(var.GetString());
        });
    }
}
