namespace Common;

/// <summary>
/// The things that an army can do on a tile, or that are happening there. The bits of <see cref="TileDetails.Actions"/>
/// say which of them are possible.
/// </summary>
public enum TileState
{
    /// <summary>Not in use: nothing is known about the tile.</summary>
    GRID_STATUS_UKNOWN = -1,

    /// <summary>The army does nothing on the tile.</summary>
    GRID_STATUS_NULL = 0,

    /// <summary>Not in use: protected from attacks.</summary>
    GRID_STATUS_PROTECT = 1,

    /// <summary>Guarding the tile.</summary>
    GRID_STATUS_DEFEND = 2,

    /// <summary>Attacking the tile, or being attacked there.</summary>
    GRID_STATUS_BATTLE = 3,

    /// <summary>Gathering resources.</summary>
    GRID_STATUS_COLLECT = 4,

    /// <summary>Training the army's heroes.</summary>
    GRID_STATUS_TRAIN = 5,

    /// <summary>Searching the land.</summary>
    GRID_STATUS_SEARCH = 6,

    /// <summary>Looking for things in the sea.</summary>
    GRID_STATUS_SALVAGE = 7,

    /// <summary>Trading at a trade house.</summary>
    GRID_STATUS_TRADE = 8,

    /// <summary>Lets an army defend the tile automatically.</summary>
    GRID_STATUS_SEC_DEFEND = 9,

    /// <summary>The same as <see cref="GRID_STATUS_SINGULARITY"/>, which new code uses.</summary>
    GRID_STATUS_SEC_SINGULARITY = 10,

    /// <summary>Studying a singularity.</summary>
    GRID_STATUS_SINGULARITY = 10,

    /// <summary>Looking for treasure.</summary>
    GRID_STATUS_SINGULARITY_HUNT = 11,

    /// <summary>Uncovering secrets.</summary>
    GRID_STATUS_SINGULARITY_SECRETS = 12,

    /// <summary>Surveying the land.</summary>
    GRID_STATUS_SINGULARITY_ADDRESSING = 13,

    /// <summary>Lifting the fog.</summary>
    GRID_STATUS_SINGULARITY_PROBE = 14,

    /// <summary>Helping to build something.</summary>
    GRID_STATUS_BUILD = 15,
}
