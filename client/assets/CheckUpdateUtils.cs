namespace Ordovan.GameLogic.Tools;

/// <summary>Asks whether the game has moved on since this client started.</summary>
public static class CheckUpdateUtils
{
    public static void CheckNewVersion(Action<bool> callback) => callback(false);
    public static void CheckEnd() { }

    public static bool CheckUpdate(out long size, out string current, out string latest)
    {
        Shell.Note("The check for updates");
        (size, current, latest) = (0, "", "");
        return false;
    }

    public static void CheckLibUpdate(Action callback) => callback();
}
