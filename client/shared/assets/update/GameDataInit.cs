namespace Ordovan.GameLogic.Guide;

/// <summary>
/// The loading of what the game needs before the login scene: texts and tables first, then the resources of the map.
/// </summary>
public sealed class GameDataInit
{
    readonly ConfigLoader configLoader = new();
    readonly MapResLoader mapResLoader = new();
    OnActionCallback? mInitDataOver;

    public void Init(OnActionCallback complete)
    {
        mInitDataOver = complete;
        API.Text.Init(configLoader);
        API.Serial.Init();
        FirstTables.AddTo(configLoader);
        API.Sound.Init(
            API.Setting.MusicState,
            API.Setting.MusicVolume,
            API.Setting.SoundState,
            API.Setting.SoundVolume
        );
        API.Effect.Init();
        configLoader.StartLoader(InitClientResData);
    }

    void InitClientResData()
    {
        var map = MapResInitManager.INSTANCE;
        mapResLoader.AddCall(map.RegionClassCall);
        mapResLoader.AddCall(map.TileMapDataCall);
        mapResLoader.AddCall(map.MapDataABCall);
        mapResLoader.AddCall(WarmUp);
        mapResLoader.StartLoader(mInitDataOver!);
    }

    /// <summary>
    /// Shows two layouts, almost invisible, behind the launch picture. The first window of a session takes several
    /// frames, because its code is compiled and fonts and atlases are loaded. This way it happens while the player
    /// waits anyway.
    /// </summary>
    static void WarmUp(OnActionCallback completed)
    {
        API.UpdateFrame.StartRoutine!(Show());

        IEnumerator<Wait?> Show()
        {
            foreach (var layout in new string[] { "WarmUp", "ArmyItemCell" })
            {
                if (Assets.Load<SceneObject>(LocalDefine.Layouts + layout) is not { } template)
                    continue;
                var window = (SceneObject)Helper.Asset.Instantiate(template)!;
                if (window.Get<Canvas>() == null)
                    window.Add<Canvas>();
                window.Add<CanvasGroup>().Alpha = 0.01f;
                yield return null;
                yield return null;
                EngineObject.DestroyNow(window);
            }
            completed();
        }
    }
}
