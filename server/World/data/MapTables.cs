using Common;

namespace Server.World;

// The rows of tables. The .tsv files say which columns they have, see Things.cs.

/// <summary>
/// A city, wonder, bridge or port on the map, with or without a holder. Each of the tables has only some of the columns,
/// and reading another one throws an exception. "free_city_rec", for example, has no level.
/// </summary>
[Rows("player", "city_rec", "Cities")]
[Rows("player", "city_rec_extra", "ExtraCities")]
[Rows("alliance", "cities", "Cities")]
[Rows("frontier", "free_city_rec", "FreeCities")]
public sealed partial class CityRow : IMapPlace, IPlayerCity, IWalls, ILosable
{
    /// <summary>Whether this is an outpost, which is a player's city without buildings.</summary>
    public bool IsOutpost => Table.Name == RecordNameDefine.RECORDNAME_CITYEXTRARECORD;

    /// <summary>
    /// When the work on the next level of a player's city on the map ends, in seconds since 1970, or 0 if there is
    /// none.
    /// </summary>
    public long LevelWorkEnd
    {
        // The column is a signed number. Stored without a sign, the seconds fit until the year 2106.
        get => (uint)LevelRaisedAt;
        set => LevelRaisedAt = unchecked((int)(uint)value);
    }

    /// <summary>
    /// When the work on the next level of a famous city or wonder ends, in seconds since 1970, or 0 if there is none.
    /// </summary>
    public long FamousWorkEnd
    {
        get => Raised;
        set => Raised = value;
    }
}

/// <summary>A singularity, which explorers can find and study.</summary>
[Rows("frontier", "singularity_rec", "Singularities")]
public sealed partial class Singularity : IMapPlace;

/// <summary>A player's share in the study of a singularity.</summary>
[Rows("frontier", "singularity_share_rec", "SingularityShares")]
public sealed partial class SingularityShare;

/// <summary>
/// A treasure on the map, such as a chest, a deserted camp, a spring or a great treasure. Its kind is a <see
/// cref="ResType"/> or, for a great treasure, an id in the table "BigTreasureData".
/// </summary>
[Rows("frontier", "treasure_rec", "Treasures")]
public sealed partial class Treasure : IMapPlace;

/// <summary>An old keep or tower, which players can take for some time.</summary>
[Rows("frontier", "wild_rec", "WildPlaces")]
public sealed partial class WildPlace : IMapPlace;

/// <summary>A place on the map that the player has bookmarked.</summary>
[Rows("player", "CollectPosRec", "Bookmarks")]
public sealed partial class Bookmark;

/// <summary>An estate of the player: a building on the map.</summary>
[Rows("player", "PersonalBuildingRec", "Estates")]
public sealed partial class Estate : IWalls
{
    /// <summary>
    /// The time at which the construction or upgrade ends, in seconds since 1970. 0 if there is none.
    /// </summary>
    public long WorkEnd => Math.Max(FinishTime, UpgradeEnd);
}

/// <summary>
/// A province that the current era would close, but that is still open to all armies because its famous city has no
/// holder.
/// </summary>
[Rows("player", "camp_neutral_region", "FreeProvinces")]
public sealed partial class FreeProvince;

/// <summary>An alliance building on the map that the player has founded.</summary>
[Rows("player", "link_obj_rec", "FoundedForts")]
public sealed partial class FoundedFort;

/// <summary>A main city that has lost its place on the map.</summary>
[Rows("player", "lost_city_rec", "LostCities")]
public sealed partial class LostCity : IPlayerCity;

/// <summary>A tile that the player owns.</summary>
[Rows("player", "player_grid_rec", "Fields")]
public sealed partial class PlayerField : IMapPlace, ILosable;

/// <summary>The version of the data about a province, which clients store.</summary>
[Rows("player", "region_version_rec", "ProvinceVersions")]
public sealed partial class ProvinceVersion;

/// <summary>A single area that the player has explored.</summary>
[Rows("player", "unlock_explore_rec", "ExploredAreas")]
public sealed partial class ExploredArea;

/// <summary>A province that the player has explored as a whole.</summary>
[Rows("player", "unlock_fog_rec", "ExploredProvinces")]
public sealed partial class ExploredProvince;

/// <summary>
/// A province that the map shows in full light, usually because the player or their alliance holds land there.
/// </summary>
[Rows("player", "unlock_view_region_rec", "LitProvinces")]
public sealed partial class LitProvince;

/// <summary>An old keep or tower whose robbers the player has attacked.</summary>
[Rows("player", "wild_tried_rec", "TriedWildPlaces")]
public sealed partial class TriedWildPlace;
