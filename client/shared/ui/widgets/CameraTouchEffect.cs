/*
 * Creates an overlay canvas of its own at the start and loads the effect for it asynchronously.
 * Until OnLoaded has set oEffect, touches show nothing. After that, each frame with a touch moves
 * the effect to the first touch and restarts it.
 */
namespace VexaEngine.UI.Extends;

/// <summary>The component that shows a small effect where the player touches the screen.</summary>
public sealed class CameraTouchEffect : Component
{
    const string EffectPath = "Local/Prefabs/UI/ui_dianji";

    Canvas? mCanvas;
    CanvasRect? oEffect;
    EffectWatcher? watcher;

    protected override void WhenStarted()
    {
        var canvas = new SceneObject("TouchEffect", SceneObject.FindTagged("UICamera")?.Transform);
        mCanvas = canvas.Add<Canvas>();
        mCanvas.Mode = CanvasMode.Overlay;
        canvas.Add<CCanvasScaler>().UiScaleMode = CCanvasScaler.ScaleMode.ScaleWithScreenSize;
        Helper.Asset.LoadAssetAsync(EffectPath, OnLoaded);
    }

    protected override void WhenFrame()
    {
        // OnLoaded sets watcher together with oEffect, so this check covers both.
        if (oEffect is null || Input.Touches.Count == 0)
            return;
        var position = CoordinateHelp.ScreenPointToLocalPointInRectangle(
            mCanvas?.Box,
            mCanvas,
            Input.Touches[0].Position
        );
        oEffect.LocalPosition = new Vector3(position, 0);
        watcher!.ResetEffect();
        oEffect.Owner.SetActive(true);
    }

    protected override void WhenDestroyed()
    {
        EngineObject.Destroy(mCanvas?.Owner);
        EngineObject.Destroy(oEffect?.Owner);
    }

    void OnLoaded(object? asset, string path, VarStore? arguments)
    {
        // The copy is made last, so that none is left over if the asset or the canvas is missing.
        if (
            asset is not SceneObject template
            || mCanvas is null
            || Helper.Asset.Instantiate(template) is not SceneObject effect
        )
            return;
        watcher = effect.Get<EffectWatcher>() ?? effect.Add<EffectWatcher>();
        oEffect = (CanvasRect)effect.Transform;
        oEffect.SetParent(mCanvas.Transform, keepWorld: false);
        oEffect.LocalScale = Vector3.One;
        // The pivot in the middle puts the effect's centre, not a corner, on the touched position.
        oEffect.AnchorMin = oEffect.AnchorMax = oEffect.Pivot = new(0.5f);
        effect.SetActive(false);
    }
}
