/*
 * Holds layer names as compile-time constants, so they can also be used in attributes, switch
 * cases and default arguments.
 */
namespace Ordovan.Launch.Define;

/// <summary>The sorting layers of the scenes.</summary>
public static class GameLayerSortDefine
{
    public const string Layer_Default = "Default";
    public const string Layer_Lowest = "Lowest";
    public const string Layer_Lower = "Lower";
    public const string Layer_Low = "Low";
    public const string Layer_Normal = "Normal";
    public const string Layer_High = "High";
    public const string Layer_Higher = "Higher";
    public const string Layer_Highest = "Highest";
}
