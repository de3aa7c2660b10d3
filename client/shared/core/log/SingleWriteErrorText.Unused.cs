using System.Text;

namespace Ordovan.Launch.Helpers;

/// <summary>Not in use. Appends the useful parts of a crash record to a separate file.</summary>
public sealed class SingleWriteErrorText : Singleton<SingleWriteErrorText>
{
    readonly string path = Host.DataFolder + "/../VexaLog/LogError.txt";

    public void Write(string text)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.AppendAllText(path, text + "\n", new UTF8Encoding(false));
        }
        catch (IOException fault)
        {
            LogHelper.LogWarning(fault);
        }
    }

    /// <summary>
    /// Writes parts of a text to the file. The parts are separated by "|". Only those that contain a space, &amp;, $ or
    /// # are written.
    /// </summary>
    public void WriteErrorText(string text)
    {
        foreach (var piece in text.Split('|'))
            if (piece.AsSpan().ContainsAny(" &$#"))
                Write(piece);
    }
}
