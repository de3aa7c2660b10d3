namespace Ordovan.Lanuch.SystemText;

/// <summary>Whether a tip is a text or a picture.</summary>
public enum SystemType
{
    None,
    Text,
    Image,
}

public delegate void ItemStateDelegate(VarStore varStore);

/// <summary>
/// A line that floats up, fades out and disappears. Its <see cref="Index"/> is its position in the stack: 0 for the
/// newest line, 3 for one that is pushed out, -1 for an idle one.
/// </summary>
public abstract class SystemBaseItem : Component
{
    /// <summary>The state of the line's animation.</summary>
    public enum State
    {
        Start,
        Moving,
        End,
    }

    // The values of Index that have a meaning of their own.
    const int Idle = -1;
    const int Newest = 0;
    const int PushedOut = 3;

    readonly List<Graphic> graphicList = [];

    /// <summary>The transparency of the line, from 0 to 1, while it fades after <see cref="Delay"/>.</summary>
    [Saved]
    Curve colorCurve = Curve.Straight;

    float mStartTime;
    int index = Idle;

    /// <summary>How many seconds the line is shown.</summary>
    [Saved]
    public float Time { get; set; } = 2;

    /// <summary>Seconds before the line starts to fade.</summary>
    [Saved]
    public float Delay { get; set; } = 0.5f;

    /// <summary>Whether the line fades out.</summary>
    [Saved]
    public bool useAphla { get; set; } = true;

    /// <summary>Called with the line's state when it starts.</summary>
    public ItemStateDelegate? OnBeigin;

    /// <summary>Called with the line's state and the line itself when it ends.</summary>
    public ItemStateDelegate? OnFinish;

    public State state { get; private set; }
    public string Content { get; protected set; } = "";

    /// <summary>The seconds since the line appeared or was renewed.</summary>
    public float RunTimer => Engine.Time.Now - mStartTime;

    public int Index
    {
        get => index;
        set
        {
            if (index == value)
                return;
            index = value;
            OnIndexChange();
        }
    }

    /// <param name="varStore">The content of the line.</param>
    public abstract void Init(VarStore? varStore);
    public abstract SystemType GetSystemType();

    protected virtual void OnIndexChange()
    {
        if (index == PushedOut)
            Finish();
        else if (index == Newest)
            SetAphal(alpha: 1);
        else if (index == Idle)
            SetAphal(alpha: 0);
    }

    protected void Beigin()
    {
        state = State.Start;
        Notify(OnBeigin);
        mStartTime = Engine.Time.Now;
        state = State.Moving;
    }

    /// <summary>Restarts the display time when the same text is shown again.</summary>
    public void Renew()
    {
        mStartTime = Engine.Time.Now;
        SetAphal(alpha: 1);
    }

    protected virtual void Finish()
    {
        state = State.End;
        index = Idle;
        SetAphal(alpha: 0);
        Notify(OnFinish, this);
    }

    /// <summary>Resets the line for its next text, despite the name.</summary>
    protected virtual void Rest()
    {
        OnBeigin = null;
        OnFinish = null;
        graphicList.Clear();
        Owner.ListBelow(graphicList, inactiveToo: true);
        SetAphal(alpha: 1);
    }

    /// <summary>Hides the line until it is needed.</summary>
    public void Sleep()
    {
        Rest();
        SetAphal(alpha: 0);
    }

    protected override void WhenStarted()
    {
        if (Time <= 0)
            LogHelper.LogError("Time<=0");
    }

    protected override void WhenFrame()
    {
        if (state != State.Moving || Time <= 0)
            return;
        var elapsedSeconds = RunTimer;
        if (elapsedSeconds >= Time)
            Finish();
        else if (useAphla && elapsedSeconds > Delay)
            SetAphal(1 - Math.Clamp(colorCurve.At((elapsedSeconds - Delay) / (Time - Delay)), 0, 1));
    }

    protected override void WhenDestroyed()
    {
        OnBeigin = null;
        OnFinish = null;
    }

    void Notify(ItemStateDelegate? handler, SystemBaseItem? line = null)
    {
        if (handler is null)
            return;
        var values = VarStore.CreateVarStore();
        values.AddInt((int)state);
        if (line is not null)
            values.AddObject(line);
        handler(values);
    }

    /// <summary>Sets the opacity of the line, from 0 to 1.</summary>
    void SetAphal(float alpha)
    {
        foreach (var graphic in graphicList)
            graphic.Color = graphic.Color with { A = alpha };
    }
}
