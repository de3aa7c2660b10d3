namespace Ordovan.GameLogic.Service;

/// <summary>Areas as the server sent them.</summary>
public struct LocalRegion
{
    public int count;
    public byte[] bytes;
}
