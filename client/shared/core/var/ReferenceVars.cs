/*
 * Implements the elements for ids, vectors, callbacks, objects, bytes and engine objects. They
 * differ in what happens when a value of another type is written. Subclasses of ClearedVar lose
 * their value, UniqueIDVar and DelegateVar mostly ignore the call and keep it, and ObjectVar
 * stores most types unchanged. BytesVar converts texts, clears itself for numbers and ignores
 * vectors, ids and callbacks. Getters that a class doesn't override return the empty values of
 * IVar.
 */
using System.Text;

namespace Ordovan.Core.Var;

/// <summary>The id of a server object in a VarStore.</summary>
public sealed class UniqueIDVar : Var<UniqueIDVar, UniqueID>
{
    public static UniqueIDVar CreateVar(UniqueID value) => new() { mValue = value };

    public override byte GetVarType() => VarType.VT_UNIQUEID;

    public override void SetUniqueID(UniqueID value) => mValue = value;

    /// <summary>
    /// Null is parsed like an empty text. Apart from SetUniqueID, this is the only setter that
    /// changes the id.
    /// </summary>
    public override void SetString(string? value) => mValue = UniqueID.FromString(value ?? "");

    public override UniqueID GetUniqueID() => mValue;

    public override string GetString() => mValue.ToString();

    public override string GetWideStr() => mValue.ToString();

    public override object GetObject() => mValue;
}

/// <summary>Base class of the elements that are cleared when a value of another type is written.</summary>
public abstract class ClearedVar<TSelf, TValue> : Var<TSelf, TValue>
    where TSelf : ClearedVar<TSelf, TValue>, new()
{
    /// <summary>
    /// Destroy sets the default value, which is a zero vector for Vector3Var and null for
    /// UObjectVar, so no outdated value remains after a write of the wrong type. A subclass must
    /// override the setter of its own type, or that one would clear the value too.
    /// </summary>
    public override void SetBool(bool value) => Destroy();

    public override void SetByte(byte value) => Destroy();

    public override void SetShort(short value) => Destroy();

    public override void SetInt(int value) => Destroy();

    public override void SetInt64(long value) => Destroy();

    public override void SetFloat(float value) => Destroy();

    public override void SetDouble(double value) => Destroy();

    public override void SetString(string? value) => Destroy();

    public override void SetWideStr(string? value) => Destroy();

    public override void SetUtf8String(string? value) => Destroy();

    public override void SetBytes(byte[]? value, bool bdump, int start, int count) => Destroy();

    public override void SetObject(object? value) => Destroy();

    public override void SetUObject(EngineObject? value) => Destroy();

    public override void SetUniqueID(UniqueID value) => Destroy();

    public override void SetVector3(Vector3 value) => Destroy();

    public override void SetDelegate(Delegate? value) => Destroy();
}

/// <summary>A vector in a VarStore.</summary>
public sealed class Vector3Var : ClearedVar<Vector3Var, Vector3>
{
    public static Vector3Var CreateVar(Vector3 value) => new() { mValue = value };

    public override byte GetVarType() => VarType.VT_VECTOR3;

    /// <summary>
    /// Replaces the clearing version, so this is the only setter that can store a vector other than
    /// zero.
    /// </summary>
    public override void SetVector3(Vector3 value) => mValue = value;

    public override Vector3 GetVector3() => mValue;

    public override string GetString() => mValue.ToString();
}

/// <summary>A callback in a VarStore.</summary>
public sealed class DelegateVar : Var<DelegateVar, Delegate?>
{
    public static DelegateVar CreateVar(Delegate? value) => new() { mValue = value };

    public override byte GetVarType() => VarType.VT_DELEGATE;

    /// <summary>
    /// The other setters are the empty ones of IVar, so SetInt, for example, leaves the callback in
    /// place. To remove it, pass null or call Destroy.
    /// </summary>
    public override void SetDelegate(Delegate? value) => mValue = value;

    public override Delegate? GetDelegate() => mValue;

    /// <summary>
    /// Gives the name of the delegate's type, not that of the method it calls.
    /// </summary>
    public override string GetString() => mValue?.ToString() ?? "";
}

/// <summary>An object of any type. A number can only be read with exactly the type with which it was written.</summary>
public sealed class ObjectVar : Var<ObjectVar, object?>
{
    public static ObjectVar CreateVar(object? value) => new() { mValue = value };

    public override byte GetVarType() => VarType.VT_OBJECT;

    public override void SetBool(bool value) => mValue = value;

    public override void SetByte(byte value) => mValue = value;

    public override void SetShort(short value) => mValue = value;

    /// <summary>
    /// The number is boxed as an int: after SetInt(5), GetInt returns 5, but GetInt64 and GetByte
    /// return 0. Same also depends on the type, so an int 5 and a long 5 are not equal.
    /// </summary>
    public override void SetInt(int value) => mValue = value;

    public override void SetInt64(long value) => mValue = value;

    public override void SetFloat(float value) => mValue = value;

    public override void SetDouble(double value) => mValue = value;

    public override void SetString(string? value) => mValue = value;

    public override void SetWideStr(string? value) => mValue = value;

    /// <summary>
    /// Keeps the caller's own array whatever bdump says, so later changes to that array are visible
    /// here.
    /// </summary>
    public override void SetBytes(byte[]? value, bool bdump, int start, int count) => mValue = value;

    public override void SetObject(object? value) => mValue = value;

    public override void SetUObject(EngineObject? value) => mValue = value;

    /// <summary>
    /// Only a stored true counts. Other objects, even the number 1, read as false.
    /// </summary>
    public override bool GetBool() => mValue is true;

    public override byte GetByte() => mValue is byte v ? v : (byte)0;

    public override short GetShort() => mValue is short v ? v : (short)0;

    public override int GetInt() => mValue is int v ? v : 0;

    public override long GetInt64() => mValue is long v ? v : 0;

    public override float GetFloat() => mValue is float v ? v : 0;

    public override double GetDouble() => mValue is double v ? v : 0;

    /// <summary>
    /// Turns any stored value into text, while GetWideStr returns only a stored string: for the
    /// number 5, the results are "5" and "".
    /// </summary>
    public override string GetString() => mValue?.ToString() ?? "";

    public override string GetWideStr() => mValue as string ?? "";

    /// <summary>
    /// Returns an empty array instead of null if something else is stored, unlike BytesVar, which
    /// returns null when it is empty.
    /// </summary>
    public override byte[] GetBytes() => mValue as byte[] ?? [];

    public override object? GetObject() => mValue;

    /// <summary>
    /// Checks only the type, so a destroyed object is still returned. Callers notice this by
    /// comparing with == null.
    /// </summary>
    public override EngineObject? GetUObject() => mValue as EngineObject;
}

/// <summary>A block of bytes in a VarStore.</summary>
public sealed class BytesVar : Var<BytesVar, byte[]?>
{
    public override byte GetVarType() => VarType.VT_BYTES;

    public override void SetBool(bool value) => Destroy();

    public override void SetByte(byte value) => Destroy();

    public override void SetShort(short value) => Destroy();

    public override void SetInt(int value) => Destroy();

    public override void SetInt64(long value) => Destroy();

    public override void SetFloat(float value) => Destroy();

    public override void SetDouble(double value) => Destroy();

    /// <summary>
    /// An empty text is stored as null and not as an empty array, so that GetBool returns false for
    /// it. "A" is stored as the single byte 65.
    /// </summary>
    public override void SetString(string? value) =>
        mValue = string.IsNullOrEmpty(value) ? null : Encoding.UTF8.GetBytes(value);

    public override void SetWideStr(string? value) => SetString(value);

    /// <summary>
    /// Without a copy, the caller and this element share one array, and each sees the changes of
    /// the other. Same compares array references, so a copy isn't equal to its source even though
    /// the bytes are.
    /// </summary>
    public override void SetBytes(byte[]? value, bool bdump, int start, int count) =>
        mValue = bdump ? (byte[]?)value?.Clone() : value;

    /// <summary>
    /// Any object other than a byte array clears the value. An array is shared, not copied.
    /// </summary>
    public override void SetObject(object? value) => mValue = value as byte[];

    public override void SetUObject(EngineObject? value) => Destroy();

    /// <summary>
    /// An empty array passed to SetBytes counts as present and gives true, whereas BoolVar turns it
    /// into false.
    /// </summary>
    public override bool GetBool() => mValue is not null;

    /// <summary>
    /// Invalid UTF-8 sequences become replacement characters, so arbitrary bytes can't be restored
    /// from this text. Use GetBytes for them.
    /// </summary>
    public override string GetString() => mValue is null ? "" : Encoding.UTF8.GetString(mValue);

    public override string GetWideStr() => GetString();

    /// <summary>
    /// Returns the stored array itself, so a caller that writes to it changes the value in the
    /// store.
    /// </summary>
    public override byte[]? GetBytes() => mValue;

    public override object? GetObject() => mValue;

    // ---------- not in use

    public static BytesVar CreateVar(byte[]? value) => new() { mValue = value };
}

/// <summary>An engine object. After it has been destroyed, the value reads as empty.</summary>
public sealed class UObjectVar : ClearedVar<UObjectVar, EngineObject?>
{
    /// <summary>
    /// The comparison with != also recognizes a destroyed object. It is made at each read, so the
    /// result can change from true to false without a write.
    /// </summary>
    bool Exists => mValue != null;

    public static UObjectVar CreateVar(EngineObject? value) => new() { mValue = value };

    public override byte GetVarType() => VarType.VT_UOBJECT;

    public override void SetUObject(EngineObject? value) => mValue = value;

    public override bool GetBool() => Exists;

    /// <summary>
    /// The other numeric getters are based on this one and tell only whether the object exists, as
    /// 1 or 0.
    /// </summary>
    public override byte GetByte() => Exists ? (byte)1 : (byte)0;

    public override short GetShort() => GetByte();

    public override int GetInt() => GetByte();

    public override long GetInt64() => GetByte();

    public override float GetFloat() => GetByte();

    public override double GetDouble() => GetByte();

    /// <summary>
    /// The check comes first because Name can't be read from a null reference.
    /// </summary>
    public override string GetString() => Exists ? mValue!.Name : "";

    public override string GetWideStr() => GetString();

    public override EngineObject? GetUObject() => mValue;
}
