namespace Ordovan.Logic.InnerCity.AI;

/// <summary>The kinds of conditions, by their numbers in the table.</summary>
public enum ConditionType
{
    /// <summary>The condition is met again and again, after a number of seconds.</summary>
    TimeSpace = 0,

    /// <summary>The person has reached a certain point.</summary>
    SpecialPosition = 1,

    /// <summary>The player has clicked the person.</summary>
    BeClick = 2,
}

/// <summary>
/// A condition in the rules for a person in the city. When it is met, it sends an event. The rule then checks with <see
/// cref="Condition"/> whether all its other conditions are true, too.
/// </summary>
public abstract class ConditionBase(ConditionType type) : EventDispatcher
{
    /// <summary>Raised when the condition triggers, with its id.</summary>
    public const int TriggerCondition = 10001;

    BubbleEvent? trigger;

    public bool bInit { get; private set; }
    protected PathingObject? pathing { get; private set; }

    /// <summary>Returns whether the condition is met now.</summary>
    public abstract bool Condition();

    public virtual void Init(NpcConditionInfo row, PathingObject walker)
    {
        ConditionID = row.ID;
        pathing = walker;
        bInit = true;
        trigger = new(TriggerCondition, VarStores.Of(row.ID));
    }

    public override void Destroy()
    {
        ConditionID = 0;
        pathing = null;
        bInit = false;
        base.Destroy();
    }

    protected void Trigger() => DispatchEvent(trigger);

    // ---------- not in use

    public ConditionType GetConditionType() => type;

    public int ConditionID { get; private set; }
}

/// <summary>A condition that is met again and again, each time after the number of seconds in the table.</summary>
public sealed class TimeSpaceCondition() : ConditionBase(ConditionType.TimeSpace)
{
    string timer = "";
    float mSpaceTime;
    float mSetTime;

    /// <summary>
    /// Returns false while the time is running. A rule with several conditions can therefore only be met at the moment
    /// when this one triggers.
    /// </summary>
    public override bool Condition() => bInit && mSpaceTime > 0 && mSetTime >= mSpaceTime;

    public override void Init(NpcConditionInfo row, PathingObject walker)
    {
        base.Init(row, walker);
        mSpaceTime = Tolerant.Float(row.Params);
        mSetTime = 0;
        if (mSpaceTime <= 0)
            return;
        const float everySecond = 1;
        timer = $"TimeSpaceCondition{row.ID}_{walker.GetNpcID()}";
        Helper.Timer.CreateRepeatTimer(timer, everySecond, OnUpdate);
    }

    void OnUpdate(VarStore? varStore)
    {
        if (!bInit || ++mSetTime < mSpaceTime)
            return;
        mSetTime = 0;
        Trigger();
    }

    public override void Destroy()
    {
        if (timer.Length > 0)
            Helper.Timer.DestroyTimer(timer);
        timer = "";
        mSpaceTime = 0;
        mSetTime = 0;
        base.Destroy();
    }
}

/// <summary>
/// A condition that stays true once the person has been at a certain position. It triggers in every frame in which the
/// person is there.
/// </summary>
public sealed class PositionCondition() : ConditionBase(ConditionType.SpecialPosition)
{
    const float Near = 0.1f;

    bool isTrigger;
    Vector3 mPosition;

    public override bool Condition() => bInit && isTrigger;

    public override void Init(NpcConditionInfo row, PathingObject walker)
    {
        base.Init(row, walker);
        API.StringHelper.TryParseVector3(row.Params, out mPosition);
        OnUpdate(null);
        API.UpdateFrame.Add(this, OnUpdate);
    }

    void OnUpdate(BubbleEventBase? e)
    {
        if (!bInit || pathing is not { Alive: true } || Vector3.Distance(pathing.Transform.Position, mPosition) >= Near)
            return;
        isTrigger = true;
        Trigger();
    }

    public override void Destroy()
    {
        API.UpdateFrame.Remove(this);
        isTrigger = false;
        base.Destroy();
    }
}

/// <summary>A condition that triggers when the player clicks the person.</summary>
public sealed class OnClickCondition() : ConditionBase(ConditionType.BeClick)
{
    public override bool Condition() => false;

    public override void Init(NpcConditionInfo row, PathingObject walker)
    {
        base.Init(row, walker);
        walker.SetCollider(true);
        API.Event.Add(EventDefine.BuildOnClick, OnClick);
    }

    void OnClick(ObjectEvent e)
    {
        if (e.data?.Get<object?>(1) is PathingObject tapped && tapped.GetNpcID() == pathing?.GetNpcID())
            Trigger();
    }

    public override void Destroy()
    {
        API.Event.Remove(EventDefine.BuildOnClick, OnClick);
        base.Destroy();
    }
}
