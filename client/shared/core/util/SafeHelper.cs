namespace Ordovan.Launch.Helpers;

/// <summary>
/// Null checks that also recognize destroyed engine objects, which are still referenced but equal null.
/// </summary>
public static class SafeHelper
{
    /// <summary>Returns whether an object exists and hasn't been destroyed.</summary>
    public static bool IsTargetValid(object? target) => IsObjectNotNull(target);

    /// <summary>Returns whether an object exists and hasn't been destroyed.</summary>
    public static bool IsObjectNotNull(object? obj) => obj is not null && !obj.Equals(null);

    // ---------- not in use

    public static bool IsObjectNull(object? obj) => !IsObjectNotNull(obj);
}
