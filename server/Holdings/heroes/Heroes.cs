using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The heroes of a player.</summary>
public static class Heroes
{
    const int FirstLevel = 1;

    /// <summary>The level cap of a new hero, until the player raises it for the first time.</summary>
    static int InitialLevelCap => GameTables.Get<HeroLevelBreachConfig>().Rows.Min(static step => step.HeroLevelLimit);

    /// <summary>Gives a new hero to the player, with the values of the card.</summary>
    public static Hero? Recruit(Player player, string id)
    {
        if (GameTables.Get<HeroConfig>().Find(id) is not { } card)
            return null;
        RememberCard(player, id);
        var joined = player.World.Give<Hero>(player, hero =>
        {
            hero.Config = id;
            hero.Level = FirstLevel;
            hero.UniqueID = hero.Uid;
            hero.SoldierLvType = card.SoldierLvType;
            hero.SoldierType = Soldiers.ClassOf(card.SoldierLvType);
            hero.Stamina = MarchPrice.FullStamina;
            hero.MaxStamina = MarchPrice.FullStamina;
            hero.BreachLevel = InitialLevelCap;
            SetCardValues(hero, card);
            HeroValues.Recalculate(player, hero);
        });
        Soldiers.TeachFirst(player, joined);
        player.World.Events.Tell(player, GameEvent.Recruited, id);
        return joined;
    }

    static void SetCardValues(Hero hero, HeroConfig card)
    {
        hero.CharacterSuitID = card.CharacterSuitID;
        hero.GrowthAddID = card.GrowthAddID;
        hero.Color = card.Color;
        hero.Skill = card.Skill;
        hero.Cost = card.CostInit;
        hero.AtkInit = card.Float("AtkInit");
        hero.DefInit = card.Float("DefInit");
        hero.DevelopInit = card.Float("DevelopInit");
        hero.PolicyInit = card.Float("PolicyInit");
        LearnFormations(hero, card);
    }

    /// <summary>
    /// Teaches a hero the formations of the card. The hero keeps those already known, even one that has replaced
    /// another of its kind.
    /// </summary>
    static void LearnFormations(Hero hero, HeroConfig card)
    {
        var known = Armies.FormationsOf(hero);
        var kinds = known.ConvertAll(Armies.KindOf);
        hero.FormationID = string.Join(
            ',',
            known.Concat(Armies.Formations(card.FormationID).Where(formation => !kinds.Contains(formation)))
        );
    }

    /// <summary>
    /// Lets a hero evolve into the one of another card. Level, soldiers, bonds, equipment and talents from books stay,
    /// but stars, skill and all other talents start again from the beginning.
    /// </summary>
    public static void Evolve(Player player, Hero hero, string id)
    {
        RememberCard(player, id);
        ReplacePortrait(player, hero.Config, id);
        var points = EvolutionRules.TalentPoints(hero.AllTalentPoint, hero.Stage);
        hero.Config = id;
        SetCardValues(hero, GameTables.Get<HeroConfig>().Find(id)!);
        hero.Stage = 0;
        hero.TalentPoint = points;
        hero.AllTalentPoint = points;
        hero.Talents.Clear();
        HeroValues.Recalculate(player, hero);
        if (Armies.Of(player, hero.ArmyUID) is { } army)
            Armies.Lead(player, army, army.Formation);
    }

    /// <summary>Returns how often a hero has evolved.</summary>
    public static int CountEvolutions(Hero hero)
    {
        if (GameTables.Get<HeroEvolution2Config>().Find("NewHeroID", hero.Config) is not null)
            return 2;
        return GameTables.Get<HeroEvolutionConfig>().Find("NewHeroID", hero.Config) is null ? 0 : 1;
    }

    /// <summary>
    /// Changes a hero's portrait, which the player can choose for themselves, to the picture of the hero's new card.
    /// </summary>
    static void ReplacePortrait(Player player, string oldCard, string newCard)
    {
        var portraits = player.Role.Portraits;
        if (portraits.Find(owned => owned.Icon == oldCard) is { } portrait)
            portrait.Icon = newCard;
        else if (GameTables.Get<RoleHeadInfoConfig>().Find("IconName", oldCard) is { } head)
            portraits.Add(new() { PortraitId = head.HeadID, Icon = newCard });
    }

    /// <summary>Returns the hero's skill, which is stored as "id:level".</summary>
    public static (string Id, int Level) SkillOf(Hero hero) =>
        hero.Skill.Split(':') is [var id, var level] ? (id, int.Parse(level)) : ("", 0);

    public static void GainExperience(Player player, Hero hero, long experience)
    {
        var (level, exp) = HeroLevels.Gain(hero.Level, hero.Exp + experience, hero.BreachLevel, static level =>
            GameTables.Get<HeroLevelConfig>().Find(level)?.Exp ?? 0
        );
        var oldLevel = hero.Level;
        hero.Level = level;
        hero.Exp = exp;
        HeroValues.Recalculate(player, hero);
        ReportLevels(player, hero, oldLevel);
    }

    /// <summary>Sets a hero's level to a higher one, without the experience for it.</summary>
    public static void RaiseLevel(Player player, Hero hero, int level)
    {
        var oldLevel = hero.Level;
        hero.Level = level;
        hero.Exp = 0;
        hero.BreachLevel = Math.Max(hero.BreachLevel, level);
        HeroValues.Recalculate(player, hero);
        ReportLevels(player, hero, oldLevel);
    }

    /// <summary>Reports each new level as an event of its own, even if the hero gained several together.</summary>
    public static void ReportLevels(Player player, Hero hero, int oldLevel)
    {
        for (var level = oldLevel + 1; level <= hero.Level; level++)
            player.World.Events.Tell(player, GameEvent.HeroLevel, hero.Config, level);
    }

    /// <summary>
    /// Updates a player's heroes. In worlds saved by older versions, "Skill" stands before the ids of some skills, and
    /// evolved heroes lack formations. All values are computed again, because the tables can have changed.
    /// </summary>
    public static void OnEntered(Player player)
    {
        const string oldPrefix = "Skill";
        foreach (var hero in player.Own<Hero>())
        {
            if (hero.Skill.StartsWith(oldPrefix, StringComparison.Ordinal))
                hero.Skill = hero.Skill[oldPrefix.Length..];
            if (GameTables.Get<HeroConfig>().Find(hero.Config) is { } card)
                LearnFormations(hero, card);
            HeroValues.Recalculate(player, hero);
        }
    }

    /// <summary>
    /// Returns how much experience it takes to get from the first level to the hero's present level and experience.
    /// </summary>
    public static long TotalExperience(Hero hero) =>
        GameTables.Get<HeroLevelConfig>().Rows.Where(level => level.ID < hero.Level).Sum(static level => level.Exp)
        + hero.Exp;

    /// <summary>Records that the player has had this card, so that the collection shows it.</summary>
    public static void RememberCard(Player player, string id)
    {
        if (!HasEverHad(player, id))
            player.Role.SeenHeroes.Add(new() { CardId = id, State = HistoryHeroCardState.HERO_STATUS_ACTIVE_AND_GET });
    }

    public static bool HasEverHad(Player player, string id) => player.Role.SeenHeroes.Exists(hero => hero.CardId == id);

    /// <summary>Moves what a hero wears to the player's bag.</summary>
    public static void ReturnEquipment(Player player, Hero hero)
    {
        foreach (var piece in hero.Equipment)
            Bag.Add(player, piece.EquipmentId, 1);
        hero.Equipment.Clear();
    }

    /// <summary>Makes a hero forget the talent from a book.</summary>
    public static void Forget(Player player, Hero hero, TalentBook book)
    {
        var learnedTalents = player.Role.LearnedTalents;
        var learnedTalent = learnedTalents.Find(learned =>
            learned.HeroUid == hero.Uid && learned.SkillId == book.TalentBookId
        );
        if (learnedTalent is not null)
            learnedTalents.Remove(learnedTalent);
        hero.TalentBooks.Remove(book);
    }

    /// <summary>Removes a hero for good. The player keeps the hero's equipment.</summary>
    public static void Dismiss(Player player, Hero hero)
    {
        ReturnEquipment(player, hero);
        foreach (var talent in player.Role.LearnedTalents.Where(learned => learned.HeroUid == hero.Uid).ToList())
            player.Role.LearnedTalents.Remove(talent);
        player.World.Take(player, hero);
    }

    // ---------- availability

    /// <summary>
    /// Returns why a hero isn't free, as a text key, or null if the hero is. See <see cref="HeroDuties"/>.
    /// </summary>
    public static string? WhyNotFree(Player player, Hero hero) =>
        HeroDuties.WhyBusy(
            Armies.Of(player, hero.ArmyUID) is { } army ? Armies.StateOf(army) : null,
            hero.SumState,
            hero.AJState
        );

    /// <summary>Returns whether a hero is busy, and tells the player so.</summary>
    public static bool RefuseIfBusy(Session session, Hero hero)
    {
        if (WhyNotFree(session.Me, hero) is null)
            return false;
        session.Refuse(HeroDuties.Busy);
        return true;
    }

    /// <summary>
    /// Returns whether the hero's army is away or busy. The hero's soldiers can't be changed then, and the player is
    /// told so.
    /// </summary>
    public static bool RefuseIfAway(Session session, Hero hero)
    {
        if (Armies.Of(session.Me, hero.ArmyUID) is not { } army || HeroDuties.WhyAway(Armies.StateOf(army)) is null)
            return false;
        session.Refuse(HeroDuties.Busy);
        return true;
    }

    // ---------- search

    public static Hero? Of(Player player, string uid) => player.Own<Hero>().FirstOrDefault(hero => hero.Uid == uid);

    public static bool HasHeroOf(Player player, string id) => FindHeroOf(player, id) is not null;

    /// <summary>
    /// Returns the player's hero of this card, or null. A hero who has evolved is found by the old card, too: both
    /// cards have the same "suit".
    /// </summary>
    public static Hero? FindHeroOf(Player player, string id) =>
        GameTables.Get<HeroConfig>().Find(id)?.CharacterSuitID is { } suit
            ? player.Own<Hero>().FirstOrDefault(hero => hero.CharacterSuitID == suit)
            : null;

    /// <summary>Returns the id of the card that gives this hero a further star, or null if there is none.</summary>
    public static string? StarCard(string id) =>
        GameTables.Get<HeroConfig>().Find(id)?.CharacterSuitID is { } suit
            ? GameTables
                .Get<HeroConfig>()
                .Rows.FirstOrDefault(card => card.ItemType == Card_Type.HeroUp && card.CharacterSuitID == suit)
                ?.ID
            : null;

    /// <summary>
    /// Returns whether the player can still use this card. They can't if they have the hero with all stars, or the
    /// cards for the missing stars, or if the hero only appears in a later era.
    /// </summary>
    public static bool IsCardUseful(Player player, string id) =>
        FindHeroOf(player, id) is not { } held
            ? ExistsIn(player.World, id)
            : !HeroLevels.HasAllStars(
                held.Stage + (StarCard(id) is { } star ? Bag.Count(player, star) : 0),
                held.Color
            );

    /// <summary>Returns whether a hero exists in a world. Some appear only in a later era.</summary>
    static bool ExistsIn(GameWorld world, string id) =>
        GameTables.Get<ShowHeroConfig>().Find(id) is not { } later
        || WorldTypes.Of(Eras.Now(world)) >= later.ShowWorldType;

    /// <summary>
    /// Returns the value "Atk", "Def" or another one for a card at a level, without anything that the hero has learned.
    /// </summary>
    public static float ValueAt(HeroConfig card, string value, int level)
    {
        var growth = GameTables.Get<HeroPropPackConfig>().Find(card.GrowthAddID)?.PropList;
        var perLevel = growth?.FirstOrDefault(bonus => bonus.Name == value + "Add").Value ?? 0;
        return card.Float(value + "Init") + (level - FirstLevel) * (float)perLevel;
    }

    /// <summary>
    /// Returns the value "Atk", "Def" or another one for a hero at a level, including everything that the hero has
    /// learned.
    /// </summary>
    /// <param name="level">The level, or 0 for the hero's own.</param>
    public static float ValueAt(Hero hero, string value, int level)
    {
        if (level == 0 || level == hero.Level)
            return (float)hero[value];
        var card = GameTables.Get<HeroConfig>().Find(hero.Config)!;
        return (float)hero[value] + ValueAt(card, value, level) - ValueAt(card, value, hero.Level);
    }
}
