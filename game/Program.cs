using System.Runtime.InteropServices;
using Common;
using Engine;
using Game;
using Ordovan.GameLogic;

Log.Written += (level, text) =>
{
    if (level == LogLevel.Error)
        Console.Error.WriteLine(text);
};
if (args.Contains("--help"))
{
    Console.WriteLine(StartOptions.Help);
    return 0;
}
try
{
    using var game = new RunningGame(StartOptions.Read(args));
    // Ctrl+C in the terminal ends the game like closing its window: settings are saved, and the server saves its world.
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInstead);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInstead);
    GameLoop.Run();
    return 0;
}
catch (Exception e) when (e is StartException or NoWindowException)
{
    Console.Error.WriteLine(e.Message);
    // If the game was started from an icon, nobody sees the terminal.
    if (Console.IsInputRedirected && Console.IsErrorRedirected)
        GameWindow.ShowError("Ordovan", e.Message);
    return 1;
}

static void QuitInstead(PosixSignalContext signal)
{
    signal.Cancel = true;
    // Don't ask for confirmation, because nobody may be there to answer.
    API.ForceQuit = true;
    Host.Quit();
}
