namespace Ordovan.GameLogic.Service;

public sealed class GuideDataService : ShellService
{
    /// <summary>The marked spot has moved.</summary>
    public void OnScreenChanged() { }
}
