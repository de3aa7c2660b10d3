using System.Runtime.CompilerServices;
using Outside.Sdk;

namespace Ordovan.Core.Helpers;

/// <summary>
/// The native kit of the other phones, whose entries lie in this folder. Without one they do nothing and give fixed answers. A kit that fails
/// must not take the game with it: the wrappers call through here.
/// </summary>
public static class PhoneKit
{
    static PhoneKit() => StaticState.OnReset(static () => Native = null);

    /// <summary>Where an edition for these phones puts theirs, and a test its own. It knows the entries by their names.</summary>
    public static IPlatformKit? Native { get; set; }

    internal static void Do(object?[]? arguments = null, [CallerMemberName] string entry = "") => Native?.Call("", entry, arguments ?? []);

    internal static T Answer<T>(T otherwise, object?[]? arguments = null, [CallerMemberName] string entry = "") =>
        Native?.Call("", entry, arguments ?? []) is T answer ? answer : otherwise;

    internal static void Run(Action entry)
    {
        try { entry(); }
        catch (Exception fault) { Log.Error(fault, nameof(PhoneKit)); }
    }

    internal static T Ask<T>(Func<T> entry, T fallback)
    {
        try { return entry(); }
        catch (Exception fault)
        {
            Log.Error(fault, nameof(PhoneKit));
            return fallback;
        }
    }

    internal static string Ask(Func<string> entry) => Ask(entry, "");
}
