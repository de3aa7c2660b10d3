namespace Ordovan.Core.Helpers;

// Detects that the last run ended without a chance to log an error, for example because the process was killed, a
// driver crashed or the power failed. A small file exists while the game is running. If it is found at the next start,
// the last run is logged as a crash.
public sealed partial class LogCollector
{
    const string RunFile = "/running";

    readonly DateTime started = DateTime.Now;

    void BeginRun()
    {
        if (Host.UserFolder.Length == 0)
            return;
        try
        {
            if (File.Exists(path + RunFile))
                HandleLog(
                    "The game did not end by itself: it was killed or it crashed.",
                    File.ReadAllText(path + RunFile),
                    LogType.Exception
                );
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogWarning("Nobody knows how the last run ended: ", fault.Message);
        }
        InScene("the start");
        AppDomain.CurrentDomain.UnhandledException += OnUnhandled;
        AppDomain.CurrentDomain.ProcessExit += OnExit;
    }

    /// <summary>
    /// Updates the file with the current scene and time. If the game is killed now, nothing else will be known about
    /// it.
    /// </summary>
    public void InScene(string name)
    {
        if (Host.UserFolder.Length == 0)
            return;
        try
        {
            Directory.CreateDirectory(path);
            File.WriteAllText(
                path + RunFile,
                $"Version {Config.LocalVersion}, started {started:G}, last seen in {name} at {DateTime.Now:G}"
            );
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogWarning("There is no crash log: ", fault.Message);
        }
    }

    void EndRun()
    {
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandled;
        AppDomain.CurrentDomain.ProcessExit -= OnExit;
        try
        {
            File.Delete(path + RunFile);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogWarning(fault.Message);
        }
    }

    void OnExit(object? sender, EventArgs e) => EndRun();

    void OnUnhandled(object sender, UnhandledExceptionEventArgs e)
    {
        var fault = e.ExceptionObject as Exception;
        HandleLog($"{e.ExceptionObject.GetType()}: {fault?.Message}", fault?.StackTrace, LogType.Exception);
        EndRun();
    }
}
