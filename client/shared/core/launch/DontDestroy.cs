using Ordovan.Launch;

namespace Ordovan.Lanuch.Utils;

/// <summary>Lets its object survive scene changes.</summary>
public sealed class DontDestroy : Component
{
    protected override void WhenStarted() => GameDontDestroys.Instance.DontDestroyOnLoad(Owner);
}
