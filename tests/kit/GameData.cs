namespace TestKit;

/// <summary>The folders of this source tree.</summary>
public static class GameData
{
    /// <summary>The folder with the source code of the whole project.</summary>
    public static string Root { get; } = FindRoot();

    /// <summary>The folder with the game's content, as the last build has packed it.</summary>
    public static string Folder { get; } = Path.Combine(Root, "artifacts/data");

    /// <summary>An example of a shop's list, with products of each kind.</summary>
    public static string ExampleShopList =>
        File.ReadAllText(Path.Combine(Root, "server/Features/payments/example.xml"));

    static string FindRoot()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Ordovan.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
