namespace Ordovan.Core.Helpers;

/// <summary>
/// The native kit of the other phones is bound on their build only. Everywhere else its entries, in this folder, do nothing
/// and give fixed answers. A kit that fails must not take the game with it: the wrappers call through here.
/// </summary>
static class PhoneKit
{
    public static void Run(Action entry)
    {
        try { entry(); }
        catch (Exception fault) { Log.Error(fault, nameof(PhoneKit)); }
    }

    public static T Ask<T>(Func<T> entry, T fallback)
    {
        try { return entry(); }
        catch (Exception fault)
        {
            Log.Error(fault, nameof(PhoneKit));
            return fallback;
        }
    }

    public static string Ask(Func<string> entry) => Ask(entry, "");
}
