/*
 * Finds the file and line of an instruction through the portable .pdb file beside the assembly, or
 * falls back to the method's name.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace ContentTool.Records;

/// <summary>The source lines of places in compiled code.</summary>
static class SourceLines
{
    public static (string File, int Line) Of(Assembly assembly, MethodBase method, int at)
    {
        var symbols = Path.ChangeExtension(assembly.Location, ".pdb");
        if (!File.Exists(symbols))
            return ($"{method.DeclaringType}.{method.Name}", 1);
        using var provider = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(symbols));
        var reader = provider.GetMetadataReader();
        var points = reader
            .GetMethodDebugInformation((MethodDefinitionHandle)MetadataTokens.Handle(method.MetadataToken))
            .GetSequencePoints();
        // The offset may lie inside a statement, so the last visible point at or before it counts:
        // with points at 0, 8 and 20, offset 12 gives 8. Without a match, the default point has a
        // nil document.
        var point = points.LastOrDefault(point => !point.IsHidden && point.Offset <= at);
        return point.Document.IsNil
            ? ($"{method.DeclaringType}.{method.Name}", 1)
            : (reader.GetString(reader.GetDocument(point.Document).Name), point.StartLine);
    }
}
