namespace Ordovan.GameLogic.UI;

/// <summary>A post in the city, and the officer who holds it.</summary>
/// <param name="General">The hero who holds the post, or null if the post is free.</param>
/// <param name="CityLevel">The level of the castle that unlocks the post.</param>
public sealed record AssistChoiceCellData(General? General, int Post, bool IsOpen, int CityLevel) : IRowAbout
{
    object IRowAbout.About => Post;
}
