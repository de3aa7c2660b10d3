namespace Ordovan.GameLogic.Tools;

// A member that nothing calls yet.
public sealed partial class MapRelationTools
{
    /// <summary>Does nothing.</summary>
    public void Destroy() { }
}
