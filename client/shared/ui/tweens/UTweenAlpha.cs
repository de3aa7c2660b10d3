namespace VexaEngine.UI.Extends;

/// <summary>Fades a whole branch: its canvas group, its alpha handlers and its sprites.</summary>
public sealed class UTweenAlpha : TweenBase
{
    [Saved] public float from = 1, to = 1;

    readonly List<UITweenAlphaHandler> mTweenAlphaHandlerArr = [];
    readonly List<SpriteRenderer> mChildSrArr = [];
    CanvasGroup? mCanvasGroup;
    float m_value;

    public float alpha { get => value; set => this.value = value; }

    public float value
    {
        get => m_value;
        set
        {
            if (mCanvasGroup is null) Cache();
            m_value = value;
            mCanvasGroup!.Alpha = value;
            foreach (var handler in mTweenAlphaHandlerArr) handler.alpha = value;
            foreach (var sprite in mChildSrArr) sprite.Color = sprite.Color with { A = value };
        }
    }

    /// <summary>Collects what it fades; objects added later need another call.</summary>
    public void Cache()
    {
        mCanvasGroup = Owner.Get<CanvasGroup>() ?? Owner.Add<CanvasGroup>();
        mTweenAlphaHandlerArr.Clear();
        mChildSrArr.Clear();
        Owner.ListBelow(mTweenAlphaHandlerArr, inactiveToo: true);
        Owner.ListBelow(mChildSrArr, inactiveToo: true);
    }

    public static UTweenAlpha Begin(SceneObject go, float duration, float fromalpha, float toalpha, float delay = 0)
    {
        var tween = Begin<UTweenAlpha>(go, duration, delay);
        tween.from = fromalpha;
        tween.to = toalpha;
        // Also while it waits.
        tween.Sample(0, false);
        if (duration <= 0)
        {
            tween.Sample(1, true);
            tween.Enabled = false;
        }
        return tween;
    }

    /// <summary>The call comes once, when the alpha reaches its end; a play without one drops an earlier one.</summary>
    public void PlayForward(Action<VarStore?>? whenDone = null, VarStore? arguments = null) =>
        Play(true, whenDone is null ? null : _ => whenDone(arguments));

    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        value = from + (to - from) * Math.Clamp(factor, 0, 1);
        if (value == to) CallThen();
    }
}
