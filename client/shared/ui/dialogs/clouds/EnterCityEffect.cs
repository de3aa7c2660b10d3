namespace Ordovan.GameLogic.UI;

/// <summary>
/// Two halves of a bank of clouds that close over the screen and open again. They block touches in the meantime.
/// </summary>
public sealed class EnterCityEffect : EventDispatcher
{
    /// <summary>The movements of the clouds.</summary>
    public enum Style
    {
        /// <summary>The clouds don't move.</summary>
        None,

        /// <summary>The clouds close over the screen.</summary>
        Forward,

        /// <summary>The clouds open again.</summary>
        Reverse,
    }

    /// <summary>Raised when the clouds have closed over the screen.</summary>
    public const int OnEffectPlayCompleteForward = 10001;

    /// <summary>Raised when the clouds have opened again.</summary>
    public const int OnEffectPlayCompleteReverse = 10002;

    // The names of the timers that wait until the clouds have closed or opened.
    public const string OnEffectPlayCompleteForward_Key = "OnEffectPlayCompleteForward";
    public const string OnEffectPlayCompleteReverse_Key = "OnEffectPlayCompleteReverse";

    /// <summary>How long the clouds need to close or open, in seconds.</summary>
    public const float time = 0.3f;

    const string Sound = "ChangeScene";

    readonly SceneObject gameObject;
    TweenPosition? mLeftTween;
    TweenPosition? mRightTween;
    Vector3 mLeftStart;
    Vector3 mLeftEnd;
    Vector3 mRightStart;
    Vector3 mRightEnd;
    Graphic? cImage;
    Style style;
    bool playing;
    bool bInit;

    public EnterCityEffect(SceneObject clouds)
    {
        gameObject = clouds;
        clouds.Get<CCanvasScaler>()?.ScaleBy(Helper.GUI.WidthOrHeightMatch ? Axis.Horizontal : Axis.Vertical);
    }

    /// <summary>Whether the clouds are moving.</summary>
    public bool Playing
    {
        get => playing;
        set
        {
            playing = value;
            UpdateMask();
        }
    }
    public Style CurrentStyle
    {
        get => style;
        set
        {
            style = value;
            UpdateMask();
        }
    }

    /// <summary>Returns whether the clouds are loaded and not moving.</summary>
    public bool CanPlay() => bInit && !playing;

    public void Init()
    {
        if (!Find("yun1", "LeftTween Is Null ", out mLeftTween, out mLeftStart, out mLeftEnd))
            return;
        if (!Find("yun0", "RightTween Is Null ", out mRightTween, out mRightStart, out mRightEnd))
            return;
        cImage = gameObject.Transform.Find("Mask")?.Owner.Get<Graphic>();
        Playing = false;
        bInit = true;
    }

    /// <summary>Closes the clouds over the screen.</summary>
    /// <param name="args">The values of the event that is sent when the screen is covered.</param>
    public void PlayForward(VarStore? args)
    {
        if (!CanPlay())
            return;
        API.Sound.PlayUIAudio(Sound);
        CurrentStyle = Style.Forward;
        Move(mLeftTween!, mLeftEnd, hideAfterwards: false);
        Move(mRightTween!, mRightEnd, hideAfterwards: false);
        FinishLater(OnEffectPlayCompleteForward_Key, OnEffectPlayCompleteForward, args);
    }

    /// <summary>Opens the clouds, so that the scene is visible.</summary>
    /// <param name="args">Ignored.</param>
    public void PlayReverse(VarStore? args)
    {
        if (!CanPlay())
            return;
        CurrentStyle = Style.Reverse;
        Move(mLeftTween!, mLeftStart, hideAfterwards: true);
        Move(mRightTween!, mRightStart, hideAfterwards: true);
        FinishLater(OnEffectPlayCompleteReverse_Key, OnEffectPlayCompleteReverse, args: null);
    }

    /// <summary>Hides the clouds immediately and cancels the transition without sending its event.</summary>
    public void Clear()
    {
        Helper.Timer.DestroyTimer(OnEffectPlayCompleteForward_Key);
        Helper.Timer.DestroyTimer(OnEffectPlayCompleteReverse_Key);
        playing = false;
        CurrentStyle = Style.None;
        foreach (var (cloudHalf, start) in new[] { (mLeftTween, mLeftStart), (mRightTween, mRightStart) })
        {
            if (cloudHalf is not { Alive: true })
                continue;
            cloudHalf.Enabled = false;
            cloudHalf.Value = start;
            cloudHalf.Owner.SetActive(false);
        }
    }

    public override void Destroy()
    {
        base.Destroy();
        Playing = bInit = false;
        Helper.Timer.DestroyTimer(OnEffectPlayCompleteForward_Key);
        Helper.Timer.DestroyTimer(OnEffectPlayCompleteReverse_Key);
        EngineObject.Destroy(gameObject);
    }

    /// <summary>Finds one half of the clouds and hides it. Returns false if the layout doesn't contain it.</summary>
    /// <param name="start">The position at which the half is outside of the screen.</param>
    /// <param name="end">The position at which the half covers the screen.</param>
    bool Find(string path, string fault, out TweenPosition? tween, out Vector3 start, out Vector3 end)
    {
        tween = gameObject.Transform.Find(path)?.Owner.Get<TweenPosition>();
        start = tween?.From ?? default;
        end = tween?.To ?? default;
        if (tween is null)
        {
            LogHelper.LogError(fault);
            return false;
        }
        tween.Enabled = false;
        tween.Value = start;
        tween.Owner.SetActive(false);
        return true;
    }

    static void Move(TweenPosition cloudHalf, Vector3 target, bool hideAfterwards)
    {
        cloudHalf.Owner.SetActive(true);
        TweenPosition.Begin(cloudHalf.Owner, time, target);
        if (hideAfterwards)
            cloudHalf.Finished.Add(() => cloudHalf.Owner.SetActive(false));
    }

    /// <summary>Sends an event when the clouds have stopped.</summary>
    void FinishLater(string timer, int finishedEvent, VarStore? args)
    {
        Playing = true;
        Helper.Timer.DestroyTimer(timer);
        Helper.Timer.CreateNormalTimer(timer, time, _ =>
        {
            Playing = false;
            Raise(finishedEvent, args);
        });
    }

    void UpdateMask()
    {
        if (cImage is not null)
            cImage.TouchTarget = playing || style == Style.Forward;
    }
}
