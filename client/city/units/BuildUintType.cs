namespace Ordovan.Logic.InnerCity;

/// <summary>The kinds of things in the city that the player can click.</summary>
public enum BuildUintType
{
    None,
    Build,

    /// <summary>A plot for a building.</summary>
    Chunk,

    /// <summary>A part of the city that the player has to unlock.</summary>
    Region,

    /// <summary>A person or an army in the city.</summary>
    Character,
}
