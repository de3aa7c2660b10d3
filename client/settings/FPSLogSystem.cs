using System.Globalization;

namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The log of the frame rate, with a line every second, if the remote configuration asks for it. Each start of the game
/// begins a new file.
/// </summary>
public sealed class FPSLogSystem : Singleton<FPSLogSystem>
{
    string? file;

    public void Init()
    {
        file = Path.Combine(LaunchInfo.LogPath(), "fps.Log");
        Write("", File.WriteAllText);
    }

    public void LogFPS(int fps) =>
        Write(
            string.Create(
                CultureInfo.InvariantCulture,
                $"{DateTime.Now:yyyy-MM-dd HH:mm:ss}   {fps}{Environment.NewLine}"
            ),
            File.AppendAllText
        );

    void Write(string line, Action<string, string> write)
    {
        if (file is null)
            return;
        try
        {
            write(file, line);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError(fault.Message);
        }
    }
}
