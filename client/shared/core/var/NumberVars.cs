/*
 * Implements the elements for truth values and numbers, which convert a written value to their own
 * type at once and convert it again when it is read. BoolVar has its own rules, while NumberVar
 * contains those of all numeric classes, which add only their type number. Setters that neither
 * overrides, such as SetVector3 and SetUtf8String, do nothing, so the old value remains.
 */
using System.Globalization;

namespace Ordovan.Core.Var;

/// <summary>
/// A true or false value in a VarStore. Of whole numbers, only 1 becomes true, but of decimal numbers all above 0.01.
/// </summary>
public sealed class BoolVar : Var<BoolVar, bool>
{
    const float MinTrueNumber = 0.01f;

    public static BoolVar CreateVar(bool value) => new() { mValue = value };

    public override byte GetVarType() => VarType.VT_BOOL;

    public override void SetBool(bool value) => mValue = value;

    public override void SetByte(byte value) => mValue = value == 1;

    public override void SetShort(short value) => mValue = value == 1;

    public override void SetInt(int value) => mValue = value == 1;

    public override void SetInt64(long value) => mValue = value == 1;

    public override void SetFloat(float value) => mValue = value > MinTrueNumber;

    /// <summary>
    /// The constant is widened from float to about 0.00999999978, so a double of 0.01 is just above
    /// it and becomes true, while a float of 0.01 in SetFloat becomes false.
    /// </summary>
    public override void SetDouble(double value) => mValue = value > MinTrueNumber;

    /// <summary>
    /// Accepts "true" in upper or lower case. Other texts, including "1" and null, become false.
    /// </summary>
    public override void SetString(string? value) => mValue = bool.TryParse(value, out var v) && v;

    public override void SetWideStr(string? value) => SetString(value);

    /// <summary>
    /// Only the length counts, so an array with a single 0 becomes true.
    /// </summary>
    public override void SetBytes(byte[]? value, bool bdump, int start, int count) => mValue = value is { Length: > 0 };

    /// <summary>
    /// Only the presence of an object counts, so even a boxed false becomes true.
    /// </summary>
    public override void SetObject(object? value) => mValue = value is not null;

    /// <summary>
    /// Compares with != instead of "is not null", because a destroyed engine object is still
    /// referenced but equals null.
    /// </summary>
    public override void SetUObject(EngineObject? value) => mValue = value != null;

    public override bool GetBool() => mValue;

    /// <summary>
    /// The other numeric getters call this one, so they also return 1 or 0.
    /// </summary>
    public override byte GetByte() => mValue ? (byte)1 : (byte)0;

    public override short GetShort() => GetByte();

    public override int GetInt() => GetByte();

    public override long GetInt64() => GetByte();

    public override float GetFloat() => GetByte();

    public override double GetDouble() => GetByte();

    public override string GetString() => mValue ? "true" : "false";

    public override string GetWideStr() => GetString();
}

/// <summary>
/// A number. Converting between whole numbers keeps the lowest bits. Fractions are cut off first. Texts that aren't
/// numbers become 0.
/// </summary>
public abstract class NumberVar<TSelf, T> : Var<TSelf, T>
    where TSelf : NumberVar<TSelf, T>, new()
    where T : struct, INumber<T>
{
    /// <summary>
    /// Decimal numbers up to this limit, and negative ones, read as false. It is lower than the
    /// limit of BoolVar: 0.005 reads as true here, but becomes false when written to a BoolVar.
    /// </summary>
    const float MinTrueNumber = 0.00001f;
    /// <summary>
    /// Static fields of a generic class exist once for each number type, so this is determined once
    /// per type.
    /// </summary>
    static readonly bool isWholeNumber = typeof(T) != typeof(float) && typeof(T) != typeof(double);
    /// <summary>
    /// Whole numbers don't accept a decimal point or an exponent, so "1.5" becomes 0 in an IntVar
    /// but 1.5 in a FloatVar.
    /// </summary>
    static readonly NumberStyles style = isWholeNumber ? NumberStyles.Integer : NumberStyles.Float;

    public static TSelf CreateVar(T value) => new() { mValue = value };

    public override void SetBool(bool value) => mValue = value ? T.One : T.Zero;

    public override void SetByte(byte value) => mValue = T.CreateTruncating(value);

    public override void SetShort(short value) => mValue = T.CreateTruncating(value);

    /// <summary>
    /// Numbers that don't fit wrap around: in a ByteVar, 300 becomes 44 and -1 becomes 255.
    /// </summary>
    public override void SetInt(int value) => mValue = T.CreateTruncating(value);

    public override void SetInt64(long value) => mValue = T.CreateTruncating(value);

    /// <summary>
    /// The step through long cuts off the fraction and lets large numbers wrap as in SetInt64:
    /// 300.7 becomes 300 and then 44 in a ByteVar. A direct conversion would stop at 255.
    /// </summary>
    public override void SetFloat(float value) =>
        mValue = isWholeNumber ? T.CreateTruncating((long)value) : T.CreateTruncating(value);

    public override void SetDouble(double value) =>
        mValue = isWholeNumber ? T.CreateTruncating((long)value) : T.CreateTruncating(value);

    /// <summary>
    /// Unlike in SetInt, a number that is too large for the type doesn't wrap: "300" becomes 0 in a
    /// ByteVar.
    /// </summary>
    public override void SetString(string? value) =>
        mValue = T.TryParse(value, style, CultureInfo.InvariantCulture, out var v) ? v : T.Zero;

    public override void SetWideStr(string? value) => SetString(value);

    public override void SetBytes(byte[]? value, bool bdump, int start, int count) => SetBool(value is { Length: > 0 });

    public override void SetObject(object? value) => SetBool(value is not null);

    public override void SetUObject(EngineObject? value) => SetBool(value != null);

    /// <summary>Returns whether a whole number is 1, or whether a decimal number is greater than 0.</summary>
    public override bool GetBool() => isWholeNumber ? mValue == T.One : double.CreateTruncating(mValue) > MinTrueNumber;

    /// <summary>
    /// Goes through GetInt64, so a DoubleVar with 300.7 first gives 300, of which the lowest 8 bits
    /// are 44.
    /// </summary>
    public override byte GetByte() => unchecked((byte)GetInt64());

    public override short GetShort() => unchecked((short)GetInt64());

    public override int GetInt() => unchecked((int)GetInt64());

    public override long GetInt64() => long.CreateTruncating(mValue);

    public override float GetFloat() => float.CreateTruncating(mValue);

    public override double GetDouble() => double.CreateTruncating(mValue);

    /// <summary>
    /// The invariant culture writes a decimal point on every computer, which SetString can read
    /// again.
    /// </summary>
    public override string GetString() => mValue.ToString(null, CultureInfo.InvariantCulture);

    public override string GetWideStr() => GetString();
}

/// <summary>An 8-bit integer in a VarStore.</summary>
public sealed class ByteVar : NumberVar<ByteVar, byte>
{
    public override byte GetVarType() => VarType.VT_BYTE;
}

/// <summary>A 16-bit integer in a VarStore.</summary>
public sealed class ShortVar : NumberVar<ShortVar, short>
{
    public override byte GetVarType() => VarType.VT_SHORT;
}

/// <summary>A 32-bit integer in a VarStore.</summary>
public sealed class IntVar : NumberVar<IntVar, int>
{
    public override byte GetVarType() => VarType.VT_INT;
}

/// <summary>A 64-bit integer in a VarStore.</summary>
public sealed class Int64Var : NumberVar<Int64Var, long>
{
    public override byte GetVarType() => VarType.VT_INT64;
}

/// <summary>A 32-bit floating-point number in a VarStore.</summary>
public sealed class FloatVar : NumberVar<FloatVar, float>
{
    /// <summary>
    /// Large whole numbers lose precision: 16777217 written with SetInt reads back as 16777216.
    /// </summary>
    public override byte GetVarType() => VarType.VT_FLOAT;
}

/// <summary>A 64-bit floating-point number in a VarStore.</summary>
public sealed class DoubleVar : NumberVar<DoubleVar, double>
{
    public override byte GetVarType() => VarType.VT_DOUBLE;
}
