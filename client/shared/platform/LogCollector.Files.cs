using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Ordovan.Core.Helpers;

// The part of the crash log that writes its files: ten numbered ones, and one for errors before the player has entered
// the game.
public sealed partial class LogCollector
{
    const int maxCount = 10;

    /// <summary>The number of new bytes at which the log is sent.</summary>
    const int maxkb = 30000;

    const long Megabyte = 1 << 20;
    const long MaxFileSize = 5 * Megabyte;
    const int NoFile = -1;
    const string prefix = "log_";
    const string pathBefore = "/LogBefore.txt";

    readonly string path = NamedHost.Folder + "/VexaLog";

    /// <summary>The description of the device, which is written before new errors.</summary>
    readonly StringBuilder moblieInfo = new();

    /// <summary>The paths of the numbered files, or null for those that don't exist.</summary>
    string?[] mfileInfo = new string?[maxCount];

    /// <summary>When the newest file had last been written, as of the last search for files.</summary>
    DateTime lastWrite;

    /// <summary>The number of bytes that have been written since the game last tried to send the log.</summary>
    long writeLength;

    /// <summary>The number of the file to which errors are written.</summary>
    int indexLead;

    static (string Label, string Type) Platform
    {
        get
        {
            if (LaunchInfo.bAndroid)
                return ("Vexa : Android", "android");
            if (LaunchInfo.bIPhone)
                return ("Vexa : Iphone", "ios");
            return LaunchInfo.bUWP ? ("Vexa : UWP", "uwp") : ("Vexa : Editr", "Vexa");
        }
    }

    string FilePath(int index) => path + "/" + getFileName(index);

    static string getFileName(int count) => string.Create(CultureInfo.InvariantCulture, $"{prefix}{count}.txt");

    /// <summary>
    /// Finds the files that earlier runs have left. If there are new errors since the last check, they are sent.
    /// </summary>
    void FileLead()
    {
        lock (gate)
        {
            mfileInfo = new string?[maxCount];
            writeLength = 0;
            indexLead = NoFile;
            try
            {
                Directory.CreateDirectory(path);
                for (var i = 0; i < maxCount; i++)
                    CheckFile(i);
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                LogHelper.LogWarning("The crash log can't be read: ", fault.Message);
            }
            if (indexLead == NoFile)
                indexLead = 0;
        }
        if (writeLength > 0)
            LogSendServer();
    }

    void CheckFile(int i)
    {
        var file = new FileInfo(FilePath(i));
        if (!file.Exists)
            return;
        if (file.Length is 0 or > MaxFileSize)
        {
            file.Delete();
            return;
        }
        mfileInfo[i] = file.FullName;
        if (file.LastWriteTimeUtc <= lastWrite)
            return;
        lastWrite = file.LastWriteTimeUtc;
        indexLead = i;
        writeLength = file.Length;
    }

    /// <summary>Appends an error to the current log file. When enough has been added, the log is sent.</summary>
    void WriteErrorText(string outPut)
    {
        if (writeLength == 0)
            outPut = moblieInfo + "\n" + outPut;
        if (!Append(FilePath(indexLead), outPut))
            return;
        mfileInfo[indexLead] ??= FilePath(indexLead);
        writeLength += Encoding.UTF8.GetByteCount(outPut);
        if (writeLength < maxkb)
            return;
        writeLength = 0;
        indexLead = 0;
        GameLoop.Post(LogSendServer);
    }

    /// <summary>Appends an error that occurred before the login to the separate file for such errors.</summary>
    void WriteLoginErrorText(string outPut) => Append(path + pathBefore, outPut);

    /// <summary>Appends a text to a file. Returns false if the file is too large or can't be written.</summary>
    bool Append(string file, string text)
    {
        try
        {
            Directory.CreateDirectory(path);
            using var stream = new FileStream(
                file,
                FileMode.Append,
                FileAccess.Write,
                FileShare.ReadWrite | FileShare.Delete
            );
            if (stream.Position > MaxFileSize)
                return false;
            stream.Write(Encoding.UTF8.GetBytes(text));
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError(fault);
            return false;
        }
    }

    /// <summary>
    /// Removes the part of a file that has been sent. Errors that were written in the meantime are kept.
    /// </summary>
    static void RemoveSentPart(string file, int sentBytes)
    {
        lock (gate)
        {
            if (!File.Exists(file))
                return;
            var all = File.ReadAllBytes(file);
            if (all.Length <= sentBytes)
                File.Delete(file);
            else
                WholeFile.Write(file, all.AsSpan(sentBytes));
        }
    }

    void SetSystemInfo()
    {
        moblieInfo.Clear();
        var (device, vendor, version) = Host.Graphics;
        SetMoblieInfo("OperatingSystem ", RuntimeInformation.OSDescription);
        SetMoblieInfo("processorType", RuntimeInformation.ProcessArchitecture);
        SetMoblieInfo("processorCount", Environment.ProcessorCount);
        SetMoblieInfo("systemMemorySize", GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / Megabyte);
        // The engine only knows the graphics device's name, vendor and version. The other values are fixed.
        SetMoblieInfo("graphicsMemorySize", 0);
        SetMoblieInfo("graphicsDeviceName", device);
        SetMoblieInfo("graphicsDeviceVendor", vendor);
        SetMoblieInfo("graphicsDeviceID", 0);
        SetMoblieInfo("graphicsDeviceVendorID", 0);
        SetMoblieInfo("graphicsDeviceVersion", version);
        SetMoblieInfo("graphicsShaderLevel", 0);
        SetMoblieInfo("supportsShadows", false);
        SetMoblieInfo("supportsImageEffects", true);
        SetMoblieInfo("/n modlieType", Platform.Label);
    }

    /// <summary>Adds a value to the description of the device, which is written before new errors.</summary>
    void SetMoblieInfo(string type, object info) => moblieInfo.Append(CultureInfo.InvariantCulture, $"{type}:{info};");
}
