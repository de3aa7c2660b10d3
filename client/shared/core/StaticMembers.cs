using System.Reflection;

namespace Ordovan.Core;

/// <summary>Resets the static properties of classes.</summary>
static class StaticMembers
{
    /// <summary>Sets the writable static properties of a class to null, except for the named ones.</summary>
    public static void Clear(Type type, params string[] exceptions)
    {
        foreach (
            var member in type.GetProperties(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        )
            if (member.CanWrite && !exceptions.Contains(member.Name))
                member.SetValue(null, null);
    }
}
