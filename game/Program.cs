using System.Runtime.InteropServices;
using Common;
using Engine;
using Game;
using Ordovan.GameLogic;

Log.Written += (level, text) =>
{
    if (level == LogLevel.Error) Console.Error.WriteLine(text);
};
if (args.Contains("--help"))
{
    Console.WriteLine(StartOptions.Help);
    return 0;
}
try
{
    using var game = new RunningGame(StartOptions.Read(args));
    // Ctrl+C in the terminal ends the game as its window does: settings are saved, the server closes its world.
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInstead);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInstead);
    GameLoop.Run();
    return 0;
}
catch (Exception e) when (e is StartException or NoWindowException)
{
    Console.Error.WriteLine(e.Message);
    // Started from an icon, nobody reads that.
    if (Console.IsInputRedirected && Console.IsErrorRedirected) GameWindow.Excuse("Ordovan", e.Message);
    return 1;
}

static void QuitInstead(PosixSignalContext signal)
{
    signal.Cancel = true;
    // Nobody is there to be asked.
    API.ForceQuit = true;
    Host.Quit();
}
