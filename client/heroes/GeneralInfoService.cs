namespace Ordovan.GameLogic.Service;

public sealed class GeneralInfoService : ShellService
{
    /// <summary>A hero of level 1 as his card describes him, to be shown.</summary>
    public General? GetCard(string id) => null;
}
