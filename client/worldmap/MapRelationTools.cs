namespace Ordovan.GameLogic.Tools;

public sealed class MapRelationTools
{
    public void Destroy() { }
}
