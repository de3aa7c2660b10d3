namespace Ordovan.GameLogic.Scene.World;

/// <summary>The kind of an area. The numbers are those of <see cref="CityType"/>.</summary>
public enum AreaType
{
    None,

    // Ordinary cities, from the smallest to the largest. No area has the types A and B yet.
    C_0,
    C_1,
    C_2,
    C_3,
    C_4,
    A,
    B,

    /// <summary>A famous city.</summary>
    S,

    /// <summary>A wonder.</summary>
    E,

    /// <summary>A ruin.</summary>
    F,

    /// <summary>Mountains.</summary>
    G,

    /// <summary>A river.</summary>
    H,

    /// <summary>A lake.</summary>
    I,

    /// <summary>The sea.</summary>
    J,

    /// <summary>Not in use: a place to explore, which lies inside another area.</summary>
    K,

    /// <summary>An island.</summary>
    L,

    /// <summary>A bridge.</summary>
    M,

    /// <summary>A port.</summary>
    N,

    // Wonders with a picture of their own.
    E_1,
    E_2,
    E_3,
    E_4,
    E_5,
    E_6,
    E_7,
    E_8,
    E_9,
    E_10,
    E_11,
    E_12,
    E_13,
    E_14,
    E_15,
    E_16,
    E_17,
    E_18,
    E_19,
    E_20,
    E_21,
    E_22,
    E_23,
    E_24,
    E_25,
    E_26,
    E_27,
    E_28,
    E_29,
    E_30,
    Count,
}
