namespace Ordovan.GameLogic.UI;

/// <summary>A post in the city, and the officer who holds it.</summary>
/// <param name="General">The officer, or null if the post is free.</param>
/// <param name="CityLevel">The castle level from which on the post is open.</param>
public sealed record AssistChoiceCellData(General? General, HeroAssistDef.OfficerType Post, bool IsOpen, int CityLevel)
    : IRowAbout
{
    object IRowAbout.About => Post;
}
