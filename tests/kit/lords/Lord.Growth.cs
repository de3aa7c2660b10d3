/*
 * Spends the lord's goods on heroes in a fixed order of priority. PerfectHeroes goes through the
 * front of Fighters and runs one private step for each kind of growth. Such a step compares the
 * hero and the lord's holdings with the game's tables, gives up quietly if something is lacking,
 * and otherwise sends an order with Do; growth that succeeds is noted in the Diary. GivePosts is a
 * separate pass over heroes without an army and moves each one stage further per call.
 * TrySoldiers, ImproveFormation and LockAndResetHero send their orders without checking prices
 * first.
 */
using Common;
using Server;
using Server.Holdings;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

// How the lord improves heroes with better soldiers, talents, equipment, bonds, evolution and lessons, and gives them
// posts.
public sealed partial class Lord
{
    public void PerfectHeroes()
    {
        // Only as many heroes as fill the led armies are improved: two armies of five make ten,
        // and no army makes none. The list is fixed before the loop, because Fighters sorts by
        // values that orders can change.
        foreach (var hero in Fighters.Take(LedArmies.Count() * ArmyRules.MaxHeroes).ToList())
        {
            if (!HasTime)
                return;
            TrainSoldiers(hero);
            LearnTalent(hero);
            Equip(hero);
            ActivateBonds(hero);
            Evolve(hero);
        }
        TakeLessons();
    }

    /// <summary>
    /// Identifies one particular hero, whereas "Config" names the card that the hero was made from.
    /// Most orders here need this id, but Evolve sends the card and the orders for officers send a
    /// slot.
    /// </summary>
    static string Uid(KnownThing thing) => thing.Text("UniqueID");

    void TrainSoldiers(KnownThing hero)
    {
        // The types of soldiers are numbered so that the next level is the current number plus 1.
        // The step ends if there is no such row, if the next level needs a promotion, or if its
        // color can't reach that level.
        var currentSoldiers = hero.Int("SoldierLvType");
        if (
            Table("SoldierSubTypeLv").Find("SoldierLvType", currentSoldiers + 1) is not { } next
            || SoldierRules.NeedsPromotion(next.Int("Level"))
            || !SoldierRules.CanReachLevel(next.Int("Color"), next.Int("Level"))
        )
            return;
        // The soldiers' level also demands a level of the hero. SoldierHeroLv must have a row for
        // each soldier level that gets this far, or this throws.
        if (hero.Int("Level") < Table("SoldierHeroLv").Find("SoldierLv", next.Int("Level"))!.Int("HeroLv"))
            return;
        // Items and money are checked together, with the money adjusted to the hero's color. The
        // order names the present type, not the one to be reached.
        if (
            CanPay([.. next.Pairs("ConsumeItems"), Costs.OfImprovement(next.Int("ConsumeMoney"), hero.Int("Color"))])
            && Do(
                HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP,
                new TrainSoldiers
                {
                    Hero = Uid(hero),
                    LevelType = currentSoldiers,
                    Manual = "",
                    ManualCount = 0,
                }
            )
        )
            Diary.NoteGrowth("soldiers");
    }

    /// <summary>Raises the first talent that the hero can learn, if the lord can pay for it.</summary>
    void LearnTalent(KnownThing hero)
    {
        if (hero.Int("TalentPoint") == 0)
            return;
        foreach (var place in Table("TalentTree").Rows.Where(static place => place.Int("TreeID") > 0))
        {
            // PointProp has one row for each level of a talent, and CurLevel is the level from
            // which that row leads upwards. If no row fits the current level, the first one is
            // used, so each talent in the tree needs at least one row.
            var talent = place.Int("PointID");
            var levels = Table("PointProp").Rows.Where(row => row.Int("PointID") == talent).ToList();
            var currentLevel = TalentLevel(hero, talent);
            var level = levels.Find(row => row.Int("CurLevel") == currentLevel) ?? levels[0];
            if (currentLevel >= level.Int("MaxLevel") || !CanLearn(hero, place, level))
                continue;
            var order = new RaiseTalent
            {
                Hero = Uid(hero),
                Tree = place.Int("TreeID"),
                Talent = talent,
            };
            if (
                CanPay([Costs.OfImprovement(level.Int("ConsumeCapital"), hero.Int("Color"))])
                && Do(TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT, order)
            )
                Diary.NoteGrowth("talents");
            // Ends the search even if the lord couldn't pay. Money is thus kept for the first
            // talent that can be learned instead of going to a later one, and a call raises at
            // most one.
            return;
        }
    }

    /// <summary>
    /// A talent that was never raised has no row and counts as level 0.
    /// </summary>
    static int TalentLevel(KnownThing hero, int talent) =>
        hero.Table("TalentTreeRec").By("node id", talent)?.Int("node level") ?? 0;

    /// <summary>Returns whether a hero can raise a talent from this level.</summary>
    /// <param name="place">The place of the talent in its tree.</param>
    static bool CanLearn(KnownThing hero, PlainRow place, PlainRow level)
    {
        // Each pair holds the id of another talent and the level it needs: the pair 12 and 3 is
        // met once talent 12 has level 3. IsOpen gets one result per pair and the Either flag.
        var isOpen = TalentRules.IsOpen(
            place.Int("Either") == 1,
            [.. place.Pairs("ConditonPointID").Select(need => TalentLevel(hero, int.Parse(need.Name)) >= need.Value)]
        );
        // WhyNotRaise returns a reason for refusal, so null means that the talent can be raised.
        return TalentRules.WhyNotRaise(
            isOpen,
            hero.Int("Level"),
            level.Int("HeroLvLimit"),
            hero.Int("TalentPoint"),
            level.Int("ConsumePoint")
        )
            is null;
    }

    /// <summary>
    /// Improves the first piece that a hero wears. If there is none, gives the hero one, or lets the smith make one for
    /// the next visit.
    /// </summary>
    void Equip(KnownThing hero)
    {
        // Only the first worn piece is looked at, so a hero who wears something gets no further
        // piece here.
        if (hero.Table("equipment_rec") is [var worn, ..])
            ImprovePiece(hero, worn.Text("equipment id"));
        else if (
            Table("EquipmentEffect")
                .Rows.LastOrDefault(piece =>
                    State.CardCount(piece["ID"]) > 0 && piece.Int("WearLevel") <= hero.Int("Level")
                ) is
            { } piece
        )
        {
            // The search took the last row of EquipmentEffect that the lord owns and the hero's
            // level allows, so the order of that table decides which piece is preferred.
            var change = new ChangeEquipment { Hero = Uid(hero), Piece = piece["ID"] };
            if (Do(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, change))
                Diary.NoteGrowth("equipment");
        }
        else if (BestHeroes.Contains(hero))
            ForgeFirstPiece();
    }

    void ImprovePiece(KnownThing hero, string wornPiece)
    {
        const string steel = "EquipSteel";
        // A recipe fits if its Item1 is the worn piece and its Era is 0. Without one the piece
        // stays as it is.
        var recipe = Table("EquItemComprise")
            .Rows.FirstOrDefault(recipe => recipe["Item1"] == wornPiece && recipe.Int("Era") == 0);
        // The level is compared with the WearLevel of the new piece, because the hero wears the
        // result at once.
        if (
            recipe is null
            || hero.Int("Level") < Table("EquipmentEffect").Find("ID", recipe["GetItem"])!.Int("WearLevel")
            || Held(steel) < recipe.Int("Num2")
            || Money(Copper) < recipe.Long("Copper")
        )
            return;
        var order = new ForgeFromWornPiece
        {
            Recipe = recipe.Int("ID"),
            NewPiece = recipe["GetItem"],
            Hero = Uid(hero),
            WornPiece = wornPiece,
        };
        if (Do(HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE_WEAR, order))
            Diary.NoteGrowth("equipment");
    }

    void ForgeFirstPiece()
    {
        // Uses the first recipe of the table, whoever the hero is. Equip calls this only for one
        // of the best heroes who wears nothing and finds nothing to wear. No growth is noted,
        // since the piece isn't worn yet.
        var recipe = Table("EquItemComprise").Rows[0];
        if (Held(recipe["Item1"]) >= recipe.Int("Num1") && Money(Copper) >= recipe.Long("Copper"))
            Do(
                HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE,
                new ForgePiece { Recipe = recipe.Int("ID"), NewPiece = recipe["GetItem"] }
            );
    }

    /// <summary>Raises each bond of a hero for which the lord has the other heroes.</summary>
    void ActivateBonds(KnownThing hero)
    {
        foreach (var bond in Table("HeroBondLevel").Rows.Where(row => row["HeroInfo"].Contains(hero.Text("Config"))))
        {
            // Each row is one level of one bond, and only the level directly above the current one
            // passes: at level 2 only the row for level 3 does. A bond without a row in bond_rec
            // has level 0.
            var currentLevel = hero.Table("bond_rec").By("bond id", bond.Int("BindID"))?.Int("bond level") ?? 0;
            if (bond.Int("Level") != currentLevel + 1)
                continue;
            // HeroInfo pairs the card of each needed hero with a number of stars. IsMet looks up
            // the lord's own heroes through QualityAndStars, which gives null for a hero who is
            // missing.
            var neededStars = bond.Pairs("HeroInfo").Select(static needed => (needed.Name, (int)needed.Value));
            if (!BondRules.IsMet(neededStars, QualityAndStars, hero.Int("Color"), isNextLevel: true))
                continue;
            var order = new ActivateBond
            {
                Hero = Uid(hero),
                Bond = bond.Int("BindID"),
                Level = bond.Int("Level"),
            };
            if (Do(HeroBondC2S.CS_SUB_BOND_ACTIVATION, order))
                Diary.NoteGrowth("bonds");
        }
    }

    /// <summary>Returns the quality and the stars of the lord's hero of a card, or null if there is none.</summary>
    (int Quality, int Stars)? QualityAndStars(string card) =>
        State.HeroesOwned.FirstOrDefault(hero => hero.Text("Config") == card) is { } hero
            ? (hero.Int("Color"), hero.Int("Stage"))
            : null;

    void Evolve(KnownThing hero)
    {
        // Both kinds of evolution are tried in turn, each with its own order and table. A hero
        // whose card isn't in a table is passed over there.
        Evolve(hero, HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, "HeroEvolution");
        Evolve(hero, HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION2, "HeroEvolution2");
    }

    void Evolve(KnownThing hero, HeroEvolutionOrders order, string table)
    {
        // A hero must have all their stars first, as the color is also the highest number of
        // stars: color 4 needs stage 4. The price is one card and an amount of money, and
        // MoneyType counts from 1 while the list of moneys counts from 0.
        if (
            Table(table).Find("HeroID", hero.Text("Config")) is { } evolution
            && hero.Int("Stage") >= hero.Int("Color")
            && CanPay([
                (evolution["ConsumeCardID"], 1),
                (money[evolution.Int("MoneyType") - 1], evolution.Long("MoneyNum")),
            ])
            && Do(order, hero.Text("Config"))
        )
            Diary.NoteGrowth("evolution");
    }

    /// <summary>Trains a hero once a day with the free lessons, if the store of crop is at least half full.</summary>
    void TakeLessons()
    {
        // Leaving here doesn't note the day, so a lord who is short of crop or time can try again
        // later on the same day.
        if (
            DidToday()
            || Role.Int("HeroTrainCount") >= HeroTraining.FreePerDay
            || !HasTime
            || Stock(Purse.Crop) < Capacity(Purse.Crop) / 2
        )
            return;
        // The day is noted even if no hero can be trained, so the search isn't repeated today.
        NoteToday();
        // Heroes at their cap are skipped, and the first of the others in the order of Fighters is
        // trained.
        if (Fighters.FirstOrDefault(static hero => hero.Int("Level") < hero.Int("BreachLevel")) is { } hero)
            Do(
                HeroOrders.CS_SUB_MSG_HERO_TRAIN,
                new TrainHero { Hero = Uid(hero), Mode = HeroTraining.ContinuedTraining }
            );
    }

    // ---------- posts in the city

    /// <summary>
    /// Lets heroes without an army become officers, gives them posts, and lets them work there.
    /// </summary>
    public void GivePosts()
    {
        const int maxOfficers = 6;
        // The limit counts all heroes without an army, whatever their stage, so the same first six
        // are served again while they stay free.
        var candidates = State.HeroSlots.Where(static item => item.Hero.Text("ArmyUID") == "").Take(maxOfficers);
        foreach (var (slot, hero) in candidates.ToList())
        {
            if (!HasTime)
                return;
            // The order of these cases is the career of an officer: learn the profession, get a
            // post, then collect a finished gift or begin new work. Each call takes one step, so a
            // new officer gets a post on a later call at the earliest. In any other state the hero
            // is left alone.
            if (hero.Int("AssistJob") != (int)HeroAssistDef.AssistJobType.AJT_OFFICER)
                TeachOfficer(slot, hero);
            else if (hero.Int("CurOfficer") == (int)HeroAssistDef.OfficerType.OT_NONE)
                AppointOfficer(slot);
            else if (hero.Int("AJState") == (int)AJStateEnum.AJS_OVER_WAITGIFT)
                Do(CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT, slot);
            else if (hero.Int("AJState") == (int)AJStateEnum.AJS_NONE)
                Do(CLIENT_CUSTOMMSG_PROC_EVENT, new BeginOfficerWork { HeroSlot = slot, OfferIndex = 0 });
        }
    }

    /// <summary>Makes a hero an officer, if the hero knows enough about politics and the lord is rich.</summary>
    void TeachOfficer(int slot, KnownThing hero)
    {
        // A reserve and not the price: with exactly 20,000 copper the lord still waits.
        const int richLordsCopper = 20_000;
        var terms = OfficerExpConfig.Professions.First(static terms =>
            terms.Profession == HeroAssistDef.AssistJobType.AJT_OFFICER
        );
        if (Money(Copper) > richLordsCopper && hero.Long("Policy") >= terms.Politics)
            Do(
                CLIENT_CUSTOMMSG_SELECT_ASSIST,
                new LearnProfession { HeroSlot = slot, Profession = HeroAssistDef.AssistJobType.AJT_OFFICER }
            );
    }

    /// <summary>Gives an officer the first free post in the city.</summary>
    void AppointOfficer(int slot)
    {
        // A post is free if it is open and its hero position is 0. If none is free, the hero stays
        // an officer without a post, and the next call tries again.
        var freePost = Role.Table("OfficerRec")
            .Find(static post => post.Int("open flag") == 1 && post.Int("hero position") == 0);
        if (freePost is null)
            return;
        Do(
            new Order(CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE),
            new AppointOfficer
            {
                HeroSlot = slot,
                Post = (HeroAssistDef.OfficerType)freePost.Int("officer type"),
                Profession = HeroAssistDef.AssistJobType.AJT_OFFICER,
            }
        );
    }

    // ---------- what players rarely do

    void TrySoldiers()
    {
        foreach (var hero in BestHeroes.ToList())
        {
            // Unlocks a type only if the hero knows none of the same line, since LineOf treats the
            // levels of a line as one.
            foreach (var other in Table("Hero").Find("ID", hero.Text("Config"))!.List("ChangeType").Select(int.Parse))
                if (
                    !hero.Table("soldier_type_rec")
                        .Exists(known => SoldierRules.LineOf(known.Int("level type")) == SoldierRules.LineOf(other))
                )
                    Do(HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, new SoldierOrder { Hero = Uid(hero), LevelType = other });
            // The table is read after the unlocking, so a type that was just added can be the last
            // one.
            if (hero.Table("soldier_type_rec") is [.., var last])
                Do(
                    HeroOrders.CS_SUB_MSG_CHANGE_SOLIDER,
                    new SoldierOrder { Hero = Uid(hero), LevelType = last.Int("level type") }
                );
            // The type is read only now, because the change above can have replaced it.
            var current = new SoldierOrder { Hero = Uid(hero), LevelType = hero.Int("SoldierLvType") };
            Do(HeroOrders.CS_SUB_MSG_SOLDIER_STUDY, current);
            Do(HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, current);
        }
    }

    void ImproveFormation()
    {
        if (Fighters.FirstOrDefault() is { } hero && hero.Text("FormationID").Split(',') is [var first, ..])
        {
            // The better formations of a kind have its number and another digit.
            var basic = int.Parse(first);
            // Formation 3, for example, becomes 3 * 10 + 2 = 32. The second order then goes back
            // to 3.
            var better = basic * 10 + 2;
            Do(HeroOrders.CS_SUB_MSG_FORMATION_UP, new ReplaceFormation { Hero = Uid(hero), NewFormation = better });
            Do(HeroOrders.CS_SUB_MSG_FORMATION_RESET, new ReplaceFormation { Hero = Uid(hero), NewFormation = basic });
        }
    }

    /// <summary>Locks a hero, unlocks them again, and resets them.</summary>
    void LockAndResetHero()
    {
        if (State.HeroesOwned.LastOrDefault() is not { } last)
            return;
        // The order names only the hero and no wanted state, so it switches the lock. Sending it
        // twice leaves the lock as it was before the reset.
        Do(HeroOrders.CS_SUB_MSG_CHANGE_LOCK_STATE, Uid(last));
        Do(HeroOrders.CS_SUB_MSG_CHANGE_LOCK_STATE, Uid(last));
        Do(HeroOrders.CS_SUB_MSG_CHANGE_RESET_HERO, new ResetHero { Hero = Uid(last) });
    }
}
