/*
 * Looks up properties in the shared mPropSet without changing it; the two getters go through
 * Query, so a missing name leaves the caller's value untouched.
 */
namespace ClientNet;

// Members that nothing calls yet.
public abstract partial class PropertyHolder
{
    public bool FindProp(string name) => mPropSet.ContainsKey(name);

    /// <summary>
    /// A missing name gives VT_NONE, not an exception.
    /// </summary>
    public int GetPropType(string name) =>
        mPropSet.TryGetValue(name, out var property) ? property.ValueType : VarType.VT_NONE;

    public bool QueryPropBool(string name, ref bool result) =>
        Query(name, ref result, static property => property.getPropValueBool());

    public bool QueryPropUniqueID(string name, ref UniqueID result) =>
        Query(name, ref result, static property => property.getPropValueObject());
}
