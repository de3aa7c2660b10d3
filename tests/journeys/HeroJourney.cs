using Common;
using Server.Features;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Xml.Serializer;

/// <summary>A player makes a hero grow.</summary>
public sealed class HeroJourney : ServerJourney
{
    const string Page = "NewHeroCardInfoPanel/FF/RightHeroInfo/", Growth = Page + "NewHeroUpPanel/";

    static General Best => API.DataService.Get<GeneralInfoService>()!.GetGeneralAll()[0];

    [Fact]
    public void A_hero_rises_to_his_cap_and_beyond_and_gains_a_star()
    {
        BeginNewRole();
        Player.Wait(2);
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            Rewards.Give(player, [new(DropKind.Item, "Exp1001", 3), new(DropKind.Item, "Exp1003", 9), new(DropKind.Item, "GradeBreakthrough1", 1),
                new(DropKind.Item, Heroes.StarCard(Best.strID)!, 1),
                new(DropKind.Item, HeroManager.Instance.GetSkillUpMatByColor(Best.nColor)!.ID, 5), new(DropKind.Money, "Copper", 50_000)]);
            return true;
        });
        Player.Wait(1);
        API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(Best, NewHeroCardInfoPanelSvr.Own));
        Player.Until("NewHeroCardInfoPanel");
        Player.Wait(1);
        Picture("hero-page");

        Player.Tap(Page + "Info/MainInfo/Level/ExpBtn");
        Player.Until(Growth + "LevelUp/BtnUp");
        Choose("Exp1003");
        for (var i = 0; i < 3; i++) Player.Tap(Growth + "LevelUp/AmountUp/BtnAdd");
        Player.Wait(0.5);
        Picture("hero-cards");
        var shown = SceneView.Find(Growth + "LevelUp/NewLevel")!.Get<CText>()!.text;
        Player.Tap(Growth + "LevelUp/BtnUp");
        Player.Until(() => Best.nLevel > 1, "The hero learns nothing");
        Assert.Equal(API.Text.GetUIString("UIHeroLevelUp008", Best.nLevel), shown);

        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            Heroes.Gain(player, Heroes.Of(player, Best.strUID)!, 1_000_000);
            return true;
        });
        Player.Until(Growth + "LevelBreach/BtnBreach");
        Player.Wait(0.5);
        Picture("hero-seal");
        var cap = Best.BreachLevel;
        Player.Tap(Growth + "LevelBreach/BtnBreach");
        Player.Until(() => Best.BreachLevel > cap, "The seal holds");
        Player.Tap(Growth + "btnClose");
        Player.Wait(0.5);

        Player.Tap("NewHeroCardInfoPanel/FF/Controls1/Choice/SubBtns/Advanced");
        Player.Until("HeroCardAdvancePanel");
        Player.Wait(0.6);
        Picture("hero-star");
        Player.Tap("HeroCardAdvancePanel/UI/BtnSure");
        Player.Until(() => Best.nStage == 1, "No star is gained");
        Player.Until("GetHeroCradPanel");
        Player.Wait(1.5);
        Picture("hero-thanks");
        Player.Do("tap 640,120");
        Player.Until(() => SceneView.Find("GetHeroCradPanel") == null, "The hero does not leave");
        Player.Wait(0.5);
        Player.Tap("HeroCardAdvancePanel/UI/BtnBack");
        Player.Wait(0.5);
        Picture("hero-risen");

        Player.Tap(Page + "Info/KBG/skillbg/skillIcon");
        Player.Until("HeroSkillUpPanel");
        Player.Wait(0.6);
        Picture("hero-skill");
        Player.Tap("HeroSkillUpPanel/UI/Consume/BtnEvo");
        Player.Until(() => Best.skillLevel == 2, "No skill is gained");
        Player.Wait(0.4);
        Picture("hero-skilled");
        Player.Tap("HeroSkillUpPanel/UI/btnClose");

        // The roster marks who can still be made better.
        API.UIService.Open<HeroCardsPanelService>();
        Player.Until("HeroCardsPanel");
        Player.Wait(1);
        Picture("hero-marked");
    }

    [Fact]
    public void The_last_star_is_celebrated_like_the_others()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            Rewards.Give(Server.World.Players.Single(), [new(DropKind.Item, Heroes.StarCard(Best.strID)!, 1), new(DropKind.Money, "Copper", 50_000)]);
            return true;
        });
        OpenBeforeTheLast();
        Player.Tap("HeroCardAdvancePanel/UI/BtnSure");
        Player.Until("GetHeroCradPanel");
        Assert.Equal(Best.nColor, Best.nStage);
        Player.Until(static () => SceneView.Find("HeroCardAdvancePanel") is null, "There is no star left to ask for");

        // The answer may be lost.
        while (API.UIService.Back()) Player.Frame();
        OpenBeforeTheLast();
        Player.Cut(() => Have(Best.nColor));
        Player.Until(static () => SceneView.Find("HeroCardAdvancePanel") is null, "There is no star left to ask for after the cut");

        void OpenBeforeTheLast()
        {
            Have(Best.nColor - 1);
            Player.Wait(1);
            API.UIService.Open<HeroCardAdvancePanelService>(VarStores.Of(Best));
            Player.Until("HeroCardAdvancePanel");
            Player.Wait(0.6);
        }

        void Have(int stars) => Server.Loop.Ask(() => Heroes.Of(Server.World.Players.Single(), Best.strUID)!["Stage"] = stars);
    }

    [Fact]
    public void What_a_hero_is_worth_is_told_line_by_line()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            var hero = Heroes.Of(player, Best.strUID)!;
            (hero["Level"], hero["Stage"], hero["AtkResAdd"], hero["DefResAdd"], hero["AtkMul"]) = (14, 2, 12f, 7f, 500f);
            hero.Table("TalentTreeRec").Add(("tree id", 1), ("node id", 101), ("node level", 3));
            hero.Table("equipment_rec").Add(("equipment id", "EquipBlade1"));
            HeroValues.Reckon(player, hero);
            return true;
        });
        Player.Wait(1);
        API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(Best, NewHeroCardInfoPanelSvr.Own));
        Player.Until("NewHeroCardInfoPanel");
        Player.Wait(1);

        // He knows two of his companions from the first day.
        var attack = Best.Attack;
        Player.Tap("NewHeroCardInfoPanel/FF/Controls1/Choice/SubBtns/Legend");
        Player.Wait(0.6);
        Picture("hero-bonds");
        var bonds = new List<IllustraCell>();
        SceneView.Find("NewHeroCardInfoPanel/FF/LegendInfo/HandBook/Content")!.ListBelow(bonds);
        Hand.Tap(bonds.Single(static bond => bond.GetChild<CButton>("ActiveBondBtn")!.Interactable).GetChild("ActiveBondBtn")!);
        Player.Until(() => Best.Attack > attack + 3, "The bond brings nothing");
        Player.Wait(0.3);
        Picture("hero-bound");
        Player.Tap("NewHeroCardInfoPanel/FF/LegendInfo/btnClose");
        Player.Wait(0.3);

        foreach (var (value, shown) in new[] { ("Attack", Best.Attack), ("Defend", Best.Defense), ("Develop", Best.Develop), ("Policy", Best.Policy) })
        {
            Player.Tap(Page + "Info/PropInfo/" + value);
            Player.Until("HeroPropDetail");
            Player.Wait(0.6);
            Picture("hero-value-" + value);
            var lines = Enumerable.Range(2, 7)
                .Select(static row => float.Parse(SceneView.Find($"HeroPropDetail/UIFrame/Frame/Detail/T{row}/V")!.Get<CText>()!.text)).ToList();
            Assert.Equal(MathF.Floor(shown), lines.Sum());
            Player.Tap("HeroPropDetail/UIFrame/Frame/btnClose");
            Player.Until(static () => SceneView.Find("HeroPropDetail") == null, "It stays open");
        }
    }

    [Fact]
    public void A_hero_with_all_stars_becomes_another_one()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            var hero = Heroes.Of(player, Best.strUID)!;
            (hero["Level"], hero["Stage"], hero["Skill"]) = (20, 4, "107:10");
            (hero["TalentPoint"], hero["AllTalentPoint"]) = (3, 20);
            // What he has read stays with him, and what helps all heroes of his lord.
            hero["AtkMul"] = 1000f;
            hero.Table("TalentBookRec").Add(("talent book id", "TalentBook501"));
            HeroValues.Reckon(player, hero);
            Rewards.Give(player, [new(DropKind.Money, "Copper", 50_000)]);
            return true;
        });
        Player.Wait(1);
        var (uid, attack) = (Best.strUID, Best.Attack);
        API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(Best, NewHeroCardInfoPanelSvr.Own));
        Player.Until("NewHeroCardInfoPanel");
        Player.Wait(1);
        Player.Tap("NewHeroCardInfoPanel/FF/Controls1/Choice/SubBtns/Evo");
        Player.Until("HeroEvoPanel");
        Player.Wait(0.6);
        Player.Tap("HeroEvoPanel/UI/BtnGetWay");
        Player.Until("AcquiringWayPanel");
        Player.Wait(0.6);
        Picture("hero-way");
        Player.Tap("AcquiringWayPanel/Area/Close");

        Server.Loop.Ask(() => Rewards.Give(Server.World.Players.Single(), [new(DropKind.Item, "EvoHero5103", 1)]));
        Player.Until(() => SceneView.Find("HeroEvoPanel/UI/BtnEvo")!.Get<CButton>()!.Interactable, "He cannot evolve");
        Player.Wait(0.5);
        Picture("hero-evolution");
        // Whoever wants to know more of him than stands here opens his page.
        Player.Tap("HeroEvoPanel/UI/After/Open");
        Player.Wait(1);
        Picture("hero-evolution-page");
        Assert.Equal(API.Text.GetNameString("Hero5103"), SceneView.Find("NewHeroCardInfoPanel/FF/NameArea/Name")!.Get<CText>()!.text);
        Player.Tap("NewHeroCardInfoPanel/FF/btnClose");
        Player.Wait(0.5);
        Player.Tap("HeroEvoPanel/UI/After/Talents");
        Player.Until("HeroTalentTreePanel");
        Player.Wait(0.5);
        Picture("hero-evolution-talents");
        var points = SceneView.Find("HeroTalentTreePanel/UI/PointValue")!.Get<CText>()!.text;
        Player.Tap("HeroTalentTreePanel/UI/BtnClose");
        Player.Wait(0.5);
        var promised = SceneView.Find("HeroEvoPanel/UI/PropChange/Attack/textAfterValue")!.Get<CText>()!.text.Split('+').Sum(int.Parse);
        Player.Tap("HeroEvoPanel/UI/BtnEvo");
        Player.Until("GetHeroCradPanel");
        Player.Wait(0.5);
        Picture("hero-evolves");
        Player.Wait(2);
        Picture("hero-evolved");
        Player.Do("tap 640,120");
        Player.Until(() => SceneView.Find("GetHeroCradPanel") == null, "The hero does not leave");
        Player.Wait(0.5);
        Picture("hero-new-shape");
        Assert.Equal(("Hero5103", uid, 20, 0, promised), (Best.strID, Best.strUID, Best.nLevel, Best.nStage, (int)Best.Attack));
        Assert.True(Best.Attack > attack);
        Assert.Equal(points, API.Text.GetUIString("HeroTalentTree011", Best.TalentPoint, Best.AllTalentPoint));
        // His old card still brings him stars; what he may become is not drawn.
        Assert.True(HeroManager.Instance.CanObtainCard("Hero4003"));
        Assert.False(HeroManager.Instance.CanObtainCard("Hero6103"));
        // Another card of him is of use until one waits for each star; who he was does not come again.
        Assert.True(HeroManager.Instance.HeroCanbeGot("Hero5103"));
        Assert.False(HeroManager.Instance.HeroCanbeGot("Hero4003"));
        Server.Loop.Ask(() => Rewards.Give(Server.World.Players.Single(), [new(DropKind.Item, Heroes.StarCard("Hero5103")!, 5)]));
        Player.Until(() => !HeroManager.Instance.HeroCanbeGot("Hero5103"), "Cards for all his stars are not enough");

        // The greatest have an air of their own.
        foreach (var great in new[] { "Hero6002", "Hero6004", "Hero6112" })
        {
            API.UIService.Close<NewHeroCardInfoPanelSvr>();
            Player.Wait(0.3);
            API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(new General(HeroManager.Instance.GetHeroInfoByHeroId(great), bHandBook: true, nLevel: 1,
                soldierLvType: 0), NewHeroCardInfoPanelSvr.OfTheBook));
            Player.Until("NewHeroCardInfoPanel");
            Player.Wait(4);
            Picture("hero-air-" + great);
        }
    }

    [Fact]
    public void Heroes_train_and_later_a_master_teaches_them()
    {
        const int count = 8;
        BeginNewRole();
        static General Bram() => API.DataService.Get<GeneralInfoService>()!.GetGeneralAll().Single(static hero => hero.strID == "Hero3001");
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            player.Own(Schema.CityOwner).Single().Table("BuildingIndexRec").Add(("chunk id", 4), ("area id", 1), ("building type", 2), ("level", 3));
            Rewards.Give(player, [new(DropKind.Item, "MasterLesson", 1)]);
            return true;
        });
        Player.Wait(1);
        API.UIService.Open<TrainGeneralPanelService>();
        Player.Until("TrainGeneralPanel");
        Player.Wait(1);
        Hand.Drag(Hand.Middle(Card("TrainGeneralPanel", Bram())), Hand.Middle(SceneView.Find("TrainGeneralPanel/UI/General/dragImage/Item")!), 12);
        Player.Wait(0.5);
        Picture("train");
        Player.Tap("TrainGeneralPanel/UI/Cost/BtnSingle");
        Player.Until(() => Bram().nLevel == 2, "He learns nothing");
        Player.Wait(0.4);
        Picture("train-level");
        // Lessons of somebody far behind don't count, but no tap brings more than a day's free ones.
        Player.Tap("TrainGeneralPanel/UI/Cost/BtnContinue");
        Player.Until(() => API.Role.HeroLvTrainCount > 0, "He does not go on");
        Player.Tap("TrainGeneralPanel/UI/Cost/BtnContinue");
        Player.Until(() => API.Role.HeroLvTrainCount == count, "He does not go on to the last free lesson");
        Player.Wait(1);
        Picture("train-silver");
        Player.Tap("TrainGeneralPanel/UI/Close");

        // In the first eras no master comes.
        API.UIService.Open<STrainGeneralPanelService>();
        Player.Wait(0.5);
        Assert.Null(SceneView.Find("STrainGeneralPanel"));
        const int query = 1, kingdoms = 3;
        Server.Loop.Ask(() =>
        {
            Server.Sessions[Server.World.Players.Single()].Reply(ServerMsgDefine.SERVER_CUSTOMMSG_WORLD_TREND, query, kingdoms, 0L, 20, 50, 1);
            return true;
        });
        Player.Until(static () => (int)API.DataService.Get<WorldTrendDataService>()!.CurAgeId == kingdoms, "The era stays");
        API.UIService.Open<STrainGeneralPanelService>();
        Player.Until("STrainGeneralPanel");
        Player.Wait(1);
        Picture("train-master");
        Assert.True(SceneView.Find("STrainGeneralPanel/UI/Cost/BtnSingle")!.Get<CButton>()!.Interactable);
    }

    /// <summary>In the strip of what makes heroes grow.</summary>
    static void Choose(string item)
    {
        var items = new List<NewHeroItemScrollItem>();
        SceneView.Find(Growth + "HeroItemScrollRect/Content")!.ListBelow(items);
        Hand.Tap(items.Single(cell => (cell.GetData() as HeroItemData)?.ItemID == item).GetChild("PropItem/item/imgBg")!);
    }

    static SceneObject Card(string window, General hero)
    {
        var cards = new List<FormationLoopScrollItem>();
        SceneView.Find(window + "/UI/GeneralScrollView/ViewPort/Content")!.ListBelow(cards);
        return cards.Single(card => (card.GetData() as General)?.strUID == hero.strUID).Owner;
    }

    [Fact]
    public void A_hero_trains_his_soldiers_and_changes_them()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            Heroes.Recruit(player, "Hero5007")!["Level"] = 30;
            Rewards.Give(player, [new(DropKind.Item, "SoldierUpgrade11", 7), new(DropKind.Item, "RandomArmCard", 1), new(DropKind.Money, "Copper", 1_050_000)]);
            return true;
        });
        static General Ilka() => API.DataService.Get<GeneralInfoService>()!.GetGeneralAll().Single(static hero => hero.strID == "Hero5007");
        static List<int> Known() => API.DataService.Get<HeroSoldierDataService>()!.GetSoldierTypeByHeropos(Ilka().objIndex);
        Player.Wait(1);
        API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(Ilka(), NewHeroCardInfoPanelSvr.Own));
        Player.Until("NewHeroCardInfoPanel");
        Player.Wait(1);

        const string soldiers = Page + "Info/Soldier/";
        var kinds = new List<SoldierTypeCell>();
        SceneView.Find(soldiers + "RightSoldierTypeScroll/Content")!.ListBelow(kinds);
        Hand.Tap(kinds.Single(static kind => kind.GetData() is SoldierTypeCellData { Locked: true }).GetChild("Soldier")!);
        Player.Wait(0.5);
        Picture("soldiers-known");
        Player.Tap(soldiers + "Left/btnUnLock");
        Player.Until("HeroSoldierUnLockPanel");
        Player.Wait(0.6);
        Picture("soldiers-unlock");
        Player.Tap("HeroSoldierUnLockPanel/UI/btnUnLock");
        Player.Until(() => Known().Contains(1101) && SceneView.Find("HeroSoldierUnLockPanel") == null, "They stay locked");
        Player.Wait(0.5);

        // She can train them before she leads them.
        Player.Tap(soldiers + "Left/btnSoldierFun");
        Player.Until("HeroSoldierUpgradePanel");
        Player.Wait(0.6);
        Picture("soldiers-train");
        Player.Tap("HeroSoldierUpgradePanel/UI/btnUnLock");
        Player.Until(() => Known().Contains(1102), "They learn nothing");
        Player.Wait(0.3);
        Assert.Equal(API.Text.GetUIString("Global_Level", 3), SceneView.Find("HeroSoldierUpgradePanel/UI/Info1/Level")!.Get<CText>()!.text);
        Player.Tap("HeroSoldierUpgradePanel/UI/BtnClose");
        Player.Wait(0.5);
        Assert.Equal(2101, Ilka().nSoldierLvType);
        Player.Tap(soldiers + "Left/btnChange");
        Player.Until("HeroSoldierChangePanel");
        Player.Wait(0.6);
        Picture("soldiers-change");
        Player.Tap("HeroSoldierChangePanel/UI/btnUnLock");
        Player.Until(() => Ilka().nSoldierLvType == 1102 && SceneView.Find("HeroSoldierChangePanel") == null, "She keeps her riders");

        Player.Tap(soldiers + "Left/btnSoldierFun");
        Player.Until("HeroSoldierUpgradePanel");
        Player.Wait(0.6);
        Player.Tap("HeroSoldierUpgradePanel/UI/btnUnLock");
        Player.Until(() => Ilka().nSoldierLvType == 1103, "They learn nothing more");
        Player.Tap("HeroSoldierUpgradePanel/UI/BtnClose");
        Player.Wait(0.5);
        Player.Tap(soldiers + "Left/btnDetailArea");
        Player.Until("HeroSoldierInfoPanel");
        Player.Wait(0.6);
        Picture("soldiers-told");

        // A lesson brings others in their place, if the player agrees.
        Player.Tap("HeroSoldierInfoPanel/UI/btnSwitch");
        Player.Until("SoldierLearnPanel");
        Player.Wait(0.6);
        Picture("soldiers-lesson");
        Player.Tap("SoldierLearnPanel/UI/sure");
        Player.Until("ConfirmChangeSoldierPanel");
        Player.Wait(0.6);
        Picture("soldiers-offered");
        Player.Tap("ConfirmChangeSoldierPanel/UI/sure");
        Player.Until(() => Ilka().nSoldierLvType is 1301 or 1501, "Nobody else comes");
        Assert.DoesNotContain(1103, Known());

        // Later worlds promote those who know all.
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            var hero = Heroes.Of(player, Ilka().strUID)!;
            Eras.Begin(Server.World, 5, Server.Clock.Now);
            hero["Level"] = 70;
            Soldiers.Teach(player, hero, 1107, hero.Int("SoldierLvType"));
            Rewards.Give(player, [new(DropKind.Item, "SoldierUpgrade11", 20), new(DropKind.Item, "ArmEvolutionCard1", 1),
                new(DropKind.Money, "Copper", 500_000)]);
            return true;
        });
        Player.Until(() => Ilka().nSoldierLvType == 1107, "They forget");
        Player.Wait(0.5);
        // Tables that could be others in a later world are still there.
        Assert.NotEmpty(API.Serial.GetXmlSerializer<DCardPackInfoSer>()!.mArrays!);
        Player.Tap(soldiers + "Left/btnSoldierFun");
        Player.Until("HeroSoldierEvoPanel");
        Player.Wait(0.6);
        Player.Until(() => SceneView.Find("HeroSoldierEvoPanel/UI/Info1/Figure")!.Transform.Count > 0, "Nobody shows how they fight");
        Picture("soldiers-promote");
        Player.Tap("HeroSoldierEvoPanel/UI/btnUnLock");
        Player.Until("HeroSoldierUpgradePanel");
        Player.Wait(0.6);
        Assert.Equal(1207, Ilka().nSoldierLvType);
        Picture("soldiers-promoted");
    }

    [Fact]
    public void An_old_hero_changes_his_formation()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            Heroes.Recruit(player, "Hero5007")!["Level"] = 70;
            Rewards.Give(player, [new(DropKind.Item, "Skill1002", 8), new(DropKind.Money, "Copper", 200_000)]);
            return true;
        });
        static General Ilka() => API.DataService.Get<GeneralInfoService>()!.GetGeneralAll().Single(static hero => hero.strID == "Hero5007");
        Player.Wait(1);
        API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(Ilka(), NewHeroCardInfoPanelSvr.Own));
        Player.Until("NewHeroCardInfoPanel");
        Player.Wait(1);
        Player.Tap("NewHeroCardInfoPanel/FF/Controls1/Choice/SubBtns/Formation");
        const string window = "NewHeroFormationInfoPanel/UI/";
        Player.Until("NewHeroFormationInfoPanel");
        Player.Wait(0.6);
        Picture("formation");
        Player.Tap(window + "Info/UpgradeBtn");
        Player.Wait(0.3);
        Choose(31);
        Picture("formation-change");
        Player.Tap(window + "FormationList/UpgradeBtn");
        Player.Until(() => Ilka().nFormationIDArr is [31, ..], "She learns no other formation");
        Player.Wait(0.4);
        Picture("formation-changed");
        Player.Tap(window + "Info/UpgradeBtn");
        Player.Wait(0.3);
        Choose(3);
        Player.Tap(window + "FormationList/ResetBtn");
        Player.Until(() => Ilka().nFormationIDArr is [3, ..], "She does not go back");

        void Choose(int formation)
        {
            var cells = new List<FormationCellClass>();
            SceneView.Find(window + "FormationList/FormationScroll/Content")!.ListBelow(cells);
            Hand.Tap(cells.Single(cell => cell.GetData() is DFormationInfo { ID: var id } && id == formation).GetChild("BtnAction")!);
            Player.Wait(0.3);
        }
    }

    [Fact]
    public void A_hero_wears_what_smiths_make_for_him()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            Heroes.Of(player, Best.strUID)!["Level"] = 15;
            Rewards.Give(player, [new(DropKind.Item, "EquipBlade1", 1), new(DropKind.Item, "EquipHelm1", 1), new(DropKind.Item, "EquipSteel", 40),
                new(DropKind.Money, "Copper", 50_000)]);
            return true;
        });
        Player.Wait(1);
        API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(Best, NewHeroCardInfoPanelSvr.Own));
        Player.Until("NewHeroCardInfoPanel");
        Player.Wait(1);
        var attack = Best.Attack;
        Player.Tap(Page + "Info/KBG/EquipNone");
        Player.Until("HeroEquipPanel");
        Player.Wait(0.6);
        Picture("hero-equipment");
        Player.Tap("HeroEquipPanel/UI/Detail/btnEquip");
        Player.Until(Page + "Info/KBG/Equip");
        Player.Wait(0.5);
        Picture("hero-equipped");
        Player.Tap(Page + "Info/KBG/Equip/item/imgBg");
        Player.Until("ItemUsePanel/UseEquip");
        Player.Wait(0.5);
        Picture("hero-worn");
        Player.Tap("ItemUsePanel/UseEquip/BtnLeft");
        Player.Until("EquipCompoundPanel");
        Player.Wait(0.6);
        Picture("hero-forge");
        Player.Tap("EquipCompoundPanel/UI/btnCompound");
        Player.Until(() => Best.Attack + Best.Defense > attack + 8 && SceneView.Find("EquipCompoundPanel") == null, "Nothing is forged");
        Player.Wait(0.5);
        Picture("hero-forged");
    }

    [Fact]
    public void A_hero_spends_his_points_on_talents()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            var hero = Heroes.Of(player, Best.strUID)!;
            (hero["Level"], hero["TalentPoint"], hero["AllTalentPoint"]) = (15, 4, 4);
            HeroValues.Reckon(player, hero);
            Rewards.Give(player, [new(DropKind.Money, "Copper", 50_000)]);
            return true;
        });
        Player.Wait(1);
        API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(Best, NewHeroCardInfoPanelSvr.Own));
        Player.Until("NewHeroCardInfoPanel");
        Player.Wait(1);
        Picture("hero-with-talents");
        var attack = Best.Attack;
        Player.Tap(Page.Replace("RightHeroInfo/", "") + "Controls1/Choice/SubBtns/Talents");
        Player.Until("HeroTalentTreePanel");
        Player.Wait(0.6);
        const string window = "HeroTalentTreePanel/UI/";
        for (var left = 3; left >= 1; left--)
        {
            if (left == 1) Player.Tap(window + "Tree/TalentP2/Icon");
            Player.Wait(0.2);
            Player.Tap(window + "Detail/btnUpgrade");
            Player.Until(() => Best.TalentPoint == left, "No talent is learned");
            Player.Wait(0.3);
        }
        Assert.Equal(attack + 9 + 5, Best.Attack);
        Picture("hero-talents");
        Player.Tap(window + "btnReset");
        Player.Until("MessagePanel");
        Player.Wait(0.5);
        Picture("hero-talents-reset");
        Player.Tap("MessagePanel/hideNode/Bg/Yes");
        Player.Until(() => Best.TalentPoint == 4, "The points stay spent");
        Assert.Equal(attack, Best.Attack);

        // Older heroes also learn from books.
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single();
            var hero = Heroes.Of(player, Best.strUID)!;
            hero["Level"] = 50;
            HeroValues.Reckon(player, hero);
            Rewards.Give(player, [new(DropKind.Item, "TalentBook301", 1), new(DropKind.Item, "TalentBook501", 1)]);
            return true;
        });
        Player.Until(() => Best.nLevel == 50, "He stays young");
        attack = Best.Attack;
        Player.Tap(window + "BtnToggles/Tree04");
        Player.Wait(0.4);
        Picture("hero-books");
        var places = new List<FreeTalentPointCell>();
        SceneView.Find(window + "Books/Scroll/Content")!.ListBelow(places);
        Hand.Tap(places.Single(static place => place.GetData() is FreeTalentPointCellData { pointIndex: 0 }).GetChild("Frame")!);
        Player.Until("TalentTreeLearnPanel");
        Player.Wait(0.6);
        Picture("hero-learns-book");
        Player.Tap("TalentTreeLearnPanel/UI/Detail/btnUpgrade");
        Player.Until(() => Best.Attack == attack + 12, "The book teaches nothing");
        Player.Wait(0.5);
        Picture("hero-learned-book");
        Player.Tap(window + "FreeTalentDetail/btnForget");
        Player.Until("MessagePanel");
        Player.Wait(0.4);
        Player.Tap("MessagePanel/hideNode/Bg/Yes");
        Player.Until(() => Best.Attack == attack, "He remembers");
    }

    [Fact]
    public void An_officer_is_appointed_and_brings_something_back()
    {
        BeginNewRole();
        Server.Loop.Ask(() => Rewards.Give(Server.World.Players.Single(), [new(DropKind.Money, "Copper", 50_000)]));
        Player.Wait(1);
        API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(Best, NewHeroCardInfoPanelSvr.Own));
        Player.Until("NewHeroCardInfoPanel");
        Player.Wait(1);
        Player.Tap("NewHeroCardInfoPanel/FF/Controls1/Choice/SubBtns/Office");
        Player.Until("AssistLearnPanel");
        Player.Wait(0.6);
        Picture("officer-in-army");
        Assert.False(SceneView.Find("AssistLearnPanel/Area/LearnBtn")!.Get<CButton>()!.Interactable);
        Server.Loop.Ask(() => Armies.Leave(Server.World.Players.Single(), Armies.Led(Server.World.Players.Single()).Single(), Armies.Chief));
        Player.Wait(0.6);
        Picture("officer-learns");
        Player.Tap("AssistLearnPanel/Area/LearnBtn");
        Player.Until(() => Best.AssistJob != 0, "No job is learned");
        Player.Until("AssistInfoPanel");
        Player.Wait(0.6);
        Picture("officer-skills");
        Player.Tap("AssistInfoPanel/Area/SkillScroll/Content/AssistSkillItemCell/skillIcon");
        Player.Until("AssistSkillInfoPanel");
        Player.Wait(0.5);
        Picture("officer-skill");
        Player.Tap("AssistSkillInfoPanel/UI/BtnOk");
        Player.Wait(0.4);
        Player.Tap("AssistInfoPanel/Area/Close");
        Player.Wait(0.4);

        const string window = "AssistInteractPanel/UIFrame/";
        API.UIService.Open("AssistInteractPanel");
        Player.Until("AssistInteractPanel");
        Player.Wait(0.6);
        Picture("officer-posts");
        var posts = new List<AssistChoiceInterCell>();
        SceneView.Find(window + "ProfessionScroll/Content")!.ListBelow(posts);
        Hand.Tap(posts.First(static post => post.GetData() is AssistChoiceCellData { IsOpen: true }).GetChild("Bg")!);
        Player.Until("AssistChoicePanel");
        Player.Wait(0.6);
        Picture("officer-choice");
        Player.Tap("AssistChoicePanel/UIFrame/GPScroll/Content/AssistChoiceCell/btnHire");
        Player.Until(() => Best.CurOfficer != 0, "Nobody is appointed");
        Player.Wait(0.6);
        Picture("officer-offers");
        Player.Tap(window + "InteractScroll/Content/AssistInterCell/BtnAction");
        Player.Until(() => Best.AJState == General.AJStateEnum.AJS_ACCEPT, "He does not begin");
        Player.Wait(0.5);
        Picture("officer-works");
        Server.Loop.Ask(() => Server.World.Players.Single().Own(Schema.HeroOwner).Single(hero => hero.Int("CurOfficer") != 0)["EndEventTime"] = 1L);
        Player.Until(() => Best.AJState == General.AJStateEnum.AJS_OVER_WAITGIFT, "He does not come back");
        Player.Wait(0.5);
        Picture("officer-gift");
        Player.Tap(window + "ObtainItems/GetItemBtn");
        Player.Until(() => Best.AJState == General.AJStateEnum.AJS_NONE, "The gift is not taken");
    }
}
