namespace Ordovan.GameLogic.Service;

/// <summary>A city, building or piece of land that the alliance holds on the map.</summary>
public sealed record AllianceCityInfo
{
    /// <summary>
    /// If <see cref="isBuilding"/> is true, the id of the area in which the city or building lies. Otherwise the id of
    /// a row in the table "ResourcesBlock".
    /// </summary>
    public int ID;

    /// <summary>
    /// If <see cref="isBuilding"/> is true, a <see cref="CityType"/>. Otherwise the kind of land, as <see
    /// cref="resBlockInfo"/> numbers it.
    /// </summary>
    public int Type;

    /// <summary>The kind of city or building, or <see cref="CityType.CONF_CITY_TYPE_NULL"/> for land.</summary>
    public CityType Kind => isBuilding ? (CityType)Type : CityType.CONF_CITY_TYPE_NULL;

    public int CoordX;
    public int CorrdY;
    public int Level;

    /// <summary>The name of the place, which can be a text key.</summary>
    public string NaturalName = "";

    /// <summary>The kind of place, in the player's language.</summary>
    public string strType = "";

    /// <summary>The gain from the land, in the player's language. Empty for cities and buildings.</summary>
    public string BuffDesc = "";

    /// <summary>
    /// Whether this is a city or building, and not a field. <see cref="ID"/> and <see cref="Type"/> depend on it.
    /// </summary>
    public bool isBuilding = true;

    /// <summary>Whether the alliance itself has built this.</summary>
    public bool IsFort => Kind.IsFort();

    /// <summary>The kind of land, or null for cities and buildings.</summary>
    public ResourcesblockInfo? resBlockInfo;
}
