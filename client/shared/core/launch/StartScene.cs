namespace Ordovan.Launch.Guide;

/// <summary>
/// The scene "Main" with the UI camera and the launcher. Every start and every soft restart begins here.
/// </summary>
public static class StartScene
{
    const string UICamera = "UICamera";
    const int FrameRate = 60;
    const float Depth = 10;
    const float BehindMap = 100;

    /// <summary>Starts the game after the engine has booted. The assets come from the engine's data folder.</summary>
    public static void Open()
    {
        Assets.AddSource(new FolderSource(Host.DataFolder));
        Assets.AddSource(new CharacterModels());
        Assets.AddSource(new Ordovan.GameLogic.Scene.Fight.RoundSoldiers());
        Assets.AddSource(new RegionClassSource());
        Assets.AddSource(new StrategicMapSource());
        Assets.AddSource(new CityModels());
        Layouts.UseFolder(Path.Combine(Host.DataFolder, "layouts"));
        WidgetKinds.Register();
        Scenes.Register(GameDefine.Main, Build);
        MainCityScene.Register();
        WorldMapScene.Register();
        Ordovan.GameLogic.Scene.Fight.FightScene.Register();
        Scenes.Load(GameDefine.Main);
    }

    static void Build()
    {
        var camera = new SceneObject(UICamera) { Tag = UICamera }.Add<Camera>();
        camera.Orthographic = true;
        camera.Depth = Depth;
        camera.Mask = Layers.Mask("UI");
        camera.Background = new(0, 0, 0);
        // The UI camera also shows the layer of the world map. Place it so that the map is behind it and stays
        // invisible.
        camera.Transform.Position = new(0, 0, BehindMap);
        camera.Owner.Add<DontDestroy>();

        var launch = new SceneObject(nameof(Launch));
        launch.SetActive(false);
        var launcher = launch.Add<Launch>();
        launcher.FrameRate = FrameRate;
        launcher.uiCamera = camera;
        launch.SetActive(true);
    }
}
