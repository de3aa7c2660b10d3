namespace Ordovan.GameLogic.Define;

/// <summary>Not in use. One part of a table that is split over several files.</summary>
public sealed class MulitInfo
{
    public string FileName = "";
    public string KeyWord = "";
    public int Count;
}
