namespace Ordovan.Core.Helpers;

public sealed class PoolHelper : BaseHelper
{
    /// <summary>The inactive object below which everything pooled is parked.</summary>
    public SceneObject? Root { get; set; }
}
