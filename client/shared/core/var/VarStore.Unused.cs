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

    public void SetUTF8Str(int index, string? value) => GetVar(index)?.SetUtf8String(value);

    public void SetBytes(int index, byte[]? value, bool bDump, int start, int count) =>
        GetVar(index)?.SetBytes(value, bDump, start, count);

    public void SetObject(int index, object? value) => GetVar(index)?.SetObject(value);

    public void SetUObject(int index, EngineObject? value) => GetVar(index)?.SetUObject(value);

    public void SetVector3(int index, Vector3 value) => GetVar(index)?.SetVector3(value);

    public void SetDelegate(int index, Delegate? value) => GetVar(index)?.SetDelegate(value);
}
