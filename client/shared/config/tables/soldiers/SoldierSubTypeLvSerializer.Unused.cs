namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class SoldierSubTypeLvSerializer
{
    /// <summary>
    /// Gets the next level of a soldier. At the highest level it returns false and doesn't change the row.
    /// </summary>
    public bool GetNextLvSoldier(int type, ref SoldierLvTypeInfo? nextSoldierLvInfo)
    {
        if (GetSoldierInfoByType(type + 1) is not { } next)
            return false;
        nextSoldierLvInfo = next;
        return true;
    }

    /// <summary>Returns whether soldiers of this type can reach another level.</summary>
    public bool ConatinerNextLvSoldier(int type) => GetSoldierInfoByType(type + 1) != null;
}
