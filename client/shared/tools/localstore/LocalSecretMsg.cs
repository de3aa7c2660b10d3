namespace Ordovan.GameLogic.UI;

/// <summary>The player's local files: private chats, what is known of the world map, and the battles that ship with the game.</summary>
public sealed partial class LocalSecretMsg
{
    /// <summary>Of all players on this device.</summary>
    public void ClearLocalData()
    {
        QFileUtils.DeleteDir(LocalPathDefine.mNewLocalRegionVersionPath, true);
        QFileUtils.DeleteDir(LocalPathDefine.mLocalRegionVersionPath, true);
        QFileUtils.DeleteDir(LocalPathDefine.mLocalSecretPathRoot, true);
        QFileUtils.DeleteDir(LocalPathDefine.mLocalPubPathRoot, true);
    }
}
