using System.Globalization;
using System.Text;

namespace Ordovan.Launch.Helpers;

/// <summary>
/// A log file with a limited number of lines. When it is full, new lines replace the oldest ones from the start of the
/// file. Each line is written immediately, so that a crash loses nothing.
/// </summary>
sealed class LogFile
{
    static readonly string[] tags = ["[Info ", "[Warn ", "[Error "];

    StreamWriter? writer;
    int maxLines;
    int lines;

    /// <summary>Starts a new log file, which replaces the old one.</summary>
    public void Open(string path, int maxLines)
    {
        Close();
        this.maxLines = maxLines;
        lines = 0;
        try
        {
            File.Delete(path);
            writer = new(
                new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete),
                new UTF8Encoding(false)
            );
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Engine.Log.Warning($"No log file is written: {fault.Message}");
        }
    }

    /// <summary>Writes a line with its date and time.</summary>
    /// <param name="level">0 for information, 1 for a warning, 2 for an error.</param>
    public void Write(int level, string text)
    {
        if (writer is null)
            return;
        try
        {
            writer.Write(tags[Math.Clamp(level, 0, 2)]);
            writer.Write(DateTime.Now.ToString("MM-dd HH:mm:ss", CultureInfo.InvariantCulture));
            writer.Write(']');
            writer.Write(text);
            writer.Write('\n');
            writer.Flush();
            if (lines++ <= maxLines)
                return;
            writer.BaseStream.Position = 0;
            lines = 0;
        }
        catch (IOException)
        {
            // A full disk must not stop the game, and there is nowhere else to report the error.
        }
    }

    public void Close()
    {
        try
        {
            writer?.Dispose();
        }
        catch (IOException)
        {
            // Ignore the error: the unwritten lines are lost anyway.
        }
        writer = null;
    }
}
