namespace VexaEngine.UI.Extends;

/// <summary>
/// A tween that fades an object with everything below it: the canvas group, the alpha handlers and the sprites.
/// </summary>
public sealed class UTweenAlpha : TweenBase
{
    [Saved]
    public float from = 1;

    [Saved]
    public float to = 1;

    readonly List<UITweenAlphaHandler> mTweenAlphaHandlerArr = [];
    readonly List<SpriteRenderer> mChildSrArr = [];
    CanvasGroup? mCanvasGroup;
    float m_value;

    public float value
    {
        get => m_value;
        set
        {
            if (mCanvasGroup is null)
                Cache();
            m_value = value;
            mCanvasGroup!.Alpha = value;
            foreach (var handler in mTweenAlphaHandlerArr)
                handler.alpha = value;
            foreach (var sprite in mChildSrArr)
                sprite.Color = sprite.Color with { A = value };
        }
    }

    /// <summary>Collects the objects to fade. Must be called again after objects have been added.</summary>
    public void Cache()
    {
        mCanvasGroup = Owner.Get<CanvasGroup>() ?? Owner.Add<CanvasGroup>();
        mTweenAlphaHandlerArr.Clear();
        mChildSrArr.Clear();
        Owner.ListBelow(mTweenAlphaHandlerArr, inactiveToo: true);
        Owner.ListBelow(mChildSrArr, inactiveToo: true);
    }

    /// <summary>Fades an object. It gets the first alpha at once, even if the tween starts with a delay.</summary>
    public static UTweenAlpha Begin(SceneObject go, float duration, float fromalpha, float toalpha, float delay = 0)
    {
        var tween = Begin<UTweenAlpha>(go, duration, delay);
        tween.from = fromalpha;
        tween.to = toalpha;
        // Set the initial alpha now, so that it also applies during the delay.
        tween.Sample(0, finished: false);
        if (duration <= 0)
        {
            tween.Sample(1, finished: true);
            tween.Enabled = false;
        }
        return tween;
    }

    /// <summary>
    /// Starts the fade. The callback runs once, when the final alpha is reached. It replaces the callback of an earlier
    /// call, even if it is null.
    /// </summary>
    public void PlayForward(Action<VarStore?>? whenDone = null, VarStore? arguments = null) =>
        Play(forward: true, whenDone is null ? null : _ => whenDone(arguments));

    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        value = from + (to - from) * Math.Clamp(factor, 0, 1);
        if (value == to)
            InvokeCallback();
    }

    // ---------- not in use

    public float alpha
    {
        get => value;
        set => this.value = value;
    }
}
