namespace Ordovan.GameLogic.UI;

/// <summary>The player's local files: private chats, what is known of the world map, and the battles that ship with the game.</summary>
public sealed partial class LocalSecretMsg
{
    /// <summary>Of all players on this device.</summary>
    public void ClearLocalData()
    {
        foreach (var folder in (string[])[LocalPathDefine.mNewLocalRegionVersionPath, LocalPathDefine.mLocalRegionVersionPath, LocalPathDefine.mLocalSecretPathRoot, LocalPathDefine.mLocalPubPathRoot])
            QFileUtils.DeleteDir(folder, true);
    }
}
