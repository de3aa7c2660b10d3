using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text;
using Ordovan.Lanuch.DownLoad;
using PatchTool;

/// <summary>
/// The game updates its own program. The new version is this same program with a higher number, offered beside a
/// server's patches.
/// </summary>
public sealed class LibraryJourney : ErrorWatch
{
    sealed class PublisherKey(string pem) : IAssetSource
    {
        public object? Open(string path, Type type) =>
            path == "Local/Config/LibraryKey" ? new TextAsset(Encoding.UTF8.GetBytes(pem)) : null;
    }

    readonly string patches = Directory.CreateTempSubdirectory("ordovan-library-").FullName;
    readonly string player = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
    readonly (string Secret, string Public) key = Library.NewKey();
    readonly LocalServer server;
    DrivenGame? game;

    public LibraryJourney() => server = new(new() { PatchFolder = patches });

    public override void Dispose()
    {
        game?.Dispose();
        // Reset the static state of each loaded program. Otherwise everything that it refers to stays in memory.
        foreach (
            var code in AppDomain.CurrentDomain.GetAssemblies().Where(static code => code.GetName().Name == "Client")
        )
            code.GetType("Ordovan.Core.StaticState")!.GetMethod("Reset")!.Invoke(null, null);
        server.DisposeAsync().AsTask().Wait();
        Directory.Delete(patches, recursive: true);
        if (Directory.Exists(player))
            Directory.Delete(player, recursive: true);
        base.Dispose();
    }

    string Bundle => Path.Combine(patches, GameLibrary.FileName);
    string List => Path.Combine(patches, LibVersionData.LIB_VERSION);

    static byte[] Program(ushort revision)
    {
        var code = File.ReadAllBytes(typeof(GameLibrary).Assembly.Location);
        using var file = new PEReader(new MemoryStream(code));
        // The kind of the digest and the first three numbers of the version come before the revision.
        const int bytesBefore = sizeof(int) + 3 * sizeof(ushort);
        var position =
            file.PEHeaders.MetadataStartOffset
            + file.GetMetadataReader().GetTableMetadataOffset(TableIndex.Assembly)
            + bytesBefore;
        BitConverter.TryWriteBytes(code.AsSpan(position), revision);
        return code;
    }

    void Offer(ushort revision, string? secret = null)
    {
        File.Delete(List);
        Library.Write(Program(revision), secret ?? key.Secret, patches);
    }

    Driver Start()
    {
        game?.Dispose();
        // Run in real time, because this test can't see what the new program is waiting for.
        game = new("--server", server.HttpAddress, "--user-folder", player);
        Assets.AddSource(new PublisherKey(key.Public), first: true);
        return game.Player;
    }

    /// <summary>Returns the version of the program that shows the login.</summary>
    int RunningVersion()
    {
        game!.Player.Until("LoginPanel/UI");
        game.Player.Wait(1);
        var parts = new List<Component>();
        SceneView.Find("LoginPanel")!.ListBelow(parts, inactiveToo: true);
        return parts
            .Select(static part => part.GetType().Assembly.GetName())
            .Where(static code => code.Name == "Client")
            .Max(static code => code.Version!.Revision);
    }

    [Fact]
    public void A_new_program_comes_by_itself_and_only_from_its_maker()
    {
        Offer(0);
        Start();
        Assert.Equal(0, RunningVersion());

        Patch.Write([], patches, "1.0.1");
        Offer(5);
        var bundle = File.ReadAllBytes(Bundle);
        File.WriteAllBytes(Bundle, [.. bundle[..^1], (byte)(bundle[^1] + 1)]);
        var player = Start();
        player.Until("MessageBox/content");
        Journey.SavePicture("library-refused");
        File.WriteAllBytes(Bundle, bundle);
        player.Do("key enter");
        Assert.Equal(5, RunningVersion());
        Journey.SavePicture("library");
        // The player logs in with the new program.
        player.Do("key ctrl+a");
        player.Type("anna");
        player.Do("key tab");
        player.Type("secret");
        player.Do("key enter");
        player.Do("key enter");
        player.Until(
            static () =>
                SceneView.Find(Newcomer.NameForm) is not null || SceneView.Find(Newcomer.FilmCover) is not null,
            "The new program did not let the player in"
        );

        // The player's program stays when a server offers an older one, or one that is signed with another key.
        Offer(4);
        AssertIsRefused();
        Offer(9, Library.NewKey().Secret);
        AssertIsRefused();
        Offer(9);
        File.WriteAllText(List, File.ReadAllText(List).Replace("\"gamelib\"", "\"../gamelib\""));
        AssertIsRefused();
        Start();
        Assert.Equal(5, RunningVersion());

        // The server announces a new program, but sends an old one.
        Offer(4);
        var oldBundle = File.ReadAllBytes(Bundle);
        Offer(9);
        File.WriteAllBytes(Bundle, oldBundle);
        Start().Until("MessageBox/content");
        Offer(9);
        game!.Player.Do("key enter");
        Assert.Equal(9, RunningVersion());

        void AssertIsRefused() => Assert.False(LibVersionData.ParserResVersionList(File.ReadAllText(List)).IsNewer());
    }
}
