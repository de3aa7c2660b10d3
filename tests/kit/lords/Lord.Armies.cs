using Common;
using static Common.ARMY_DYNAMIC_STATUS;

namespace TestKit.Lords;

public sealed partial class Lord
{
    static readonly int minStamina = MarchPrice.MinStamina(GameSetting);

    IEnumerable<KnownThing> LedArmies => State.ArmiesOwned.Where(static army => army.Text("ChiefUID") != "");

    IEnumerable<KnownThing> HeroesOf(KnownThing army) =>
        State.HeroesOwned.Where(hero => hero.Text("ArmyUID") == Uid(army));

    /// <summary>Returns whether the army is at home, and doesn't fight for a region of the city.</summary>
    static bool IsIdle(KnownThing army) => StatusOf(army) == ARMY_DYNAMIC_STATUS_NULL && army.Int("IsOnUnlock") == 0;

    static ARMY_DYNAMIC_STATUS StatusOf(KnownThing army) => (ARMY_DYNAMIC_STATUS)army.Int("MoveStatus");

    int Soldiers => LedArmies.Sum(static army => army.Int("TotalCount"));

    long Reserve(SoldierClass soldierClass) =>
        City.Table("city_resource_rec").By("resource type", Recruits.ReserveOf(soldierClass))?.Long("amount") ?? 0;

    long ReserveRoom(SoldierClass soldierClass) =>
        (City.Table("city_resource_rec").By("resource type", Recruits.ReserveOf(soldierClass))?.Long("maximum") ?? 0)
        - Reserve(soldierClass);

    /// <summary>
    /// Returns the largest army that can march now, filled as far as possible. Returns null if none can march, or if
    /// the army is not more than half full.
    /// </summary>
    KnownThing? ReadyArmy()
    {
        CallHome();
        var army = LedArmies
            .Where(army =>
                IsIdle(army)
                && army.Long("ArmyHurtTime") <= Now
                && HeroesOf(army).All(static hero => hero.Long("Stamina") >= minStamina)
            )
            .MaxBy(static army => army.Int("SoldierCountMax"));
        if (army is null)
            Diary.NoteObstacle("the armies rest or are away");
        else
            Fill(army);
        return army?.Int("TotalCount") > army?.Int("SoldierCountMax") / 2 ? army : null;
    }

    /// <summary>Once a day, calls an army back from a fort, because lords keep no recruits there.</summary>
    void CallHome()
    {
        if (
            DidToday()
            || LedArmies.FirstOrDefault(static army => army.Int("ArmyPos") == (int)ARMY_POS.GUILD_FORT && IsIdle(army))
                is not { } guest
        )
            return;
        NoteToday();
        March(guest, MarchType.PURPOSE_TYPE_TRANSFER, Home.X, Home.Y);
    }

    void Fill(KnownThing army)
    {
        if (army.Int("TotalCount") >= army.Int("SoldierCountMax"))
            return;
        var wishes = HeroesOf(army)
            .Where(hero =>
                hero.Int("SoldierCount") < hero.Int("SoldierCountMax")
                && Reserve((SoldierClass)hero.Int("SoldierType")) > 0
            )
            .Select(static hero => (Uid(hero), hero.Int("SoldierCountMax") - hero.Int("SoldierCount")))
            .ToArray();
        if (wishes.Length > 0)
            Do(ArmyOrders.CS_SUB_MSG_ARMY_RECRUIT, TestOrders.Fill(Uid(army), wishes));
        else
            Diary.NoteObstacle("too few recruits");
    }

    /// <summary>
    /// Trains reserves in the camps that aren't busy, up to twice the number of soldiers that the heroes can lead.
    /// </summary>
    public void Train()
    {
        foreach (var soldierClass in Recruits.Classes)
        {
            if (!HasTime)
                return;
            var type = Recruits.CampOf(soldierClass);
            if (
                LevelOf(type) is not (> 0 and var level)
                || City.Table("BuildingRecruitRec").By("building type", type)?.Long("end time") > 0
            )
                continue;
            var limitOfCamp = Table("RecruitingRedif")
                .Rows.First(row => row.Int("RedifType") == type && row.Int("Level") == level)
                .Int("TrainingNum");
            var wanted =
                LedArmies
                    .SelectMany(HeroesOf)
                    .Where(hero => hero.Int("SoldierType") == (int)soldierClass)
                    .Sum(static hero => hero.Int("SoldierCountMax")) * 2;
            var count = (int)Math.Min(Math.Min(limitOfCamp, ReserveRoom(soldierClass)), wanted - Reserve(soldierClass));
            foreach (
                var (kind, each) in Table("CorpsCost")
                    .Find("SoldierLvType", Recruits.ReserveOf(soldierClass))!
                    .Pairs("CostRes")
            )
                count = (int)Math.Min(count, Stock(int.Parse(kind)) / Math.Max(1, each) / 2);
            if (count > 0)
                Do(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT, TestOrders.Train((BuildType)type, MainCity, count));
        }
    }

    /// <summary>
    /// Fills free places in the armies with the best heroes, and forms another army if the lord may lead one more.
    /// </summary>
    public void FormArmies()
    {
        foreach (var army in LedArmies.Where(IsIdle).ToList())
            for (var place = 1; place <= ArmyRules.MaxHeroes && HasTime; place++)
                if (HeroesOf(army).All(hero => hero.Int("ArmyPos") != place) && BestAtHome() is { } hero)
                    Do(ArmyOrders.CS_SUB_MSG_ARMY_ADD, TestOrders.AddHero(MainCity, Uid(army), place, Uid(hero)));
        if (
            HasTime
            && LedArmies.Count() < Role.Int("CreateArmyMaxCounts")
            && State.ArmiesOwned.FirstOrDefault(static army => army.Text("ChiefUID") == "") is { } free
            && BestAtHome() is { } chief
        )
            Do(ArmyOrders.CS_SUB_MSG_ARMY_ADD, TestOrders.AddHero(MainCity, Uid(free), ArmyRules.Leader, Uid(chief)));

        KnownThing? BestAtHome() =>
            State
                .HeroesOwned.Where(static hero =>
                    hero.Text("ArmyUID") == "" && hero.Int("SumState") == (int)HeroAssistDef.SumState.SS_NONE
                )
                .OrderByDescending(static hero => hero.Int("Color"))
                .ThenByDescending(static hero => hero.Int("Level"))
                .FirstOrDefault();
    }

    // ---------- what players rarely do

    void TryArmies()
    {
        if (LedArmies.FirstOrDefault(IsIdle) is not { } army)
            return;
        Do(SavedArmyOrders.Save, new SaveArmy { Name = "Best", Army = Uid(army) });
        if (Role.Table("CustomFormationRec") is [var saved, ..])
        {
            Do(ArmyOrders.CS_SUB_MSG_ARMY_REMOVE, TestOrders.RemoveHero(MainCity, Uid(army), ArmyRules.Leader));
            Do(
                SavedArmyOrders.Load,
                new LoadSavedArmy
                {
                    Saved = saved.Text("formation uid"),
                    City = MainCity,
                    Army = Uid(army),
                }
            );
            Do(SavedArmyOrders.Delete, saved.Text("formation uid"));
        }
        if (HeroesOf(army).FirstOrDefault() is { } chief && chief.Text("FormationID").Split(',') is [.., var last])
            Do(
                ArmyOrders.CS_SUB_MSG_ARMY_CHOOSE_FORMATION,
                new ChangeFormation
                {
                    City = MainCity,
                    Army = Uid(army),
                    Formation = int.Parse(last),
                }
            );
    }

    /// <summary>
    /// Calls an army home immediately, which costs soldiers. If the lord has several armies, also disbands the last
    /// one, and then the others if they have few soldiers.
    /// </summary>
    void ComeHomeAtOnce()
    {
        if (LedArmies.FirstOrDefault(static army => StatusOf(army) != ARMY_DYNAMIC_STATUS_NULL) is { } away)
            Do(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, Uid(away));
        if (LedArmies.Count() > 1)
        {
            Do(ArmyOrders.CS_SUB_MSG_FIRE_ARMY_FORCED, Uid(LedArmies.Last()));
            // Lords with more soldiers keep their armies, because it costs resources to form them again.
            const int maxDismissed = 3000;
            if (Soldiers < maxDismissed)
                Do(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED);
        }
    }
}
