namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>The scene of a battle. It contains only the camera at first.</summary>
public static class FightScene
{
    public const string Name = "Battle";
    public const string Layer = "Battle";

    /// <summary>Half the width and half the height of the picture that fills a screen of the usual shape.</summary>
    public static readonly Vector2 Half = new(8.89f, 5);

    public static void Register() => Scenes.Register(Name, Build);

    static void Build()
    {
        var camera = new SceneObject("FightCamera") { Tag = "FightCamera" }.Add<Camera>();
        camera.Orthographic = true;
        camera.Mask = Layers.Mask(Layer);
        camera.Background = new(0.16f, 0.2f, 0.12f);
        camera.Size = Half.Y;
        camera.Transform.Position = new(0, 0, BattleCamera.Distance);
    }
}
