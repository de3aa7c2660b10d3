namespace Common;

/// <summary>A language for which the game has texts.</summary>
/// <param name="Number">The number by which client, servers and saved settings know the language.</param>
/// <param name="Name">The name of the language's folders and files.</param>
public sealed record GameLanguage(int Number, string Name);

/// <summary>The languages of the game. The client's enum "LanguageType" also has some without texts.</summary>
public static class Languages
{
    public static readonly IReadOnlyList<GameLanguage> All =
    [
        new(0, "China"),
        new(1, "English"),
        new(2, "Russia"),
        new(5, "ChinaZh_Hant"),
        new(7, "Japan"),
        new(10, "Spain"),
        new(11, "France"),
        new(12, "Germany"),
        new(14, "Turkey"),
        new(15, "Portugal"),
        new(16, "Persian"),
    ];
}
