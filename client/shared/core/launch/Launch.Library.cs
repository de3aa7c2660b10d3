namespace Ordovan.Launch.Guide;

/// <summary>
/// An alternative start that loads the game logic as a library. It uses the newest version from the installation or the
/// update server.
/// </summary>
public sealed partial class Launch
{
    public void InitLibUpdater() => Owner.Add<LibUpdater>().StartUpdateLib(OnUpdateLibCallBack);

    void OnUpdateLibCallBack() => Owner.Add<Reflecter>().LoadScriptLib();
}
