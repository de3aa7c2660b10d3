using System.Runtime.InteropServices;

namespace Bench;

/// <summary>The CPU time of the current thread. Other threads and other programs don't count.</summary>
static partial class ThreadClock
{
    /// <summary>
    /// The time that the thread has worked, in a unit that depends on the system. Divide it by <see cref="Second"/> for
    /// seconds.
    /// </summary>
    public static double Now
    {
        get
        {
            if (OperatingSystem.IsWindows())
            {
                QueryThreadCycleTime(-2, out var cycles); // -2 means the calling thread
                return cycles;
            }
            const int linux = 3;
            const int mac = 16;
            ReadClock(OperatingSystem.IsMacOS() ? mac : linux, out var time);
            return time.Seconds * 1e9 + time.Nanoseconds;
        }
    }

    /// <summary>How many units of <see cref="Now"/> make a second.</summary>
    public static double Second { get; } = OperatingSystem.IsWindows() ? Measured() : 1e9;

    static double Measured()
    {
        const double seconds = 0.05;
        var start = Now;
        var watch = System.Diagnostics.Stopwatch.StartNew();
        while (watch.Elapsed.TotalSeconds < seconds) { }
        return (Now - start) / seconds;
    }

    struct Span
    {
        public nint Seconds;
        public nint Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out Span time);

    [LibraryImport("kernel32")]
    private static partial int QueryThreadCycleTime(nint thread, out ulong cycles);
}
