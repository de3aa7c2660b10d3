namespace Ordovan.GameLogic.Manager;

public sealed class BuffSystem
{
    public void Init() { }
    public void Reset() { }
    public void Destroy() { }
}
