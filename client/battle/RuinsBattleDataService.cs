namespace Ordovan.GameLogic.Service;

public sealed class RuinsBattleDataService : ShellService
{
    /// <summary>Whether the tile lies in a hidden part of the ruins.</summary>
    public bool InvisiblePosInfo(int x, int y) => false;
}
