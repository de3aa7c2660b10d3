namespace Ordovan.Core.Var;

/// <summary>
/// The types of the values in a <see cref="VarStore"/>. The code that writes messages distinguishes them by these
/// numbers.
/// </summary>
public static class VarType
{
    public const byte VT_NONE = 0;
    public const byte VT_BOOL = 1;
    public const byte VT_INT = 2;
    public const byte VT_INT64 = 3;
    public const byte VT_FLOAT = 4;
    public const byte VT_DOUBLE = 5;

    /// <summary>A text that is encoded as UTF-8 in messages.</summary>
    public const byte VT_STRING = 6;

    /// <summary>A text that is encoded as UTF-16 in messages.</summary>
    public const byte VT_WIDESTR = 7;
    public const byte VT_UNIQUEID = 8;

    /// <summary>An object of any type.</summary>
    public const byte VT_OBJECT = 9;
    public const byte VT_BYTES = 10;
    public const byte VT_BYTE = 11;
    public const byte VT_SHORT = 12;

    /// <summary>An object of the engine. After it has been destroyed, the value reads as empty.</summary>
    public const byte VT_UOBJECT = 13;

    /// <summary>Not in use: an event.</summary>
    public const byte VT_EVENT = 14;
    public const byte VT_VECTOR3 = 15;
    public const byte VT_DELEGATE = 16;
    public const byte VT_UTF8STRING = 17;
}
