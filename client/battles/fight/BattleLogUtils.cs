using System.Globalization;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The log of the battle, in the file "Battle.Log" in the user folder. When the file is full, the log overwrites it
/// from the beginning.
/// </summary>
public sealed class BattleLogUtils
{
    const int miMaxLogLines = 1024 * 16;

    StreamWriter? mStreamWtiter = Open();
    int miCurLogLines;

    static string GetLogFile() => Path.Combine(Host.UserFolder, "Battle.Log");

    static StreamWriter? Open()
    {
        if (Host.UserFolder.Length == 0)
            return null;
        try
        {
            return new(new FileStream(GetLogFile(), FileMode.Create, FileAccess.Write, FileShare.ReadWrite))
            {
                AutoFlush = true,
            };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogWarning("BattleLogUtils: ", e.Message);
            return null;
        }
    }

    public void Log(string text)
    {
        if (mStreamWtiter is null)
            return;
        try
        {
            mStreamWtiter.WriteLine(
                string.Create(CultureInfo.InvariantCulture, $"[{DateTime.Now:MM-dd HH:mm:ss}]{text}")
            );
            if (++miCurLogLines < miMaxLogLines)
                return;
            mStreamWtiter.BaseStream.Seek(0, SeekOrigin.Begin);
            miCurLogLines = 0;
        }
        catch (IOException e)
        {
            // If the disk is full, stop the log, but not the battle.
            LogHelper.LogWarning("BattleLogUtils: ", e.Message);
            Clear();
        }
    }

    /// <summary>Closes the log file without emptying it.</summary>
    public void Clear()
    {
        mStreamWtiter?.Dispose();
        mStreamWtiter = null;
    }
}
