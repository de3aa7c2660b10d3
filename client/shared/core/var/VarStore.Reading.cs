namespace Ordovan.Core.Var;

// The getters. They convert a value of another type, but in internal builds they log an error instead. A missing value
// gives 0, false, an empty text or null.
public sealed partial class VarStore
{
    // ---------- reading by index

    public bool GetBool(int index) =>
        IsNumber(index, VarType.VT_BOOL)
            ? slots[index].Bits != 0
            : ReadVar(index, VarType.VT_BOOL, nameof(GetBool))?.GetBool() ?? false;

    public byte GetByte(int index) =>
        IsNumber(index, VarType.VT_BYTE)
            ? (byte)slots[index].Bits
            : ReadVar(index, VarType.VT_BYTE, nameof(GetByte))?.GetByte() ?? 0;

    public short GetShort(int index) =>
        IsNumber(index, VarType.VT_SHORT)
            ? (short)slots[index].Bits
            : ReadVar(index, VarType.VT_SHORT, nameof(GetShort))?.GetShort() ?? 0;

    public int GetInt(int index) =>
        IsNumber(index, VarType.VT_INT)
            ? (int)slots[index].Bits
            : ReadVar(index, VarType.VT_INT, nameof(GetInt))?.GetInt() ?? 0;

    public long GetInt64(int index) =>
        IsNumber(index, VarType.VT_INT64)
            ? slots[index].Bits
            : ReadVar(index, VarType.VT_INT64, nameof(GetInt64))?.GetInt64() ?? 0;

    public float GetFloat(int index) =>
        IsNumber(index, VarType.VT_FLOAT)
            ? BitConverter.Int32BitsToSingle((int)slots[index].Bits)
            : ReadVar(index, VarType.VT_FLOAT, nameof(GetFloat))?.GetFloat() ?? 0;

    public double GetDouble(int index) =>
        IsNumber(index, VarType.VT_DOUBLE)
            ? BitConverter.Int64BitsToDouble(slots[index].Bits)
            : ReadVar(index, VarType.VT_DOUBLE, nameof(GetDouble))?.GetDouble() ?? 0;

    public string GetString(int index) => ReadVar(index, VarType.VT_STRING, nameof(GetString))?.GetString() ?? "";

    public string GetWideStr(int index) => ReadVar(index, VarType.VT_WIDESTR, nameof(GetWideStr))?.GetWideStr() ?? "";

    public string GetUTF8Str(int index) =>
        ReadVar(index, VarType.VT_UTF8STRING, nameof(GetUTF8Str))?.GetUtf8String() ?? "";

    public byte[] GetBytes(int index) => ReadVar(index, VarType.VT_BYTES, nameof(GetBytes))?.GetBytes() ?? [];

    public object? GetObject(int index) => ReadVar(index, VarType.VT_OBJECT, nameof(GetObject))?.GetObject();

    public UniqueID GetUniqueID(int index) =>
        ReadVar(index, VarType.VT_UNIQUEID, nameof(GetUniqueID))?.GetUniqueID() ?? UniqueID.zero;

    public Vector3 GetVector3(int index) =>
        ReadVar(index, VarType.VT_VECTOR3, nameof(GetVector3))?.GetVector3() ?? Vector3.Zero;

    public Delegate? GetDelegate(int index) => ReadVar(index, VarType.VT_DELEGATE, nameof(GetDelegate))?.GetDelegate();

    // ---------- sequential reading (each method reads the next value, and moves Position on)

    public byte GetByte() => GetByte(Position++);

    public short GetShort() => GetShort(Position++);

    public int GetInt() => GetInt(Position++);

    public long GetInt64() => GetInt64(Position++);

    public float GetFloat() => GetFloat(Position++);

    public string GetString() => GetString(Position++);

    public string GetWideStr() => GetWideStr(Position++);

    public UniqueID GetUniqueID() => GetUniqueID(Position++);

    /// <summary>
    /// Reads the values that a record describes, or a single value, from <see cref="Position"/> on. Missing values are
    /// 0 or empty.
    /// </summary>
    public T Read<T>() => MessageFormat.Read<T>(this);

    int IValueReader.Left => Math.Max(0, count - Position);

    int IValueReader.Int() => GetInt();

    long IValueReader.Long() => GetInt64();

    float IValueReader.Float() => GetFloat();

    // A text that is the only value of a message can be of either kind, because no record says which.
    string IValueReader.Text() => Get<string>(Position++);

    string IValueReader.Wide() => GetWideStr();

    /// <summary>
    /// Returns a value as a number, bool, enum, text or object. It is 0, empty or null if the list has no such value.
    /// </summary>
    public T Get<T>(int index = 0) => GetValue(typeof(T), index) is T value ? value : default!;

    object? GetValue(Type type, int index)
    {
        if (type == typeof(int))
            return GetInt(index);
        if (type == typeof(long))
            return GetInt64(index);
        if (type == typeof(bool))
            return GetBool(index);
        if (type == typeof(float))
            return GetFloat(index);
        if (type == typeof(double))
            return GetDouble(index);
        if (type == typeof(Vector3))
            return GetVector3(index);
        if (type == typeof(string))
            return GetVarType(index) == VarType.VT_WIDESTR ? GetWideStr(index) : GetString(index);
        return type.IsEnum ? Enum.ToObject(type, GetInt(index)) : GetObject(index);
    }

    /// <summary>
    /// Returns the element to convert from, or null if there is none. Internal builds also return null if its type
    /// isn't the requested one, and log an error, so that such calls are found.
    /// </summary>
    IVar? ReadVar(int index, byte kind, string getter)
    {
        if (GetVar(index) is not { } element)
            return null;
        if (!LaunchInfo.bInnerPack && !LaunchInfo.bEditor || element.GetVarType() == kind)
            return element;
        LogHelper.LogError(
            "VarStore ",
            getter,
            " failed. type = ",
            element.GetVarType(),
            " index = ",
            index,
            " value = ",
            element.GetString()
        );
        return null;
    }
}
