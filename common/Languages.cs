namespace Common;

/// <summary>A language that the game has texts of its own in.</summary>
/// <param name="Number">By which client, servers and saved choices know it.</param>
/// <param name="Name">Of its folders and files.</param>
public sealed record GameLanguage(int Number, string Name);

/// <summary>All of them. Whatever asks which languages there are asks here.</summary>
public static class Languages
{
    public static readonly IReadOnlyList<GameLanguage> All =
    [
        new(0, "China"), new(1, "English"), new(2, "Russia"), new(5, "ChinaZh_Hant"), new(7, "Japan"), new(10, "Spain"),
        new(11, "France"), new(12, "Germany"), new(14, "Turkey"), new(15, "Portugal"), new(16, "Persian"),
    ];
}
