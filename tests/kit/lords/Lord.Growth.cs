using Common;
using Server.Holdings;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

// Improves heroes with better soldiers, talents, equipment, bonds, evolution and lessons, and gives them posts.
public sealed partial class Lord
{
    public void PerfectHeroes()
    {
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

    static string Uid(KnownThing thing) => thing.Text("UniqueID");

    void TrainSoldiers(KnownThing hero)
    {
        var currentSoldiers = hero.Int("SoldierLvType");
        if (
            Table("SoldierSubTypeLv").Find("SoldierLvType", currentSoldiers + 1) is not { } next
            || SoldierRules.NeedsPromotion(next.Int("Level"))
            || !SoldierRules.CanReachLevel(next.Int("Color"), next.Int("Level"))
        )
            return;
        if (hero.Int("Level") < Table("SoldierHeroLv").Find("SoldierLv", next.Int("Level"))!.Int("HeroLv"))
            return;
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

    void LearnTalent(KnownThing hero)
    {
        if (hero.Int("TalentPoint") == 0)
            return;
        int Level(int point) => hero.Table("TalentTreeRec").By("node id", point)?.Int("node level") ?? 0;
        foreach (var place in Table("TalentTree").Rows.Where(static place => place.Int("TreeID") > 0))
        {
            var point = place.Int("PointID");
            var steps = Table("PointProp").Rows.Where(row => row.Int("PointID") == place.Int("PointID")).ToList();
            var step = steps.Find(row => row.Int("CurLevel") == Level(point)) ?? steps[0];
            if (
                Level(point) >= step.Int("MaxLevel")
                || TalentRules.WhyNotRaise(
                    TalentRules.IsOpen(
                        place.Int("Either") == 1,
                        [.. place.Pairs("ConditonPointID").Select(need => Level(int.Parse(need.Name)) >= need.Value)]
                    ),
                    hero.Int("Level"),
                    step.Int("HeroLvLimit"),
                    hero.Int("TalentPoint"),
                    step.Int("ConsumePoint")
                )
                    is not null
            )
                continue;
            if (
                CanPay([Costs.OfImprovement(step.Int("ConsumeCapital"), hero.Int("Color"))])
                && Do(
                    TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT,
                    new RaiseTalent
                    {
                        Hero = Uid(hero),
                        Tree = place.Int("TreeID"),
                        Talent = point,
                    }
                )
            )
                Diary.NoteGrowth("talents");
            return;
        }
    }

    void Equip(KnownThing hero)
    {
        if (hero.Table("equipment_rec") is [var worn, ..])
        {
            var old = worn.Text("equipment id");
            var steel = "EquipSteel";
            if (
                Table("EquItemComprise").Rows.FirstOrDefault(recipe => recipe["Item1"] == old && recipe.Int("Era") == 0)
                    is { } better
                && hero.Int("Level") >= Table("EquipmentEffect").Find("ID", better["GetItem"])!.Int("WearLevel")
                && Held(steel) >= better.Int("Num2")
                && Money(Copper) >= better.Long("Copper")
                && Do(
                    HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE_WEAR,
                    new ForgeFromWornPiece
                    {
                        Recipe = better.Int("ID"),
                        NewPiece = better["GetItem"],
                        Hero = Uid(hero),
                        WornPiece = old,
                    }
                )
            )
                Diary.NoteGrowth("equipment");
            return;
        }
        if (
            Table("EquipmentEffect")
                .Rows.LastOrDefault(piece =>
                    State.CardCount(piece["ID"]) > 0 && piece.Int("WearLevel") <= hero.Int("Level")
                ) is
            { } piece
        )
        {
            var change = new ChangeEquipment { Hero = Uid(hero), Piece = piece["ID"] };
            if (Do(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, change))
                Diary.NoteGrowth("equipment");
        }
        // No piece is left that this hero could wear, so let the smith make one for the first five heroes.
        else if (
            BestHeroes.Contains(hero)
            && Table("EquItemComprise").Rows[0] is var recipe
            && Held(recipe["Item1"]) >= recipe.Int("Num1")
            && Money(Copper) >= recipe.Long("Copper")
        )
            Do(
                HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE,
                new ForgePiece { Recipe = recipe.Int("ID"), NewPiece = recipe["GetItem"] }
            );
    }

    void ActivateBonds(KnownThing hero)
    {
        foreach (var row in Table("HeroBondLevel").Rows.Where(row => row["HeroInfo"].Contains(hero.Text("Config"))))
        {
            if (
                row.Int("Level")
                != (hero.Table("bond_rec").By("bond id", row.Int("BindID"))?.Int("bond level") ?? 0) + 1
            )
                continue;
            var asked = row.Pairs("HeroInfo").Select(static part => (part.Name, (int)part.Value));
            if (
                BondRules.IsMet(
                    asked,
                    id =>
                        State.HeroesOwned.FirstOrDefault(other => other.Text("Config") == id) is { } held
                            ? (held.Int("Color"), held.Int("Stage"))
                            : null,
                    hero.Int("Color"),
                    isNextStar: true
                )
                && Do(
                    HeroBondC2S.CS_SUB_BOND_ACTIVATION,
                    new ActivateBond
                    {
                        Hero = Uid(hero),
                        Bond = row.Int("BindID"),
                        Level = row.Int("Level"),
                    }
                )
            )
                Diary.NoteGrowth("bonds");
        }
    }

    void Evolve(KnownThing hero)
    {
        foreach (
            var (which, table) in new (HeroEvolutionOrders, string)[]
            {
                (HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION, "HeroEvolution"),
                (HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION2, "HeroEvolution2"),
            }
        )
            if (
                Table(table).Find("HeroID", hero.Text("Config")) is { } row
                && hero.Int("Stage") >= hero.Int("Color")
                && CanPay([(row["ConsumeCardID"], 1), (money[row.Int("MoneyType") - 1], row.Long("MoneyNum"))])
                && Do(which, hero.Text("Config"))
            )
                Diary.NoteGrowth("evolution");
    }

    /// <summary>Trains a hero once a day with the free lessons, if the store of crop is at least half full.</summary>
    void TakeLessons()
    {
        if (
            DidToday()
            || Role.Int("HeroTrainCount") >= HeroTraining.FreePerDay
            || !HasTime
            || Stock(1) < Capacity(1) / 2
        )
            return;
        NoteToday();
        if (Fighters.FirstOrDefault(static hero => hero.Int("Level") < hero.Int("BreachLevel")) is { } hero)
            Do(
                HeroOrders.CS_SUB_MSG_HERO_TRAIN,
                new TrainHero { Hero = Uid(hero), Times = HeroTraining.AllFreeTrainings }
            );
    }

    // ---------- posts in the city

    /// <summary>
    /// Lets heroes without an army become officers, gives them posts, and lets them work there.
    /// </summary>
    public void GivePosts()
    {
        foreach (
            var (slot, hero) in State.HeroSlots.Where(static item => item.Hero.Text("ArmyUID") == "").Take(6).ToList()
        )
        {
            if (!HasTime)
                return;
            if (hero.Int("AssistJob") != (int)HeroAssistDef.AssistJobType.AJT_OFFICER)
            {
                if (Money(Copper) > 20_000 && hero.Long("Policy") >= 20)
                    Do(
                        CLIENT_CUSTOMMSG_SELECT_ASSIST,
                        new LearnProfession { HeroSlot = slot, Profession = HeroAssistDef.AssistJobType.AJT_OFFICER }
                    );
            }
            else if (hero.Int("CurOfficer") == (int)HeroAssistDef.OfficerType.OT_NONE)
            {
                if (
                    Role.Table("OfficerRec")
                        .Find(static post => post.Int("open flag") == 1 && post.Int("hero position") == 0) is
                    { } post
                )
                    Do(
                        new Order(CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE),
                        new AppointOfficer
                        {
                            HeroSlot = slot,
                            Post = (HeroAssistDef.OfficerType)post.Int("officer type"),
                            Profession = HeroAssistDef.AssistJobType.AJT_OFFICER,
                        }
                    );
            }
            else if (hero.Int("AJState") == (int)AJStateEnum.AJS_OVER_WAITGIFT)
                Do(CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT, slot);
            else if (hero.Int("AJState") == (int)AJStateEnum.AJS_NONE)
                Do(CLIENT_CUSTOMMSG_PROC_EVENT, new BeginOfficerWork { HeroSlot = slot, OfferIndex = 0 });
        }
    }
}
