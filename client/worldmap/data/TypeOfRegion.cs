namespace Ordovan.GameLogic.Scene.World;

/// <summary>The kind of a province or region.</summary>
public enum TypeOfRegion
{
    None,
    Normal,
    Unknown,
    Island,
    Ocean,
    Lake,
}
