using System.Globalization;
using System.Text;

namespace Ordovan.Core.Var;

/// <summary>
/// A text. The different text types only matter in network messages. Every text except an empty one counts as true,
/// even "false" and "0".
/// </summary>
public abstract class TextVar<TSelf> : Var<TSelf, string?>
    where TSelf : TextVar<TSelf>, new()
{
    protected TextVar() => mValue = "";

    public static TSelf CreateVar(string? value) => new() { mValue = value };

    public override void Destroy() => mValue = "";

    public override void SetBool(bool value) => mValue = value ? "true" : "false";

    public override void SetByte(byte value) => SetInt64(value);

    public override void SetShort(short value) => SetInt64(value);

    public override void SetInt(int value) => SetInt64(value);

    public override void SetInt64(long value) => mValue = value.ToString(CultureInfo.InvariantCulture);

    public override void SetFloat(float value) => mValue = value.ToString(CultureInfo.InvariantCulture);

    public override void SetDouble(double value) => mValue = value.ToString(CultureInfo.InvariantCulture);

    public override void SetString(string? value) => mValue = value;

    public override void SetWideStr(string? value) => mValue = value;

    public override void SetBytes(byte[]? value, bool bdump, int start, int count) =>
        mValue = value is { Length: > 0 } ? Encoding.UTF8.GetString(value) : "";

    public override void SetObject(object? value) => mValue = value?.ToString() ?? "";

    public override void SetUObject(EngineObject? value) => mValue = value != null ? value.ToString() : "";

    public override bool GetBool() => !string.IsNullOrEmpty(mValue);

    public override byte GetByte() => Parse<byte>();

    public override short GetShort() => Parse<short>();

    public override int GetInt() => Parse<int>();

    public override long GetInt64() => Parse<long>();

    public override float GetFloat() => Parse<float>();

    public override double GetDouble() => Parse<double>();

    public override string? GetString() => mValue;

    public override string? GetWideStr() => mValue;

    public override byte[]? GetBytes() => string.IsNullOrEmpty(mValue) ? null : Encoding.UTF8.GetBytes(mValue);

    T Parse<T>()
        where T : struct, INumber<T>
    {
        var style =
            typeof(T) == typeof(float) || typeof(T) == typeof(double) ? NumberStyles.Float : NumberStyles.Integer;
        return T.TryParse(mValue, style, CultureInfo.InvariantCulture, out var number) ? number : T.Zero;
    }
}

/// <summary>A text in a VarStore, encoded as UTF-8 in messages.</summary>
public sealed class StringVar : TextVar<StringVar>
{
    public override byte GetVarType() => VarType.VT_STRING;
}

/// <summary>A text in a VarStore, encoded as UTF-16 in messages.</summary>
public sealed class WideStrVar : TextVar<WideStrVar>
{
    public override byte GetVarType() => VarType.VT_WIDESTR;
}

/// <summary>A text in a VarStore. In messages it is the same as a <see cref="StringVar"/>.</summary>
public sealed class Utf8StringVar : TextVar<Utf8StringVar>
{
    public override byte GetVarType() => VarType.VT_UTF8STRING;

    public override void SetUtf8String(string? value) => mValue = value;

    public override string? GetUtf8String() => mValue;
}
