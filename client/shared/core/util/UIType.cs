namespace Ordovan.GameLogic.Define;

/// <summary>A fact about the player's alliance that the window of a contest shows, such as its level or rank.</summary>
public sealed class UIType
{
    public int Type;
    public string? Title;
    public string Content = "";
}
