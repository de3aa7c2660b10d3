using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The heroes in a player's service.</summary>
public static class Heroes
{
    const int FirstLevel = 1, StarCards = 1;
    const float FullStamina = 100;

    /// <summary>Until he breaks it for the first time.</summary>
    public static int FirstCap => GameTables.Get("HeroLevelBreach").Rows.Min(static row => row.Int("HeroLevelLimit"));

    /// <summary>A hero joins, as his card describes him.</summary>
    public static Thing? Recruit(Player player, string id)
    {
        if (GameTables.Get("Hero").Find("ID", id) is not { } card) return null;
        Remember(player, id);
        var joined = player.World.Give(player, Schema.HeroOwner, hero =>
        {
            (hero["Config"], hero["Level"], hero["UniqueID"]) = (id, FirstLevel, hero.Uid);
            (hero["SoldierLvType"], hero["SoldierType"]) = (card.Int("SoldierLvType"), Soldiers.ClassOf(card.Int("SoldierLvType")));
            (hero["Stamina"], hero["MaxStamina"]) = (FullStamina, (int)FullStamina);
            hero["BreachLevel"] = FirstCap;
            Describe(hero, card);
            HeroValues.Reckon(player, hero);
        });
        Soldiers.Begin(player, joined);
        player.World.Events.Tell(player, GameEvent.Recruited, id);
        return joined;
    }

    static void Describe(Thing hero, PlainRow card)
    {
        foreach (var same in (string[])["CharacterSuitID", "GrowthAddID", "Color"]) hero[same] = card.Int(same);
        (hero["Skill"], hero["Cost"]) = (card["Skill"], card.Float("CostInit"));
        foreach (var value in (string[])["Atk", "Def", "Develop", "Policy"]) hero[value + "Init"] = card.Float(value + "Init");
        LearnFormations(hero, card);
    }

    /// <summary>Those of his card. He keeps what he knows already, also where he has changed one for another of its kind.</summary>
    static void LearnFormations(Thing hero, PlainRow card)
    {
        var known = Armies.FormationsOf(hero);
        var kinds = known.ConvertAll(Armies.KindOf);
        hero["FormationID"] = string.Join(',', known.Concat(Armies.Formations(card["FormationID"]).Where(formation => !kinds.Contains(formation))));
    }

    /// <summary>He stays the same hero, with his level, soldiers, bonds and equipment; stars, skill and talents begin anew.</summary>
    public static void Become(Player player, Thing hero, string id)
    {
        Remember(player, id);
        Portrait(player, hero.Text("Config"), id);
        var points = EvolutionRules.TalentPoints(hero.Int("AllTalentPoint"), hero.Int("Stage"));
        hero["Config"] = id;
        Describe(hero, GameTables.Get("Hero").Find("ID", id)!);
        (hero["Stage"], hero["TalentPoint"], hero["AllTalentPoint"]) = (0, points, points);
        hero.Table("TalentTreeRec").Clear();
        HeroValues.Reckon(player, hero);
        if (Armies.Of(player, hero.Text("ArmyUID")) is { } army) Armies.Lead(player, army, army.Int("Formation"));
    }

    /// <summary>Who has his portrait sees him there as he looks now.</summary>
    static void Portrait(Player player, string before, string now)
    {
        var own = player.Thing.Table("PlayerDysPhotoRec");
        if (own.RowBy("icon", before) is { } newer) newer["icon"] = now;
        else if (GameTables.Get("RoleHeadInfo").Find("IconName", before) is { } head) own.Add(("portrait id", head.Int("HeadID")), ("icon", now));
    }

    static readonly string[] taught = ["AtkResAdd", "DefResAdd", "DevelopResAdd"];

    static TrainingRules.Height HeightOf(PlainRow row) => new(row.Int("Level"), row.Int("ResProp"), row.Int("SoldierLevel"), row.Int("EvolveFlag") == 1);

    /// <summary>What his soldiers can be promoted to, from the level that they have.</summary>
    static PlainRow? Promotion(Thing hero) => GameTables.Get("SoldierEvolution").Find("SoldierLvType", hero.Int("SoldierLvType"));

    /// <param name="row">Of the era.</param>
    public static bool IsAtHeight(Thing hero, PlainRow row) =>
        HeightOf(row).IsReached(hero.Int("Level"), taught.Min(value => (float)hero[value]), Soldiers.LevelOf(hero.Int("SoldierLvType")).Int("Level"),
            Promotion(hero) is not null);

    /// <summary>Whatever is below the height of the era rises to it.</summary>
    public static void Raise(Player player, Thing hero, PlainRow row)
    {
        var height = HeightOf(row);
        var before = hero.Int("Level");
        if (before < height.Level) (hero["Level"], hero["Exp"]) = (height.Level, 0L);
        hero["BreachLevel"] = Math.Max(hero.Int("BreachLevel"), height.Level);
        foreach (var value in taught) hero[value] = Math.Max((float)hero[value], height.Values);
        var soldiers = hero.Int("SoldierLvType");
        var better = soldiers - Soldiers.LevelOf(soldiers).Int("Level") + height.Soldiers;
        if (better > soldiers && Soldiers.Find(better) is not null) Soldiers.Teach(player, hero, better, soldiers);
        if (height.Promotes && Promotion(hero) is { } promotion) Soldiers.Teach(player, hero, promotion.Int("TargetSoldierLvType"), hero.Int("SoldierLvType"));
        HeroValues.Reckon(player, hero);
        Rose(player, hero, before);
        player.World.Events.Tell(player, GameEvent.HeroTaught, hero.Text("Config"));
    }

    /// <summary>A skill is written as "id:level".</summary>
    public static (string Id, int Level) SkillOf(Thing hero) => hero.Text("Skill").Split(':') is [var id, var level] ? (id, int.Parse(level)) : ("", 0);

    public static void Gain(Player player, Thing hero, long experience)
    {
        var (level, exp) = HeroLevels.Gain(hero.Int("Level"), hero.Long("Exp") + experience, hero.Int("BreachLevel"),
            static level => GameTables.Get("HeroLevel").Find("ID", level)?.Long("Exp") ?? 0);
        var before = hero.Int("Level");
        (hero["Level"], hero["Exp"]) = (level, exp);
        HeroValues.Reckon(player, hero);
        Rose(player, hero, before);
    }

    /// <summary>At once, whatever he has learned.</summary>
    public static void Rise(Player player, Thing hero, int level)
    {
        var before = hero.Int("Level");
        (hero["Level"], hero["Exp"], hero["BreachLevel"]) = (level, 0L, Math.Max(hero.Int("BreachLevel"), level));
        HeroValues.Reckon(player, hero);
        Rose(player, hero, before);
    }

    /// <summary>Each level counts, also when several come at once.</summary>
    static void Rose(Player player, Thing hero, int before)
    {
        for (var level = before + 1; level <= hero.Int("Level"); level++) player.World.Events.Tell(player, GameEvent.HeroLevel, hero.Text("Config"), level);
    }

    /// <summary>
    /// Heroes from before skills had numbers learn theirs again by it, and those who awakened before that taught formations learn these. What
    /// they know and wear may be worth more by now.
    /// </summary>
    public static void Entered(Player player)
    {
        const string before = "Skill";
        foreach (var hero in player.Own(Schema.HeroOwner))
        {
            if (hero.Text("Skill").StartsWith(before, StringComparison.Ordinal)) hero["Skill"] = hero.Text("Skill")[before.Length..];
            if (GameTables.Get("Hero").Find("ID", hero.Text("Config")) is { } card) LearnFormations(hero, card);
            HeroValues.Reckon(player, hero);
        }
    }

    /// <summary>All experience that brought him where he is.</summary>
    public static long Learned(Thing hero) =>
        GameTables.Get("HeroLevel").Rows.Where(row => row.Int("ID") < hero.Int("Level")).Sum(static row => row.Long("Exp")) + hero.Long("Exp");

    /// <summary>The books of cards uncover whatever the player ever held.</summary>
    public static void Remember(Player player, string id)
    {
        const int held = 2;
        if (!Remembers(player, id)) player.Thing.Table("hero_history_rec").Add(("card id", id), ("state", held));
    }

    public static bool Remembers(Player player, string id) => player.Thing.Table("hero_history_rec").RowBy("card id", id) is not null;

    /// <summary>He leaves for good; what he wears stays.</summary>
    public static void Dismiss(Player player, Thing hero)
    {
        foreach (var piece in hero.Table("equipment_rec").Rows) Bag.Add(player, piece.Text("equipment id"), 1);
        var learned = player.Thing.Table("skill_learn_rec");
        foreach (var row in learned.Rows.Where(row => row.Text("hero uid") == hero.Uid).ToList()) learned.Remove(row);
        player.World.Take(player, hero);
    }

    // ---------- what holds him

    /// <summary>A text key; null for one who is free. See <see cref="HeroHolds"/>.</summary>
    public static string? HeldBy(Player player, Thing hero) =>
        HeroHolds.Of(Armies.Of(player, hero.Text("ArmyUID")) is { } army ? Armies.StateOf(army) : null, hero.Int("SumState"), hero.Int("AJState"));

    /// <summary>His army is away, so what he leads stays as it is. The player reads it.</summary>
    public static bool IsAway(Session session, Thing hero)
    {
        if (Armies.Of(session.Me, hero.Text("ArmyUID")) is not { } army || HeroHolds.Away(Armies.StateOf(army)) is null) return false;
        session.Refuse(Busy);
        return true;
    }

    public const string Busy = "aj_hero_busy2";

    // ---------- who serves

    public static Thing? Of(Player player, string uid) => player.Own(Schema.HeroOwner).FirstOrDefault(hero => hero.Uid == uid);

    public static bool Serves(Player player, string id) => Serving(player, id) is not null;

    /// <summary>The hero of this card, also once he has evolved: all cards of one person share a suit.</summary>
    public static Thing? Serving(Player player, string id) => GameTables.Get("Hero").Find("ID", id)?.Int("CharacterSuitID") is { } suit
        ? player.Own(Schema.HeroOwner).FirstOrDefault(hero => hero.Int("CharacterSuitID") == suit) : null;

    /// <summary>The card that raises a star of this hero.</summary>
    public static string? StarCard(string id) => GameTables.Get("Hero").Find("ID", id) is not { } hero ? null
        : GameTables.Get("Hero").Rows.FirstOrDefault(card => card.Int("ItemType") == StarCards && card["CharacterSuitID"] == hero["CharacterSuitID"])?["ID"];

    /// <summary>A hero with all his stars, or with the cards for them, has no reason to come again. Some come only to newer worlds.</summary>
    public static bool IsOfUse(Player player, string id) =>
        Serving(player, id) is not { } held ? IsKnown(player, id)
        : held.Int("Stage") + (StarCard(id) is { } star ? Bag.Count(player, star) : 0) < held.Int("Color");

    static bool IsKnown(Player player, string id) =>
        GameTables.Get("ShowHeroConfig").Find("ID", id) is not { } later || WorldTypes.Of(Eras.Now(player.World)) >= later.Int("ShowWorldType");

    /// <summary>"Atk", "Def" or another value of a hero at a level, without anything that he learned.</summary>
    public static float ValueAt(PlainRow card, string value, int level)
    {
        var growth = GameTables.Get("HeroPropPack").Find("ID", card["GrowthAddID"])?.Bonuses("PropList");
        var perLevel = growth?.FirstOrDefault(bonus => bonus.Name == value + "Add").Value ?? 0;
        return card.Float(value + "Init") + (level - FirstLevel) * (float)perLevel;
    }

    /// <summary>The same with all that he learned; 0 for his own level.</summary>
    public static float ValueAt(Thing hero, string value, int level)
    {
        if (level == 0 || level == hero.Int("Level")) return (float)hero[value];
        var card = GameTables.Get("Hero").Find("ID", hero.Text("Config"))!;
        return (float)hero[value] + ValueAt(card, value, level) - ValueAt(card, value, hero.Int("Level"));
    }
}
