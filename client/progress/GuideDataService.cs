namespace Ordovan.GameLogic.Service;

public sealed class GuideDataService : ShellService
{
    /// <summary>Whether the player is in the tutorial.</summary>
    public bool HasGuide() => false;
    /// <summary>The marked spot has moved.</summary>
    public void OnScreenChanged() { }
}
