namespace VexaEngine.UI.Extends;

/// <summary>Lets go of pictures or fonts, so that their atlas can be unloaded. True when there was something to drop.</summary>
public interface IDiscrete { bool Discrete(); }

/// <summary>Takes again what the layout gave it.</summary>
public interface IReconstruct { bool Reconstruct(); }
