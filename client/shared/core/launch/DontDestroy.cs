namespace Ordovan.Lanuch.Utils;

/// <summary>The component that keeps its object during scene changes.</summary>
public sealed class DontDestroy : Component
{
    protected override void WhenStarted() => GameDontDestroys.Instance.DontDestroyOnLoad(Owner);
}
