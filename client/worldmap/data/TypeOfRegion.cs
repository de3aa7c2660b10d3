namespace Ordovan.GameLogic.Scene.World;

/// <summary>The kind of a province or region.</summary>
public enum TypeOfRegion
{
    None,

    /// <summary>Land, including islands.</summary>
    Normal,

    /// <summary>Not in use: land that isn't explored yet.</summary>
    Unknown,

    /// <summary>Not in use: an island. The generated world counts it as <see cref="Normal"/>.</summary>
    Island,
    Ocean,

    /// <summary>Not in use: a lake.</summary>
    Lake,
}
