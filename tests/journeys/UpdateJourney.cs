/*
 * Runs the game's update stage against a local server whose patches are written by Offer into a
 * temporary folder. A test offers a version, starts the game and reads a changed text to learn
 * which version is in use. The player's folder outlives each single game, so a restart finds what
 * earlier runs have downloaded. Break spoils an offered patch, and must therefore run after Offer
 * and before the game starts. Dispose stops the game before the server, and deletes both folders
 * last.
 */
using System.Text;
using Ordovan.GameLogic.Guide;
using Ordovan.Lanuch.DownLoad;
using Ordovan.Launch.Define;
using PatchTool;

/// <summary>The update stage as a player sees it, with a server that offers patches.</summary>
public sealed class UpdateJourney : ErrorWatch
{
    const string Texts = "Languages/English/Language/SystemString";
    const string Panel = "layouts/launcher/MessageBox.ui";
    const string Shader = "Map/Fog";
    /// <summary>
    /// Offer puts this file into the patch, although the game must not accept it from there.
    /// </summary>
    const string Key = "Local/Config/LibraryKey";
    /// <summary>
    /// At the limit of 2,000,000 bytes per second this takes about a second and a half, which
    /// leaves time to see the progress.
    /// </summary>
    const int FillingBytes = 3_000_000;

    readonly string patches = Directory.CreateTempSubdirectory("ordovan-patches-").FullName;
    /// <summary>
    /// Only a name is chosen here and no folder is made, so Dispose checks whether it exists.
    /// </summary>
    readonly string player = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());

    /// <summary>The folder for this server's patches, inside of the player's folder.</summary>
    string Folder => $"servers/127.0.0.1-{server.Http.Port}/resources";

    readonly LocalServer server;
    DrivenGame game;

    static bool IsAtLogin => In(SceneType.LoginScene);
    static string Text => API.Text.GetSysString("system_need_update");

    /// <summary>
    /// The game is left null because each test must offer its patches before it starts one. That is
    /// also why Dispose allows for null.
    /// </summary>
    public UpdateJourney()
    {
        server = new(new() { PatchFolder = patches, FixedTime = Driver.Clock = Journey.Noon });
        game = null!;
    }

    public override void Dispose()
    {
        // The limit is static and would otherwise slow down the tests that follow.
        CDownLoadFunction.SetLimitDownloadSpeed(0);
        game?.Dispose();
        server.DisposeAsync().AsTask().Wait();
        Directory.Delete(patches, recursive: true);
        if (Directory.Exists(player))
            Directory.Delete(player, recursive: true);
        base.Dispose();
    }

    /// <summary>
    /// Offers a patch with a changed text, a change to the launcher's box, a shader, a key, and a large file.
    /// </summary>
    void Offer(string version)
    {
        // Takes the shipped file and replaces a piece of it, so the rest of the file stays usable.
        byte[] Changed(string path, string from, string to) =>
            Encoding.UTF8.GetBytes(File.ReadAllText(Path.Combine(GameData.Folder, path)).Replace(from, to));
        var filling = new byte[FillingBytes];
        // The seed is the sum of the version's characters: 238 for 1.1.0 and 239 for 1.2.0. The
        // same version gives the same bytes, while these two differ, so the large file has to be
        // downloaded again.
        new Random(version.Sum(c => c)).NextBytes(filling);
        Patch.Write(
            [
                (Texts, Changed(Texts, "There are new files", "Text of " + version)),
                (Panel, Changed(Panel, "\n  Window ", "\n  Patched text\n  Window ")),
                ($"shaders/{Shader}.glsl", "void main() { result = vec4(1); }"u8.ToArray()),
                (Key + ".txt", [1]),
                ("Extra/filling.bytes", filling),
            ],
            patches,
            version
        );
    }

    /// <summary>
    /// Uses the same player's folder each time, so patches from an earlier run are still there.
    /// </summary>
    void Start() => game = new(new MemoryStore(), server, "--user-folder", player);

    void Restart()
    {
        game.Dispose();
        Start();
    }

    void WaitForLogin() => game.Player.Until(() => IsAtLogin, "The login scene did not open");

    /// <summary>Waits for a question, and returns its text.</summary>
    string WaitForQuestion()
    {
        game.Player.Until("MessageBox/content");
        return TextOf("MessageBox/content");
    }

    static void Picture(string name) => Journey.SavePicture("update-" + name);

    [Fact]
    public void A_patch_is_downloaded_shown_and_used_also_by_a_game_that_runs()
    {
        Offer("1.1.0");
        CDownLoadFunction.SetLimitDownloadSpeed(2_000_000);
        Start();
        // Accepts a text of three characters that begins with 4 or more, such as 45%. Neither 5%
        // nor 100% fits, so the picture shows a download under way.
        game.Player.Until(
            () =>
                SceneView.Find("GuideUIPanel/Progress/content")?.Get<Label>()?.Text is { Length: 3 } percent
                && percent[0] >= '4',
            "No progress was shown"
        );
        Picture("progress");
        WaitForLogin();
        Assert.StartsWith("Text of 1.1.0", Text);
        Assert.NotNull(Assets.Load<SceneObject>(LocalDefine.MessageBox)!.Transform.Find("Patched"));
        // The two loaders must give different shaders: the patch offers one under this name too,
        // next to the shipped one.
        Assert.NotSame(Assets.Shader(Shader), Helper.Asset.LoadShader(Shader));
        // The game checks its own updates with this key. A patch must not replace it, because anybody can run a server.
        Assert.Empty(Assets.Load<TextAsset>(Key)!.Bytes);

        CDownLoadFunction.SetLimitDownloadSpeed(0);
        Offer("1.2.0");
        // The running game still uses 1.1.0, so the check must report that version as the local
        // one and 1.2.0 as the remote one.
        Assert.True(CheckUpdateUtils.CheckUpdate(out var size, out var local, out var remote));
        CheckUpdateUtils.CheckEnd();
        Assert.Equal((true, "1.1.0", "1.2.0"), (size > 0, local, remote));
        RefuseOffer();
        StartAgain();
        Assert.StartsWith("Text of 1.2.0", Text);

        // When a patch is damaged, the shipped files are used instead, and the next start repairs it.
        var bundle = Path.Combine(player, Folder, "languages.vexa3d");
        var bytes = File.ReadAllBytes(bundle);
        // A byte of 255 wraps to 0, so the first byte changes whatever it was.
        bytes[0]++;
        // Deleting first creates a new file instead of writing into one that the running game may
        // still have open.
        File.Delete(bundle);
        File.WriteAllBytes(bundle, bytes);
        StartAgain();
        Assert.StartsWith("There are new files", Text);
        StartAgain();
        Assert.StartsWith("Text of 1.2.0", Text);
    }

    /// <summary>
    /// Restarts the game within the same process. The old login scene may still be open right after
    /// the reset, so a new text object is awaited as well, which shows that the game has really
    /// been set up again.
    /// </summary>
    void StartAgain()
    {
        var text = API.Text;
        App.Instance.ResetApp();
        game.Player.Until(() => !ReferenceEquals(text, API.Text) && IsAtLogin, "The game did not restart");
    }

    /// <summary>Refuses an offered update. The player must not be asked again.</summary>
    void RefuseOffer()
    {
        var answers = 0;
        var isPlaying = false;
        CheckUpdateUtils.UpdateOffer? offer = null;
        // Counts the answers instead of looking at the offer, because an answer of null, meaning
        // that there is nothing to offer, is an answer too.
        void Ask()
        {
            var before = answers;
            CheckUpdateUtils.AskForUpdates(answer => (offer, answers) = (answer, answers + 1));
            game.Player.Until(() => answers > before, "The question for updates was not answered");
        }
        Ask();
        // An error message keeps the question from the screen, so the next check must offer the update again.
        API.CommonUI.ShowMsgBox("An error", mustBeRead: true);
        offer!(() => isPlaying = true);
        game.Player.Do("tap MessagePanel/hideNode/Bg/Close");
        Ask();
        offer!(() => isPlaying = true);
        game.Player.Until("MessagePanel/hideNode/Bg/No");
        game.Player.Do("tap MessagePanel/hideNode/Bg/No");
        game.Player.Until(() => isPlaying, "The player can't go on");
        // After the refusal the check still answers, but with null.
        Ask();
        Assert.Null(offer);
    }

    /// <summary>A player whose connection costs money is asked first, and can play without the update.</summary>
    [Fact]
    public void On_mobile_data_the_player_decides()
    {
        Offer("1.1.0");
        Start();
        game.Player.Until(() => Helper.Sdk != null, "The game did not start");
        // Has to be in place before the game looks at the network, so it is set as soon as the Sdk
        // exists.
        Helper.Sdk.Aided = new MobileData();
        Assert.Matches(@"^An update of \d\.\d\d MB is ready\. Download it now\?$", WaitForQuestion());
        Picture("question");
        game.Player.Do("tap MessageBox/cancel");
        WaitForLogin();
        Assert.StartsWith("There are new files", Text);
    }

    sealed class MobileData : AidedService
    {
        const int Mobile = 2;

        public override int GetNetworkType() => Mobile;
    }

    /// <summary>
    /// Version 1.1.0 is installed first, so that each failure has an older version to leave intact.
    /// Each round offers 1.2.0 anew before it breaks something, so a file spoiled on the server in
    /// one round is written again for the next.
    /// </summary>
    [Fact]
    public void A_patch_that_fails_is_explained_and_leaves_the_old_version_until_a_good_one_comes()
    {
        Offer("1.1.0");
        Start();
        WaitForLogin();
        foreach (
            var (fault, words) in new[]
            {
                ("cut", "The connection broke off while downloading."),
                ("damaged", "A downloaded file is damaged."),
                ("disk-full", "The update could not be written."),
                ("no-answer", "The update server does not answer."),
            }
        )
        {
            Offer("1.2.0");
            Break(fault);
            Restart();
            Assert.StartsWith(words, WaitForQuestion());
            Picture(fault);
            game.Player.Do("tap MessageBox/cancel");
            game.Player.Until(() => GameLoop.Ended, "The game did not end");
            // The installed version must still be the old one after the failed download.
            Assert.Equal("Version=1.1.0\n", File.ReadAllText(Path.Combine(player, Folder, "version.ini")));
        }
        Restart();
        // The server still lacks its version.ini from the last fault, so the question appears
        // again. The patch is then mended while the question is open, and the retry must succeed
        // without a restart.
        WaitForQuestion();
        // Removes what the failed downloads left behind, including the link to /dev/full, which
        // would make the retry fail as well.
        Directory.Delete(DownloadFolder, recursive: true);
        Offer("1.2.0");
        game.Player.Do("tap MessageBox/sure");
        WaitForLogin();
        Assert.StartsWith("Text of 1.2.0", Text);
    }

    /// <summary>The folder of a patch that is being downloaded.</summary>
    string DownloadFolder => Path.Combine(player, Folder, "patch");

    void Break(string fault)
    {
        var extra = Path.Combine(patches, "extra.vexa3d");
        var bytes = File.ReadAllBytes(extra);
        switch (fault)
        {
            case "cut":
                // The filling is random and hardly shrinks, so the file is longer than the
                // 1,000,000 bytes that are kept.
                File.WriteAllBytes(extra, bytes[..1_000_000]);
                break;
            case "damaged":
                // Only the last byte changes and the length stays, so the size alone can't give
                // the damage away.
                File.WriteAllBytes(extra, [.. bytes[..^1], (byte)(bytes[^1] + 1)]);
                break;
            case "disk-full":
                // The download's file name is made of the first and third fields of the row for
                // this file.
                var name = File.ReadLines(Path.Combine(patches, "localfile.files"))
                    .First(l => l.StartsWith("extra", StringComparison.Ordinal))
                    .Split('|');
                // A link can't be created where a file exists. The folder itself must be there
                // already, left by the downloads of the earlier rounds, so this fault can't come
                // first.
                File.Delete(Path.Combine(DownloadFolder, $"{name[0]}.{name[2]}"));
                // On Linux each write to /dev/full fails as if the disk had no space left.
                File.CreateSymbolicLink(Path.Combine(DownloadFolder, $"{name[0]}.{name[2]}"), "/dev/full");
                break;
            case "no-answer":
                File.Delete(Path.Combine(patches, "version.ini"));
                break;
        }
    }

    /// <summary>A server's patch that turns off all later patches must not do so for other servers.</summary>
    [Fact]
    public void A_patch_from_one_server_changes_nothing_on_others()
    {
        Offer("9.9.9");
        File.AppendAllText(Path.Combine(patches, "version.ini"), "Patch=off\n");
        Start();
        WaitForLogin();
        Assert.StartsWith("Text of 9.9.9", Text);
        game.Dispose();
        // The same player's folder is used without this server. Patches are kept in a folder named
        // after the server's address and port, so the shipped text must return.
        game = new("--user-folder", player);
        WaitForLogin();
        Assert.StartsWith("There are new files", Text);
    }

    [Fact]
    public void Without_a_server_the_player_reads_why_and_can_try_again()
    {
        // Nothing is expected to listen on port 1, so the connection fails at once.
        game = new("--server", "http://127.0.0.1:1", "--user-folder", player);
        Assert.StartsWith("There is no connection to the update server.", WaitForQuestion());
        Picture("server-gone");
        game.Player.Do("key enter");
        // Gives the old question time to go, so that the next wait finds the one from the new try.
        game.Player.Wait(0.2);
        WaitForQuestion();
        game.Player.Do("key escape");
        game.Player.Until(() => GameLoop.Ended, "The exit button did not end the game");
    }
}
