namespace Ordovan.GameLogic.Scene.World;

/// <summary>An effect above the map. It has a picture only while it is in view.</summary>
public abstract class EffectBase(string name) : EventDispatcher
{
    /// <summary>How far outside of the view an effect still counts as visible, as a part of the view's size.</summary>
    const float Margin = 0.5f;

    protected Camera? camera { get; } = API.Camera?.CurSceneCamera ?? Camera.Main;
    public SceneObject gameObject { get; } = new(name) { Layer = Regin.UILayer };
    public string EffectSortLayer { get; init; } = "Default";

    /// <summary>Not in use: whether the effect counts as visible wherever it is.</summary>
    public bool AnyActive { get; init; }

    protected bool actived { get; set; }

    public Vector3 localPosition => gameObject.Alive ? gameObject.Transform.LocalPosition : default;
    public Vector3 position => gameObject.Alive ? gameObject.Transform.Position : default;

    public void SetLocalPosition(Vector3 localPosition)
    {
        if (gameObject.Alive)
            gameObject.Transform.LocalPosition = localPosition;
    }

    public void SetParent(SceneObject? parent)
    {
        if (parent is not null && gameObject.Alive)
            gameObject.Transform.SetParent(parent.Transform, keepWorld: false);
    }

    /// <summary>Returns whether the effect is in view or close to it.</summary>
    public bool CheckVisible()
    {
        if (camera is not { Alive: true } || !gameObject.Alive)
            return false;
        if (AnyActive)
            return true;
        var viewPosition = camera.ToView(position);
        return viewPosition.X > -Margin
            && viewPosition.X < 1 + Margin
            && viewPosition.Y > -Margin
            && viewPosition.Y < 1 + Margin;
    }

    /// <summary>Called in each frame.</summary>
    public abstract void Update(float time);

    /// <summary>
    /// Creates the effect's picture. Called when the effect comes into view, and when the map opens again.
    /// </summary>
    public abstract void Actived();

    /// <summary>
    /// Releases the effect's picture. Called when the effect leaves the view or ends, and when the map closes.
    /// </summary>
    public abstract void Disabled();

    /// <summary>Reports that the effect has ended, so that its manager removes it.</summary>
    public void Dead() => DispatchEvent(new EffectEvent(this));

    public void Start() => Actived();

    public void Stop() => Disabled();

    public override void Destroy()
    {
        Disabled();
        actived = false;
        EngineObject.Destroy(gameObject);
        base.Destroy();
    }
}
