using System.Text;

namespace Ordovan.Launch.Helpers;

/// <summary>Not in use. Appends the telling pieces of a crash record to a file of its own.</summary>
public sealed class SingleWriteErrorText : Singleton<SingleWriteErrorText>
{
    readonly string path = Host.DataFolder + "/../VexaLog/LogError.txt";

    /// <summary>Pieces between "|" count only when they hold a blank or one of &amp; $ #.</summary>
    public void WriteErrorText(string text)
    {
        foreach (var piece in text.Split('|'))
            if (piece.AsSpan().ContainsAny(" &$#")) Write(piece);
    }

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
}
