using System.Diagnostics.CodeAnalysis;

namespace ClientNet;

/// <summary>One value in the argument list of a callback, converted from a plain value.</summary>
public readonly struct Arg
{
    readonly object? reference;
    readonly double real;
    readonly long number;
    readonly byte kind;

    Arg(byte kind, long number = 0, object? reference = null, double real = 0)
    {
        this.kind = kind;
        this.number = number;
        this.reference = reference;
        this.real = real;
    }

    public static implicit operator Arg(int value) => new(VarType.VT_INT, value);

    public static implicit operator Arg(long value) => new(VarType.VT_INT64, value);

    public static implicit operator Arg(bool value) => new(VarType.VT_BOOL, value ? 1 : 0);

    public static implicit operator Arg(float value) => new(VarType.VT_FLOAT, real: value);

    public static implicit operator Arg(string value) => new(VarType.VT_STRING, reference: value);

    public static implicit operator Arg(UniqueID value) =>
        new(VarType.VT_UNIQUEID, (long)value.m_nIdent << 32 | value.m_nSerial);

    public static implicit operator Arg(GameRecord? value) => new(VarType.VT_OBJECT, reference: value);

    public static Arg Wide(string value) => new(VarType.VT_WIDESTR, reference: value);

    public void AddTo(VarStore list)
    {
        switch (kind)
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
                list.AddFloat((float)real);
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
            default:
                list.AddObject(reference);
                break;
        }
    }
}

/// <summary>The callbacks for the codes of messages. Each code has only one: a new one replaces the old one.</summary>
public sealed class NetCallbacks(string owner)
{
    readonly Dictionary<int, OnNetSystemEvent> m_CallBacks = [];

    public void Regist(int code, OnNetSystemEvent callback) => m_CallBacks[code] = callback;

    public void Remove(int code) => m_CallBacks.Remove(code);

    public bool Raise(int code, params ReadOnlySpan<Arg> values)
    {
        if (!m_CallBacks.TryGetValue(code, out var callback))
            return false;
        var args = VarStore.CreateVarStore();
        foreach (var value in values)
            value.AddTo(args);
        return Run(callback, code, args);
    }

    public bool Raise(int code, VarStore args) =>
        m_CallBacks.TryGetValue(code, out var callback) && Run(callback, code, args);

    [SuppressMessage("Design", "CA1031", Justification = "A broken listener must not stop the connection.")]
    bool Run(OnNetSystemEvent callback, int code, VarStore args)
    {
        try
        {
            callback(args);
            return true;
        }
        catch (Exception e)
        {
            LogHelper.LogError(owner, " callback ", code, ": ", e);
            return false;
        }
    }
}
