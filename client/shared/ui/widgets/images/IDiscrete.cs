namespace VexaEngine.UI.Extends;

/// <summary>A widget that can release its pictures or fonts, so that their atlas can be unloaded.</summary>
public interface IDiscrete
{
    /// <summary>Releases the pictures or fonts. Returns whether there were any.</summary>
    bool Discrete();
}

/// <summary>A widget that can restore the pictures or fonts of its layout.</summary>
public interface IReconstruct
{
    /// <summary>Restores the pictures or fonts. Returns whether there was anything to restore.</summary>
    bool Reconstruct();
}
