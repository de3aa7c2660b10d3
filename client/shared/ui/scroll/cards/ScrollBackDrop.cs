namespace VexaEngine.UI.Extends;

/// <summary>A drop target in the background of a list.</summary>
public sealed class ScrollBackDrop : DropHandler;
