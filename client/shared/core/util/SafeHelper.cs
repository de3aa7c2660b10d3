namespace Ordovan.Launch.Helpers;

/// <summary>A destroyed engine object is still referenced but equals null: these count it as missing.</summary>
public static class SafeHelper
{
    public static bool IsTargetValid(object? target) => IsObjectNotNull(target);
    public static bool IsObjectNotNull(object? obj) => obj is not null && !obj.Equals(null);
    public static bool IsObjectNull(object? obj) => !IsObjectNotNull(obj);
}
