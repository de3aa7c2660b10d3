namespace Ordovan.Lanuch.Utils;

/// <summary>
/// Not in use. Animates texts along a timeline from the layout. Each entry is passed to a tween when its time has come.
/// </summary>
public sealed class UIAnimationMono : Component
{
    /// <summary>The property of a text that an animation changes.</summary>
    public enum AnimationType
    {
        MOVE,
        ROTATE,
        SCALE,

        /// <summary>The opacity.</summary>
        ALPHA,
    }

    /// <summary>The easing of an animation.</summary>
    public enum TweenMethod
    {
        Linear,
        EaseIn,
        EaseOut,
        EaseInOut,
        BounceIn,
        BounceOut,
    }

    /// <summary>
    /// Starts a tween on an object: what to change, the start and end values, the duration in seconds, and the easing.
    /// </summary>
    public delegate void UiAniDelegate(
        SceneObject target,
        AnimationType type,
        Vector3 start,
        Vector3 end,
        float seconds,
        TweenMethod method
    );

    /// <summary>A step of the timeline.</summary>
    public sealed class AnimationData
    {
        public AnimationType type;
        public TweenMethod method;

        /// <summary>The seconds from the start of the timeline until this step begins.</summary>
        public float startTime;

        /// <summary>The duration of the step in seconds.</summary>
        public float costTime;

        /// <summary>
        /// The target of the animation: the distance of a move, the final angles or scale, or the final alpha as the
        /// first number.
        /// </summary>
        public Vector3 offsetVec3;
    }

    /// <summary>A text that is being animated, and the callback for the end.</summary>
    sealed class AnimationObj(CText txt, int type, Action<CText, int>? overCall)
    {
        public readonly CText txt = txt;

        /// <summary>The indexes of the steps that have already begun.</summary>
        public readonly HashSet<int> HasDoneList = [];

        /// <summary>The seconds since the start of the timeline.</summary>
        public float count;

        public void InvokeCallback() => overCall?.Invoke(txt, type);
    }

    readonly List<AnimationObj> mTextList = [];
    bool bDataChecked;
    float MaxTime;

    static UIAnimationMono() => StaticState.OnReset(() => UiAniCall = null);

    public static UiAniDelegate? UiAniCall { get; set; }

    /// <summary>The timeline. If it contains an invalid entry, nothing is animated.</summary>
    [Saved]
    public List<AnimationData> Mlist { get; set; } = [];

    /// <summary>Set this after a change of the timeline, so that it is checked again.</summary>
    public bool CheckData { get; set; }

    protected override void WhenCreated() => Check();

    protected override void WhenFrame()
    {
        if (CheckData)
            Check();
        if (!bDataChecked)
            return;
        for (var i = mTextList.Count - 1; i >= 0; i--)
        {
            var animated = mTextList[i];
            if (!animated.txt.Alive)
                mTextList.RemoveAt(i);
            else if (!StartDueSteps(animated))
            {
                mTextList.RemoveAt(i);
                animated.InvokeCallback();
            }
        }
    }

    /// <summary>Starts the steps that are due. Returns false when the timeline has ended.</summary>
    bool StartDueSteps(AnimationObj animated)
    {
        for (var i = 0; i < Mlist.Count; i++)
            if (UiAniCall is not null && Mlist[i].startTime <= animated.count && animated.HasDoneList.Add(i))
                StartStep(animated.txt, Mlist[i]);
        if (animated.count > MaxTime)
            return false;
        animated.count += Time.Delta;
        return true;
    }

    static void StartStep(CText txt, AnimationData step)
    {
        var start = step.type switch
        {
            AnimationType.MOVE => txt.Transform.LocalPosition,
            AnimationType.ROTATE => txt.Transform.LocalAngles,
            AnimationType.SCALE => txt.Transform.LocalScale,
            _ => new(txt.Color.A, 0, 0),
        };
        var end = step.type == AnimationType.MOVE ? start + step.offsetVec3 : step.offsetVec3;
        UiAniCall!(txt.Owner, step.type, start, end, step.costTime, step.method);
    }

    void Check()
    {
        CheckData = false;
        MaxTime = Mlist.Select(static step => step.startTime + step.costTime).DefaultIfEmpty(-1).Max();
        bDataChecked = Mlist.TrueForAll(static step =>
            step.costTime > 0
            && step.startTime >= 0
            && (step.type != AnimationType.ALPHA || step.offsetVec3.X is >= 0 and <= 1)
        );
    }

    /// <summary>Starts to animate a text along the timeline.</summary>
    /// <param name="type">A number for the caller, which is passed to the callback at the end.</param>
    public void StartPlay(CText txt, int type, Action<CText, int>? overCall)
    {
        if (!mTextList.Exists(moved => moved.txt == txt))
            mTextList.Add(new(txt, type, overCall));
    }
}
