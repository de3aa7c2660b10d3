using System.Text.RegularExpressions;

/// <summary>
/// The base of tests that play the real game off screen, against a new server. They save pictures in
/// artifacts/journeys, except when several processes share the journeys, as in a full test run.
/// </summary>
public abstract class Journey : ErrorWatch
{
    readonly DrivenGame game;

    /// <param name="options">Command-line options, as for ./drive.</param>
    protected Journey(params string[] options)
        : this(null, options) { }

    private protected Journey(LocalServer? server, params string[] options)
    {
        Driver.Clock = Noon;
        game = new(new MemoryStore(), server, options);
    }

    /// <summary>The time on the server when a journey begins, unless the journey sets another one.</summary>
    public static long Noon => TestClock.Noon;

    protected Driver Player => game.Player;

    /// <summary>
    /// Returns whether a line of the log fails the test. Missing pictures and models do, although the game doesn't log
    /// them as errors.
    /// </summary>
    protected override bool IsFault(LogLevel level, string text) =>
        base.IsFault(level, text) || text.StartsWith("There is no asset", StringComparison.Ordinal);

    /// <summary>The form in which players enter their account.</summary>
    protected const string Form = "LoginPanel/UI/ChildAccountPanel";

    /// <summary>Stops watching a battle, and goes back to the window or map from which it was opened.</summary>
    protected void LeaveBattle()
    {
        Player.Tap("FightMainPanel/SubView/Back");
        Player.Tap("BattleResultPanel/BtnOk");
    }

    protected void CloseReport() => Player.Tap("BattleReportOverView/UIFrame/btnClose");

    /// <summary>Fills in the login form, but doesn't log in yet.</summary>
    protected void TypeAccount(string account, string password)
    {
        Player.Until(Form);
        Player.Do("key ctrl+a");
        Player.Type(account);
        Player.Do("key tab");
        Player.Type(password);
    }

    /// <summary>Logs in through the login form.</summary>
    protected void LogIn(string account, string password)
    {
        TypeAccount(account, password);
        Player.Do("key enter");
        Player.Do("key enter");
    }

    /// <summary>Starts a new player, with a new city in the middle of the world map.</summary>
    protected void BeginNewRole() => Newcomer.Arrive(Player);

    /// <summary>Takes a screenshot as soon as all windows stand still, see <see cref="SavePicture"/>.</summary>
    protected void Picture(string name)
    {
        Player.Settle();
        SavePicture(name);
    }

    /// <summary>
    /// Saves a screenshot. If several processes share the journeys, it only draws the screen, which is enough to find
    /// broken shaders.
    /// </summary>
    public static void SavePicture(string name)
    {
        if (!Texture.UsesPlaceholders)
            Shot.Save(Path.Combine(GameData.Folder, "../journeys", name + ".png"));
        else
        {
            GameLoop.Step(0);
            Draw.Screenshot();
        }
    }

    public override void Dispose()
    {
        game.Dispose();
        base.Dispose();
    }
}

/// <summary>A journey that looks into its server, or changes something there.</summary>
public abstract partial class ServerJourney : Journey
{
    protected LocalServer Server { get; }

    /// <summary>The server's data of the player in the game. Must be read on the world's thread.</summary>
    protected Server.World.Player Anna => Server.Player("Anna");

    /// <summary>Starts a server with the whole world in memory.</summary>
    protected ServerJourney(params string[] options)
        : this(new(new() { Places = Game.RunningGame.CreatePlaces(), FixedTime = Noon }), options) { }

    protected ServerJourney(LocalServer server, params string[] options)
        : base(server, options) => Server = server;

    public override void Dispose()
    {
        base.Dispose();
        Server.DisposeAsync().AsTask().Wait();
    }

    /// <summary>Changes something on the server, and gives the client time to show it.</summary>
    protected void ChangeWorld(Action change)
    {
        Server.Loop.Ask(change);
        Player.Wait(1);
    }

    /// <inheritdoc cref="ChangeWorld(Action)"/>
    protected T ChangeWorld<T>(Func<T> change)
    {
        var result = Server.Loop.Ask(change);
        Player.Wait(1);
        return result;
    }

    protected void BeginEra(EraIndex era) =>
        Server.Loop.Ask(() => Eras.Begin(Server.World, (int)era, Server.Clock.Now));

    /// <summary>Starts a new player, and then an era. Waits until the client knows about it.</summary>
    protected void BeginInEra(EraIndex era)
    {
        BeginNewRole();
        BeginEra(era);
        Player.UntilMapShows();
        Player.Cut();
        Player.Until(() => API.DataService.Running<WorldTrendDataService>()?.CurAgeId == era, "The era did not begin");
    }

    /// <summary>Lifts the fog from a province for Anna, as if she had explored it.</summary>
    protected void LiftFog(int province) =>
        Server.Loop.Ask(() => Anna.Role.ExploredProvinces.Add(new() { AreaId = province }));

    /// <summary>Waits until the client knows that the player is in this alliance.</summary>
    protected void UntilMemberOf(string alliance) =>
        Player.Until(() => API.Role.GuildName == alliance, "The client was not told about the player's new alliance");

    /// <summary>
    /// Breaks the connection while a window is open. After the reconnect, the window must show the same as when it is
    /// opened anew.
    /// </summary>
    /// <param name="window">The name of the window's layout.</param>
    /// <param name="meanwhile">The changes on the server while the connection is broken.</param>
    /// <returns>Whether the window looks different from before.</returns>
    protected bool StaysTrue(string window, Action open, Action? meanwhile = null)
    {
        var before = Opened(window, open);
        Player.Cut(meanwhile);
        // Rewards that came in the meantime show first.
        Player.Wait(2);
        Assert.True(SceneView.Find(window) != null, $"{window} closed with the connection");
        var after = Shown(window);
        CloseAll(window);
        var anew = Opened(window, open);
        CloseAll(window);
        Assert.True(anew == after, $"{window}: {Difference(anew, after)}");
        return after != before;
    }

    /// <summary>Takes Anna's main city away, as after a fight at its walls.</summary>
    protected void LoseMainCity() =>
        Server.Loop.Ask(() =>
        {
            Anna.Role.OccupyMainCity = "Bert";
            Anna.Role.LostResInfo = "1200,0,0,35"; // the lost amount of each resource
            LostCities.RemoveCity(Server, Anna, LostCityReasonType.LOST_REASON_BE_OCCUPY);
        });

    /// <summary>Gives Anna a small town near her city.</summary>
    protected (int X, int Y) TakeOutpost()
    {
        const int near = 60;
        var home = API.Role.MainCityPos;
        return Server.Loop.Ask(() =>
        {
            var town = Server
                .Places.LandmarksIn(home.x - near, home.y - near, home.x + near, home.y + near)
                .First(place =>
                    (place.Kind is AreaKind.SmallestCity or AreaKind.SmallestCity + 1)
                    && (place.X, place.Y) != (home.x, home.y)
                );
            Cities.Take(Server, Anna, Cities.At(Server, town.X, town.Y)!);
            return (town.X, town.Y);
        });
    }

    static string Difference(string anew, string after) =>
        anew.Split('\n').Zip(after.Split('\n')).FirstOrDefault(static line => line.First != line.Second)
            is var (one, other)
            ? $"opened anew it shows {one?.Trim()}, and after the cut {other?.Trim()}"
            : "one of them shows more";

    string Opened(string window, Action open)
    {
        open();
        Player.Until(window);
        // Some pages only fill after several answers from the server.
        Player.Wait(1);
        return Shown(window);
    }

    void CloseAll(string window)
    {
        Player.CloseAllWindows();
        Player.Until(() => SceneView.Find(window) == null, $"{window} did not close");
    }

    /// <summary>
    /// Returns all texts, pictures and switches that can be seen in the window, except for running clocks.
    /// </summary>
    static string Shown(string window)
    {
        var top = SceneView.Find(window)!;
        var parts = new List<Component>();
        top.ListBelow(parts);
        var looks = parts.Select(static part =>
            part switch
            {
                Picture picture => (picture.OverrideSprite ?? picture.Sprite)?.Name,
                RawPicture picture => picture.Texture?.Name,
                CToggle toggle => toggle.isOn ? "on" : "off",
                CButton button => button.Interactable ? "ready" : "grey",
                _ => null,
            }
        );
        return Clocks().Replace(SceneView.Tree(top), "0:00") + string.Join('\n', looks.OfType<string>());
    }

    [GeneratedRegex(@"\d+(:\d\d)+|(\d+ h )?(\d+ min )?\d+ s\b")]
    private static partial Regex Clocks();
}

/// <summary>Several games of one player, one after the other, in the same world.</summary>
public abstract class LongJourney : ErrorWatch
{
    readonly string folder = Directory.CreateTempSubdirectory("ordovan-journey-").FullName;
    readonly MemoryStore keyring = new();
    DrivenGame? game;

    protected LongJourney() => Driver.Clock = Journey.Noon;

    /// <summary>Starts the next game of the same player.</summary>
    /// <param name="store">The player's keyring, or null for the one used so far.</param>
    /// <param name="server">The server to play on, or null for the player's own.</param>
    protected DrivenGame Start(ICredentialStore? store = null, LocalServer? server = null) =>
        game = new(store ?? keyring, server, "--user-folder", folder);

    /// <inheritdoc cref="Journey.Picture"/>
    protected void Picture(string name)
    {
        game?.Player.Settle();
        Journey.SavePicture(name);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
