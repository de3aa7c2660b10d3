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

/// <summary>
/// Named properties with typed getters. If a property doesn't exist, its getter returns false and keeps the caller's
/// value, which then serves as the default.
/// </summary>
public abstract class PropertyHolder
{
    protected Dictionary<string, GameProperty> mPropSet { get; } = [];

    public virtual void UpdateProperty(string name, IVar value) => mPropSet[name] = new(value);

    /// <summary>
    /// Returns whether the two objects have different values for a property, or only one of them has it.
    /// </summary>
    public bool Differs(PropertyHolder? other, string name)
    {
        var hasOwn = mPropSet.TryGetValue(name, out var ownProperty);
        if (other == null || !other.mPropSet.TryGetValue(name, out var otherProperty))
            return hasOwn;
        return !hasOwn || !ownProperty.PropValue.Same(otherProperty.PropValue);
    }

    public bool QueryPropInt(string name, ref int result) =>
        Query(name, ref result, static property => property.getPropValueInt());

    public bool QueryPropInt64(string name, ref long result) =>
        Query(name, ref result, static property => property.getPropValueInt64());

    public bool QueryPropFloat(string name, ref float result) =>
        Query(name, ref result, static property => property.getPropValueFloat());

    public bool QueryPropDouble(string name, ref double result) =>
        Query(name, ref result, static property => property.getPropValueDouble());

    public bool QueryPropString(string name, ref string result) =>
        Query(name, ref result, static property => property.getPropValueString());

    public bool QueryPropStringW(string name, ref string result) =>
        Query(name, ref result, static property => property.getPropValueWideStr());

    bool Query<T>(string name, ref T result, Func<GameProperty, T> read)
    {
        if (!mPropSet.TryGetValue(name, out var property))
            return false;
        result = read(property);
        return true;
    }

    // ---------- not in use

    public bool FindProp(string name) => mPropSet.ContainsKey(name);

    public int GetPropType(string name) =>
        mPropSet.TryGetValue(name, out var property) ? property.ValueType : VarType.VT_NONE;

    public bool QueryPropBool(string name, ref bool result) =>
        Query(name, ref result, static property => property.getPropValueBool());

    public bool QueryPropUniqueID(string name, ref UniqueID result) =>
        Query(name, ref result, static property => property.getPropValueObject());
}
