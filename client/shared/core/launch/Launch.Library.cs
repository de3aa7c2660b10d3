namespace Ordovan.Launch.Guide;

// An alternative start that loads the game logic as a library. It uses the newest version from the installation or the
// update server.
public sealed partial class Launch
{
    /// <summary>Updates the library with the game logic and then loads it.</summary>
    public void InitLibUpdater() => Owner.Add<LibUpdater>().StartUpdateLib(OnUpdateLibCallBack);

    void OnUpdateLibCallBack() => Owner.Add<Reflecter>().LoadScriptLib();
}
