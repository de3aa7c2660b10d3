namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>A flag on a battlefield, in the colour of its side.</summary>
public sealed class Banner
{
    readonly SceneObject flag;
    readonly FlagController controller;
    readonly ScreenSide side;
    readonly float size;
    readonly Vector3 offset;

    /// <param name="look">The flag's design. Each design has one asset per side.</param>
    /// <returns>Null when the design has no asset.</returns>
    public static Banner? Create(ArmyDataPlus.Flag look, ScreenSide side, Transform parent) =>
        look.Design is { Length: > 0 } design
        && Helper.Asset.LoadAsset<SceneObject>(
            ResourceDefine.FlagModel + design + (side == ScreenSide.Left_Blue ? "Blue" : "Red")
        )
            is { } asset
            ? new(asset, look, side, parent)
            : null;

    Banner(SceneObject asset, ArmyDataPlus.Flag look, ScreenSide side, Transform parent)
    {
        this.side = side;
        size = look.Scale;
        offset = new(look.Offset, 0);
        flag = EngineObject.Copy(asset, parent);
        flag.Layer = Layers.Of(FightScene.Layer);
        controller = new(flag.Get<NonoDirData>());
        controller.Init();
        controller.SetSortingLayerName("Normal");
        controller.Play(FlagController.CHARACTER_STAND);
        // Hide the flag until the caller has placed it.
        flag.SetActive(false);
    }

    public Vector3 Foot => flag.Transform.Position - offset;

    public void Stand(Vector3 foot, float scale)
    {
        flag.Transform.Position = foot + offset;
        scale *= size;
        // On the left side, mirror the flag so that the cloth doesn't hide its own soldiers.
        flag.Transform.LocalScale = new(side == ScreenSide.Left_Blue ? -scale : scale, scale, scale);
    }

    public void SetSpeed(float speed) => controller.SetSpeed(speed);

    public void SetAlpha(float alpha) => controller.SetAlpha(alpha);

    public void SetActive(bool isVisible) => flag.SetActive(isVisible);

    public void Destroy() => EngineObject.Destroy(flag);
}
