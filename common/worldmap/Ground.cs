namespace Common;

/// <summary>The ground of an area or a tile. The numbers are those of the map's terrain layers.</summary>
public enum Ground : byte
{
    DeepSea = 0,
    Lake = 1,
    Beach = 2,
    Grass = 3,
    Swamp = 4,
    SandyLand = 5,
    DryLand = 6,
    Desert = 7,

    /// <summary>Low grass.</summary>
    GrassLow = 8,
    Hill = 9,
    Mountain = 10,
    Snow = 11,
    SnowMountain = 12,
    Jungle = 13,
    River = 15,
}

/// <summary>The climate of an area.</summary>
public enum Climate : byte
{
    Tropical,
    Subtropical,
    Temperate,
    Polar,
    None,
}
