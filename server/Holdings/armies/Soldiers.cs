using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The soldiers that heroes lead. Each type is a number called "level type": its last two digits are the level, and the
/// digits before them are the line, which all levels have in common.
/// </summary>
public static class Soldiers
{
    public static SoldierSubTypeLvConfig LevelOf(int levelType) =>
        Find(levelType) ?? throw new InvalidOperationException($"no soldiers of the type {levelType}");

    public static SoldierSubTypeLvConfig? Find(int levelType) =>
        GameTables.Get<SoldierSubTypeLvConfig>().Find("SoldierLvType", levelType);

    public static SoldierClass ClassOf(int levelType) =>
        GameTables.Get<SoldierSubTypeConfig>().Find("SoldierSubType", SoldierRules.LineOf(levelType))?.SoldierType ?? 0;

    /// <summary>
    /// Returns the level type of the soldiers that a hero leads in an army of the game. It can differ from the one on
    /// the hero's card.
    /// </summary>
    public static int OfGuard(PlainRow hero) =>
        (
            (PlainRow?)GameTables.Get<CustomPropHeroConfig>().Find("CustomPropIndex", hero["ReloadProp"])
            ?? GameTables.Get<HeroConfig>().Find(hero["Config"])!
        ).Int("SoldierLvType");

    /// <summary>Returns how many soldiers a hero leads in an army that the game controls.</summary>
    /// <param name="factor">Factor for the number, because some challenges have more soldiers.</param>
    public static int CountOf(PlainRow hero, float factor) => (int)(hero.Int("Soliders") * factor);

    /// <summary>Teaches a new hero to lead the first soldiers of the card. The others must be unlocked.</summary>
    public static void TeachFirst(Player player, Hero hero)
    {
        if (hero.SoldierTypes.Count == 0)
            Teach(player, hero, hero.SoldierLvType);
    }

    /// <summary>Returns the soldier types on the hero's card.</summary>
    public static IEnumerable<int> OfCard(Hero hero) =>
        (GameTables.Get<HeroConfig>().Find(hero.Config)?.ChangeType ?? []).Select(int.Parse);

    /// <summary>Returns the soldier types that the hero can lead, with the levels that they have reached.</summary>
    public static IEnumerable<int> KnownBy(Hero hero) =>
        hero.SoldierTypes.Select(static soldiers => soldiers.LevelType);

    public static bool Knows(Hero hero, int levelType) =>
        hero.SoldierTypes.Exists(soldiers => soldiers.LevelType == levelType);

    /// <summary>Returns whether the hero can lead this line of soldiers, at any level or promoted.</summary>
    public static bool KnowsLine(Hero hero, int levelType) =>
        hero.SoldierTypes.Exists(soldiers => OriginOf(soldiers.LevelType) == SoldierRules.LineOf(levelType));

    /// <inheritdoc cref="SoldierRules.OriginOf"/>
    static int OriginOf(int levelType) =>
        SoldierRules.OriginOf(
            levelType,
            GameTables
                .Get<SoldierEvolutionConfig>()
                .Rows.Select(static promotion => (promotion.SoldierLvType, promotion.TargetSoldierLvType))
        );

    /// <summary>Returns whether two types of soldiers come from the same line.</summary>
    public static bool HaveOneOrigin(int one, int other) => OriginOf(one) == OriginOf(other);

    /// <summary>
    /// Returns whether soldiers of this type belong to those in a list, which can contain types, lines and classes of
    /// soldiers.
    /// </summary>
    public static bool IsAmong(int levelType, IEnumerable<int> wanted)
    {
        var line = OriginOf(levelType);
        var kind = GameTables.Get<SoldierSubTypeConfig>().Find("SoldierSubType", line);
        return TalentRules.IsFor(wanted, line, (int)(kind?.SoldierType ?? 0), kind?.SoldierSubClass ?? 0);
    }

    // ---------- learning further soldier types

    public static bool CanLearnAnother(Hero hero) =>
        SoldierRules.CanLearnAnother(hero.Color, hasEvolved: Heroes.CountEvolutions(hero) > 0, hero.SoldierTypes.Count);

    /// <summary>
    /// Returns the soldier types that the hero could learn. They belong to the same subclass as a given one, and not
    /// too many of the player's heroes know them yet.
    /// </summary>
    /// <param name="like">The soldiers that the hero gives up, or the first ones on the card.</param>
    public static List<int> LearnableBy(Player player, Hero hero, int like)
    {
        var maxHeroes = GameTables.Setting(SoldierRules.MaxLearnersSetting);
        return
        [
            .. GameTables
                .Get<SoldierSubTypeLvConfig>()
                .Rows.Where(level => level.Level == 1 && !SoldierRules.AreWeak(level.Color))
                .Select(static level => level.SoldierLvType)
                .Where(type =>
                    SubClassOf(type) == SubClassOf(like)
                    && !KnowsLine(hero, type)
                    && player.Own<Hero>().Count(other => KnowsLine(other, type) && !OfCard(other).Contains(type))
                        < maxHeroes
                ),
        ];
    }

    /// <summary>
    /// Returns the subclass of soldiers. Soldiers of one subclass can replace each other, and challenges can exclude a
    /// subclass.
    /// </summary>
    public static int SubClassOf(int levelType) =>
        GameTables.Get<SoldierSubTypeConfig>().Find("SoldierSubType", SoldierRules.LineOf(levelType))?.SoldierSubClass
        ?? 0;

    /// <summary>Teaches a hero to lead a type of soldiers.</summary>
    /// <param name="instead">The soldier type that is replaced, or 0 to learn the new one in addition. If the hero
    /// leads the replaced type now, they lead the new one afterwards.</param>
    public static void Teach(Player player, Hero hero, int levelType, int instead = 0)
    {
        var taught = hero.SoldierTypes.Find(soldiers => soldiers.LevelType == instead) ?? hero.SoldierTypes.Add();
        taught.Type = ClassOf(levelType);
        taught.RealType = SoldierRules.LineOf(levelType);
        taught.LevelType = levelType;
        taught.Level = levelType % SoldierRules.LevelsPerLine;
        if (hero.SoldierLvType == instead)
            Lead(player, hero, levelType);
    }

    /// <summary>
    /// Lets the hero lead soldiers of another type. If these are of another class, the present soldiers join the
    /// reserves. Talent books that don't suit the new soldiers return to the bag.
    /// </summary>
    public static void Lead(Player player, Hero hero, int levelType)
    {
        if (ClassOf(levelType) != hero.SoldierType)
            Armies.ReturnSoldiers(player, hero);
        hero.SoldierLvType = levelType;
        hero.SoldierType = ClassOf(levelType);
        foreach (var book in hero.TalentBooks.Where(book => !Suits(book.TalentBookId, levelType)).ToList())
        {
            Bag.Add(player, book.TalentBookId, 1);
            Heroes.Forget(player, hero, book);
        }
        HeroValues.Recalculate(player, hero);
    }

    /// <summary>Returns whether a talent book is for this type of soldiers.</summary>
    static bool Suits(string book, int levelType) =>
        GameTables.Get<TalentBookEffectConfig>().Find(book) is not { } talent
        || IsAmong(levelType, talent.SpecSoldierType.Select(int.Parse));
}
