namespace Ordovan.GameLogic.RedPoint;

/// <summary>A red point that the server switches on and off.</summary>
public abstract class NotifiedRedPoint(RedPointType type, S2C_NOTIFY_TYPE kind) : BaseRedPoint(type)
{
    /// <summary>Whether the server has switched the red point on.</summary>
    protected bool Flag { get; set; }

    public override void Init() => Subscriptions.Receive<RedPointState>(kind, state =>
        {
            OnNotify(state);
            QueueCheck();
        });

    protected virtual void OnNotify(RedPointState state) => Flag = state.IsOn;

    protected override bool IsOn() => Flag;
}
