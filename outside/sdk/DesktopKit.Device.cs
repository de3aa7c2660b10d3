using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Outside.Sdk;

// The facts about the device that the client gets. Everything that could identify the owner is left out, such as
// hardware addresses, serial numbers or the machine's name.
public sealed partial class DesktopKit
{
    const string InstallationKey = "InstallationId";
    const string DefaultLanguage = "en_US";
    const long BytesPerMegabyte = 1 << 20;

    static readonly Lock networkLock = new();
    static bool? connected;
    static bool watchesNetwork;

    readonly string runId = Guid.NewGuid().ToString("N");

    void AddDevice()
    {
        methods["getLifeCycleId"] = _ => runId;
        methods["getDeviceID"] = _ => InstallationId();
        methods["getNetworkType"] = _ => Connected ? "1" : "0";
        methods["isNetworkAvailable"] = _ => Connected;
        methods["getRestSDCardSpace"] = _ => Megabytes(Drive.AvailableFreeSpace);
        methods["getTotalSDCardSpace"] = _ => Megabytes(Drive.TotalSize);
        methods["isMountedSDCard"] = _ => Directory.Exists(owner.UserFolder);
        methods["getTotalMemorySize"] = _ => Megabytes(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes);
        methods["getAvailableMemorySize"] = _ => Megabytes(FreeMemory());
        methods["getCpuCores"] = _ => Environment.ProcessorCount;
        methods["getCpuFramework"] = _ => RuntimeInformation.ProcessArchitecture.ToString();
        methods["getOSName"] = static _ => GetSystemName();
        methods["getOSVersion"] = _ => RuntimeInformation.OSDescription;
        methods["getDeviceName"] = _ => RuntimeInformation.RuntimeIdentifier;
        methods["isRoot"] = _ => Environment.IsPrivilegedProcess;
        methods["getScreenWidth"] = _ => owner.Screen.Width;
        methods["getScreenHeight"] = _ => owner.Screen.Height;
    }

    static string GetSystemName()
    {
        if (OperatingSystem.IsWindows())
            return "Windows";
        return OperatingSystem.IsMacOS() ? "macOS" : "Linux";
    }

    /// <summary>
    /// Whether there is a network. The machine's own address counts, because a server may run on it. The client asks
    /// every few seconds, so the result is cached until the network changes.
    /// </summary>
    static bool Connected
    {
        get
        {
            lock (networkLock)
            {
                if (!watchesNetwork)
                    NetworkChange.NetworkAddressChanged += static (_, _) =>
                    {
                        lock (networkLock)
                            connected = null;
                    };
                watchesNetwork = true;
                return connected ??= Array.Exists(NetworkInterface.GetAllNetworkInterfaces(), static network =>
                    network.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown
                );
            }
        }
    }

    DriveInfo Drive => new(owner.UserFolder);

    static int Megabytes(long bytes) => (int)Math.Min(bytes / BytesPerMegabyte, int.MaxValue);

    static long FreeMemory()
    {
        // The memory load is only known after the first garbage collection.
        var memory = GC.GetGCMemoryInfo();
        return Math.Max(0, memory.TotalAvailableMemoryBytes - Math.Max(memory.MemoryLoadBytes, Environment.WorkingSet));
    }

    /// <summary>
    /// Returns a random id for the settings folder, created once, so that players on one machine can be told apart.
    /// </summary>
    string InstallationId()
    {
        if (owner.ReadSetting(InstallationKey) is { Length: > 0 } savedId)
            return savedId;
        var id = Guid.NewGuid().ToString("N");
        owner.SaveSetting(InstallationKey, id);
        return id;
    }

    string SystemLanguage() => owner.Languages.FirstOrDefault(owner.HasLanguage) ?? DefaultLanguage;
}
