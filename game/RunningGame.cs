using Common;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Scene.World;
using Ordovan.Launch;
using Ordovan.Launch.Guide;
using Server;
using Server.World;

namespace Game;

/// <summary>The whole game: the window, the client, and a local server unless the options name another one.</summary>
public sealed class RunningGame : IDisposable
{
    const string Title = "Ordovan";
    readonly UserFolder folder;
    readonly GameWindow? window;
    readonly LateContent? lateContent;

    /// <summary>The game's own server, or null if it plays on another one.</summary>
    public LocalServer? Server { get; }

    /// <param name="offScreen">Whether to draw without a display, for tests and tools.</param>
    /// <param name="fixedTime">The time at which the clock of the game's own server starts, in seconds since 1970. It
    /// then only moves when the caller moves it. Null for real time.</param>
    public RunningGame(StartOptions options, bool offScreen = false, long? fixedTime = null)
    {
        folder = new(options.UserFolder ?? OwnFolder.DefaultPath("player"), options.StartsFresh);
        try
        {
            window = new(Title, options.Width, options.Height, offScreen);
            if (options.Server == null)
                Server = StartServer(fixedTime);
            LaunchInfo.Edition = options.Edition;
            QQMsgHelper.LaunchArguments = options.Hall;
            var data = DataFolder.Path
                ?? throw new StartException("The game's data is missing: build it with \"dotnet build\".");
            GameLoop.Boot(
                new()
                {
                    Graphics = window.Graphics,
                    DataFolder = data,
                    UserFolder = folder.Path,
                    DrawsWhenAsked = offScreen,
                    Sound = offScreen ? null : SoundMixer.WithSpeakers(),
                }
            );
            lateContent = LateContent.Begin(data, ShowMissingFiles);
            ChooseServer(options);
            LaunchInfo.bGM = options.Console;
            StartScene.Open();
            if (Assets.Load<Texture>("Local/Textures/WindowIcon") is { } icon)
                window.SetIcon(icon);
            if (!offScreen)
                WatchLayouts();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    LocalServer StartServer(long? fixedTime) =>
        new(
            new()
            {
                Folder = Path.Combine(folder.Path, "world"),
                FixedTime = fixedTime,
                IsOwn = true,
                Places = CreatePlaces(),
                Log = Log.Info,
                Fault = static e => Log.Error($"server: {e}"),
            }
        );

    /// <summary>Tells the client the address of the server that it plays on.</summary>
    void ChooseServer(StartOptions options)
    {
        Assets.AddSource(new ServerAddress(options.Server ?? Server!.HttpAddress, options.AddressId));
        var named = options.Server == null ? null : new Uri(options.Server);
        ClientNet.NamedHost.Name = named?.IdnHost ?? "";
        ClientNet.NamedHost.Port = named?.Port ?? 0;
        KitOwner.StartAddressId = options.AddressId;
    }

    /// <summary>
    /// Shows in the window's title how many pictures and other files are still being built, but not before the client's
    /// texts are loaded.
    /// </summary>
    void ShowMissingFiles(int count) =>
        window!.SetTitle(
            count == 0 || !AreTextsLoaded ? Title : $"{Title} - {API.Text.GetUIString("LoginPanel_Drawing", count)}"
        );

    /// <summary>Lets the game show edited layouts immediately, for people who work on it.</summary>
    static void WatchLayouts()
    {
        var layouts = Path.Combine(Host.DataFolder, "../../content/layouts");
        if (Directory.Exists(layouts))
            Layouts.UseFolder(layouts, watch: true);
    }

    public void Dispose()
    {
        lateContent?.Dispose();
        GameLoop.Close();
        window?.Dispose();
        Server?.DisposeAsync().AsTask().Wait();
        folder.Dispose();
    }

    /// <summary>
    /// Whether the client's texts are loaded, which happens at the login. Before that only their keys would be shown.
    /// </summary>
    static bool AreTextsLoaded => API.Scene is { CurSceneType: not SceneType.None };

    /// <summary>Returns the map for the local server. It shares the client's world in memory.</summary>
    public static RealmPlaces CreatePlaces() => new(static () => RealmSource.Realm);
}
