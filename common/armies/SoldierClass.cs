namespace Common;

/// <summary>The classes of soldiers. Each has its own camps and reserves.</summary>
public enum SoldierClass
{
    Infantry = 0,
    Cavalry = 1,
    Archers = 2,
}
