namespace Ordovan.GameLogic.Net;

// Members that nothing calls yet.
public abstract partial class HeroRecord<T>
{
    const float QueryDelay = 1;

    public void UnregistCallBack() => UnRegistCallback(OnChange);

    /// <summary>Reads all rows again after a second. Further calls within that second have no effect.</summary>
    public void DelayQueryData() =>
        Helper.Timer.CreateNormalTimer($"DelayQuery{RecordName}{ItemIndex}", QueryDelay, _ => QueryData());
}
