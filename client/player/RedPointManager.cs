namespace Ordovan.GameLogic.RedPoint;

public sealed class RedPointManager
{
    public void Init() { }
    public void Update() { }
    public void Destroy() { }
}
