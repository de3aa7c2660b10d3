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
    public static IVar? ReadProperty(LoadArchive ar, int type)
    {
        switch (type)
        {
            case OuterDataType.OUTER_TYPE_BYTE:
                return ar.ReadUInt8(out var b) ? IntVar.CreateVar(b) : null;
            case OuterDataType.OUTER_TYPE_WORD:
                return ar.ReadInt16(out var w) ? IntVar.CreateVar(w) : null;
            case OuterDataType.OUTER_TYPE_DWORD:
                return ar.ReadInt32(out var i) ? IntVar.CreateVar(i) : null;
            case OuterDataType.OUTER_TYPE_QWORD:
                return ar.ReadInt64(out var l) ? Int64Var.CreateVar(l) : null;
            case OuterDataType.OUTER_TYPE_FLOAT:
                return ar.ReadFloat(out var f) ? FloatVar.CreateVar(f) : null;
            case OuterDataType.OUTER_TYPE_DOUBLE:
                return ar.ReadDouble(out var d) ? DoubleVar.CreateVar(d) : null;
            case OuterDataType.OUTER_TYPE_STRING:
                return ar.ReadString(out var s) ? StringVar.CreateVar(s) : null;
            case OuterDataType.OUTER_TYPE_WIDESTR:
                return ar.ReadWideStr(out var ws) ? WideStrVar.CreateVar(ws) : null;
            case OuterDataType.OUTER_TYPE_OBJECT:
                return ar.ReadObject(out var o) ? UniqueIDVar.CreateVar(o) : null;
            default:
                return null;
        }
    }

    /// <summary>
    /// Reads a cell. Unlike in properties, bytes and 16-bit integers keep their type. An existing cell is overwritten.
    /// While a row is being filled, the cell is appended.
    /// </summary>
    public static bool ReadCell(LoadArchive ar, int type, VarStore row, int col)
    {
        var exists = col < row.GetCount();
        switch (type)
        {
            case OuterDataType.OUTER_TYPE_BYTE when ar.ReadUInt8(out var b):
                if (exists)
                    row.SetByte(col, (byte)b);
                else
                    row.AddByte((byte)b);
                return true;
            case OuterDataType.OUTER_TYPE_WORD when ar.ReadInt16(out var w):
                if (exists)
                    row.SetShort(col, (short)w);
                else
                    row.AddShort((short)w);
                return true;
            case OuterDataType.OUTER_TYPE_DWORD when ar.ReadInt32(out var i):
                if (exists)
                    row.SetInt(col, i);
                else
                    row.AddInt(i);
                return true;
            case OuterDataType.OUTER_TYPE_QWORD when ar.ReadInt64(out var l):
                if (exists)
                    row.SetInt64(col, l);
                else
                    row.AddInt64(l);
                return true;
            case OuterDataType.OUTER_TYPE_FLOAT when ar.ReadFloat(out var f):
                if (exists)
                    row.SetFloat(col, f);
                else
                    row.AddFloat(f);
                return true;
            case OuterDataType.OUTER_TYPE_DOUBLE when ar.ReadDouble(out var d):
                if (exists)
                    row.SetDouble(col, d);
                else
                    row.AddDouble(d);
                return true;
            case OuterDataType.OUTER_TYPE_STRING when ar.ReadString(out var s):
                if (exists)
                    row.SetString(col, s);
                else
                    row.AddString(s);
                return true;
            case OuterDataType.OUTER_TYPE_WIDESTR when ar.ReadWideStr(out var ws):
                if (exists)
                    row.SetWideStr(col, ws);
                else
                    row.AddWideStr(ws);
                return true;
            case OuterDataType.OUTER_TYPE_OBJECT when ar.ReadObject(out var o):
                if (exists)
                    row.SetUniqueID(col, o);
                else
                    row.AddUniqueID(o);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Reads an argument of a custom message or of a role: a byte with the <see cref="VarType"/>, then the value.
    /// </summary>
    /// <param name="mayBeNone">Whether to accept types without a value. They add nothing to the list.</param>
    public static bool ReadArgument(LoadArchive ar, VarStore list, bool mayBeNone = false)
    {
        if (!ar.ReadUInt8(out var tag))
            return false;
        switch (tag)
        {
            case VarType.VT_BOOL when ar.ReadUInt8(out var b):
                list.AddBool(b != 0);
                return true;
            case VarType.VT_INT when ar.ReadInt32(out var i):
                list.AddInt(i);
                return true;
            case VarType.VT_INT64 when ar.ReadInt64(out var l):
                list.AddInt64(l);
                return true;
            case VarType.VT_FLOAT when ar.ReadFloat(out var f):
                list.AddFloat(f);
                return true;
            case VarType.VT_DOUBLE when ar.ReadDouble(out var d):
                list.AddDouble(d);
                return true;
            case VarType.VT_STRING when ar.ReadString(out var s):
                list.AddString(s);
                return true;
            case VarType.VT_WIDESTR when ar.ReadWideStr(out var ws):
                list.AddWideStr(ws);
                return true;
            case VarType.VT_UNIQUEID when ar.ReadObject(out var o):
                list.AddUniqueID(o);
                return true;
            case VarType.VT_BYTES when ar.ReadUserData(out var bytes):
                list.AddBytes(bytes, bDump: false, start: 0, count: 0);
                return true;
            case VarType.VT_NONE or VarType.VT_OBJECT:
                return mayBeNone;
            default:
                return false;
        }
    }
}
