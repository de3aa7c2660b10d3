namespace Ordovan.GameLogic.RedPoint;

/// <summary>A red point that the server switches on and off.</summary>
public abstract class NotifiedRedPoint(RedPointType type, S2C_NOTIFY_TYPE kind) : BaseRedPoint(type)
{
    /// <summary>Whether the server has switched the red point on.</summary>
    protected bool Flag { get; set; }

    public override void Init() => Receive(kind, args =>
        {
            OnNotify(args);
            QueueCheck();
        });

    /// <summary>Reads the values of the notification.</summary>
    protected virtual void OnNotify(VarStore args) => Flag = args.GetInt() == 1;

    protected override bool IsOn() => Flag;
}
