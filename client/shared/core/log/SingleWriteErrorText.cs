using System.Text;

namespace Ordovan.Launch.Helpers;

/// <summary>Not in use. Appends the useful parts of a crash record to a separate file.</summary>
public sealed partial class SingleWriteErrorText : Singleton<SingleWriteErrorText>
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
}
