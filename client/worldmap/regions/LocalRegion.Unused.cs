namespace Ordovan.GameLogic.Service;

/// <summary>Not in use: areas as the server sent them, for saving them on the computer.</summary>
public struct LocalRegion
{
    /// <summary>The number of areas in <see cref="bytes"/>.</summary>
    public int count;
    public byte[] bytes;
}
