namespace Ordovan.GameLogic.UI;

/// <summary>
/// A warning around the edge of the screen during an attack on the player, or on the alliance that they lead. It has
/// its own canvas above the game.
/// </summary>
public sealed class BeAttackEffect
{
    public const string BeAttackEffectPath = "Prefabs/UI/UIPanel/BeAttack";

    static readonly Vector2 edgeOverlap = new(85, 45);
    static readonly Vector2 resolution = new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT);

    readonly List<Graphic> mMeshRedners = [];
    SceneObject? mbeAttackEffectGo;
    Canvas? mCanvas;
    CanvasRect? oEffect;
    EffectWatcher? watcher;
    bool mShowEffect;

    public void Init()
    {
        if (mCanvas is null)
        {
            mbeAttackEffectGo = new("BeAttackEffect", Helper.GUI.uiCamera?.Transform);
            mCanvas = mbeAttackEffectGo.Add<Canvas>();
            mCanvas.Mode = CanvasMode.Overlay;
            var scaler = mbeAttackEffectGo.Add<CCanvasScaler>();
            scaler.UiScaleMode = CCanvasScaler.ScaleMode.ScaleWithScreenSize;
            scaler.ReferenceResolution = resolution;
        }
        if (oEffect is not null)
            oEffect.Owner.SetActive(false);
        else
            Helper.Asset.LoadAssetAsync(BeAttackEffectPath, OnModelLoaded);
    }

    public void OnModelLoaded(object? asset, string fileName, VarStore? varStore)
    {
        // The effect may have been destroyed while its layout was loading.
        if (
            mCanvas is null
            || asset is not SceneObject layout
            || Helper.Asset.Instantiate(layout) is not SceneObject effect
        )
            return;
        watcher = effect.Get<EffectWatcher>() ?? effect.Add<EffectWatcher>();
        oEffect = (CanvasRect)effect.Transform;
        oEffect.SetParent(mCanvas.Transform, keepWorld: false);
        oEffect.LocalScale = Vector3.One;
        oEffect.AnchorMin = Vector2.Zero;
        oEffect.AnchorMax = Vector2.One;
        oEffect.OffsetMin = -edgeOverlap;
        oEffect.OffsetMax = edgeOverlap;
        effect.SetActive(false);
        effect.ListBelow(mMeshRedners, inactiveToo: true);
        UpdateEffectTransparent();
        DisplayEffect(mShowEffect);
    }

    public void DisplayEffect(bool display)
    {
        mShowEffect = display;
        if (oEffect is null)
            return;
        if (display)
            watcher?.ResetEffect();
        if (oEffect.Owner.ActiveSelf != display)
            oEffect.Owner.SetActive(display);
    }

    /// <summary>Applies the strength of the warning after its setting has changed.</summary>
    public void Update() => UpdateEffectTransparent();

    /// <summary>Sets the opacity of the warning to the value from the settings.</summary>
    public void UpdateEffectTransparent()
    {
        foreach (var part in mMeshRedners)
            part.Color = part.Color with { A = API.Setting.BattleAlert / 100f };
    }

    public void Destroy()
    {
        EngineObject.Destroy(mbeAttackEffectGo);
        mMeshRedners.Clear();
        mbeAttackEffectGo = null;
        mCanvas = null;
        oEffect = null;
        watcher = null;
    }
}
