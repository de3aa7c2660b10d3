/*
 * Carries one callback argument from the caller to a VarStore. The implicit conversions and Wide
 * store the value in one of three fields and note its VarType; AddTo later switches on that type
 * and appends the value with the matching method. The type decides which field is read, so a
 * conversion and its case in AddTo must change together.
 */
namespace ClientNet;

/// <summary>One value in the argument list of a callback, converted from a plain value.</summary>
public readonly struct Arg
{
    readonly object? reference;
    readonly double decimalNumber;
    readonly long number;
    readonly byte type;

    Arg(byte type, long number = 0, object? reference = null, double decimalNumber = 0)
    {
        this.type = type;
        this.number = number;
        this.reference = reference;
        this.decimalNumber = decimalNumber;
    }

    public static implicit operator Arg(int value) => new(VarType.VT_INT, value);

    public static implicit operator Arg(long value) => new(VarType.VT_INT64, value);

    public static implicit operator Arg(bool value) => new(VarType.VT_BOOL, value ? 1 : 0);

    public static implicit operator Arg(float value) => new(VarType.VT_FLOAT, decimalNumber: value);

    public static implicit operator Arg(string value) => new(VarType.VT_STRING, reference: value);

    /// <summary>
    /// Packs both halves into one long, m_nIdent in the upper 32 bits: 1 and 2 become 0x100000002.
    /// AddTo splits them again.
    /// </summary>
    public static implicit operator Arg(UniqueID value) =>
        new(VarType.VT_UNIQUEID, (long)value.m_nIdent << 32 | value.m_nSerial);

    public static implicit operator Arg(GameRecord? value) => new(VarType.VT_OBJECT, reference: value);

    /// <summary>
    /// A plain string converts implicitly to VT_STRING, so wide text has to be requested by this
    /// call.
    /// </summary>
    public static Arg Wide(string value) => new(VarType.VT_WIDESTR, reference: value);

    public void AddTo(VarStore list)
    {
        switch (type)
        {
            case VarType.VT_INT:
                list.AddInt((int)number);
                break;
            case VarType.VT_INT64:
                list.AddInt64(number);
                break;
            case VarType.VT_BOOL:
                list.AddBool(number != 0);
                break;
            case VarType.VT_FLOAT:
                list.AddFloat((float)decimalNumber);
                break;
            case VarType.VT_STRING:
                list.AddString((string?)reference);
                break;
            case VarType.VT_WIDESTR:
                list.AddWideStr((string?)reference);
                break;
            case VarType.VT_UNIQUEID:
                list.AddUniqueID(new((uint)(number >> 32), (uint)number));
                break;
            // VT_OBJECT arrives here, and so would a type without its own case, which would lose
            // its number.
            default:
                list.AddObject(reference);
                break;
        }
    }
}
