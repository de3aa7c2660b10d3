namespace Ordovan.GameLogic.Scene.World;

/// <summary>The scene of the world map: its camera, and the plane that the map lies on.</summary>
public static class WorldMapScene
{
    /// <summary>The number of the plane's units in one unit of the world.</summary>
    internal const float PlaneUnits = 360;

    const float CameraDepth = 0;

    public static void Register()
    {
        Assets.AddSource(new RealmSource());
        Assets.AddSource(new MapAssets());
        Scenes.Register(GameDefine.WorldMap, Build);
    }

    static void Build()
    {
        _ = new SceneObject("WorldMap");
        var root = new SceneObject("PanelRoot");
        root.Transform.LocalScale = new(1 / PlaneUnits);
        TileMap.AddTurnedPlane("UISpace", "UISpaceRotation", root.Transform);

        var cameraObject = new SceneObject("Main Camera") { Tag = "MainCamera" };
        var camera = cameraObject.Add<Camera>();
        camera.Orthographic = true;
        camera.Depth = CameraDepth;
        camera.Background = new(0.1f, 0.2f, 0.28f);
        cameraObject.Add<RtsCamera>();
        var mouse = cameraObject.Add<RtsCameraMouse>();
        cameraObject.Add<RtsCameraKeys>().IsAllowed = () => mouse.AllowPan;
        cameraObject.Add<Blend2Camera_Fog>();
        cameraObject.Add<ClearNames>();
    }
}
