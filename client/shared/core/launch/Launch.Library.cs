namespace Ordovan.Launch.Guide;

/// <summary>Another way to start: the game logic comes as a library, the newest that the installation and its update server have.</summary>
public sealed partial class Launch
{
    public void InitLibUpdater() => Owner.Add<LibUpdater>().StartUpdateLib(OnUpdateLibCallBack);

    void OnUpdateLibCallBack() => Owner.Add<Reflecter>().LoadScriptLib();
}
