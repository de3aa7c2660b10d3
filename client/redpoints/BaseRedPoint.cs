namespace Ordovan.GameLogic.RedPoint;

/// <summary>Watches one thing that may wait for the player, and tells everyone when it begins or ends to.</summary>
public abstract class BaseRedPoint(RedPointType type)
{
    bool _value;
    int _rednum;

    protected Subscriptions Subscriptions { get; } = new();

    public RedPointType PointType => type;

    public bool Value
    {
        get => _value;
        protected set
        {
            if (_value == value) return;
            _value = value;
            ForceUpdate();
        }
    }

    /// <summary>How many wait, for those that count.</summary>
    public int RedNum
    {
        get => _rednum;
        protected set
        {
            if (_rednum == value) return;
            _rednum = value;
            API.Event.Send(EventDefine.RedPointNumChange, VarStores.Of(type, value));
        }
    }

    /// <summary>Begins to watch.</summary>
    public abstract void Init();
    public virtual void Destroy() => Subscriptions.End();

    protected void ForceUpdate() => API.Event.Send(EventDefine.OnRedPointChange, VarStores.Of(type, _value));
}
