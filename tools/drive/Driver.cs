using System.Globalization;
using System.Numerics;
using Common;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Tools;
using Server;
using VexaEngine.UI.Extends;

namespace Drive;

/// <summary>A command that failed, with the reason in one line.</summary>
public sealed class DriveException(string message) : Exception(message);

/// <summary>
/// The driver that plays the running game by commands, as a player would: with a mouse and a keyboard.
/// </summary>
public sealed partial class Driver : IDisposable
{
    public const string Help = """
        tap PATH              click an object. PATH is its path as shown by "tree", or the end of it: ArmyPanel/Close
        tap X,Y               click a point, in pixels from the upper left corner, as in a picture
        point PATH            move the mouse there, or to X,Y
        drag FROM TO          drag from one PATH or X,Y to another
        wheel WHERE UNITS     turn the mouse wheel over a PATH or X,Y. A notch is 60 units; negative values scroll down
        type TEXT             type into the field that has the focus
        key NAME              press a key: enter, escape, left, ctrl+a
        wait SECONDS          let the game run
        until PATH            wait until an object appears
        shot FILE.png         save a picture of the screen
        tree [PATH]           list the visible objects, and the class and layout file of each window and cell
        record [FILE.wav]     record the sound, and when each sound began. Without a file, stop recording
        log                   show what the game has logged since the last time
        begin [NAME]          log in as this player and go to the world map. A new player gets a city
        guided [NAME]         the same, but a new player gets the tutorial
        city                  go from the world map to the city
        open WINDOW           open a window that needs no arguments, even if no button leads to it yet
        later SECONDS         advance the local server's clock
        cut                   interrupt the connection and let the game reconnect
        windows FOLDER [NAME] open all windows, or the named ones, save their pictures in FOLDER and report texts that don't fit
        """;

    const double TimeoutSeconds = 30;

    readonly List<string> errors = [];
    readonly List<string> lines = [];
    readonly HashSet<string> knownTexts = [];
    readonly Pace pace;
    readonly LayoutClasses layoutClasses = new();
    Recording? recording;

    /// <param name="ownTime">Whether every frame advances the clock by exactly its length, without any waiting.
    /// Otherwise the game runs in real time.</param>
    public Driver(bool ownTime = true)
    {
        pace = ownTime ? new StepByStep() : new Pace();
        Log.Written += RecordLogLine;
    }

    public void Dispose()
    {
        Log.Written -= RecordLogLine;
        recording?.Dispose();
        layoutClasses.Dispose();
        pace.Dispose();
    }

    /// <summary>The first error that the game has logged since the last call of <see cref="TakeError"/>.</summary>
    public string? Error
    {
        get
        {
            lock (errors)
                return errors.FirstOrDefault();
        }
    }

    /// <summary>Returns <see cref="Error"/>, and forgets all errors.</summary>
    public string? TakeError()
    {
        lock (errors)
        {
            var first = errors.FirstOrDefault();
            errors.Clear();
            return first;
        }
    }

    public void RunFrame() => pace.RunFrame();

    /// <summary>
    /// The time in seconds since 1970, for games in this process and for servers whose clock advances with their
    /// frames.
    /// </summary>
    public static long Clock
    {
        get => (long)StepByStep.Clock;
        set => StepByStep.Clock = value;
    }

    /// <summary>Runs one command and returns its answer, which can be empty.</summary>
    public string Do(string line)
    {
        var words = line.Trim().Split(' ', 2, StringSplitOptions.TrimEntries);
        var rest = words.Length > 1 ? words[1] : "";
        switch (words[0])
        {
            case "tap":
                Tap(rest);
                return "";
            case "point":
                Hand.Point(PointOf(rest));
                return "";
            case "drag":
                Drag(rest.Split(' ', StringSplitOptions.RemoveEmptyEntries));
                return "";
            case "wheel":
                TurnWheel(rest.Split(' ', StringSplitOptions.RemoveEmptyEntries));
                return "";
            case "type":
                Type(rest);
                return "";
            case "key":
                Hand.Press(rest);
                return "";
            case "wait":
                Wait(ReadSeconds(rest));
                return "";
            case "until":
                Until(rest);
                return "";
            case "shot":
                Shot.Save(rest == "" ? throw new DriveException("shot FILE.png") : rest);
                return "";
            case "record":
                recording?.Dispose();
                recording = rest == "" ? null : new(rest);
                return "";
            case "tree":
                return SceneView.Tree(rest == "" ? null : Find(rest), layoutClasses.Describe);
            case "log":
                return TakeLog();
            case "begin" or "guided":
                Newcomer.Arrive(this, rest == "" ? "Anna" : rest, guided: words[0] == "guided");
                Wait(1); // the map fades in
                return "";
            case "city":
                Newcomer.EnterCity(this);
                return "";
            case "open":
                return API.UIService.Open(rest) ? "" : throw new DriveException($"There is no window \"{rest}\".");
            case "cut":
                Cut();
                return "";
            case "windows":
                return EveryWindow.Save(this, rest);
            case "later":
                SkipTime(TimeSpan.FromSeconds(ReadSeconds(rest)));
                return "";
            default:
                throw new DriveException($"There is no command \"{words[0]}\".\n{Help}");
        }
    }

    /// <summary>The server of the game, if it runs in this process. Its clock advances with the frames.</summary>
    public LocalServer? Server
    {
        get => pace.Server;
        set => pace.Server = value;
    }

    /// <summary>Moves the server's clock on, and waits until the player's clock has followed.</summary>
    public void SkipTime(TimeSpan time)
    {
        var seconds = (long)time.TotalSeconds;
        if (Server == null)
            throw new DriveException("The clock of another server stays as it is.");
        Server.Clock.Advance(seconds);
        var earlier = GameTime.GetServerTimestamp;
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME);
        Until(() => GameTime.GetServerTimestamp - earlier >= seconds - 1, "The player's clock did not follow");
        Wait(0.5);
    }

    /// <summary>Breaks the connection, and waits until the game has reconnected.</summary>
    /// <param name="meanwhile">Called while there is no connection.</param>
    public void Cut(Action? meanwhile = null)
    {
        if (Helper.Net?.Connected() != true)
            throw new DriveException("There is no connection.");
        Helper.Net.Disconnect();
        meanwhile?.Invoke();
        Until(() => !API.Connect.Block.IsReconnecting, "The connection was not mended");
        Wait(1);
    }

    /// <summary>Clicks an object as soon as it shows, or a point "X,Y" immediately.</summary>
    public void Tap(string what)
    {
        if (!IsPoint(what, out var point))
        {
            Until(what);
            var o = Find(what);
            if (o.Transform is CanvasRect)
            {
                try
                {
                    Hand.Tap(o);
                }
                catch (InvalidOperationException e)
                {
                    throw new DriveException(e.Message);
                }
                return;
            }
            point = PointOf(what);
        }
        Hand.Tap(point);
    }

    public void Drag(string[] ends)
    {
        if (ends.Length != 2)
            throw new DriveException("drag FROM TO, each a PATH or X,Y");
        Hand.Drag(PointOf(ends[0]), PointOf(ends[1]), frames: 10);
    }

    static void TurnWheel(string[] words)
    {
        if (words.Length != 2 || !float.TryParse(words[1], CultureInfo.InvariantCulture, out var units))
            throw new DriveException("wheel PATH or X,Y, and UNITS");
        Hand.TurnWheel(PointOf(words[0]), new(0, units));
    }

    public void Type(string text)
    {
        if (TextInput.CaretArea == null)
            throw new DriveException("No input field has the focus: tap one first.");
        Hand.Type(text);
    }

    public void Wait(double seconds)
    {
        for (var end = pace.Now + seconds; pace.Now < end && Error == null; )
            RunFrame();
    }

    /// <summary>Waits for an object to show, and until all windows stand still.</summary>
    public void Until(string path)
    {
        Until(() => SceneView.Find(path) is not null, $"Nothing active is called \"{path}\"");
        Settle();
    }

    /// <summary>
    /// Runs the game until the condition is met, and returns immediately then. Throws if the game logs an error or the
    /// condition takes too long.
    /// </summary>
    /// <param name="otherwise">The error if the condition is never met, as the beginning of a sentence.</param>
    public void Until(Func<bool> done, string otherwise)
    {
        for (var end = pace.Now + TimeoutSeconds; !done(); RunFrame())
        {
            if (Error is { } error)
                throw new DriveException($"{otherwise}: {error}");
            if (pace.Now > end)
                throw new DriveException($"{otherwise} within {TimeoutSeconds} seconds. {SaveEvidence()}");
        }
    }

    /// <summary>
    /// Waits until all windows have loaded, received their data and finished their animations, so that a player could
    /// read and tap them. It waits for a limited time only, because some windows never stand still.
    /// </summary>
    public void Settle()
    {
        const double stillSeconds = 0.25;
        const double maxSeconds = 1.5;
        var start = pace.Now;
        for (var stillSince = start; pace.Now - stillSince < stillSeconds && pace.Now - start < maxSeconds; )
        {
            RunFrame();
            if (AreWindowsMoving())
                stillSince = pace.Now;
        }
    }

    /// <summary>
    /// Returns whether a window is loading, or shows an animation that ends by itself. Endless animations don't count.
    /// </summary>
    static bool AreWindowsMoving()
    {
        if (Helper.GUI is not { uiCamera: { Alive: true } camera } windows)
            return false;
        var parts = new List<Component>();
        camera.Owner.ListBelow(parts);
        return windows.IsLoading
            || parts.Exists(static part =>
                part is TweenBase { Enabled: true, Style: TweenStyle.Once } or PopIn { IsPlaying: true }
            );
    }

    /// <summary>
    /// Saves a picture, the log and the tree of objects when waiting has failed. Returns a sentence that names the
    /// files.
    /// </summary>
    string SaveEvidence()
    {
        var file = Path.Combine(Path.GetTempPath(), $"ordovan-waited-{DateTime.Now:HHmmss}");
        Shot.Save(file + ".png");
        File.WriteAllText(file + ".txt", TakeLog() + SceneView.Tree(top: null));
        return $"What was there instead: {file}.png, {file}.txt";
    }

    static SceneObject Find(string path) =>
        SceneView.Find(path) ?? throw new DriveException($"Nothing active is called \"{path}\".");

    /// <summary>
    /// Returns the place of a point or an object on the screen. Points in commands count from the upper left corner, as
    /// in the pictures of <see cref="Shot"/>, those of the engine from the lower left.
    /// </summary>
    static Vector2 PointOf(string what)
    {
        if (IsPoint(what, out var point))
            return point;
        var o = Find(what);
        if (o.Transform is CanvasRect)
            return Hand.Middle(o);
        if ((API.Camera?.CurSceneCamera ?? Camera.Main) is not { } camera)
            throw new DriveException($"No camera shows \"{what}\".");
        var place = camera.ToScreen(o.Transform.Position);
        return new(place.X, place.Y);
    }

    static bool IsPoint(string what, out Vector2 point)
    {
        point = default;
        var parts = what.Split(',');
        if (parts.Length != 2 || !TryReadNumber(parts[0], out var x) || !TryReadNumber(parts[1], out var y))
            return false;
        point = new((float)x, Screen.Height - (float)y);
        return true;
    }

    static double ReadSeconds(string text) =>
        TryReadNumber(text, out var seconds) ? seconds : throw new DriveException("wait SECONDS");

    static bool TryReadNumber(string text, out double number) =>
        double.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out number);

    string TakeLog()
    {
        lock (errors)
        {
            var text = string.Concat(lines.Select(l => l + "\n"));
            lines.Clear();
            knownTexts.Clear();
            return text;
        }
    }

    void RecordLogLine(LogLevel level, string text)
    {
        lock (errors)
        {
            if (level == LogLevel.Error)
                errors.Add(text);
            // Keep every message only once.
            if (knownTexts.Add(text))
                lines.Add($"{level}: {text}");
        }
    }
}
