namespace Ordovan.GameLogic.Service;

/// <summary>Areas as the server sent them.</summary>
public struct LocalRegion
{
    /// <summary>The number of areas in <see cref="bytes"/>.</summary>
    public int count;
    public byte[] bytes;
}
