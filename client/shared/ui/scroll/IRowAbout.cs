namespace VexaEngine.UI.Extends;

/// <summary>
/// An entry that its window reckons anew at each change. By what it is about a list sees that it shows the same as before, and the player
/// stays where he has scrolled to.
/// </summary>
public interface IRowAbout
{
    /// <summary>Something with equality of its own, such as an id.</summary>
    object About { get; }
}
