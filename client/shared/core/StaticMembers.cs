using System.Reflection;

namespace Ordovan.Core;

static class StaticMembers
{
    /// <summary>Sets the writable static properties of a class to null, except for the named ones.</summary>
    public static void Clear(Type hub, params string[] kept)
    {
        foreach (var member in hub.GetProperties(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly))
            if (member.CanWrite && !kept.Contains(member.Name))
                member.SetValue(null, null);
    }
}
