namespace Ordovan.GameLogic.Scene.World;

// Labels and effects that are attached to tiles. When a tile no longer needs them, others reuse them.
public sealed partial class Tile
{
    static readonly Dictionary<string, Stack<SceneObject>> unusedEffects = [];
    static readonly Dictionary<SceneObject, string> usedEffects = [];

    const int NameSize = 28;

    /// <summary>The distance of the name below the middle of the field, in text heights.</summary>
    const float NameDistance = 2.6f;

    SceneObject? resEffect;
    AtlasText? landName;

    /// <summary>Whether the name of the land is shown below the field.</summary>
    public bool IsNamed => landName is { Alive: true, Text.Length: > 0 };

    /// <summary>
    /// Shows the name of the land below the field, unless a building covers it. An empty text removes the name.
    /// </summary>
    public void ShowName(string text)
    {
        if (landName is not { Alive: true })
        {
            if (text == "")
                return;
            landName = MapText.Add("Land", GetCityInfoRoot().Transform, NameSize);
            landName.Pivot = new(0.5f, NameDistance);
        }
        else if (text != "")
            GetCityInfoRoot(); // moves the label to the tile's current place
        landName.Text = text;
        ResizeName();
        landName.Owner.SetActive(text != "" && resVisible);
    }

    public void ResizeName()
    {
        if (landName is { Alive: true } && landName.FontSize != MapText.ScaledSize(NameSize))
            landName.FontSize = MapText.ScaledSize(NameSize);
    }

    /// <summary>Shows another effect on the tile. An empty path only removes the old one.</summary>
    public void CreateResEffect(string path)
    {
        FreeResEffect();
        if (path == "")
            return;
        resEffect = AllocateEffectGo(regin.GetReginLayer(LayerSetting.Labels)!.Owner, path, localPostion);
        if (resEffect is null || Picture is not { ISAnimation: true } animatedPicture)
            return;
        var animations = new List<FrameAnimation>();
        resEffect.ListBelow(animations, inactiveToo: true);
        foreach (var animation in animations)
        {
            // Start each animation at another frame, so that neighbours don't flash at the same time.
            animation.framerate = animatedPicture.FrameRate;
            animation.frameIndex = (animation.frameIndex + key) % Math.Max(1, animation.frames.Length);
            // If the tile's picture is mirrored, move the effect to the other side.
            var position = animation.Transform.LocalPosition;
            animation.Transform.LocalPosition = position with
            {
                X = Scenery.IsMirrored(this) ? Math.Abs(position.X) : -Math.Abs(position.X),
            };
        }
    }

    void FreeResEffect()
    {
        FreeEffectGo(resEffect);
        resEffect = null;
    }

    /// <summary>Shows an effect, which is taken from a pool if possible. Returns null if it doesn't exist.</summary>
    public static SceneObject? AllocateEffectGo(SceneObject parent, string path, Vector3 position)
    {
        if (TakeFromPool(parent, path, position) is not { } effect)
            return null;
        var renderers = new List<Renderer>();
        effect.ListBelow(renderers, inactiveToo: true);
        foreach (var renderer in renderers)
            renderer.SortingLayer = LayerSetting.GetEffectRenderLayerName();
        return effect;
    }

    static SceneObject? TakeFromPool(SceneObject parent, string path, Vector3 position)
    {
        SceneObject? go = null;
        while (go is not { Alive: true })
        {
            if (unusedEffects.TryGetValue(path, out var unused) && unused.TryPop(out go))
                continue;
            if (DelegateProxy.Instance.OnLoadAsset(path) is not SceneObject template)
                return null;
            go = EngineObject.Copy(template);
        }
        usedEffects[go] = path;
        go.Transform.SetParent(parent.Transform, keepWorld: false);
        go.Transform.LocalPosition = position;
        go.Transform.LocalScale = Vector3.One;
        go.Transform.LocalRotation = Quaternion.Identity;
        go.SetActive(true);
        return go;
    }

    /// <summary>Hides an effect, and returns it to the pool.</summary>
    public static void FreeEffectGo(SceneObject? go)
    {
        if (go is not { Alive: true } || !usedEffects.Remove(go, out var path))
            return;
        go.SetActive(false);
        go.Transform.SetParent(null, keepWorld: false);
        if (!unusedEffects.TryGetValue(path, out var unused))
        {
            unused = [];
            unusedEffects[path] = unused;
        }
        unused.Push(go);
    }

    static void ClearEffects()
    {
        unusedEffects.Clear();
        usedEffects.Clear();
    }
}
