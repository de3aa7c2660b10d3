/*
 * Plays one day after another until a single hero has reached the last form, stars, skill,
 * soldiers, level and equipment, and fails if that takes longer than three years. Each round
 * advances the clock, earns through taxes, fights and feasts, then buys what Missing lists and
 * spends it on the hero. State is read through the server's loop, while most steps are sent as
 * orders by the client. Their refusals are ignored on purpose: a step that isn't possible yet is
 * simply tried again on a later day.
 */
using Server.World;

/// <summary>
/// Tests the balance of the game with a player who only uses what each day offers, and raises one hero as far as this
/// era allows.
/// </summary>
public sealed class HeroRoadTests
{
    const int BuildingLevel = 5;
    /// <summary>
    /// Serves both as the level to reach and as the breakthrough limit beyond which no more
    /// breakthrough cards are bought.
    /// </summary>
    const int TopLevel = 20;
    const int TopSkill = 10;

    /// <summary>The hero's skill. It stays the same when the hero takes on a new form.</summary>
    const int Skill = 107;

    /// <summary>
    /// The level within a kind of soldiers, as Soldiers.LevelOf tells it, not the number of the
    /// kind itself.
    /// </summary>
    const int TopSoldiers = 3;
    const string FirstForm = "Hero4003";
    const string LastForm = "Hero6103";

    // The best equipment for the hero's level and this era. Smiths forge each piece from the one before.
    const string Steel = "EquipSteel";
    /// <summary>
    /// The first blade is an intermediate piece. It is forged with recipe 1 and used up by recipe
    /// 2, and the hero doesn't wear it.
    /// </summary>
    const string FirstBlade = "EquipBlade1";
    const string LastBlade = "EquipBlade2";

    [Fact]
    public async Task A_hero_can_be_fully_developed_with_what_the_game_gives()
    {
        // 1095 days. If a change to prices or rewards makes the road longer than this, the test
        // fails.
        const int longestWait = 3 * 365;
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        Player Me() => server.Player("Anna");
        // Searches by the first form throughout. This relies on the lookup also finding the hero
        // after he has evolved, as IsDone compares the found hero with the last form.
        Hero Hero() => Heroes.FindHeroOf(Me(), FirstForm)!;
        long Held(string id) => Costs.Held(Me(), id);
        // The id survives an evolution, so it is read once and used in the orders of all later
        // days.
        var uid = server.Loop.Ask(() => Hero().Uid);
        server.Loop.Ask(() =>
        {
            foreach (
                var kind in new[]
                {
                    BuildType.BUILD_TYPE_PUB,
                    BuildType.BUILD_TYPE_REDIF_CAVALRY,
                    BuildType.BUILD_TYPE_TAXATION,
                }
            )
                server.Build(Me(), kind, BuildingLevel);
        });

        var days = 0;
        while (!server.Loop.Ask(IsDone))
        {
            // The count is compared before it is raised, so the failure comes when 1095 days have
            // already passed. The message is built each day, even when the check succeeds.
            Assert.True(days++ < longestWait, "The hero can't get any further: " + server.Loop.Ask(Progress));
            // The clock moves first, so that the daily limits and offers are fresh for the steps
            // below. Spending comes last and can use what was earned and bought on the same day.
            server.Clock.Advance(Day);
            Collect();
            Fight();
            Invite();
            Buy();
            Spend();
        }

        // All conditions must hold at the same time. An evolution lowers stars and skill again, so
        // reaching the last form isn't enough.
        bool IsDone() =>
            Hero().Config == LastForm
            && Hero().Stage == Hero().Color
            && Heroes.SkillOf(Hero()).Level == TopSkill
            && Hero().TalentPoint == 0
            && Worn() == LastBlade
            && Hero().Level == TopLevel
            && Soldiers.LevelOf(Hero().SoldierLvType).Level == TopSoldiers;

        string Progress()
        {
            // These names are read through the hero's indexer, so they must match his properties
            // exactly.
            string[] properties = ["Config", "Level", "BreachLevel", "Stage", "Skill", "SoldierLvType", "TalentPoint"];
            string[] stores = ["Copper", "Silver", "ExploitCur", Heroes.StarCard(FirstForm)!, .. Missing()];
            return string.Join(
                ' ',
                properties.Select(name => $"{name} {Hero()[name]}").Concat(stores.Select(id => $"{id} {Held(id)}"))
            );
        }

        // Looks at the first piece of equipment only, and gives an empty text for a hero who wears
        // nothing.
        string Worn() => Hero().Equipment is [var piece, ..] ? piece.EquipmentId : "";

        void Collect() => client.Refusal(TaxationOrders.C2S_SUB_MSG_TAXATION, (int)TAXATION_TYPE.TAXATION_TYPE_FREE);

        // Gives the rewards for six victories, each over as many soldiers as the player's army can have.
        void Fight() =>
            server.Loop.Ask(() =>
            {
                const int fights = 6;
                // Single throws unless the player leads exactly one army, which the test relies
                // on.
                var army = Armies.Led(Me()).Single();
                for (var i = 0; i < fights; i++)
                    Deeds.RewardBeatenSoldiers(Me(), army, army.SoldierCountMax, Hero().Level);
            });

        // Holds feasts for the hero whenever he is in the pub, because they bring cards of him.
        void Invite()
        {
            const CARD_PACK_SOURCE citySlot = CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE;
            const int cityPack = 2;
            const CARD_STATUS atTable = CARD_STATUS.CARD_STATUS_NORMAL;
            // Stars already gained and cards in store count together. If the hero can have 4
            // stars, one star and three cards are enough, and no more letters are sent.
            if (server.Loop.Ask(() => Hero().Stage + Held(Heroes.StarCard(FirstForm)!) >= Hero().Color))
                return;
            client.Refusal(PubOrders.C2S_SUB_MSG_REFRESH, new SendPubLetter { Place = citySlot, Letter = cityPack });
            // Gives the seat of the hero among the guests, or -1 if he isn't there or no longer
            // sits at the table.
            int Place() =>
                server.Loop.Ask(() =>
                    Me()
                        .Role.PubGuests.FirstOrDefault(guest =>
                            guest.HeroConfigId == FirstForm && guest.State == atTable
                        )
                        ?.PoolPosition
                    ?? -1
                );
            // The seat is looked up before each talk, because a guest may leave after any of them.
            // The loop then ends early, and in any case after the number of exchanges that a guest
            // stays for.
            for (var talk = 0; talk < PubRules.ExchangesUntilLeaving && Place() is >= 0 and var place; talk++)
                client.Refusal(
                    PubOrders.C2S_SUB_MSG_INTERACT,
                    new TalkToGuest { Seat = place, Topic = PubRules.Feast }
                );
        }

        // Lists what the next steps need, apart from the hero's own cards.
        List<string> Missing()
        {
            var hero = Hero();
            var missing = new List<string>();
            var skill = Heroes.SkillOf(hero).Level;
            // Buys breakthrough cards ahead, up to a store of two, until the hero's limit reaches
            // the top level.
            if (hero.BreachLevel < TopLevel && Held("GradeBreakthrough1") < 2)
                missing.Add("GradeBreakthrough1");
            // The card that is looked for in the shop depends on the hero's colour, which can
            // change with his form.
            if (skill < TopSkill)
                missing.Add(hero.Color == HeroQuality.Good ? "Skill1002" : "Skill1003");
            if (Soldiers.LevelOf(hero.SoldierLvType).Level < TopSoldiers)
                missing.Add("SoldierUpgrade21");
            if (hero.Config == FirstForm)
                missing.Add("EvoHero5103");
            else if (hero.Config != LastForm)
                missing.Add("EvoHero6103");
            // Steel is wanted until the last blade is worn or at least lies in the bag.
            if (Worn() != LastBlade && Held(LastBlade) == 0)
                missing.Add(Steel);
            // One evolution card is enough for a step, so a card already held is taken off the
            // list. The other cards stay on it while they are needed, even if some are in store.
            missing.RemoveAll(card => card.StartsWith("Evo", StringComparison.Ordinal) && Held(card) > 0);
            return missing;
        }

        void Buy()
        {
            const ShopType exploitShop = ShopType.SHOP_TYPE_EXPLOIT;
            // The list is complete before the first order goes out, so purchases can't change the
            // slots while they are being read.
            foreach (
                var index in server.Loop.Ask(() =>
                {
                    // A slot finds its offer by the ID column, but the order must name the offer's
                    // Index. The goods are the second part of GetRes, between the colons.
                    var missing = Missing();
                    return Me()
                        .Role.ExploitShopSlots.Where(static slot => !slot.State)
                        .Select(static place => GameTables.Get("ShopExploit").Find("ID", place.Index)!)
                        .Where(offer => missing.Contains(offer["GetRes"].Split(':')[1]))
                        .Select(static offer => offer.Int("Index"))
                        .ToList();
                })
            )
                client.Refusal(ShopOrders.C2S_SUB_MSG_SHOP_BUY, new BuyShopGoods { Shop = exploitShop, Goods = index });
        }

        void Spend()
        {
            Learn();
            Forge();
            // A breakthrough is due when the level has reached its limit. At the top level it is
            // no longer needed.
            if (server.Loop.Ask(() => Hero().Level == Hero().BreachLevel && Hero().Level < TopLevel))
                client.Refusal(HeroOrders.CS_SUB_MSG_LEVEL_BREAH, uid);
            var banner = Heroes.StarCard(FirstForm)!;
            // Adds at most one star a day. The card of the first form is also used for the later
            // forms.
            if (server.Loop.Ask(() => Held(banner)) > 0)
                client.Refusal(HeroOrders.CS_SUB_MSG_STAGE_UP, new AddStar { Hero = uid, Card = banner });
            // Checks the start of the name, so either of the skill cards that Missing may list
            // counts.
            if (
                server.Loop.Ask(() =>
                    Missing().Exists(static card => card.StartsWith("Skill", StringComparison.Ordinal))
                )
            )
                client.Refusal(
                    HeroOrders.CS_SUB_MSG_SKILL_UP,
                    new RaiseSkill
                    {
                        Hero = uid,
                        Skill = Skill,
                        Card = "Skill1002",
                        CardCount = 1,
                    }
                );
            // The order has to name the soldiers the hero leads at that moment, so their number is
            // read again each time.
            if (server.Loop.Ask(() => Missing().Contains("SoldierUpgrade21")))
                client.Refusal(
                    HeroOrders.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP,
                    new TrainSoldiers
                    {
                        Hero = uid,
                        LevelType = server.Loop.Ask(() => Hero().SoldierLvType),
                        Manual = "",
                        ManualCount = 0,
                    }
                );
            // Evolving waits for full stars and a full skill. It stands at the end, after today's
            // star and skill lesson may have completed them.
            if (!server.Loop.Ask(() => Hero().Stage == Hero().Color && Heroes.SkillOf(Hero()).Level == TopSkill))
                return;
            // The form decides the order: the first form uses the first evolution, and a later one
            // the second.
            var form = server.Loop.Ask(() => Hero().Config);
            client.Refusal(
                form == FirstForm
                    ? HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION
                    : HeroEvolutionOrders.CS_CHALLENGE_MSG_HERO_EVOLUTION2,
                form
            );
        }

        // Spends the talent points one by one, wherever the tree allows it.
        void Learn()
        {
            // Goes once through the talents of the table, so a talent gets at most one point a
            // day. One that is still closed is refused and gets its next chance the following day.
            foreach (
                var (tree, point) in server.Loop.Ask(static () =>
                    GameTables
                        .Get<TalentTreeConfig>()
                        .Rows.Select(static row => (row.TreeID, row.PointID))
                        .Where(static talent => talent.TreeID > 0)
                        .ToList()
                )
            )
                if (server.Loop.Ask(() => Hero().TalentPoint) > 0)
                    client.Refusal(
                        TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT,
                        new RaiseTalent
                        {
                            Hero = uid,
                            Tree = tree,
                            Talent = point,
                        }
                    );
        }

        void Forge()
        {
            if (server.Loop.Ask(Worn) == LastBlade)
                return;
            // The order of the pair matters: the first blade must exist before the second recipe
            // can use it. With enough steel, both can be forged in one day.
            foreach (var (blade, recipe) in new[] { (FirstBlade, 1), (LastBlade, 2) })
            {
                if (server.Loop.Ask(() => Held(blade)) == 0)
                    client.Refusal(
                        HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE,
                        new ForgePiece { Recipe = recipe, NewPiece = blade }
                    );
                // Puts on the last blade alone. The first must stay in the bag, where the smith
                // needs it.
                if (blade == LastBlade && server.Loop.Ask(() => Held(blade)) > 0)
                    client.Refusal(
                        HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD,
                        new ChangeEquipment { Hero = uid, Piece = blade }
                    );
            }
        }
    }
}
