namespace ClientNet;

/// <summary>
/// Named properties with typed getters. If a property doesn't exist, its getter returns false and keeps the caller's
/// value, which then serves as the default.
/// </summary>
public abstract partial class PropertyHolder
{
    protected Dictionary<string, GameProperty> mPropSet { get; } = [];

    public virtual void UpdateProperty(string name, IVar value) => mPropSet[name] = new(value);

    /// <summary>
    /// Returns whether the two objects have different values for a property, or only one of them has it.
    /// </summary>
    public bool Differs(PropertyHolder? other, string name)
    {
        var hasProperty = mPropSet.TryGetValue(name, out var ownProperty);
        if (other == null || !other.mPropSet.TryGetValue(name, out var otherProperty))
            return hasProperty;
        return !hasProperty || !ownProperty.PropValue.Same(otherProperty.PropValue);
    }

    /// <summary>Reads a property. If it doesn't exist, this returns false and keeps the caller's value.</summary>
    public bool QueryPropInt(string name, ref int result) =>
        Query(name, ref result, static property => property.getPropValueInt());

    /// <summary>Reads a property. If it doesn't exist, this returns false and keeps the caller's value.</summary>
    public bool QueryPropInt64(string name, ref long result) =>
        Query(name, ref result, static property => property.getPropValueInt64());

    /// <summary>Reads a property. If it doesn't exist, this returns false and keeps the caller's value.</summary>
    public bool QueryPropFloat(string name, ref float result) =>
        Query(name, ref result, static property => property.getPropValueFloat());

    /// <summary>Reads a property. If it doesn't exist, this returns false and keeps the caller's value.</summary>
    public bool QueryPropDouble(string name, ref double result) =>
        Query(name, ref result, static property => property.getPropValueDouble());

    /// <summary>Reads a property. If it doesn't exist, this returns false and keeps the caller's value.</summary>
    public bool QueryPropString(string name, ref string result) =>
        Query(name, ref result, static property => property.getPropValueString());

    /// <summary>
    /// Reads a property that the server stores as UTF-16, such as a name. If it doesn't exist, this returns false and
    /// keeps the caller's value.
    /// </summary>
    public bool QueryPropStringW(string name, ref string result) =>
        Query(name, ref result, static property => property.getPropValueWideStr());

    bool Query<T>(string name, ref T result, Func<GameProperty, T> read)
    {
        if (!mPropSet.TryGetValue(name, out var property))
            return false;
        result = read(property);
        return true;
    }
}
