namespace Ordovan.GameLogic.RedPoint;

/// <summary>A red point that the server switches on and off.</summary>
public abstract class NotifiedRedPoint(RedPointType type, S2C_NOTIFY_TYPE kind) : BaseRedPoint(type)
{
    const int Kind = 2;
    protected const int First = 3;

    protected bool Flag { get; set; }

    public override void Init() => Receive(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_NOTIFY, args =>
        {
            if ((S2C_NOTIFY_TYPE)args.GetInt(Kind) != kind)
                return;
            OnNotify(args);
            QueueCheck();
        });

    protected virtual void OnNotify(VarStore args) => Flag = args.GetInt(First) == 1;

    protected override bool IsOn() => Flag;
}
