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

[Table("JoinCountry")]
public sealed class JoinCountryConfig : PlainRow
{
    public int ID => Int("ID");
}

/// <summary>The provinces where new players can start.</summary>
[Table("PriorityBornRegion")]
public sealed class PriorityBornRegionConfig : PlainRow
{
    public int BusyRate => Int("BusyRate");
    public int ForbidRate => Int("ForbidRate");
    public int RegionID => Int("RegionID");
}
