using Common;
using static Common.ARMY_DYNAMIC_STATUS;

namespace TestKit.Lords;

public sealed partial class Lord
{
    const int LeastStamina = 20;

    IEnumerable<KnownThing> LedArmies => State.ArmiesOwned.Where(static army => army.Text("ChiefUID") != "");

    IEnumerable<KnownThing> HeroesOf(KnownThing army) =>
        State.HeroesOwned.Where(hero => hero.Text("ArmyUID") == army.Text("UniqueID"));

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
                && HeroesOf(army).All(static hero => hero.Long("Stamina") >= LeastStamina)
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
            .Select(static hero => (hero.Text("UniqueID"), hero.Int("SoldierCountMax") - hero.Int("SoldierCount")))
            .ToArray();
        if (wishes.Length > 0)
            Do(ArmyOrders.CS_SUB_MSG_ARMY_RECRUIT, TestOrders.Fill(army.Text("UniqueID"), wishes));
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
            var type = Recruits.CampOf(soldierClass, inBranchCity: false);
            if (
                LevelOf(type) is not (> 0 and var level)
                || City.Table("BuildingRecruitRec").By("building type", type)?.Long("end time") > 0
            )
                continue;
            var most = Table("RecruitingRedif")
                .Rows.First(row => row.Int("RedifType") == type && row.Int("Level") == level)
                .Int("TrainingNum");
            var wanted =
                LedArmies
                    .SelectMany(HeroesOf)
                    .Where(hero => hero.Int("SoldierType") == (int)soldierClass)
                    .Sum(static hero => hero.Int("SoldierCountMax")) * 2;
            var count = (int)Math.Min(Math.Min(most, ReserveRoom(soldierClass)), wanted - Reserve(soldierClass));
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
                    Do(
                        ArmyOrders.CS_SUB_MSG_ARMY_ADD,
                        TestOrders.AddHero(MainCity, army.Text("UniqueID"), place, hero.Text("UniqueID"))
                    );
        if (
            HasTime
            && LedArmies.Count() < Role.Int("CreateArmyMaxCounts")
            && State.ArmiesOwned.FirstOrDefault(static army => army.Text("ChiefUID") == "") is { } free
            && BestAtHome() is { } chief
        )
            Do(
                ArmyOrders.CS_SUB_MSG_ARMY_ADD,
                TestOrders.AddHero(MainCity, free.Text("UniqueID"), ArmyRules.Leader, chief.Text("UniqueID"))
            );

        KnownThing? BestAtHome() =>
            State
                .HeroesOwned.Where(static hero => hero.Text("ArmyUID") == "" && hero.Int("SumState") == 0)
                .OrderByDescending(static hero => hero.Int("Color"))
                .ThenByDescending(static hero => hero.Int("Level"))
                .FirstOrDefault();
    }

    // ---------- on the map

    /// <summary>
    /// The highest level of land that the lord attacks. It falls with each defeat, and rises with each victory.
    /// </summary>
    int highestLandLevel = 1;

    /// <summary>The field that an army of the lord is attacking, or the default value if there is none.</summary>
    (int X, int Y) attackedField;

    /// <summary>The number of the lord's fields before that attack, which shows how it has ended.</summary>
    int fieldsBefore;

    /// <summary>The land around the city, or null until it is searched. See <see cref="NearbyLand"/>.</summary>
    List<(int X, int Y, int Kind, int Level)>? nearbyLand;

    /// <summary>How far around the city lords look for land, in tiles.</summary>
    const int Sight = 30;

    (int X, int Y) Home => Role.Table("city_rec") is [var city, ..] ? (city.Int("x"), city.Int("y")) : default;

    /// <summary>
    /// The fields around the city that yield a resource, the nearest first. They are read from the server's places,
    /// because a client generates the same land from the same seed.
    /// </summary>
    List<(int X, int Y, int Kind, int Level)> NearbyLand =>
        nearbyLand ??= [
            .. from x in Enumerable.Range(Home.X - Sight, 2 * Sight + 1)
            from y in Enumerable.Range(Home.Y - Sight, 2 * Sight + 1)
            let found = server.Places.ResourceAt(x, y)
            where found.Kind is >= (int)ResType.RESOURCE_TYPE_CROP and <= (int)ResType.RESOURCE_TYPE_STONE
            orderby Math.Abs(x - Home.X) + Math.Abs(y - Home.Y)
            select (x, y, found.Kind, found.Level),
        ];

    /// <summary>
    /// Attacks a field of the highest level that the lord can expect to win, preferably with the resource that is
    /// lacking.
    /// </summary>
    public void TakeLand()
    {
        if (attackedField != default)
        {
            if (Role.Table("march_rec").Count > 0)
                return;
            // The march is over, and either the land is taken or the army was beaten.
            var hasWon = Role.Table("player_grid_rec").Count > fieldsBefore;
            highestLandLevel = Math.Clamp(highestLandLevel + (hasWon ? 1 : -1), 1, 10);
            attackedField = default;
        }
        if (!HasTime || Role.Int("GridAmount") >= Role.Int("GridMaxAmount"))
            return;
        var held = Role.Table("player_grid_rec").Select(static field => (field.Int("x"), field.Int("y"))).ToHashSet();
        for (var level = highestLandLevel; level > 0; level--)
        {
            var choice = NearbyLand
                .Where(field => field.Level == level && !held.Contains((field.X, field.Y)))
                .OrderBy(field => field.Kind == lackingResource ? 0 : 1)
                .Take(6);
            foreach (var (x, y, _, _) in choice)
            {
                if ((ActionsAt(x, y) & MayFight) == 0)
                    continue;
                if (ReadyArmy() is not { } army)
                    return;
                fieldsBefore = Role.Table("player_grid_rec").Count;
                if (March(army, MarchType.PURPOSE_TYPE_FIGHT, x, y))
                    attackedField = (x, y);
                return;
            }
        }
        Diary.NoteObstacle("no land within reach");
    }

    /// <summary>
    /// Plays the next stage of the hero challenge. After a defeat, tries it again only when the heroes have grown.
    /// </summary>
    public void Challenge()
    {
        const ChallengeType challenge = ChallengeType.CHALLENGE_GENERAL;
        if (!HasTime || Role.Table("challenge_rec").By("type", (int)challenge) is not { } state)
            return;
        // After a victory, the army goes on to the next stage without coming home.
        if (
            state.Int("state") == (int)ChallengeState.CHALLENGE_RETURN
            && challengeLost.Stage < state.Int("current index")
            && LedArmies.FirstOrDefault(army => Uid(army) == state.Text("own army uid")) is { } winner
        )
        {
            challengeLost = (state.Int("current index"), Strength);
            Do(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_REWARD_GET_REWARD, "");
            Do(
                CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO,
                new SendToChallenge
                {
                    Challenge = challenge,
                    Army = Uid(winner),
                    City = MainCity,
                }
            );
            return;
        }
        if (
            state.Int("state") != (int)ChallengeState.CHALLENGE_NONE
            || state.Int("current index") > Role.Int("GeneralFinalRound")
        )
            return;
        if (challengeLost == (state.Int("current index"), Strength))
            return;
        if (
            ReadyArmy() is { } army
            && Do(
                CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE,
                new SendToChallenge
                {
                    Challenge = challenge,
                    Army = Uid(army),
                    City = MainCity,
                }
            )
        )
            challengeLost = (state.Int("current index"), Strength);
    }

    (int Stage, int Strength) challengeLost;

    /// <summary>
    /// Fights once a day in each open challenge of the city, except for the hero challenge. In the ranked challenge,
    /// first skips the ranks that can be skipped.
    /// </summary>
    public void Drill()
    {
        foreach (
            var challenge in Table("ChallengeConf")
                .Rows.Where(row =>
                    row.Int("ChallengeType") != (int)ChallengeType.CHALLENGE_GENERAL
                    && row.Int("OpenCastleLv") <= LevelOf(Castle)
                )
        )
        {
            var kind = challenge.Int("ChallengeType");
            var state = Role.Table("challenge_rec").By("type", kind)
                ?? Role.Table("challenge_rec_new").By("type", kind)
                ?? Role.Table("challenge_rec_rank").By("type", kind);
            if (
                !HasTime
                || state is null
                || state.Int("state") != (int)ChallengeState.CHALLENGE_NONE
                || DidToday($"challenge {kind}")
            )
                continue;
            NoteToday($"challenge {kind}");
            if (kind == (int)ChallengeType.CHALLENGE_FORMATION_RANK)
                Do(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, kind);
            if (ReadyArmy() is { } army)
                Do(
                    CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE,
                    new SendToChallenge
                    {
                        Challenge = (ChallengeType)kind,
                        Army = Uid(army),
                        City = MainCity,
                    }
                );
        }
    }

    /// <summary>
    /// A measure of how far the heroes have grown. When it changes, a lost fight is worth another try.
    /// </summary>
    int Strength => State.HeroesOwned.Sum(static hero => hero.Int("Level") + 3 * hero.Int("Stage")) / 5;
}
