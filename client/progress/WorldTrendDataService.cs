namespace Ordovan.GameLogic.Service;

public sealed class WorldTrendDataService : ShellService
{
    /// <summary>The era that the server is in.</summary>
    public int CurAgeId => 0;
}
