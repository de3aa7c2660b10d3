/*
 * Setters by index, structural edits and further sequential getters, all on the slots, count and
 * Position that the rest of VarStore uses. A setter without a number path goes through GetVar,
 * which first turns a plain number into an element, and an index outside the list changes nothing.
 * Remove and Insert leave Position as it is, so the next sequential read may meet a different
 * value.
 */
namespace Ordovan.Core.Var;

// Members that nothing calls yet.
public sealed partial class VarStore
{
    public void SetVar(int index, IVar element)
    {
        if (!HasIndex(index))
            return;
        slots[index].Element?.Destroy();
        slots[index] = new() { Element = element };
    }

    public void SetBool(int index, bool value)
    {
        if (IsNumber(index, VarType.VT_BOOL))
            slots[index].Bits = value ? 1 : 0;
        else
            GetVar(index)?.SetBool(value);
    }

    public EngineObject? GetUObject(int index) => ReadVar(index, VarType.VT_UOBJECT, nameof(GetUObject))?.GetUObject();

    public void SetUTF8Str(int index, string? value) => GetVar(index)?.SetUtf8String(value);

    public void SetBytes(int index, byte[]? value, bool bDump, int start, int count) =>
        GetVar(index)?.SetBytes(value, bDump, start, count);

    public void SetObject(int index, object? value) => GetVar(index)?.SetObject(value);

    public void SetUObject(int index, EngineObject? value) => GetVar(index)?.SetUObject(value);

    public void SetVector3(int index, Vector3 value) => GetVar(index)?.SetVector3(value);

    public void SetDelegate(int index, Delegate? value) => GetVar(index)?.SetDelegate(value);

    /// <summary>Removes the last value and returns it, or null if the list is empty.</summary>
    public IVar? PopVar()
    {
        // Must come before Remove, which clears the slot. In an empty list the index is -1, which
        // HasIndex rejects, so the result is null.
        var last = GetVar(count - 1);
        Remove(count - 1);
        return last;
    }

    public bool Remove(int index)
    {
        if (!HasIndex(index))
            return false;
        count--;
        Array.Copy(slots, index + 1, slots, index, count - index);
        // Add(IVar) sets only Element, so a Kind left here would make a later element read as a
        // number.
        slots[count] = default;
        return true;
    }

    public void Insert(IVar element, int position)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)position, (uint)count, nameof(position));
        // Adding at the end first lets the array grow if needed. With 3 values and position 1,
        // count becomes 4 and 2 slots move up.
        Add(element);
        var slot = slots[count - 1];
        Array.Copy(slots, position, slots, position + 1, count - 1 - position);
        slots[position] = slot;
    }

    public bool GetBool() => GetBool(Position++);

    public double GetDouble() => GetDouble(Position++);

    public string GetUTF8Str() => GetUTF8Str(Position++);

    public byte[] GetBytes() => GetBytes(Position++);

    public object? GetObject() => GetObject(Position++);

    public EngineObject? GetUObject() => GetUObject(Position++);

    public Vector3 GetVector3() => GetVector3(Position++);

    public Delegate? GetDelegate() => GetDelegate(Position++);
}
