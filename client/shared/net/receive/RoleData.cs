namespace ClientNet;

/// <summary>
/// One role of the account, as described in the login reply. A value with an unexpected type reads as empty.
/// </summary>
public sealed class RoleData(VarStore values)
{
    /// <summary>The maximum number of characters in the name of a role.</summary>
    public const int ROLENAME_MAX_LENGTH = LoginFields.MaxRoleNameLength;

    public string Name => HasType(2, VarType.VT_WIDESTR) ? values.GetWideStr(2) : "";

    bool HasType(int index, byte kind) => values.GetVarType(index) == kind;

    // ---------- not in use

    public VarStore paraList => values;

    public int RoleIndex => HasType(0, VarType.VT_INT) ? values.GetInt(0) : 0;

    public int SysFlags => HasType(1, VarType.VT_INT) ? values.GetInt(1) : 0;

    public string Para => HasType(3, VarType.VT_WIDESTR) ? values.GetWideStr(3) : "";

    public int Deleted => HasType(4, VarType.VT_INT) ? values.GetInt(4) : 0;

    public double DeleteTime => HasType(5, VarType.VT_DOUBLE) ? values.GetDouble(5) : 0;

    public string Serverinfo => HasType(6, VarType.VT_STRING) ? values.GetString(6) : "";
}
