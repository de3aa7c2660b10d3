using Common;

namespace Server;

// The rows of tables in content/tables/createrole. Comments in the .xml files there explain the less obvious columns.

/// <summary>The provinces of the old nations and of the free folk.</summary>
[Table("AncientCountry")]
public sealed class AncientCountryConfig : PlainRow
{
    public int AncientID => Int("AncientID");
    public bool IsCore => Bool("isCore");
    public bool NewLand => Bool("NewLand");
    public int RegionID => Int("RegionID");
}

/// <summary>The old nations that new players can join.</summary>
[Table("JoinCountry")]
public sealed class JoinCountryConfig : PlainRow
{
    public int ID => Int("ID");
}

/// <summary>The provinces where new players can start.</summary>
[Table("PriorityBornRegion")]
public sealed class PriorityBornRegionConfig : PlainRow
{
    /// <summary>The percentage of taken places from which the province counts as busy.</summary>
    public int BusyRate => Int("BusyRate");

    /// <summary>The percentage of taken places from which the province counts as full.</summary>
    public int ForbidRate => Int("ForbidRate");

    public int RegionID => Int("RegionID");
}
