namespace VexaEngine.UI.Extends;

/// <summary>
/// A change of an object over time, such as a movement. <see cref="TweenMono"/> updates it in each frame.
/// </summary>
public class SimpleTween(SceneObject? obj, float dur, float delay)
{
    public enum SpeedType
    {
        Normal,
        EasyIn,
        EasyOut,
        EasyInOut,
        EasyIn2,
        EasyOut2,
    }

    protected SceneObject? obj = obj;
    protected float factor;
    float count;

    public SceneObject? Target => obj;
    public SpeedType changetype { get; set; } = SpeedType.Normal;

    /// <summary>
    /// Called at the end of the tween, but not when another one replaces it or its object is destroyed.
    /// </summary>
    public Action? ChangeFinishCall { get; set; }

    public bool Finished { get; private set; }

    protected virtual void UpdateSet() { }

    /// <summary>Sets the final state. Returns false if the tween must go on.</summary>
    protected virtual bool FinishSet() => true;

    public virtual void clearData()
    {
        obj = null;
        ChangeFinishCall = null;
    }

    public void Update(float deltTime)
    {
        count += deltTime;
        if (count > dur + delay)
        {
            if (!FinishSet())
                return;
            Finished = true;
            ChangeFinishCall?.Invoke();
        }
        else if (count > delay)
        {
            factor = GetFactor(dur, count - delay, changetype);
            UpdateSet();
        }
    }

    public static float GetFactor(float cost, float count, SpeedType type)
    {
        if (count <= 0)
            return 0;
        if (count >= cost)
            return 1;
        var t = count / cost;
        return type switch
        {
            SpeedType.Normal => t,
            SpeedType.EasyIn => 1 - MathF.Cos(t * MathF.PI / 2),
            SpeedType.EasyOut => MathF.Sin(t * MathF.PI / 2),
            SpeedType.EasyInOut => (1 - MathF.Cos(t * MathF.PI)) / 2,
            SpeedType.EasyIn2 => t * t,
            SpeedType.EasyOut2 => MathF.Sqrt(t),
            _ => 0,
        };
    }
}

public sealed class SimpleTweenPos(SceneObject obj, Vector3 end, float dur, float delay) : SimpleTween(obj, dur, delay)
{
    public Vector3 Start { get; set; } = obj.Transform.LocalPosition;

    protected override void UpdateSet()
    {
        if (obj is { Alive: true })
            obj.Transform.LocalPosition = Start + (end - Start) * factor;
    }

    protected override bool FinishSet()
    {
        if (obj is { Alive: true })
            obj.Transform.LocalPosition = end;
        return true;
    }
}

/// <summary>A component that runs simple tweens, at most one per object.</summary>
public sealed class TweenMono : Component
{
    readonly List<SimpleTween> mTweenList = [];

    /// <summary>Starts to move an object. This replaces an earlier tween of the same object.</summary>
    public SimpleTweenPos? BeginTweenPosition(SceneObject? _obj, float _dur, Vector3 _end, float _delay = 0)
    {
        if (_obj is null)
            return null;
        var tween = new SimpleTweenPos(_obj, _end, _dur, _delay);
        var index = GetTweenInList(_obj);
        if (index >= 0)
            mTweenList[index] = tween;
        else
            mTweenList.Add(tween);
        return tween;
    }

    /// <summary>Returns the index of the object's tween, or -1.</summary>
    public int GetTweenInList(SceneObject obj)
    {
        for (var i = 0; i < mTweenList.Count; i++)
            if (ReferenceEquals(mTweenList[i].Target, obj))
                return i;
        return -1;
    }

    public void RemoveATweemPos(SceneObject? _obj)
    {
        var index = _obj is null ? -1 : GetTweenInList(_obj);
        if (index >= 0)
            mTweenList.RemoveAt(index);
    }

    protected override void WhenFrame()
    {
        for (var i = mTweenList.Count - 1; i >= 0; i--)
        {
            var tween = mTweenList[i];
            if (tween.Target is { Alive: true } && !tween.Finished)
            {
                tween.Update(Time.Delta);
                continue;
            }
            tween.clearData();
            mTweenList.RemoveAt(i);
        }
    }
}
