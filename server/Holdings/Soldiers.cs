using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// What the tables say of a hero's soldiers, and those that he can lead. The last two digits of a level type are the level, those before name
/// the line.
/// </summary>
public static class Soldiers
{
    const string Known = "soldier_type_rec";

    public static PlainRow LevelOf(int levelType) => Find(levelType) ?? throw new InvalidOperationException($"no soldiers of the type {levelType}");

    public static PlainRow? Find(int levelType) => GameTables.Get("SoldierSubTypeLv").Find("SoldierLvType", levelType);

    /// <summary>0 on foot, 1 riders, 2 archers.</summary>
    public static int ClassOf(int levelType) =>
        GameTables.Get("SoldierSubType").Find("SoldierSubType", levelType / SoldierRules.Levels)?.Int("SoldierType") ?? 0;

    /// <summary>The level type of those whom a hero of an army that the game puts up leads: others than his card says, or the same.</summary>
    public static int OfGuard(PlainRow hero) =>
        (GameTables.Get("CustomPropHero").Find("CustomPropIndex", hero["ReloadProp"]) ?? GameTables.Get("Hero").Find("ID", hero["Config"])!)
            .Int("SoldierLvType");

    /// <summary>How many a hero of such an army leads.</summary>
    /// <param name="more">Challenges grow: so many times as usual.</param>
    public static int CountOf(PlainRow hero, float more) => (int)(hero.Int("Soliders") * more);

    /// <summary>He brings soldiers along; others that his card names wait to be unlocked.</summary>
    public static void Begin(Player player, Thing hero)
    {
        if (hero.Table(Known).Rows.Count == 0) Teach(player, hero, hero.Int("SoldierLvType"));
    }

    /// <summary>Those that the hero's card names.</summary>
    public static IEnumerable<int> OfCard(Thing hero) => (GameTables.Get("Hero").Find("ID", hero.Text("Config"))?.List("ChangeType") ?? []).Select(int.Parse);

    /// <summary>On the level that they have reached.</summary>
    public static IEnumerable<int> LedBy(Thing hero) => hero.Table(Known).Rows.Select(static row => row.Int("level type"));

    public static bool IsSameLine(int one, int other) => one / SoldierRules.Levels == other / SoldierRules.Levels;

    public static bool Knows(Thing hero, int levelType) => hero.Table(Known).RowBy("level type", levelType) is not null;

    /// <summary>On any level, or promoted.</summary>
    public static bool KnowsLine(Thing hero, int levelType) =>
        hero.Table(Known).Rows.Any(row => FirstLine(row.Int("level type")) == levelType / SoldierRules.Levels);

    /// <summary>Promoted soldiers count as the line that they came from.</summary>
    static int FirstLine(int levelType) =>
        GameTables.Get("SoldierEvolution").Rows.FirstOrDefault(row =>
            row.Int("TargetSoldierLvType") / SoldierRules.Levels == levelType / SoldierRules.Levels) is { } promoted
            ? promoted.Int("SoldierLvType") / SoldierRules.Levels : levelType / SoldierRules.Levels;

    /// <summary>Whether both began as the same soldiers.</summary>
    public static bool HaveOneOrigin(int one, int other) => FirstLine(one) == FirstLine(other);

    /// <summary>Whether what is only for certain soldiers is for these.</summary>
    public static bool AreMeant(int levelType, IEnumerable<int> wanted)
    {
        var line = FirstLine(levelType);
        var kind = GameTables.Get("SoldierSubType").Find("SoldierSubType", line);
        return TalentRules.IsFor(wanted, line, kind?.Int("SoldierType") ?? 0, kind?.Int("SoldierSubClass") ?? 0);
    }

    // ---------- what heroes learn besides

    public static bool IsGreat(Thing hero) => SoldierRules.IsGreat(hero.Int("Color"));

    public static bool HasRoom(Thing hero) => SoldierRules.HasRoom(hero.Int("Color"), hero.Table(Known).Rows.Count)
        && ((string[])["HeroEvolution", "HeroEvolution2"]).Any(table => GameTables.Get(table).Find("NewHeroID", hero.Text("Config")) is not null);

    /// <summary>Soldiers of the same kind that not too many heroes have learned to lead yet.</summary>
    /// <param name="like">Those that he gives up, or the first that his card names.</param>
    public static List<int> ToLearn(Player player, Thing hero, int like)
    {
        var most = int.Parse(GameTables.Get("GameConfig").Find("ID", "LearnSoldierLimit")?["Value"] ?? "0");
        return [.. GameTables.Get("SoldierSubTypeLv").Rows.Where(row => row.Int("Level") == 1 && !SoldierRules.AreWeak(row.Int("Color")))
            .Select(static row => row.Int("SoldierLvType"))
            .Where(type => SubClassOf(type) == SubClassOf(like) && !KnowsLine(hero, type)
                && player.Own(Schema.HeroOwner).Count(other => KnowsLine(other, type) && !OfCard(other).Contains(type)) < most)];

    }

    /// <summary>Of the same class are soldiers that learn from each other, and that a challenge may forbid together.</summary>
    public static int SubClassOf(int levelType) =>
        GameTables.Get("SoldierSubType").Find("SoldierSubType", levelType / SoldierRules.Levels)?.Int("SoldierSubClass") ?? 0;

    /// <param name="instead">Soldiers that these take the place of, also in the field.</param>
    public static void Teach(Player player, Thing hero, int levelType, int instead = 0)
    {
        var row = hero.Table(Known).RowBy("level type", instead) ?? hero.Table(Known).Add();
        (row["type"], row["real type"], row["level type"], row["level"]) =
            (ClassOf(levelType), levelType / SoldierRules.Levels, levelType, levelType % SoldierRules.Levels);
        if (hero.Int("SoldierLvType") == instead) Lead(player, hero, levelType);
    }

    /// <summary>
    /// Men of another class don't follow him to the new ones: they wait among the reserves. Talent books that don't suit these go back to the
    /// bag.
    /// </summary>
    public static void Lead(Player player, Thing hero, int levelType)
    {
        if (ClassOf(levelType) != hero.Int("SoldierType")) Armies.Discharge(player, hero);
        (hero["SoldierLvType"], hero["SoldierType"]) = (levelType, ClassOf(levelType));
        var books = hero.Table("TalentBookRec");
        foreach (var book in books.Rows.Where(book => GameTables.Get("TalentBookEffect").Find("ID", book.Text("talent book id")) is { } talent
            && !AreMeant(levelType, talent.List("SpecSoldierType").Select(int.Parse))).ToList())
        {
            books.Remove(book);
            Bag.Add(player, book.Text("talent book id"), 1);
        }
        HeroValues.Reckon(player, hero);
    }
}
