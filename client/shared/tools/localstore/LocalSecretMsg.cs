namespace Ordovan.GameLogic.UI;

/// <summary>
/// The player's local files: private chats, data about the world map, and the prepared battles that come with the game.
/// </summary>
public sealed partial class LocalSecretMsg
{
    /// <summary>
    /// Deletes the private chats, the conversations in the pub and the data about the world map that are stored on this
    /// device, for all players.
    /// </summary>
    public void ClearLocalData()
    {
        QFileUtils.DeleteDir(LocalPathDefine.mNewLocalRegionVersionPath, onlyDir: true);
        QFileUtils.DeleteDir(LocalPathDefine.mLocalRegionVersionPath, onlyDir: true);
        QFileUtils.DeleteDir(LocalPathDefine.mLocalSecretPathRoot, onlyDir: true);
        QFileUtils.DeleteDir(LocalPathDefine.mLocalPubPathRoot, onlyDir: true);
    }
}
