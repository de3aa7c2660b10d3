using Common;
using Server.World;

namespace Server.Features;

/// <summary>What the tables say of a hero's soldiers, and those that he can lead. The last two digits of a level type are the level, those before name the line.</summary>
public static class Soldiers
{
    const string Known = "soldier_type_rec";
    const int Levels = 100;

    public static PlainRow LevelOf(int levelType) => Find(levelType) ?? throw new InvalidOperationException($"no soldiers of the type {levelType}");

    public static PlainRow? Find(int levelType) => GameTables.Get("SoldierSubTypeLv").Find("SoldierLvType", levelType);

    /// <summary>0 on foot, 1 riders, 2 archers.</summary>
    public static int ClassOf(int levelType) =>
        GameTables.Get("SoldierSubType").Find("SoldierSubType", levelType / Levels)?.Int("SoldierType") ?? 0;

    /// <summary>The hero's card names those that he can lead from the first day.</summary>
    public static void Begin(Thing hero)
    {
        if (hero.Table(Known).Rows.Count > 0) return;
        Teach(hero, hero.Int("SoldierLvType"));
        var others = GameTables.Get("Hero").Find("ID", hero.Text("Config"))?.List("ChangeType") ?? [];
        foreach (var other in others.Select(int.Parse))
            if (other / Levels != hero.Int("SoldierLvType") / Levels) Teach(hero, other);
    }

    public static bool Knows(Thing hero, int levelType) => hero.Table(Known).RowBy("level type", levelType) is not null;

    /// <param name="instead">Soldiers that these take the place of, also in the field.</param>
    public static void Teach(Thing hero, int levelType, int instead = 0)
    {
        var row = hero.Table(Known).RowBy("level type", instead) ?? hero.Table(Known).Add();
        (row["type"], row["real type"], row["level type"], row["level"]) = (ClassOf(levelType), levelType / Levels, levelType, levelType % Levels);
        if (hero.Int("SoldierLvType") == instead) Lead(hero, levelType);
    }

    public static void Lead(Thing hero, int levelType) =>
        (hero["SoldierLvType"], hero["SoldierType"], hero["SiegeRatio"]) = (levelType, ClassOf(levelType), LevelOf(levelType).Float("SiegeRatio"));
}
