using Common;

namespace Server.Features;

/// <summary>What the tables say of a hero's soldiers, by their level type.</summary>
public static class Soldiers
{
    public static PlainRow LevelOf(int levelType) => GameTables.Get("SoldierSubTypeLv").Find("SoldierLvType", levelType)
        ?? throw new InvalidOperationException($"no soldiers of the type {levelType}");

    /// <summary>0 on foot, 1 riders, 2 archers.</summary>
    public static int ClassOf(int levelType)
    {
        if (GameTables.Get("SoldierSubTypeLv").Find("SoldierLvType", levelType) is not { } row) return 0;
        return GameTables.Get("SoldierSubType").Find("SoldierSubType", row.Int("SubType"))?.Int("SoldierType") ?? 0;
    }
}
