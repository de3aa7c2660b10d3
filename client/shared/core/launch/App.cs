namespace Ordovan.GameLogic.Guide;

/// <summary>
/// The soft restart: destroys the game's objects and managers, and starts again from the first scene, in the same
/// process.
/// </summary>
public sealed class App : Component
{
    const float RestartDelay = 0.5f;

    static App? instance;

    static App() => StaticState.OnReset(() => instance = null);

    public static App Instance => instance != null ? instance! : instance = new SceneObject(nameof(App)).Add<App>();

    /// <summary>Restarts the game without ending the process.</summary>
    public void ResetApp()
    {
        GuideUI.Instance.Create(GuideState.App);
        Run(Restart());
    }

    static IEnumerator<Wait?> Restart()
    {
        yield return Wait.RealSeconds(RestartDelay);
        API.Scene.LeaveScene();
        API.Scene.Destory();
        yield return Wait.FrameEnd;
        API.Destroy();
        Helper.UnLoad();
        Helper.Destroy();
        GameDontDestroys.Instance.DestroyAll();
        TileMap.Clear();
        yield return Wait.FrameEnd;
        Scenes.Load(GameDefine.Main);
    }
}
