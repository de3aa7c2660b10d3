namespace Ordovan.GameLogic.Service;

public sealed class HeadDataSvr : ShellService
{
    /// <summary>The portraits that the player owns.</summary>
    public List<HeadRecordData>? HeadRecordData => null;
}
