/*
 * Tests the update library against a real local server. Offer writes files, their list and a
 * version into the folder that the server hands out, and Patch runs a whole update into a second
 * folder that stands for the player's game. UpdateSys is static and keeps its state between calls,
 * so the order matters: Init_Vxd, then IsNeedUpdate_Vxd, then Update_Vxd, and UnInit_Vxd at the
 * end. Progress and errors arrive through a callback that fills the list of reports. The tests of
 * failures first make a sound offer and then damage it.
 */
using System.Security.Cryptography;
using System.Text;
using Outside.Update;
using static Outside.Update.UpdateResults;

/// <summary>Tests of the update library, with the local server offering patches from a folder.</summary>
public sealed class PatchTests : ServerTest
{
    // What Patch() returns if there was no error.
    const int UpToDate = 0;
    /// <summary>
    /// Not the same as the 1 of IsNeedUpdate_Vxd, which means that a patch is needed. Patch()
    /// returns this 1 after the patch is in place.
    /// </summary>
    const int Installed = 1;

    // The errors that Patch() returns.
    const int NoValidList = -1;
    const int ConnectionError = -301;
    const int WrongContent = -302;
    const int DiskError = -303;

    readonly string folder = Directory.CreateTempSubdirectory("ordovan").FullName;
    readonly string offered;
    readonly string player;
    /// <summary>
    /// In the order of arrival. Patch() empties the list first and reads the outcome from the last
    /// entry.
    /// </summary>
    readonly List<(uint Result, uint Total, uint Error)> reports = [];

    public PatchTests()
    {
        offered = Path.Combine(folder, "offered");
        player = Path.Combine(folder, "player");
        Directory.CreateDirectory(offered);
        Directory.CreateDirectory(player);
        server = new(new() { PatchFolder = offered });
        // The player starts with version 1 and an empty list. A first patch is therefore installed
        // even if the server offers version 1 as well.
        File.WriteAllText(Mine("version.ini"), "Version=1\nPatch=on\n");
        File.WriteAllText(Mine("localfile.files"), "");
    }

    public override async Task DisposeAsync()
    {
        // The library goes first, because it works with both the server and the folder that are
        // removed next.
        UpdateSys.UnInit_Vxd();
        await server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }

    string Mine(string name) => Path.Combine(player, name);

    /// <summary>
    /// File.WriteAllText writes UTF-8 without a byte order mark, so the digest of the text is also
    /// that of the file.
    /// </summary>
    static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>
    /// Replaces the list and the version but leaves older files in the folder, so a file is
    /// withdrawn by not naming it. The file "a" with the text "one" becomes the line "a|3|" and its
    /// digest. The length counts characters, which equals the bytes only for ASCII texts.
    /// </summary>
    void Offer(string version, params (string Name, string Text)[] files)
    {
        foreach (var (name, text) in files)
            File.WriteAllText(Path.Combine(offered, name), text);
        File.WriteAllLines(
            Path.Combine(offered, "localfile.files"),
            files.Select(static file => $"{file.Name}|{file.Text.Length}|{Digest(file.Text)}")
        );
        File.WriteAllText(Path.Combine(offered, "version.ini"), "Version=" + version);
    }

    /// <summary>
    /// Returns whether the library could start. That fails while an interrupted patch can't be
    /// completed.
    /// </summary>
    bool Begin(bool onlyAsks = false) =>
        UpdateSys.Init_Vxd(
            player,
            (result, _, total, _, error) =>
            {
                reports.Add((result, total, error));
                return 0;
            },
            null,
            null,
            "English",
            $"127.0.0.1:{server.Http.Port}/patch/StreamingAssets",
            onlyAsks
        );

    /// <summary>
    /// Installs a patch if one is needed. Returns <see cref="Installed"/>, <see cref="UpToDate"/>, or the error as a
    /// negative number.
    /// </summary>
    int Patch()
    {
        reports.Clear();
        Assert.True(Begin());
        const int needed = 1;
        var answer = UpdateSys.IsNeedUpdate_Vxd(out _, out _);
        // Either there is nothing to do or the check itself failed, and then no download is
        // started.
        if (answer != needed)
            return answer;
        UpdateSys.Update_Vxd();
        // The last report decides. Errors arrive as positive numbers, so 303 becomes -303, which
        // is DiskError.
        return reports[^1].Result == Finished ? Installed : -(int)reports[^1].Error;
    }

    [Fact]
    public void The_folder_follows_what_the_server_offers()
    {
        Offer("2", ("a", "one"), ("b", "two"));
        Assert.Equal(Installed, Patch());
        // The total is known before anything else is reported: 3 bytes of "one" and 3 of "two"
        // make 6.
        Assert.Equal((TotalKnown, 6u, 0u), reports[0]);
        Assert.Equal(UpToDate, Patch());
        Assert.Equal([(Finished, 0u, 0u)], reports);

        // "ONE" is as long as "one", so the length alone doesn't show the change. The file b is no
        // longer listed and must disappear.
        Offer("3", ("a", "ONE"));
        Assert.Equal(Installed, Patch());
        Assert.Equal(
            ("ONE", false, "Version=3"),
            (File.ReadAllText(Mine("a")), File.Exists(Mine("b")), File.ReadAllText(Mine("version.ini")))
        );

        // The versions are equal now, so the missing file alone must lead to a new patch.
        File.Delete(Mine("a"));
        Assert.Equal(Installed, Patch());
        Assert.True(File.Exists(Mine("a")));
        // The version is older than the offered one, but the switch turns patches off.
        File.WriteAllText(Mine("version.ini"), "Version=1\nPatch=off");
        Assert.Equal(UpToDate, Patch());
    }

    [Fact]
    public void Packages_come_beside_the_game_and_are_used_from_the_next_start_on()
    {
        const uint packagesFinished = 10;
        Offer("1", ("a", "one"));
        File.WriteAllText(Path.Combine(offered, "film"), "much");
        File.WriteAllText(Path.Combine(offered, "packages.files"), $"film|4|{Digest("much")}");
        Assert.Equal(Installed, Patch());
        Assert.Equal(1, UpdateSys.IsNeedUpdateGamePackage_Vxd());
        Assert.True(UpdateSys.UpdateGameWholePackagesOnBackground_Vxd(0));
        // The package has been fetched, but a running game doesn't see it in its folder yet.
        Assert.Equal((packagesFinished, false), (reports[^1].Result, File.Exists(Mine("film"))));

        // This start puts the package in its place. The ordinary files haven't changed, so the
        // answer is still that all is up to date.
        Assert.Equal(UpToDate, Patch());
        Assert.Equal(
            ("much", "one", 0),
            (File.ReadAllText(Mine("film")), File.ReadAllText(Mine("a")), UpdateSys.IsNeedUpdateGamePackage_Vxd())
        );
    }

    /// <summary>
    /// The game asks for updates when the player logs in and after a reconnect. That must not stop a download.
    /// </summary>
    [Fact]
    public async Task A_game_that_asks_for_updates_goes_on_fetching_packages_and_keeps_its_files()
    {
        var film = new string('f', 300_000);
        Offer("1", ("a", "one"));
        File.WriteAllText(Path.Combine(offered, "film"), film);
        File.WriteAllText(Path.Combine(offered, "packages.files"), $"film|{film.Length}|{Digest(film)}");
        Patch();
        // Paused before it begins, the download can't end before Ask() has run.
        UpdateSys.PauseDownload_Vxd();
        var packages = Task.Run(() => UpdateSys.UpdateGameWholePackagesOnBackground_Vxd(0));
        Ask();
        UpdateSys.RestartDownload_Vxd();
        Assert.True(await packages);
        // Asking once more after the download must not put the film in place either. That is left
        // to the full start in Patch().
        Ask();
        Assert.False(File.Exists(Mine("film")));
        Patch();
        Assert.True(File.Exists(Mine("film")));

        void Ask()
        {
            Assert.True(Begin(onlyAsks: true));
            Assert.Equal(0, UpdateSys.IsNeedUpdate_Vxd(out _, out _));
            UpdateSys.UnInit_Vxd();
        }
    }

    [Theory]
    [InlineData("broken off", ConnectionError)]
    [InlineData("changed", WrongContent)]
    [InlineData("disk full", DiskError)]
    [InlineData("out of the folder", NoValidList)]
    [InlineData("no list", NoValidList)]
    [InlineData("fills any disk", NoValidList)]
    public void A_patch_that_fails_changes_nothing_and_the_next_try_succeeds(string fault, int error)
    {
        Offer("2", ("a", "old"), ("b", "old"));
        Patch();
        (string, string)[] patch = [("a", "fresh a"), ("b", "fresh b")];
        Offer("3", patch);
        var b = Path.Combine(offered, "b");
        // Downloads are first written to the folder "patch", under the file's name and the digest
        // of its new content. The folder is created here so that the link for the full disk can be
        // placed in it.
        var staged = Directory.CreateDirectory(Mine("patch")).FullName + "/b." + Digest("fresh b");
        switch (fault)
        {
            case "fills any disk":
                // Each line claims 3L << 30 = 3,221,225,472 bytes. Three of them make
                // 9,663,676,416, more than the uint of a reported total can hold.
                File.AppendAllLines(
                    Path.Combine(offered, "localfile.files"),
                    Enumerable.Range(0, 3).Select(i => $"more{i}|{3L << 30}|{Digest("")}")
                );
                break;
            case "broken off":
                // The list promises 7 bytes but the server sends 4, which looks like a lost
                // connection.
                File.WriteAllText(b, "fres");
                break;
            case "changed":
                // As long as "fresh b", so that only the digest gives the change away.
                File.WriteAllText(b, "fresh c");
                break;
            case "disk full":
                // Linux answers each write to this device with "no space left", so the download of
                // b fails as on a full disk.
                File.CreateSymbolicLink(staged, "/dev/full");
                break;
            case "out of the folder":
                // One entry that leads out of the player's folder makes the whole list invalid,
                // including the good entries for a and b.
                File.AppendAllText(Path.Combine(offered, "localfile.files"), "../c|1|" + Digest("c"));
                break;
            case "no list":
                File.Delete(Path.Combine(offered, "localfile.files"));
                break;
        }
        Assert.Equal(error, Patch());
        // Nothing may be replaced, not even a, whose own download has no fault.
        Assert.Equal(
            ("old", "old", "Version=2"),
            (File.ReadAllText(Mine("a")), File.ReadAllText(Mine("b")), File.ReadAllText(Mine("version.ini")))
        );
        if (fault == "broken off")
            Assert.Equal("fres", File.ReadAllText(staged));

        // Otherwise the next try would write to the full device again.
        if (fault == "disk full")
            File.Delete(staged);
        Offer("3", patch);
        Assert.Equal(Installed, Patch());
        Assert.Equal(("fresh a", "fresh b"), (File.ReadAllText(Mine("a")), File.ReadAllText(Mine("b"))));
    }

    [Fact]
    public void A_patch_that_was_cut_off_while_files_took_their_place_is_completed_at_the_next_start()
    {
        Offer("2", ("a", "one"), ("b", "two"));
        // A folder that isn't empty stands where the file b belongs, so b can't be put there
        // although its download succeeds.
        var obstacle = Directory.CreateDirectory(Path.Combine(Mine("b"), "in the way"));
        Assert.Equal(DiskError, Patch());
        // The patch is now half done: a is in place and b is not. The next start fails as long as
        // the obstacle remains.
        Assert.True(File.Exists(Mine("a")));
        Assert.False(Begin());

        obstacle.Parent!.Delete(recursive: true);
        // Without an offer, the rest can come only from what was already downloaded. The start
        // alone must finish the work, write the version and remove the staging folder.
        Directory.Delete(offered, recursive: true);
        Assert.True(Begin());
        Assert.Equal(
            ("two", "Version=2", false),
            (File.ReadAllText(Mine("b")), File.ReadAllText(Mine("version.ini")), Directory.Exists(Mine("patch")))
        );
    }

    [Fact]
    public async Task A_download_can_be_slowed_paused_and_stopped()
    {
        Offer("2", ("a", new string('a', 300_000)));
        Begin();
        UpdateSys.IsNeedUpdate_Vxd(out _, out _);
        UpdateSys.SetLimitDownloadSpeed_Vxd(1_000_000);
        var clock = System.Diagnostics.Stopwatch.StartNew();
        UpdateSys.Update_Vxd();
        // 300,000 bytes at 1,000,000 a second take about 0.3 seconds. The lower bound leaves some
        // room for measuring, the upper one for slow machines.
        Assert.InRange(clock.Elapsed.TotalSeconds, 0.25, 10);
        UpdateSys.SetLimitDownloadSpeed_Vxd(0);

        Offer("3", ("a", new string('b', 300_000)));
        Begin();
        UpdateSys.IsNeedUpdate_Vxd(out _, out _);
        UpdateSys.PauseDownload_Vxd();
        var run = Task.Run(UpdateSys.Update_Vxd);
        // False means that the update is still running after 100 milliseconds, held by the pause.
        Assert.False(run.Wait(100));
        UpdateSys.StopDownload_Vxd();
        Assert.False(await run);
        Assert.Equal('a', File.ReadAllText(Mine("a"))[0]);
        // Neither the pause nor the stop may outlast the next start, or this patch would hang or
        // fail.
        Assert.Equal(Installed, Patch());
        Assert.Equal('b', File.ReadAllText(Mine("a"))[0]);
    }
}
