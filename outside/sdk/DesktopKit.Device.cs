using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Outside.Sdk;

/// <summary>What the machine is and has. Nothing that would name its owner: no hardware address, no serial number, no name of the machine.</summary>
public sealed partial class DesktopKit
{
    const string InstallationKey = "InstallationId", UsualLanguage = "en_US";
    const int BytesToMegabytes = 20;

    readonly string run = Guid.NewGuid().ToString("N");

    void AddDevice()
    {
        methods["getLifeCycleId"] = _ => run;
        methods["getDeviceID"] = _ => Installation();
        methods["getNetworkType"] = _ => Connected ? "1" : "0";
        methods["isNetworkAvailable"] = _ => Connected;
        methods["getRestSDCardSpace"] = _ => Megabytes(Drive.AvailableFreeSpace);
        methods["getTotalSDCardSpace"] = _ => Megabytes(Drive.TotalSize);
        methods["isMountedSDCard"] = _ => Directory.Exists(owner.UserFolder);
        methods["getTotalMemorySize"] = _ => Megabytes(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes);
        methods["getAvailableMemorySize"] = _ => Megabytes(FreeMemory());
        methods["getCpuCores"] = _ => Environment.ProcessorCount;
        methods["getCpuFramework"] = _ => RuntimeInformation.ProcessArchitecture.ToString();
        methods["getOSName"] = _ => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";
        methods["getOSVersion"] = _ => RuntimeInformation.OSDescription;
        methods["getDeviceName"] = _ => RuntimeInformation.RuntimeIdentifier;
        methods["isRoot"] = _ => Environment.IsPrivilegedProcess;
        methods["getScreenWidth"] = _ => owner.Screen.Width;
        methods["getScreenHeight"] = _ => owner.Screen.Height;
    }

    static readonly Lock networkLock = new();
    static bool? connected;
    static bool watchesNetwork;

    /// <summary>The machine itself counts as a network: a server may run on it. Asked every few seconds, so it looks again only after a change.</summary>
    static bool Connected
    {
        get
        {
            lock (networkLock)
            {
                if (!watchesNetwork) NetworkChange.NetworkAddressChanged += static (_, _) => { lock (networkLock) connected = null; };
                watchesNetwork = true;
                return connected ??= Array.Exists(NetworkInterface.GetAllNetworkInterfaces(),
                    static network => network.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown);
            }
        }
    }

    DriveInfo Drive => new(owner.UserFolder);

    static int Megabytes(long bytes) => (int)Math.Min(bytes >> BytesToMegabytes, int.MaxValue);

    static long FreeMemory()
    {
        // The load is only known after a first collection.
        var memory = GC.GetGCMemoryInfo();
        return Math.Max(0, memory.TotalAvailableMemoryBytes - Math.Max(memory.MemoryLoadBytes, Environment.WorkingSet));
    }

    /// <summary>Chance, once for each folder of settings: players on one machine are told apart.</summary>
    string Installation()
    {
        if (owner.Remembered(InstallationKey) is { Length: > 0 } known) return known;
        var id = Guid.NewGuid().ToString("N");
        owner.Remember(InstallationKey, id);
        return id;
    }

    string SystemLanguage() => owner.Languages.FirstOrDefault(owner.Speaks) ?? UsualLanguage;
}
