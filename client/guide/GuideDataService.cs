namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until there is a tutorial.</summary>
public sealed class GuideDataService : ShellService
{
    public void Init() { }
    /// <summary>Whether the player is in the tutorial.</summary>
    public bool HasGuide() => false;
    public void ShowGuide(int id, bool bInitGuide) { }
    /// <summary>The marked spot has moved.</summary>
    public void OnScreenChanged() { }
}
