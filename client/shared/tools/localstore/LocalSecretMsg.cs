namespace Ordovan.GameLogic.UI;

/// <summary>
/// The player's local files: private chats, data about the world map, and the prepared battles that come with the game.
/// </summary>
public sealed partial class LocalSecretMsg
{
    /// <summary>Deletes the local files of all players on this device.</summary>
    public void ClearLocalData()
    {
        QFileUtils.DeleteDir(LocalPathDefine.mNewLocalRegionVersionPath, onlyDir: true);
        QFileUtils.DeleteDir(LocalPathDefine.mLocalRegionVersionPath, onlyDir: true);
        QFileUtils.DeleteDir(LocalPathDefine.mLocalSecretPathRoot, onlyDir: true);
        QFileUtils.DeleteDir(LocalPathDefine.mLocalPubPathRoot, onlyDir: true);
    }
}
