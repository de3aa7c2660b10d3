using Engine;
using Game;

Log.Written += (level, text) =>
{
    if (level == LogLevel.Error) Console.Error.WriteLine(text);
};
try
{
    using var game = new RunningGame(StartOptions.Read(args));
    GameLoop.Run();
    return 0;
}
catch (Exception e) when (e is StartException or NoWindowException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
