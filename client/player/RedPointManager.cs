namespace Ordovan.GameLogic.RedPoint;

public sealed class RedPointManager
{
    public void Update() { }
    public void Destroy() { }
}
