using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
namespace Engine;

/// <summary>Finds types by their plain name in the assembly's own list. Asking for all of its types would make thousands that nobody needs.</summary>
static class TypeNames
{
    static readonly Dictionary<Assembly, Dictionary<string, int[]>> known = [];

    public static IEnumerable<Type> Of(Assembly code, string name)
    {
        if (!known.TryGetValue(code, out var names)) known[code] = names = Read(code);
        return names.GetValueOrDefault(name, []).Select(code.ManifestModule.ResolveType);
    }

    static unsafe Dictionary<string, int[]> Read(Assembly code)
    {
        var names = new Dictionary<string, int[]>(StringComparer.Ordinal);
        if (!code.TryGetRawMetadata(out var start, out var length)) throw new NotSupportedException($"{code} keeps no list of its types.");
        var list = new MetadataReader(start, length);
        foreach (var handle in list.TypeDefinitions)
        {
            var type = list.GetTypeDefinition(handle);
            // Interfaces, and what the compiler made for itself, are no components.
            if (type.BaseType.IsNil || list.StringComparer.StartsWith(type.Name, "<")) continue;
            var (name, token) = (list.GetString(type.Name), MetadataTokens.GetToken(handle));
            names[name] = names.TryGetValue(name, out var same) ? [.. same, token] : [token];
        }
        return names;
    }
}
