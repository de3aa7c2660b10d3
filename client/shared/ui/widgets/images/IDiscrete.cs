namespace VexaEngine.UI.Extends;

/// <summary>
/// A widget that can release its pictures or fonts, so that their atlas can be unloaded. Discrete() returns whether
/// there was anything to release.
/// </summary>
public interface IDiscrete
{
    bool Discrete();
}

/// <summary>A widget that can restore the pictures or fonts of its layout.</summary>
public interface IReconstruct
{
    bool Reconstruct();
}
