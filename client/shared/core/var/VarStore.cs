namespace Ordovan.Core.Var;

/// <summary>
/// The argument list of messages, events, timers and panels: typed values that are read by index or one after the
/// other. Numbers are stored in the list itself. They only get an element object when code requests it or reads them as
/// another type.
/// </summary>
public sealed partial class VarStore : IValueReader
{
    const int FirstCapacity = 8;

    /// <summary>A value of the list.</summary>
    struct Slot
    {
        public IVar? Element;
        public long Bits;

        /// <summary>
        /// The type of the number in <see cref="Bits"/>, or VT_NONE if <see cref="Element"/> holds the value.
        /// </summary>
        public byte Kind;
    }

    Slot[] slots = new Slot[FirstCapacity];
    int count;

    /// <summary>
    /// The position from which the getters without an index read next. They increase it even beyond the end.
    /// </summary>
    public int Position { get; set; }

    public static VarStore CreateVarStore() => new();

    public int GetCount() => count;

    public void Clear()
    {
        Array.Clear(slots, 0, count);
        count = 0;
        Position = 0;
    }

    public void Destroy() => Clear();

    // ---------- adding

    public void AddBool(bool value) => Add(VarType.VT_BOOL, value ? 1 : 0);

    public void AddByte(byte value) => Add(VarType.VT_BYTE, value);

    public void AddShort(short value) => Add(VarType.VT_SHORT, value);

    public void AddInt(int value) => Add(VarType.VT_INT, value);

    public void AddInt64(long value) => Add(VarType.VT_INT64, value);

    public void AddFloat(float value) => Add(VarType.VT_FLOAT, BitConverter.SingleToInt32Bits(value));

    public void AddDouble(double value) => Add(VarType.VT_DOUBLE, BitConverter.DoubleToInt64Bits(value));

    public void AddString(string? value) => Add(StringVar.CreateVar(value));

    public void AddWideStr(string? value) => Add(WideStrVar.CreateVar(value));

    public void AddUTF8Str(string? value) => Add(Utf8StringVar.CreateVar(value));

    public void AddUniqueID(UniqueID value) => Add(UniqueIDVar.CreateVar(value));

    public void AddObject(object? value) => Add(ObjectVar.CreateVar(value));

    public void AddUObject(EngineObject? value) => Add(UObjectVar.CreateVar(value));

    public void AddVector3(Vector3 value) => Add(Vector3Var.CreateVar(value));

    public void AddDelegate(Delegate? value) => Add(DelegateVar.CreateVar(value));

    /// <summary>Adds an array of bytes.</summary>
    /// <param name="bDump">True stores a copy, false the caller's own array.</param>
    public void AddBytes(byte[]? value, bool bDump, int start, int count)
    {
        var element = BytesVar.CreateVar();
        element.SetBytes(value, bDump, start, count);
        Add(element);
    }

    /// <summary>Adds a copy of the element's value.</summary>
    public void AddVar(IVar? element)
    {
        switch (element?.GetVarType())
        {
            case VarType.VT_BOOL:
                AddBool(element.GetBool());
                break;
            case VarType.VT_BYTE:
                AddByte(element.GetByte());
                break;
            case VarType.VT_SHORT:
                AddShort(element.GetShort());
                break;
            case VarType.VT_INT:
                AddInt(element.GetInt());
                break;
            case VarType.VT_INT64:
                AddInt64(element.GetInt64());
                break;
            case VarType.VT_FLOAT:
                AddFloat(element.GetFloat());
                break;
            case VarType.VT_DOUBLE:
                AddDouble(element.GetDouble());
                break;
            case VarType.VT_STRING:
                AddString(element.GetString() ?? "");
                break;
            case VarType.VT_WIDESTR:
                AddWideStr(element.GetWideStr() ?? "");
                break;
            case VarType.VT_UTF8STRING:
                AddUTF8Str(element.GetUtf8String() ?? "");
                break;
            case VarType.VT_UNIQUEID:
                AddUniqueID(element.GetUniqueID());
                break;
            case VarType.VT_OBJECT:
                AddObject(element.GetObject() ?? new object());
                break;
            case VarType.VT_UOBJECT:
                AddUObject(element.GetUObject());
                break;
            case VarType.VT_BYTES:
                AddBytes(element.GetBytes(), bDump: true, start: 0, count: 0);
                break;
            case VarType.VT_VECTOR3:
                AddVector3(element.GetVector3());
                break;
            case VarType.VT_DELEGATE when element.GetDelegate() is { } callback:
                AddDelegate(callback);
                break;
        }
    }

    /// <summary>Adds copies of all values of another store.</summary>
    public void Append(VarStore other) => Append(other, start: 0, other.count);

    /// <summary>Adds copies of some values of another store. Values beyond its end are left out.</summary>
    public void Append(VarStore other, int start, int count)
    {
        var end = Math.Min(other.count, start + count);
        for (var i = start; i < end; i++)
        {
            var slot = other.slots[i];
            if (slot.Kind != VarType.VT_NONE)
                Add(slot.Kind, slot.Bits);
            else
                AddVar(slot.Element);
        }
    }

    /// <summary>Replaces all values with those of another store. Copying a store into itself empties it.</summary>
    public void Copy(VarStore other) => Copy(other, start: 0, other.count);

    /// <summary>Replaces all values with some of those of another store.</summary>
    public void Copy(VarStore other, int start, int count)
    {
        Clear();
        Append(other, start, count);
    }

    /// <summary>Returns whether the other store has the same values in the same order.</summary>
    public bool Same(VarStore other)
    {
        for (var i = 0; i < count; i++)
            if (other.GetVar(i) is not { } value || !GetVar(i)!.Same(value))
                return false;
        return count == other.count;
    }

    public VarStore Clone()
    {
        var copy = CreateVarStore();
        copy.Copy(this);
        return copy;
    }

    // ---------- elements

    public byte GetVarType(int index)
    {
        if (!HasIndex(index))
            return VarType.VT_NONE;
        var slot = slots[index];
        return slot.Kind != VarType.VT_NONE ? slot.Kind : slot.Element!.GetVarType();
    }

    /// <summary>
    /// Returns the element at an index, or null if there is none. Changes of the element also change the list.
    /// </summary>
    public IVar? GetVar(int index)
    {
        if (!HasIndex(index))
            return null;
        ref var slot = ref slots[index];
        if (slot.Kind != VarType.VT_NONE)
            slot = new() { Element = ElementOf(slot) };
        return slot.Element;
    }

    // ---------- writing by index (the element keeps its type and converts the value)

    public void SetByte(int index, byte value)
    {
        if (IsNumber(index, VarType.VT_BYTE))
            slots[index].Bits = value;
        else
            GetVar(index)?.SetByte(value);
    }

    public void SetShort(int index, short value)
    {
        if (IsNumber(index, VarType.VT_SHORT))
            slots[index].Bits = value;
        else
            GetVar(index)?.SetShort(value);
    }

    public void SetInt(int index, int value)
    {
        if (IsNumber(index, VarType.VT_INT))
            slots[index].Bits = value;
        else
            GetVar(index)?.SetInt(value);
    }

    public void SetInt64(int index, long value)
    {
        if (IsNumber(index, VarType.VT_INT64))
            slots[index].Bits = value;
        else
            GetVar(index)?.SetInt64(value);
    }

    public void SetFloat(int index, float value)
    {
        if (IsNumber(index, VarType.VT_FLOAT))
            slots[index].Bits = BitConverter.SingleToInt32Bits(value);
        else
            GetVar(index)?.SetFloat(value);
    }

    public void SetDouble(int index, double value)
    {
        if (IsNumber(index, VarType.VT_DOUBLE))
            slots[index].Bits = BitConverter.DoubleToInt64Bits(value);
        else
            GetVar(index)?.SetDouble(value);
    }

    public void SetString(int index, string? value) => GetVar(index)?.SetString(value);

    public void SetWideStr(int index, string? value) => GetVar(index)?.SetWideStr(value);

    public void SetUniqueID(int index, UniqueID value) => GetVar(index)?.SetUniqueID(value);

    // ---------- helpers

    bool HasIndex(int index) => (uint)index < (uint)count;

    bool IsNumber(int index, byte kind) => HasIndex(index) && slots[index].Kind == kind;

    void Add(byte kind, long bits)
    {
        if (count == slots.Length)
            Array.Resize(ref slots, count * 2);
        ref var slot = ref slots[count++];
        slot.Kind = kind;
        slot.Bits = bits;
    }

    void Add(IVar element)
    {
        if (count == slots.Length)
            Array.Resize(ref slots, count * 2);
        slots[count++].Element = element;
    }

    static IVar ElementOf(in Slot slot) =>
        slot.Kind switch
        {
            VarType.VT_BOOL => BoolVar.CreateVar(slot.Bits != 0),
            VarType.VT_BYTE => ByteVar.CreateVar((byte)slot.Bits),
            VarType.VT_SHORT => ShortVar.CreateVar((short)slot.Bits),
            VarType.VT_INT => IntVar.CreateVar((int)slot.Bits),
            VarType.VT_INT64 => Int64Var.CreateVar(slot.Bits),
            VarType.VT_FLOAT => FloatVar.CreateVar(BitConverter.Int32BitsToSingle((int)slot.Bits)),
            _ => DoubleVar.CreateVar(BitConverter.Int64BitsToDouble(slot.Bits)),
        };
}
