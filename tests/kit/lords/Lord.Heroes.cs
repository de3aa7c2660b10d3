using Common;
using Server.Holdings;

namespace TestKit.Lords;

public sealed partial class Lord
{
    /// <summary>
    /// The heroes in the order in which they are improved, because five strong heroes are worth more than ten weak
    /// ones. Heroes in armies come first, and among them those who can reach the highest level.
    /// </summary>
    IEnumerable<KnownThing> Fighters =>
        State
            .HeroesOwned.OrderByDescending(static hero => hero.Text("ArmyUID") != "")
            .ThenByDescending(static hero => hero.Int("BreachLevel"))
            .ThenByDescending(static hero => hero.Int("Color"));

    /// <summary>The heroes who get what isn't enough for all: the first five of <see cref="Fighters"/>.</summary>
    IEnumerable<KnownThing> BestHeroes => Fighters.Take(ArmyRules.MaxHeroes);

    // ---------- guests of the pub

    public void Invite()
    {
        const int free = (int)CardState.CARD_PACK_STATUS_FREE_TIP;
        const int atTable = (int)CARD_STATUS.CARD_STATUS_NORMAL;
        if (LevelOf(Pub) == 0)
            return;
        if (Role.Table("PubRecruitRec").All(static guest => guest.Int("state") != atTable))
        {
            if (
                Role.Table("pub_cardpack_refresh_rec").Find(static letter => letter.Int("state") == free)
                is not { } letter
            )
                return;
            Do(
                PubOrders.C2S_SUB_MSG_REFRESH,
                new SendPubLetter
                {
                    Place = (CARD_PACK_SOURCE)letter.Int("source slot"),
                    Letter = letter.Int("pack id"),
                }
            );
        }
        foreach (var guest in Role.Table("PubRecruitRec").Where(static guest => guest.Int("state") == atTable).ToList())
            Talk(guest);
    }

    /// <summary>
    /// Talks with a guest: accepts an errand, sometimes plays dice, and then asks the guest to join or pays for their
    /// favour.
    /// </summary>
    void Talk(KnownRow guest)
    {
        var topic = BestTopic(guest);
        AcceptErrand(guest);
        if (Diary.Day % 6 == 0)
            PlayDice(guest);
        if (HasTime && topic is not null)
            Do(
                PubOrders.C2S_SUB_MSG_INTERACT,
                new TalkToGuest { Seat = SeatOf(guest), Topic = topic.Int("InteractiveType") }
            );
    }

    static int SeatOf(KnownRow guest) => guest.Int("pool position");

    static string[] TopicsOf(KnownRow guest) =>
        guest.Text("interaction").Split(';', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Returns the topic that brings the lord closest to a new hero: to ask the guest to join, or to pay for their
    /// favour. Null if neither is possible.
    /// </summary>
    PlainRow? BestTopic(KnownRow guest)
    {
        const int joinsForFree = (int)INTERACT_OPTYPE.INTERACT_FREE_FOR_CARD;
        const int paysForFavour = (int)INTERACT_OPTYPE.INTERACT_MONEY_FOR_FAVOR;
        var topics = TopicsOf(guest)
            .Select(static id => Table("InteractiveType").Find("InteractiveType", id)!)
            .Where(static topic => topic.Int("InterActOpType") is joinsForFree or paysForFavour)
            .Where(topic =>
                topic.Pairs("Consume").All(price => int.Parse(price.Name) == Copper && Money(Copper) > 4 * price.Value)
            )
            .ToList();
        return topics.Find(static topic => topic.Int("InterActOpType") == joinsForFree) ?? topics.LastOrDefault();
    }

    void AcceptErrand(KnownRow guest)
    {
        if (
            HasTime
            && TopicsOf(guest).Contains($"{PubRules.Errand}")
            && !PubTalk.Read(guest.Text("dialogue")).Exists(static talk => talk.Topic == PubRules.Errand)
            && Do(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = SeatOf(guest), Topic = PubRules.Errand })
        )
            Do(
                PubOrders.C2S_SUB_MSG_HANDLE_TASK,
                new AnswerErrand
                {
                    Seat = SeatOf(guest),
                    Topic = PubRules.Errand,
                    Answer = INTERACT_STATE.PUB_INTERACT_STATUS_ACCEPT,
                }
            );
    }

    void PlayDice(KnownRow guest)
    {
        const int smallStake = 71; // the id of this answer in the table "InteractiveType"
        const int copperToSpare = 3000;
        if (!HasTime || !TopicsOf(guest).Contains($"{PubRules.Dice}") || Money(Copper) <= copperToSpare)
            return;
        Do(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = SeatOf(guest), Topic = PubRules.Dice });
        Do(
            PubOrders.C2S_SUB_MSG_HANDLE_RANDOM,
            new PlayWithGuest
            {
                Seat = SeatOf(guest),
                Game = PubRules.Dice,
                Stake = smallStake,
            }
        );
    }

    // ---------- growth

    /// <summary>
    /// Gives the heroes books, stars and better skills, and raises the limits of their levels, beginning with those in
    /// armies.
    /// </summary>
    public void RaiseHeroes()
    {
        foreach (var hero in Fighters.ToList())
        {
            if (!HasTime)
                return;
            if (HeroLevels.IsFull(hero.Int("Level"), hero.Int("BreachLevel"), hero.Long("Exp"), hero.Long("MaxExp")))
                RaiseLevelCap(hero);
            else
                GiveBooks(hero);
            AddStar(hero);
            RaiseSkill(hero);
        }
    }

    /// <summary>
    /// Raises the cap of the hero's level. The items for it are kept for the best heroes, until these have reached the
    /// era's limit.
    /// </summary>
    void RaiseLevelCap(KnownThing hero)
    {
        var cap = hero.Int("BreachLevel");
        if (
            !HeroLevels.CanRaiseCap(hero.Int("Level"), cap, LevelLimit)
            || BestHeroes.Any(best => best.Int("BreachLevel") < LevelLimit) && !BestHeroes.Contains(hero)
        )
            return;
        foreach (var row in Table("HeroLevelBreach").Rows)
        {
            // Each row has two steps, each with the cap that it raises and its price.
            var price =
                row.Int("HeroLevelLimit") == cap ? "BreachConsumeItem1"
                : row.Int("HeroLevelLimitBreach1") == cap ? "BreachConsumeItem2"
                : null;
            if (price is null)
                continue;
            if (CanPay(row.Pairs(price)) && Do(HeroOrders.CS_SUB_MSG_LEVEL_BREAH, Uid(hero)))
                Diary.NoteGrowth("higher caps");
            return;
        }
    }

    /// <summary>Gives the hero as many experience cards of one kind as are needed for the next level.</summary>
    void GiveBooks(KnownThing hero)
    {
        const int crop = (int)ResType.RESOURCE_TYPE_CROP;
        foreach (var card in Table("CardExp").Rows)
        {
            var missingExperience = hero.Long("MaxExp") - hero.Long("Exp") + 1;
            var neededCards = (missingExperience + card.Int("Exp") - 1) / card.Int("Exp");
            var affordableCards = Math.Min(State.CardCount(card["ExpCard"]), Stock(crop) / 2 / card.Int("CapitalNum"));
            var count = (int)Math.Min(neededCards, affordableCards);
            if (count <= 0)
                continue;
            Do(
                HeroOrders.CS_SUB_MSG_LEVEL_UP_EXP,
                new UseExperienceCards
                {
                    Hero = Uid(hero),
                    Resource = crop,
                    Card = card["ExpCard"],
                    CardCount = count,
                }
            );
            return;
        }
    }

    /// <summary>The highest level that heroes can reach in this era, as the window of eras shows it.</summary>
    int LevelLimit
    {
        get
        {
            if (State.Answer<EraStatus>(SC_SUB_Info.SC_SUB_MSG_QUERY_DATA) is null)
                Ask(CS_Award.CS_SUB_MSG_QUERY_DATA);
            return State.Answer<EraStatus>(SC_SUB_Info.SC_SUB_MSG_QUERY_DATA)!.HighestHeroLevel;
        }
    }

    void AddStar(KnownThing hero)
    {
        var stars = hero.Int("Stage") + 1;
        if (
            stars > hero.Int("Color")
            || Server.Holdings.Heroes.StarCard(hero.Text("Config")) is not { } card
            || State.CardCount(card) == 0
        )
            return;
        var star = Table("HeroStage")
            .Rows.FirstOrDefault(row => row["ConfigID"] == hero.Text("Config") && row.Int("TargetStage") == stars);
        if (
            star is not null
            && CanPay([Costs.OfImprovement(star.Int("ConsumeMoney"), hero.Int("Color"))])
            && Do(HeroOrders.CS_SUB_MSG_STAGE_UP, new AddStar { Hero = Uid(hero), Card = card })
        )
            Diary.NoteGrowth("stars");
    }

    void RaiseSkill(KnownThing hero)
    {
        if (
            hero.Text("Skill").Split(':') is not [var skill, var level]
            || HeroLevels.SkillUpgrade(int.Parse(level), level => Table("HeroSkillUpgrade").Find("Level", level))
                is not { } upgrade
        )
            return;
        var treatiseColor = HeroLevels.TreatiseColor(hero.Int("Color"));
        var treatise = Table("Hero")
            .Rows.First(card => card.Int("ItemType") == (int)Card_Type.SkillUp && card.Int("Color") == treatiseColor);
        if (
            State.CardCount(treatise["ID"]) < upgrade.Int("ConsumeNum")
            || !CanPay([Costs.OfImprovement(upgrade.Int("ConsumeMoneyID"), hero.Int("Color"))])
        )
            return;
        var order = new RaiseSkill
        {
            Hero = Uid(hero),
            Skill = int.Parse(skill),
            Card = treatise["ID"],
            CardCount = upgrade.Int("ConsumeNum"),
        };
        if (Do(HeroOrders.CS_SUB_MSG_SKILL_UP, order))
            Diary.NoteGrowth("skills");
    }
}
