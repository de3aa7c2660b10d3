/*
 * Decodes single typed values from a LoadArchive by switching on a type code. ReadProperty and
 * ReadCell get the code from their caller, while ReadArgument first reads it from the message as a
 * tag. The read itself sits in the guard of a case, so it runs only once the type has matched, and
 * a failed read falls through to the default branch just like an unknown type. ReadProperty hands
 * back a new value or null, whereas the other two store into a VarStore and return whether that
 * worked. MinSize reads nothing and depends on the type alone.
 */
namespace SysUtils;

/// <summary>
/// A reader for values whose type in messages is an <see cref="OuterDataType"/>: properties and cells of records.
/// </summary>
public static class WireValue
{
    /// <summary>Returns the minimum size of a value in bytes, or 0 for a type that can't be sent.</summary>
    public static int MinSize(int type) =>
        type switch
        {
            OuterDataType.OUTER_TYPE_BYTE => 1,
            OuterDataType.OUTER_TYPE_WORD => 2,
            OuterDataType.OUTER_TYPE_DWORD or OuterDataType.OUTER_TYPE_FLOAT => 4,
            OuterDataType.OUTER_TYPE_QWORD or OuterDataType.OUTER_TYPE_DOUBLE or OuterDataType.OUTER_TYPE_OBJECT => 8,
            OuterDataType.OUTER_TYPE_STRING => 5,
            OuterDataType.OUTER_TYPE_WIDESTR => 6,
            _ => 0,
        };

    /// <summary>Reads a property. Integers of up to 32 bits are stored as int.</summary>
    public static IVar? ReadProperty(LoadArchive message, int type) =>
        type switch
        {
            OuterDataType.OUTER_TYPE_BYTE when message.ReadUInt8(out var value) => IntVar.CreateVar(value),
            OuterDataType.OUTER_TYPE_WORD when message.ReadInt16(out var value) => IntVar.CreateVar(value),
            OuterDataType.OUTER_TYPE_DWORD when message.ReadInt32(out var value) => IntVar.CreateVar(value),
            OuterDataType.OUTER_TYPE_QWORD when message.ReadInt64(out var value) => Int64Var.CreateVar(value),
            OuterDataType.OUTER_TYPE_FLOAT when message.ReadFloat(out var value) => FloatVar.CreateVar(value),
            OuterDataType.OUTER_TYPE_DOUBLE when message.ReadDouble(out var value) => DoubleVar.CreateVar(value),
            OuterDataType.OUTER_TYPE_STRING when message.ReadString(out var value) => StringVar.CreateVar(value),
            OuterDataType.OUTER_TYPE_WIDESTR when message.ReadWideStr(out var value) => WideStrVar.CreateVar(value),
            OuterDataType.OUTER_TYPE_OBJECT when message.ReadObject(out var value) => UniqueIDVar.CreateVar(value),
            _ => null,
        };

    /// <summary>
    /// Reads a cell. Unlike in properties, bytes and 16-bit integers keep their type. An existing cell is overwritten.
    /// While a row is being filled, the cell is appended.
    /// </summary>
    public static bool ReadCell(LoadArchive message, int type, VarStore row, int col)
    {
        // Decides between overwriting and appending before anything is read. When appending, col
        // no longer matters, so the cells of a new row must be read in column order. With two
        // cells present, col 2 becomes the third cell, but col 5 would land there as well.
        var exists = col < row.GetCount();
        switch (type)
        {
            case OuterDataType.OUTER_TYPE_BYTE when message.ReadUInt8(out var value):
                if (exists)
                    row.SetByte(col, (byte)value);
                else
                    row.AddByte((byte)value);
                return true;
            // The cast keeps the low 16 bits, so the bits FFFF are stored as -1, whether the read
            // gives them as 65535 or as -1.
            case OuterDataType.OUTER_TYPE_WORD when message.ReadInt16(out var value):
                if (exists)
                    row.SetShort(col, (short)value);
                else
                    row.AddShort((short)value);
                return true;
            case OuterDataType.OUTER_TYPE_DWORD when message.ReadInt32(out var value):
                if (exists)
                    row.SetInt(col, value);
                else
                    row.AddInt(value);
                return true;
            case OuterDataType.OUTER_TYPE_QWORD when message.ReadInt64(out var value):
                if (exists)
                    row.SetInt64(col, value);
                else
                    row.AddInt64(value);
                return true;
            case OuterDataType.OUTER_TYPE_FLOAT when message.ReadFloat(out var value):
                if (exists)
                    row.SetFloat(col, value);
                else
                    row.AddFloat(value);
                return true;
            case OuterDataType.OUTER_TYPE_DOUBLE when message.ReadDouble(out var value):
                if (exists)
                    row.SetDouble(col, value);
                else
                    row.AddDouble(value);
                return true;
            // StoreArchive.WriteString puts a four-byte count before the text and one 0 byte after
            // it, which is why MinSize gives 5 even for an empty text.
            case OuterDataType.OUTER_TYPE_STRING when message.ReadString(out var value):
                if (exists)
                    row.SetString(col, value);
                else
                    row.AddString(value);
                return true;
            // The count takes four bytes here too, but the terminating 0 is a two-byte character,
            // hence the 6 in MinSize.
            case OuterDataType.OUTER_TYPE_WIDESTR when message.ReadWideStr(out var value):
                if (exists)
                    row.SetWideStr(col, value);
                else
                    row.AddWideStr(value);
                return true;
            case OuterDataType.OUTER_TYPE_OBJECT when message.ReadObject(out var value):
                if (exists)
                    row.SetUniqueID(col, value);
                else
                    row.AddUniqueID(value);
                return true;
            // Reached for an unknown type and for a failed read, and the caller can't tell which.
            // The row is unchanged, so if filling went on after this, the next cell would be
            // appended one column too early.
            default:
                return false;
        }
    }

    /// <summary>
    /// Reads an argument of a custom message or of a role: a byte with the <see cref="VarType"/>, then the value.
    /// </summary>
    /// <param name="mayBeNone">Whether to accept types without a value. They add nothing to the list.</param>
    public static bool ReadArgument(LoadArchive message, VarStore list, bool mayBeNone = false)
    {
        // The tag has to be consumed first, because it decides how the bytes after it are read.
        if (!message.ReadUInt8(out var tag))
            return false;
        switch (tag)
        {
            // A bool takes a whole byte, and any value except 0 counts as true, so 2 is true as
            // well.
            case VarType.VT_BOOL when message.ReadUInt8(out var value):
                list.AddBool(value != 0);
                return true;
            case VarType.VT_INT when message.ReadInt32(out var value):
                list.AddInt(value);
                return true;
            case VarType.VT_INT64 when message.ReadInt64(out var value):
                list.AddInt64(value);
                return true;
            case VarType.VT_FLOAT when message.ReadFloat(out var value):
                list.AddFloat(value);
                return true;
            case VarType.VT_DOUBLE when message.ReadDouble(out var value):
                list.AddDouble(value);
                return true;
            case VarType.VT_STRING when message.ReadString(out var value):
                list.AddString(value);
                return true;
            case VarType.VT_WIDESTR when message.ReadWideStr(out var value):
                list.AddWideStr(value);
                return true;
            case VarType.VT_UNIQUEID when message.ReadObject(out var value):
                list.AddUniqueID(value);
                return true;
            // Raw bytes occur only as arguments. ReadProperty and ReadCell have no case for them.
            case VarType.VT_BYTES when message.ReadUserData(out var value):
                list.AddBytes(value, bDump: false, start: 0, count: 0);
                return true;
            // Nothing is read after the tag. If such types are accepted, the list can end up
            // shorter than the number of arguments read: after int, none, int it holds two values,
            // and the third argument is at index 1.
            case VarType.VT_NONE or VarType.VT_OBJECT:
                return mayBeNone;
            // The tag is already consumed here. The length of a value with an unknown tag isn't
            // known either, so the start of the next argument can't be found.
            default:
                return false;
        }
    }
}
