using Common;

namespace Server;

// The rows of tables that the build puts together from others.

/// <summary>The provinces, with the era from which each is closed to strangers.</summary>
[Table("RegionThrough")]
public sealed class RegionThroughConfig : PlainRow
{
    /// <summary>The era from which armies need the right to pass through the province.</summary>
    public int NPCPassEra => Int("NPCPassEra");
    public int RegionID => Int("RegionID");
}

/// <summary>The free cities, wonders, bridges and ports of the map.</summary>
[Table("WorldArea")]
public sealed class WorldAreaConfig : PlainRow
{
    public int CityLevel => Int("CityLevel");
    public string CityName => this["CityName"];
    public int CityType => Int("CityType");
    public string OccupyBuffID => this["OccupyBuffID"];
    public int X => Int("X");
    public int Y => Int("Y");
}
