namespace Ordovan.GameLogic.Define;

/// <summary>
/// A fact about the player or their alliance that the window of a contest shows, such as the alliance's level.
/// </summary>
public sealed class UIType
{
    /// <summary>The number of the <see cref="ContestFact"/>.</summary>
    public int Type;

    public string? Title;
    public string Content = "";
}
