namespace Ordovan.Core.Var;

/// <summary>
/// A typed value in a <see cref="VarStore"/>. Its type never changes, so values are converted when they are written or
/// read. If a conversion isn't possible, writing is ignored or clears the value, and reading returns an empty value.
/// </summary>
public abstract class IVar
{
    /// <summary>Returns the type of the value, as a number of <see cref="VarType"/>.</summary>
    public virtual byte GetVarType() => VarType.VT_NONE;

    /// <summary>Resets the value to its initial state.</summary>
    public virtual void Destroy() { }

    /// <summary>Returns whether the other value has the same type and is equal.</summary>
    public virtual bool Same(IVar other) => false;

    public virtual void SetBool(bool value) { }

    public virtual void SetByte(byte value) { }

    public virtual void SetShort(short value) { }

    public virtual void SetInt(int value) { }

    public virtual void SetInt64(long value) { }

    public virtual void SetFloat(float value) { }

    public virtual void SetDouble(double value) { }

    public virtual void SetString(string? value) { }

    public virtual void SetWideStr(string? value) { }

    public virtual void SetUtf8String(string? value) { }

    /// <summary>Stores an array of bytes, if the value has this type.</summary>
    /// <param name="bdump">True stores a copy, false the caller's own array. Start and count are not used.</param>
    public virtual void SetBytes(byte[]? value, bool bdump, int start, int count) { }

    public virtual void SetObject(object? value) { }

    public virtual void SetUObject(EngineObject? value) { }

    public virtual void SetUniqueID(UniqueID value) { }

    public virtual void SetVector3(Vector3 value) { }

    public virtual void SetDelegate(Delegate? value) { }

    public virtual bool GetBool() => false;

    public virtual byte GetByte() => 0;

    public virtual short GetShort() => 0;

    public virtual int GetInt() => 0;

    public virtual long GetInt64() => 0;

    public virtual float GetFloat() => 0;

    public virtual double GetDouble() => 0;

    public virtual string? GetString() => "";

    public virtual string? GetWideStr() => "";

    public virtual string? GetUtf8String() => "";

    public virtual byte[]? GetBytes() => null;

    public virtual object? GetObject() => null;

    public virtual EngineObject? GetUObject() => null;

    public virtual UniqueID GetUniqueID() => UniqueID.zero;

    public virtual Vector3 GetVector3() => Vector3.Zero;

    public virtual Delegate? GetDelegate() => null;
}

/// <summary>Base class of the element classes, which stores the value.</summary>
public abstract class Var<TSelf, TValue> : IVar
    where TSelf : Var<TSelf, TValue>, new()
{
    protected TValue mValue = default!;

    public static TSelf CreateVar() => new();

    public override void Destroy() => mValue = default!;

    public override bool Same(IVar other) =>
        other is Var<TSelf, TValue> { mValue: var value } && EqualityComparer<TValue>.Default.Equals(mValue, value);
}
