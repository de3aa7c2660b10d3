namespace Common;

/// <summary>
/// What an army can do on a tile, or what is happening there. The server sends which of these are possible as the bits
/// of <see cref="TileDetails.Actions"/>.
/// </summary>
public enum TileState
{
    GRID_STATUS_UKNOWN = -1,
    GRID_STATUS_NULL = 0,
    GRID_STATUS_PROTECT = 1,
    GRID_STATUS_DEFEND = 2,
    GRID_STATUS_BATTLE = 3,
    GRID_STATUS_COLLECT = 4,
    GRID_STATUS_TRAIN = 5,
    GRID_STATUS_SEARCH = 6,
    GRID_STATUS_SALVAGE = 7,
    GRID_STATUS_TRADE = 8,

    /// <summary>Lets an army defend the tile automatically.</summary>
    GRID_STATUS_SEC_DEFEND = 9,
    GRID_STATUS_SEC_SINGULARITY = 10,
    GRID_STATUS_SINGULARITY = 10,
    GRID_STATUS_SINGULARITY_HUNT = 11,
    GRID_STATUS_SINGULARITY_SECRETS = 12,
    GRID_STATUS_SINGULARITY_ADDRESSING = 13,
    GRID_STATUS_SINGULARITY_PROBE = 14,
    GRID_STATUS_BUILD = 15,
}
