namespace Common;

/// <summary>The places of the ruins in each era. Some worlds have them in another order.</summary>
public static class RuinsPlaces
{
    /// <summary>Returns the name of the table with the places of the ruins.</summary>
    /// <param name="ordovanStatus">The setting of this name, which clients have as a property of the player.</param>
    public static string TableFor(int ordovanStatus) => ordovanStatus > 1 ? "EraRegion_2" : "EraRegion";
}
