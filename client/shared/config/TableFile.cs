using System.Buffers.Binary;
using System.Reflection;
using System.Text;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The file of a binary table: a signature, a hash of the columns, the name of the table class, then the packed rows.
/// Packed rows contain no column names, so a file with other columns than the class is rejected instead of misread.
/// </summary>
public static class TableFile
{
    // The positions of the parts before the rows: the hash, the length of the name, and the name.
    const int HashStart = 4;
    const int NameLengthAt = HashStart + sizeof(ulong);
    const int NameStart = NameLengthAt + 1;

    static readonly byte[] signature = "ORT1"u8.ToArray();
    static readonly string typePrefix = typeof(Serializer).Namespace + ".";

    /// <summary>Reads a table. Returns null and logs an error if the file can't be read completely.</summary>
    public static Serializer? Read(string path, ReadOnlySpan<byte> file)
    {
        try
        {
            if (!file.StartsWith(signature))
                throw new InvalidDataException("it is no table file");
            var hash = BinaryPrimitives.ReadUInt64LittleEndian(file[HashStart..]);
            var nameLength = file[NameLengthAt];
            var name = Encoding.UTF8.GetString(file.Slice(NameStart, nameLength));
            var type = typeof(Serializer).Assembly.GetType(typePrefix + name);
            if (type == null || !type.IsSubclassOf(typeof(Serializer)))
                throw new InvalidDataException("no table class " + name);
            var table = (Serializer)Activator.CreateInstance(type)!;
            if (hash != ColumnHash(table.RowType))
                throw new InvalidDataException("it was packed for other columns");
            table.Unpack(file[(NameStart + nameLength)..]);
            return table;
        }
        catch (Exception e)
        {
            LogHelper.LogError("Cannot read the table ", path, ": ", e.Message);
            return null;
        }
    }

    /// <summary>Returns the content of a table's file. Doesn't save it.</summary>
    public static byte[] Write(Type table, Type row, byte[] rows)
    {
        var name = Encoding.UTF8.GetBytes(table.Name);
        var head = new byte[NameStart + name.Length];
        signature.CopyTo(head, 0);
        BinaryPrimitives.WriteUInt64LittleEndian(head.AsSpan(HashStart), ColumnHash(row));
        head[NameLengthAt] = (byte)name.Length;
        name.CopyTo(head, NameStart);
        return [.. head, .. rows];
    }

    /// <summary>Returns a hash of the names, types and order of the columns, including those of nested rows.</summary>
    static ulong ColumnHash(Type row)
    {
        // The constants of the FNV-1a hash.
        const ulong offsetBasis = 14695981039346656037;
        const ulong prime = 1099511628211;

        // Ends the recursion if a row class contains itself.
        const int deepestRows = 4;
        var hash = offsetBasis;
        Add(row, depth: 0);
        return hash;

        void Add(Type type, int depth)
        {
            AddToHash(type.Name);
            if (type.IsArray)
                Add(type.GetElementType()!, depth);
            else if (type.IsGenericType)
                Add(type.GetGenericArguments()[0], depth);
            else if (type.Assembly == typeof(Serializer).Assembly && !type.IsEnum && depth < deepestRows)
                foreach (var column in Columns(type))
                {
                    AddToHash(column.Name);
                    Add(column.PropertyType, depth + 1);
                }
        }

        void AddToHash(string text)
        {
            foreach (var c in text)
                hash = (hash ^ c) * prime;
        }
    }

    /// <summary>Returns the stored columns of a row class, in stored order.</summary>
    public static IEnumerable<System.Reflection.PropertyInfo> Columns(Type row) =>
        row.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(p => p.CanWrite && !p.IsDefined(typeof(MemoryPack.MemoryPackIgnoreAttribute)))
            .OrderBy(p => p.MetadataToken);
}
