namespace Ordovan.Logic.InnerCity;

/// <summary>The scene of the city: its camera, and the ground, which receives clicks that hit no building.</summary>
public static class MainCityScene
{
    public const string Name = "MainCity";
    public const string Layer = "MainCity";
    public const string SceneBox = "SceneBox";

    /// <summary>The size of the ground in units. Its middle is the origin.</summary>
    public static readonly Vector2 GroundSize = new(46.08f, 25.6f);

    /// <summary>How many pixels of the city's pictures are as long as a unit of the scene.</summary>
    public const float PixelsPerUnit = 100;

    const float GroundDepth = 1;

    /// <summary>Returns the position of the castle in the scene of a main city or a branch city.</summary>
    public static Vector3 GetCastlePosition(bool isMainCity) =>
        API.StringHelper.ParseVector3(
            API.Text.GetGameConfigString(isMainCity ? "MainCityCastlePos" : "SubCityCastlePos")
        );

    public static void Register() => Scenes.Register(Name, Build);

    static void Build()
    {
        var camera = new SceneObject("MainCityCamera") { Tag = "MainCityCamera" }.Add<Camera>();
        camera.Orthographic = true;
        camera.Mask = Layers.Mask(Layer);
        camera.Background = new(0.16f, 0.2f, 0.12f);
        camera.Transform.Position = new(0, 0, -10);
        camera.Owner.Add<RtsCamera>().Tilt = 0;
        camera.Owner.Add<RtsCameraKeys>().IsAllowed = static () => MainCitySceneService.Control?.AllowPan == true;

        var ground = new SceneObject(SceneBox) { Layer = Layers.Of(Layer) }.Add<BoxCollider>();
        ground.Size = new(GroundSize, 0.1f);
        ground.Transform.Position = new(0, 0, GroundDepth);
    }
}
