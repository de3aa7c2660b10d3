/*
 * Checks how assets are found, cached, loaded later and copied, from loose files, templates and
 * pack files. Each test boots the engine and gets a temporary folder of its own, which it fills
 * before loading from it. Requests made with LoadAsync finish during GameLoop.Step, so a step must
 * come before their results are read.
 */
using System.Numerics;
using System.Text;
using Engine;
using TestKit;
using Xunit;

public class AssetTests : ErrorWatch
{
    readonly string folder = Directory.CreateTempSubdirectory("ordovan-assets").FullName;

    public AssetTests() => GameLoop.Boot(new EngineOptions());

    public override void Dispose()
    {
        // The engine is closed before its folder is deleted, and the base class is disposed of
        // last.
        GameLoop.Close();
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    void Write(string path, string text)
    {
        var full = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllText(full, text);
    }

    [Fact]
    public void Files_are_found_by_path_without_extension()
    {
        Write("config/Version.txt", "1.2");
        Write("broken.png", "no picture");
        Assets.AddSource(new FolderSource(folder));
        var version = Assets.Load<TextAsset>("Config/Version");
        Assert.Equal("1.2", version?.Text);
        // The second load returns the same object, even though it names no type. The file is
        // called config/Version.txt, so letter case doesn't matter either.
        Assert.Same(version, Assets.Load("Config/Version"));
        Assert.Null(Assets.Load("nowhere"));
        // The expected error must be announced before the load that causes it, because the
        // picture's content can't be read.
        Expect("broken");
        Assets.Load<Sprite>("broken");

        var firstRequest = Assets.LoadAsync("config/version");
        var secondRequest = Assets.LoadAsync("config/version");
        var missingRequest = Assets.LoadAsync("nowhere");
        Assert.False(firstRequest.Done);
        GameLoop.Step(0.1f);
        // A request for a missing file also finishes, with null as its result, so callers don't
        // wait forever.
        Assert.True(firstRequest.Done && secondRequest.Done && missingRequest is { Done: true, Result: null });
        Assert.Same(firstRequest.Result, secondRequest.Result);

        var request = Assets.LoadAsync("Config/Version");
        // The asset is unloaded while a request for it is still open. The request must deliver the
        // object that it was promised, yet the next load has to read the changed file and not find
        // the old text in the cache.
        Assets.Unload(version);
        GameLoop.Step(0.1f);
        Assert.Same(version, request.Result);

        Write("config/Version.txt", "1.3");
        Assert.Equal("1.3", Assets.Load<TextAsset>("Config/Version")?.Text);
    }

    [Fact]
    public void A_sheet_gives_its_sprites_by_name()
    {
        Directory.CreateDirectory(Path.Combine(folder, "Prefabs"));
        File.WriteAllBytes(Path.Combine(folder, "Prefabs/Build.png"), new Texture(8, 4).ToPng());
        // The first line gives the pixels per unit. Each further line holds a name, four numbers
        // for the area, four for the border, four for the overhang and two more.
        Write(
            "Prefabs/Build.sheet",
            "50\nCastle 0 0 3 4 0 0 0 0 0 0 0 0 0.5 0\nFrame 4 0 4 4 1 2 1 2 0 1 0 0 0.5 0.5\n"
        );
        Assets.AddSource(new FolderSource(folder));
        var frame = Assets.Load<Sprite>("Prefabs/Build/Frame")!;
        Assert.Equal(
            (new Rect(4, 0, 4, 4), new Vector4(1, 2, 1, 2), new Vector4(0, 1, 0, 0), 50f),
            (frame.Area, frame.Border, frame.Overhang, frame.PixelsPerUnit)
        );
        Assert.Same(frame.Texture, Assets.Load<Sprite>("Prefabs/Build/Castle")?.Texture);
        Assert.Null(Assets.Load<Sprite>("Prefabs/Build/Tower"));
    }

    [Fact]
    public void Only_copies_of_a_template_are_active()
    {
        // Taking the diary empties it, so entries from earlier tests don't count here.
        Diary.Take();
        Assets.AddTemplate("Prefabs/Hut", () =>
        {
            var hut = new SceneObject("Hut") { Tag = "hut" };
            new SceneObject("Door", hut.Transform).Add<Diary>();
            return hut;
        });
        Scenes.Register("next", () => { });
        // The change of scene shows that a template doesn't belong to the scene in which it was
        // added.
        Scenes.Load("next");
        var template = Assets.Load<SceneObject>("Prefabs/Hut")!;
        GameLoop.Step(0.1f);
        Assert.Equal("", Diary.Take());
        Assert.Null(SceneObject.FindTagged("hut"));
        Assert.Same(template, Assets.Load("Prefabs/Hut"));
        // Copying a component copies its whole object with the children, so the door below the hut
        // is created and enabled too.
        var copy = EngineObject.Copy(Assets.Load<Transform>("Prefabs/Hut")!);
        Assert.Equal("Door.created Door.enabled", Diary.Take());
        Assert.Same(copy.Owner, SceneObject.FindTagged("hut"));
    }

    [Fact]
    public void A_pack_returns_the_files_that_were_put_in()
    {
        var path = Path.Combine(folder, "all.pack");
        var longText = new string('x', 5000);
        using (var file = File.Create(path))
            PackFile.Write(
                file,
                [
                    ("a/one.txt", "1"u8.ToArray()),
                    ("two.xml", Encoding.UTF8.GetBytes(longText)),
                    PackList.File([("map", "h1", ["art"]), ("art", "h2", ["base"]), ("base", "h3", [])]),
                ]
            );
        // The long text alone has 5,000 characters, so a file below 1,000 bytes proves that
        // contents are compressed.
        Assert.True(new FileInfo(path).Length < 1000);
        var pack = Pack.Open(path)!;
        Assert.Equal("1", ((TextAsset?)pack.Load("A/One"))?.Text);
        var later = pack.LoadAsync("two.xml", typeof(TextAsset));
        GameLoop.Step(0.1f);
        Assert.Equal(longText, ((TextAsset?)later.Result)?.Text);
        // The pack list counts as a text as well, which makes three with the two files.
        Assert.Equal(3, pack.LoadAll<TextAsset>().Length);
        // Needs are followed through art to base, and the deepest comes first, so loading in this
        // order meets each need in time. The asked pack itself isn't listed.
        Assert.Equal(["base", "art"], pack.List!.NeededBy("map"));
        pack.Close(assetsToo: true);
        Assert.Null(Pack.Open(Path.Combine(folder, "none.pack")));
    }

    [Fact]
    public void A_damaged_pack_is_refused_without_a_crash()
    {
        var memory = new MemoryStream();
        PackFile.Write(memory, [("one.txt", new byte[3000]), ("two.txt", "22"u8.ToArray())]);
        var validPack = memory.ToArray();
        // The fixed seed repeats the same damage in each run, so a failure can be reproduced.
        var random = new Random(5);
        for (var round = 0; round < 20_000; round++)
        {
            // Every third round cuts the pack at a random length, and the others keep it whole.
            // The range makes a new array, so the valid pack stays intact for later rounds.
            var damagedPack = validPack[..(round % 3 == 0 ? random.Next(validPack.Length) : validPack.Length)];
            // Up to three bytes are overwritten. A pack cut to nothing is skipped, as it has no
            // byte to change.
            for (var changes = random.Next(4); changes > 0 && damagedPack.Length > 0; changes--)
                damagedPack[random.Next(damagedPack.Length)] = (byte)random.Next(256);
            // Opening and reading may succeed or throw InvalidDataException. Any other exception
            // leaves the loop and fails the test.
            try
            {
                using var pack = new PackFile(new MemoryStream(damagedPack));
                foreach (var name in pack.Names)
                    pack.Read(name);
            }
            catch (InvalidDataException) { }
        }
    }
}
