namespace Ordovan.GameLogic.Scene.World;

/// <summary>The kind of a province or region.</summary>
public enum TypeOfRegion
{
    None,

    /// <summary>Land.</summary>
    Normal,

    /// <summary>Land that isn't explored yet.</summary>
    Unknown,
    Island,
    Ocean,
    Lake,
}
