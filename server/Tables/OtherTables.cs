using Common;

namespace Server;

// The rows of tables that the build puts together from others.

[Table("RegionThrough")]
public sealed class RegionThroughConfig : PlainRow
{
    public int NPCPassEra => Int("NPCPassEra");
    public int RegionID => Int("RegionID");
}

[Table("TradeDetail")]
public sealed class TradeDetailConfig : PlainRow
{
    public int GroupCount => Int("GroupCount");
}

[Table("WallDetail")]
public sealed class WallDetailConfig : PlainRow
{
    public int Durability => Int("Durability");
    public int Level => Int("Level");
}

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
