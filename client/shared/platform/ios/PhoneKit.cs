using System.Runtime.CompilerServices;
using Outside.Sdk;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Calls the native kit of iOS, whose functions are declared in this folder. Without a kit they do nothing and return
/// fixed values. If the kit throws, the error is logged, so that it can't stop the game.
/// </summary>
public static class PhoneKit
{
    static PhoneKit() => StaticState.OnReset(static () => Native = null);

    /// <summary>
    /// The native kit, set by an iOS edition or by a test. It identifies its functions by their names.
    /// </summary>
    public static IPlatformKit? Native { get; set; }

    internal static void Do(object?[]? arguments = null, [CallerMemberName] string entry = "") =>
        Native?.Call("", entry, arguments ?? []);

    internal static T Answer<T>(T otherwise, object?[]? arguments = null, [CallerMemberName] string entry = "") =>
        Native?.Call("", entry, arguments ?? []) is T answer ? answer : otherwise;

    internal static void Run(Action entry)
    {
        try
        {
            entry();
        }
        catch (Exception fault)
        {
            Log.Error(fault, nameof(PhoneKit));
        }
    }

    internal static T Ask<T>(Func<T> entry, T fallback)
    {
        try
        {
            return entry();
        }
        catch (Exception fault)
        {
            Log.Error(fault, nameof(PhoneKit));
            return fallback;
        }
    }

    internal static string Ask(Func<string> entry) => Ask(entry, "");
}
