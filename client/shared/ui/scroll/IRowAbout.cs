namespace VexaEngine.UI.Extends;

/// <summary>
/// A list entry that its window recreates after each change. The list compares <see cref="About"/> to see that an entry
/// shows the same thing as before, and then keeps the player's scroll position.
/// </summary>
public interface IRowAbout
{
    /// <summary>Identifies what the entry shows. It must support comparison by value, like an id.</summary>
    object About { get; }
}
