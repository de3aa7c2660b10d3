namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The drawing order in the city. Whatever is lower in the picture covers what is behind it, whether people, houses or
/// the player's buildings.
/// </summary>
static class CityDepth
{
    public const string Layer = "Normal";
    const float OrdersPerUnit = 100;

    /// <param name="ground">The height of the object's foot, not of the middle of its picture.</param>
    public static int Of(float ground) => (int)(-ground * OrdersPerUnit);
}
