namespace Ordovan.GameLogic.Scene.World;

/// <summary>An effect has come to its end.</summary>
public sealed class EffectEvent(EffectBase effect) : BubbleEventBase(WORLDMAP_EFFECT_DEAD)
{
    public const int WORLDMAP_EFFECT_DEAD = 1001;
    public EffectBase coluds { get; } = effect;
}

/// <summary>Something that shows over the map, and holds its picture only while it is in sight.</summary>
public abstract class EffectBase(string name) : EventDispatcher
{
    /// <summary>So much of the picture's size round it still counts as in sight.</summary>
    const float Margin = 0.5f;

    protected Camera? camera { get; } = API.Camera?.CurSceneCamera ?? Camera.Main;
    public SceneObject gameObject { get; } = new(name) { Layer = Regin.UILayer };
    public string EffectSortLayer { get; init; } = "Default";
    /// <summary>Counts as in sight wherever it is.</summary>
    public bool AnyActive { get; init; }
    protected bool actived { get; set; }

    public Vector3 localPosition => gameObject.Alive ? gameObject.Transform.LocalPosition : default;
    public Vector3 position => gameObject.Alive ? gameObject.Transform.Position : default;

    public void SetLocalPosition(Vector3 localPosition)
    {
        if (gameObject.Alive) gameObject.Transform.LocalPosition = localPosition;
    }
    public void SetParent(SceneObject? parent)
    {
        if (parent is not null && gameObject.Alive) gameObject.Transform.SetParent(parent.Transform, false);
    }

    public bool CheckVisible()
    {
        if (camera is not { Alive: true } || !gameObject.Alive) return false;
        if (AnyActive) return true;
        var at = camera.ToView(position);
        return at.X > -Margin && at.X < 1 + Margin && at.Y > -Margin && at.Y < 1 + Margin;
    }

    /// <summary>Each frame.</summary>
    public abstract void Update(float time);
    /// <summary>Takes its picture.</summary>
    public abstract void Actived();
    /// <summary>Gives it back.</summary>
    public abstract void Disabled();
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
