namespace VexaEngine.UI.Extends;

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

    /// <summary>Cancels the tween of an object, which stays where it is.</summary>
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
