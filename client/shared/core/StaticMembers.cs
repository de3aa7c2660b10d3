using System.Reflection;

namespace Ordovan.Core;

static class StaticMembers
{
    /// <summary>Empties the settable static members of a hub, but for the named ones.</summary>
    public static void Clear(Type hub, params string[] kept)
    {
        foreach (var member in hub.GetProperties(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly))
            if (member.CanWrite && !kept.Contains(member.Name)) member.SetValue(null, null);
    }
}
