namespace TestKit;

/// <summary>The packed content of this source tree, as the last build left it.</summary>
public static class GameData
{
    public static string Folder { get; } = Path.Combine(Root(), "artifacts/data");

    /// <summary>An example of a shop's list, with products of each kind.</summary>
    public static string ExampleShopList =>
        File.ReadAllText(Path.Combine(Root(), "server/Features/payments/example.xml"));

    static string Root()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Ordovan.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
