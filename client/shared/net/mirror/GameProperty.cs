namespace ClientNet;

/// <summary>
/// A property value as the server sent it. It isn't converted, so reading a 64-bit value as an int returns 0.
/// </summary>
public readonly struct GameProperty(IVar value)
{
    public IVar PropValue { get; } = value;

    /// <summary>The type of the value, a <see cref="VarType"/>.</summary>
    public int ValueType => PropValue.GetVarType();

    public int getPropValueInt() => ValueType == VarType.VT_INT ? PropValue.GetInt() : 0;

    public long getPropValueInt64() => ValueType == VarType.VT_INT64 ? PropValue.GetInt64() : 0;

    public float getPropValueFloat() => ValueType == VarType.VT_FLOAT ? PropValue.GetFloat() : 0;

    public double getPropValueDouble() => ValueType == VarType.VT_DOUBLE ? PropValue.GetDouble() : 0;

    public string getPropValueString() => ValueType == VarType.VT_STRING ? PropValue.GetString() ?? "" : "";

    public string getPropValueWideStr() => ValueType == VarType.VT_WIDESTR ? PropValue.GetWideStr() ?? "" : "";

    // ---------- not in use

    public bool getPropValueBool() => ValueType == VarType.VT_BOOL && PropValue.GetBool();

    public UniqueID getPropValueObject() => ValueType == VarType.VT_UNIQUEID ? PropValue.GetUniqueID() : UniqueID.zero;
}
