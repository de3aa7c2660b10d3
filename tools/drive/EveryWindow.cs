using Common;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Interface;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Tools;
using Ordovan.GameLogic.UI;
using Ordovan.Logic.InnerCity;
using Server;
using Server.Features;
using Server.Holdings;

namespace Drive;

/// <summary>
/// Every window that a player can open in the world, with the data that it needs. New windows must be added to the
/// list.
/// </summary>
public static class EveryWindow
{
    // Kinds of soldiers: two at their first level, and spears at the last level before they are promoted.
    const int Spears = 1101;
    const int Hammers = 1301;
    const int LearnedSpears = 1107;

    const int Castle = 1;
    const int CastlePlot = 1;
    const int YardPlot = 13;
    const int MeadowPlot = 23;
    const int AcademyPlot = 21;
    const int Barracks = 2;
    const int BarracksPlot = 4;
    const int CropMill = 8;
    const int Meadow = 2;
    const int Level = 9;

    /// <summary>A name as long as names can be. It shows whether windows have enough room for one.</summary>
    public const string Other = "Maximilianowski";
    const string Neighbours = "Foxes";
    const string Member = "Bartholomaea W";
    const string Chest = "Chest3";
    const string Letter = "GiftHero1";
    const string Medal = "MedalOak";
    const string Steel = "EquipSteel";
    const string Book = "TalentBook401";
    const string Guest = "Hero5007";
    const int Crier = 30024;
    const int Lessons = 10001;
    const int GuestPlace = 2;

    // Distance of these buildings from the city, in tiles.
    const int WarFort = 40;
    const int Beacon = 46;

    /// <summary>Seconds that the upgrade of the barracks takes.</summary>
    const long Work = 3 * 3600;

    // Buildings for sea trade, and harbours: one with orders, one where a ship is back, and one where another waits for
    // money.
    const int Shipyard = 55;
    const int Market = 13;
    const int Harbour = 8;
    const int Unloads = 10;
    const int Waits = 9;

    /// <summary>The number that the fights of one drill share.</summary>
    const uint Drill = 7;

    /// <summary>Position of the famous city that the player's alliance holds.</summary>
    static (int X, int Y) Famous;

    /// <summary>Returns how many orders the alliance has at the moment.</summary>
    static Func<int> Orders = static () => 0;

    /// <param name="Name">Name of the window's layout.</param>
    public sealed record Window(string Name, Action Open);

    public static IReadOnlyList<Window> OnTheMap { get; } =
    [
        Of("AllianceActivityPanel"),
        Of("MallPanel"),
        Of("RepairPanel"),
        Of("BuffTestPanel"),
        Of("QQBuyPanel"),
        Of("HelpPanel"),
        Of("HelpEra0Panel"),
        Of("HelpEra1Panel"),
        Of("RuinsBattlefieldPanel"),
        Of("SingularityPanel", static () =>
            VarStores.Of(WorldMapManager.Instance.WorldBuild.GetBuildInfo(Strange.x, Strange.y))
        ),
        Of("SingularityArmySurePanel", static () =>
        {
            var plan = new ChooseArmyLogicWorldMap(MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY, Strange.x, Strange.y);
            return VarStores.Of(plan.Reach(API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID()[0]));
        }),
        Of("FacebookSharePanel"),
        Of("LordPanel"),
        Of("PlayerBuffPanel", static () =>
            VarStores.Of(new PlayerBuffPanelService.Arguments(PlayerInfoHelper.InfoType.Role))
        ),
        Of("NobilityPanel"),
        Of("ChangePortraitPanel"),
        Of("ChangeFramePanel"),
        Of("ChangeSkinPanel"),
        Of("CollectionsPanel", static () => VarStores.Of(Medal)),
        Of("GiveCollectionsPanel", static () => VarStores.Of(Medal)),
        Of("CollectionsDonatePanel", static () => VarStores.Of(Medal)),
        Of("PlayerResInfoPanel", static () => VarStores.Of(0)),
        new("UIKingPanel", static () =>
        {
            API.UIService.Open<UIKingPanelService>();
            API.UIService.Get<UIKingPanelService>()!
                .OnArmyConsume(0, VarStores.Of(UIKingPanelService.UpkeepOfStores()));
        }),
        Of("ChooseArmySurePanel", static () =>
        {
            var home = API.Role.MainCityPos;
            var army = API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID()[0];
            var plan = new ChooseArmyLogicWorldMap(MarchType.PURPOSE_TYPE_FIGHT, home.x + 4, home.y)
            {
                Troops = 60,
                Level = 1,
            };
            return VarStores.Of(new ChooseArmySurePanelService.Arguments(plan.Reach(army)));
        }),
        Of("AllianceTransportPanel", static () =>
        {
            var home = API.Role.MainCityPos;
            var army = API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID()[0];
            var plan = new ChooseArmyLogicWorldMap(MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT, home.x, home.y)
            {
                WorldBuildInfo = WorldMapManager.Instance.WorldBuild.GetBuildInfo(home.x, home.y),
            };
            return VarStores.Of(plan.Reach(army));
        }),
        Of("AvoidWarTpsPanel", static () =>
            VarStores.Of(
                new AvoidWarTpsPanelService.Arguments(
                    "CityAvoidTitle",
                    API.Text.GetUIString(
                        "CityAvoidDesc",
                        Wording.Duration(Truces.Length),
                        Wording.Duration(Truces.Pause)
                    ),
                    Confirm: static () => { },
                    ConfirmForAll: static () => { }
                )
            )
        ),
        Of("FightNoticePanel"),
        new("FormationPanel", static () =>
            API.UIService.Open<FormationService>(
                new ArmyToEdit(
                    API.Role.MainCityUID,
                    API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID()[0].strUID
                )
            )
        ),
        Of("ArmyPanel"),
        Of("SoliderSourcePanel"),
        Of("SaveArmyPanel", static () => VarStores.Of(API.Role.MainCityUID)),
        Of("RecruitPanel", static () =>
            VarStores.Of(
                new RecruitPanelService.Arguments(
                    API.Role.MainCityUID,
                    API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID()[0].strUID
                )
            )
        ),
        Of("PlayerLvlUpPanel", static () => VarStores.Of(2)),
        Of("RoleInfoPanel", static () =>
            VarStores.Of(new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromApply, Other))
        ),
        Of("OtherLordPanel", static () => VarStores.Of(new OtherLordPanelService.Arguments(Other))),
        Of("InformPlayerPanel", static () => VarStores.Of(new InformPlayerPanelService.Arguments(Other, "Let me in"))),
        Of("ForceIncreasePanel"),
        Of("HeroCardsPanel"),
        Of("NewHeroCardInfoPanel", HeroPage),
        Of("HeroCardInfoPanel", HeroPage),
        Of("HeroUpPanel", Hero),
        Of("HeroFormationInfoPanel", static () =>
            VarStores.Of(
                new HeroFormationInfoPanelService.Arguments(
                    FormationEditorPanel.GetFormationByFormationId(BestHero)[0],
                    BestHero
                )
            )
        ),
        Of("HeroPropDetail", static () =>
            VarStores.Of(new HeroPropDetailService.Arguments(BestHero, HeroPropDetailService.PropDetailType.Atk))
        ),
        Of("HeroLevelUpPanel", Hero),
        Of("HeroCardAdvancePanel", Hero),
        Of("HeroSkillUpPanel", static () => VarStores.Of(new HeroSkillUpPanelService.Arguments(BestHero))),
        Of("HeroTalentTreePanel", static () => VarStores.Of(new HeroTalentTreePanelService.Arguments(BestHero))),
        Of("TalentTreeLearnPanel", static () =>
            VarStores.Of(new TalentTreeLearnPanelService.Arguments(BestHero, Slot: 0))
        ),
        Of("NewHeroFormationInfoPanel", Hero),
        Of("ObtainFreeTalentPanel", static () => VarStores.Of(Book)),
        new("TalentTreePreviewPanel", static () => API.UITools.OnShowDropUI("TalentPages1")),
        Of("HeroEvoPanel", static () =>
            VarStores.Of(Ordovan.GameLogic.Xml.Serializer.DSerMgr.Ins.GetEvoInfoByHeroID("Hero4003"))
        ),
        Of("HeroCardMaterialPanel", static () =>
            VarStores.Of(API.DataService.Get<MaterialInfoService>()!.GetMaterialCard("SoldierUpgrade11"))
        ),
        Of("TrainGeneralPanel"),
        Of("AcquiringWayPanel", static () =>
            VarStores.Of(new AcquiringWayPanelService.Arguments(AcquirType.Soldier, Soldiers: Spears))
        ),
        Of("AssistInteractPanel"),
        Of("AssistLearnPanel", Hero),
        Of("AssistChoicePanel", static () => VarStores.Of(3)),
        Of("AssistInfoPanel", static () => VarStores.Of(new AssistInfoPanelService.Arguments(BestHero))),
        Of("AssistSkillInfoPanel", static () =>
            VarStores.Of(new AssistSkillItemData(OfficerSkills.Diligence, 2, HeroAssistDef.AssistJobType.AJT_OFFICER))
        ),
        Of("GrowthRewardPanel"),
        Of("HeroEquipPanel", Hero),
        Of("EquipPropPanel", static () => VarStores.Of(Piece)),
        Of("HeroEquipSubPanel", static () => VarStores.Of(new HeroEquipSubPanelService.Arguments(Piece, BestHero))),
        Of("EquipCompoundPanel", static () =>
            VarStores.Of(
                new EquipCompoundPanelService.Arguments(
                    API.DataService.Get<MaterialInfoService>()!.GetMaterialCard("EquipBlade1")
                )
            )
        ),
        Of("HeroSoldierEvoPanel", static () => VarStores.Of(Soldiers(LearnedSpears))),
        Of("HeroSoldierInfoPanel", static () => VarStores.Of(new HeroSoldierInfoPanelService.Arguments(Spears))),
        Of("HeroSoldierUpgradePanel", static () => VarStores.Of(Soldiers())),
        Of("HeroSoldierChangePanel", static () => VarStores.Of(Soldiers(Hammers))),
        Of("HeroSoldierUnLockPanel", static () => VarStores.Of(Soldiers())),
        new("HeroSoldierUpgradeCardPanel", static () => API.UIService.Open<HeroSoldierUpgradeCardService>(Soldiers())),
        Of("SoldierLearnPanel", static () =>
            VarStores.Of(
                new SoldierLearnPanelService.Arguments(SoldierLearnPanelService.LearnType.Learn, BestHero, Spears)
            )
        ),
        Of("ConfirmChangeSoldierPanel", static () =>
            VarStores.Of(
                new ConfirmChangeSoldierPanelService.Arguments(
                    BestHero,
                    OldSoldiers: Spears,
                    OldLevel: 1,
                    NewSoldiers: Hammers
                )
            )
        ),
        Of("HeroDropCardsPanel", static () =>
            VarStores.Of(
                new HeroDropCardsPanelService.Arguments(
                    new PubCardPack { nCardPackId = 2, nSource = (int)CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE }
                )
            )
        ),
        Of("PubInviteHeroPanel"),
        Of("PubRecruitPanel"),
        Of("PubInterActPanel", static () =>
            VarStores.Of(
                new PubRecruitPanelService.CardRecruitInfo(
                    GuestPlace,
                    Tables.Get<Ordovan.Lanuch.Serializer.HeroSerializer>()!.GetHeroInfoByHeroId(Guest)!,
                    0,
                    ""
                )
            )
        ),
        Of("GetHeroCradPanel", static () =>
            VarStores.Of(
                new GetHeroCradPanelService.Arguments(
                    HeroCardSouce.PubRecruit,
                    API.DataService.Get<GeneralInfoService>()!.GetGeneralAll()[0]
                )
            )
        ),
        Of("HeroChallengeRewardPanel"),
        Of("SevenDayTaskPanel"),
        Of("OtherTaskPanel"),
        Of("AchievementPanel"),
        Of("ExploitShopPanel"),
        new("OperationActivityPanel", static () => API.UIService.Open<OperationActivityService>()),
        Of("BigTreasureSearchPanel"),
        Of("DrawRollsPanel"),
        Of("WelfarePanel"),
        Of("LoginActivityPanel"),
        new("ArmyCntActivityPanel", static () => API.UIService.Open<ArmyCntActivityService>()),
        Of("BattleArenaPanel"),
        Of("BattleArenaSignUpPanel"),
        Of("BattleArenaStartPanel"),
        Of("BattleArenaStagePanel"),
        Of("ArenaBattleReportPanel"),
        Of("ShopArenaPanel"),
        Of("CommonDrawRollsPanel", static () =>
            VarStores.Of(Ordovan.GameLogic.Xml.Serializer.DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId("HeroPacket"))
        ),
        Of("ItemDetailPanel", static () =>
            VarStores.Of(new ItemDetailPanelService.Arguments(new AwardItemCellData(Chest, 6), Amount: 6))
        ),
        Of("ItemUsePanel", static () =>
            VarStores.Of(
                new ItemUsePanelService.Arguments(API.DataService.Get<MaterialInfoService>()!.GetMaterialCard(Chest))
            )
        ),
        Of("ItemChoicePanel", static () => VarStores.Of(Letter)),
        Of("FullRewardPanel", static () =>
            VarStores.Of(new FullRewardPanelService.Arguments { Items = [new(Chest, 2), new(Medal, 1)] })
        ),
        Of("WorldMapPanel"),
        Of("RedeployPanel", Home),
        Of("BattleReportPanel"),
        new("BattleDemoPanel", static () =>
            API.UIService.Open<BattleDemoPanelService>(
                new BattleDemoPanelService.Arguments((int)Drill, ChallengeType.CHALLENGE_FORMATION_NEW)
            )
        ),
        new("BattleDemoRankPanel", static () =>
            API.UIService.Open<BattleDemoPanelService>(
                new BattleDemoPanelService.Arguments((int)Drill, ChallengeType.CHALLENGE_FORMATION_RANK)
            )
        ),
        Of("ChatPanel"),
        Of("HistoryChatPanel", static () => VarStores.Of(ChatTypeData.CHATROOMTYPE_WORLD)),
        Of("SharePosSubPanel", static () =>
            VarStores.Of(
                new SharePosSubPanelService.Arguments(
                    SharePosSubPanelService.ShareType.DecarePos,
                    1200,
                    1300,
                    "UIResType2",
                    "3"
                )
            )
        ),
        Of("CollectPosPanel"),
        Of("CollectPosSubPanel", static () =>
            VarStores.Of(new CollectPosSubPanelService.Arguments(4021, 377, PlayerNames.Key("Land1"), "3"))
        ),
        Of("LocalPostionPanel"),
        Of("MailPanel"),
        Of("WriteMailPanel"),
        Of("FriendsPanel"),
        Of("TaskPanel"),
        Of("TaskMainRewardPanel"),
        Of("DailyTaskLinkInPanel"),
        Of("WorldTrendPanel"),
        Of("RankPanel"),
        Of("SystemSettingPanel"),
        Of("ResearchPanel"),
        Of("AllianceBuildNation"),
        Of("AllianceNationAdvance"),
        Of("CountryShopPanel"),
        Of("ConquerShopPanel"),
        Of("TreasurePanel"),
        Of("RedPacketPanel"),
        Of("ShopPanel"),
        new("AllianceCityPanel", static () =>
        {
            API.UIService.Open<AlliancePanelService>(VarStores.Of(new AllianceInfo()));
            API.UIService.Open<AllianceCityPanelService>();
        }),
        Of("FamousCityUpgradePanel", static () =>
            VarStores.Of(
                new WorldBuildInfo(
                    (uint)(Famous.X << 16 | Famous.Y),
                    CityType.CONF_CITY_TYPE_S,
                    "CityHead1#CityTail1",
                    API.Role.GuildName,
                    "OWL",
                    6,
                    ""
                )
            )
        ),
        Of("CreatAlliancePanel"),
        Of("AllianceDonateBoxPanel"),
        Of("AllianceAuthor"),
        Of("AllianceLogPanel"),
        Of("AllianceDiplomacyPanel"),
        Of("AlliancePanel", static () => VarStores.Of(new AllianceInfo())),
        Of("AllianceMember"),
        Of("AllianceSetting", static () => VarStores.Of(new AllianceInfo { PlayerApplyLv = 5 })),
        Of("AllianceGroup", static () => VarStores.Of(new AllianceGroupService.Arguments("", "All"))),
        Of("AllianceAssign", static () => VarStores.Of(new WideText(API.Role.Name))),
        Of("AllianceManager", static () =>
            VarStores.Of(
                new AllianceManagerService.Arguments(new MemberInfo { Name = API.Role.Name }, IsInGroup: false)
            )
        ),
        Of("OtherAlliancePanel", static () =>
            VarStores.Of(new OtherAlliancePanelService.AllianceInfo { Name = Neighbours })
        ),
        Of("CityPanle"),
        Of("ReSelectRegionPanel"),
        Of("BuyPassRightPanel", static () =>
            VarStores.Of((int)WorldMapManager.GetAreaId(API.Role.MainCityPos.x, API.Role.MainCityPos.y))
        ),
        Of("CityStatePanel", static () =>
            VarStores.Of(
                new CityStatePanelService.Arguments(
                    API.Role.MainCityPos.x,
                    API.Role.MainCityPos.y,
                    RedeployPanel.ShowButtonType.MainCity_Mine
                )
            )
        ),
        new("PersonalBuildPanel", static () =>
            API.UIService.Open<PersonalBuildPanelSvr>(
                new PersonalBuildPanelSvr.Arguments(
                    new(API.Role.MainCityPos.x + 9, API.Role.MainCityPos.y),
                    LandLevel: 0,
                    LandKind: 0,
                    Area: 0
                )
            )
        ),
        new("PersonalBuildUPanel", static () =>
            API.UIService.Open<PersonalBuildUPanelSvr>(
                new PersonalBuildUPanelSvr.Arguments(
                    PersonalBuildUPanelSvr.UIType.UpgradeBuild,
                    new(API.Role.MainCityPos.x + 9, API.Role.MainCityPos.y + 2),
                    LandLevel: 0,
                    WorldMapManager.GetRegionProvinceId(0),
                    (int)CityType.CONF_CITY_TYPE_PERSONAL_WARNNING,
                    Level: 1
                )
            )
        ),
        new("AllianceFortMain", static () =>
            API.UIService.Open<AllianceFortMainPanelService>(
                new AllianceFortMainPanelService.Arguments(
                    Fort,
                    WorldMapManager.Instance.WorldBuild.GetBuildInfo(Fort.x, Fort.y)
                )
            )
        ),
        new("AllianceBuildLogPanel", static () =>
            API.UIService.Open<AllianceBuildLogPanelService>(VarStores.Of(Fort.x, Fort.y))
        ),
        new("AllianceBuildPanel", static () =>
            API.UIService.Open<AllianceBuildPanelService>(VarStores.Of(API.Role.MainCityPos.x, API.Role.MainCityPos.y))
        ),
        new("AllianceBuildUPanel", static () =>
            API.UIService.Open<AllianceBuildUPanelSvr>(
                new AllianceBuildUPanelSvr.Arguments(AllianceBuildUPanelSvr.UIType.UpgradeBuild, Fort, FortKind)
            )
        ),
        Of("FortUpgradePanel", static () => VarStores.Of(Fort.x, Fort.y)),
        new("ChooseFortPanel", static () =>
            API.UIService.Open<ChooseFortPanelService>(
                new ChooseFortPanelService.Arguments(new(Fort.x + 20, Fort.y), MarchType.PURPOSE_TYPE_FIGHT, "Ashmere")
            )
        ),
        new("ChooseFortSurePanel", static () =>
            API.UIService.Open<ChooseFortSurePanelService>(
                new ChooseFortSurePanelService.Arguments(
                    new FortItemCellData("Owls' rest", Fort, "", 1, 100, 1, 10, 60)
                    {
                        DesPos = new(Fort.x + 20, Fort.y),
                        marchType = MarchType.PURPOSE_TYPE_FIGHT,
                    },
                    "Ashmere"
                )
            )
        ),
        new("ConfirmConscriptPanel", static () =>
            API.UIService.Open<ConfirmConscriptPanelService>(VarStores.Of(Fort.x, Fort.y))
        ),
        new("AllianceFortEntrancePanel", static () =>
            API.UIService.Open<AllianceFortEntrancePanelService>(VarStores.Of(Fort.x, Fort.y))
        ),
        Of("WarFortSelPanel", static () => VarStores.Of(API.Role.MainCityPos.x + WarFort, API.Role.MainCityPos.y)),
        Of("WarWarnSelPanel", static () => VarStores.Of(API.Role.MainCityPos.x + Beacon, API.Role.MainCityPos.y)),
        Of("CityDeclarePanel", static () => VarStores.Of(
                new ReleaseChoice
                {
                    X = 1200,
                    Y = 1300,
                    Choice = CityDeclareEnum.OK,
                    Price = 2,
                    Orders = Orders(),
                }
            )),
        new("TrhowToneTipsPanel", static () => API.UIService.Open<ThrowToneTipsPanelSvr>(
                new CatapultState
                {
                    Result = ThrowToneErrCode.CATE_SUCCEED,
                    LoadedAt = 0,
                    Orders = Orders(),
                    Level = 2,
                    X = 1200,
                    Y = 1300,
                    Damage = 400,
                }
            )),
        Of("AllianceBattlePanel"),
        Of("StratagemPanel"),
        Of("DeclaWarPanel", static () =>
            VarStores.Of(
                new DeclaWarPanelService.Arguments(
                    Neighbours,
                    "Ashmere",
                    API.Role.MainCityPos.x,
                    API.Role.MainCityPos.y
                )
            )
        ),
        Of("AllianceWarPanel", static () =>
            VarStores.Of(FightNoticePanelService.Fights(API.DataService.Running<ArmyPosRecordService>()!.ArmyDatas)[0])
        ),
        Of("WorldTreasurePanel", static () =>
            VarStores.Of(
                new WorldTreasurePanelService.Arguments(
                    API.Role.MainCityPos.x + 5,
                    API.Role.MainCityPos.y + 5,
                    LandRow: 13902
                )
            )
        ),
        Of("WildBuildPanel", static () =>
        {
            var at = (uint)(API.Role.MainCityPos.x + 9 << 16 | API.Role.MainCityPos.y + 7);
            return VarStores.Of(new WorldBuildInfo(at, CityType.CONF_CITY_TYPE_WILD_BUILDING_HSHYD, "", "", "", 1, ""));
        }),
        Of("BigTreasurePanel", static () =>
            VarStores.Of(
                new BigTreasurePanelService.Arguments(
                    API.Role.MainCityPos.x + 8,
                    API.Role.MainCityPos.y + 5,
                    Id: 1,
                    Type: 1
                )
            )
        ),
        Of("SeaborneTradePanel"),
        Of("BoursePanel", static () => VarStores.Of(Harbour)),
        Of("TradeExchangePanel", static () => VarStores.Of(Harbour)),
        Of("EquipLotteryPanel", static () => VarStores.Of(Unloads)),
        Of("BourseRepayPanel", static () => VarStores.Of(Waits)),
        Of("UpgradeCityPanel", static () => VarStores.Of(API.Role.MainCityUID)),
        Of("RenameCityPanel", static () => VarStores.Of(API.Role.MainCityUID)),
    ];

    public static IReadOnlyList<Window> InTheCity { get; } =
    [
        Of("UpgradeBuildPanel", static () =>
            VarStores.Of(new UpgradeBuildPanelService.Arguments(new(Castle, CastlePlot), BuildUpGrade.Upgrade))
        ),
        Of("BuildDetailsPanel", static () => VarStores.Of(new BuildingOnPlot(Castle, CastlePlot))),
        Of("BuildSpeedUpPanel", static () => VarStores.Of(new BuildingOnPlot(Barracks, BarracksPlot))),
        Of("ConstructPanel", static () => VarStores.Of(MeadowPlot)),
        Of("NewGeneralChallengePanel"),
        Of("NewChallengePanel"),
        Of("ChallengePanel", static () => VarStores.Of(ChallengeDataService.CHALLENGE_FORMATION)),
        Of("GuaRewardPreviewPanel"),
        Of("RankChallengePanel"),
        Of("RankChaRewardPanel"),
        Of("ChallengeRankPanel"),
        Of("NewFormationChallengePanel", static () => VarStores.Of(ChallengeDataService.CHALLENGE_FORMATION_NEW)),
        Of("RecruitRedifPanel", static () => VarStores.Of(Barracks, BarracksPlot, API.Role.MainCityUID)),
        Of("TechnologyPanel"),
        Of("FreeTaxationPanel"),
        Of("CostTaxationPanel"),
        Of("MarketPanel"),
        Of("ResTradePanel"),
        Of("ImpressResPanel", static () => VarStores.Of(CropMill)),
        Of("CostImpressResPanel", static () => VarStores.Of(ResType.RESOURCE_TYPE_CROP)),
        Of("CDialogPanel", static () => VarStores.Of(new CDialogDataFromOuter(Lessons, "", null, null))),
        Of("DailyTaskPanel", static () =>
            VarStores.Of(
                new DailyTaskPanelService.Arguments(
                    Affair: 1,
                    Row: 0,
                    MainCitySceneService.Shown!.SceneHelper.GetNpcInfo(Crier)
                )
            )
        ),
        Of("UnLockRegionPanel", static () => VarStores.Of(Meadow)),
        Of("ChooseArmyPanel", static () => VarStores.Of(
                new ChooseArmyPanelService.Arguments(
                    new ChooseArmyLogicInnerCity(0, 0)
                    {
                        strCityUID = API.Role.MainCityUID,
                        RegionID = Meadow,
                        Troops = 100,
                        Level = 1,
                    }
                )
            )),
    ];

    static General BestHero => API.DataService.Get<GeneralInfoService>()!.GetGeneralAll()[0];

    static SoldiersOfHero Soldiers(int type = Spears) => new(BestHero, type);

    static VarStore Home()
    {
        var map = WorldMapManager.Instance;
        var home = API.Role.MainCityPos;
        return VarStores.Of(
            new RedeployPanelService.Arguments(
                map.GetTileByDataCoord(home.x, home.y)!,
                map.WorldTile.GetTileInfo(home.x, home.y)
            )
        );
    }

    // Distance of the alliance's fort from the main city, in tiles, and the kind of the fort.
    const int FortBeside = -8;
    const int FortKind = 121;

    static IntVector2 Fort => new(API.Role.MainCityPos.x + FortBeside, API.Role.MainCityPos.y);

    /// <summary>
    /// Distance of a strange place from the main city. It has to be in sight: the map knows nothing of others, and
    /// their window would stay empty.
    /// </summary>
    const int StrangeBeside = 3;
    static IntVector2 Strange => new(API.Role.MainCityPos.x - StrangeBeside, API.Role.MainCityPos.y + 1);

    static MaterialCard Piece => new(HeroManager.Instance.GetHeroInfoByHeroId("EquipBlade1")!, 1, true, 1, 0);

    static VarStore Hero() => VarStores.Of(BestHero);

    static VarStore HeroPage() => VarStores.Of(new NewHeroCardInfoPanelSvr.Arguments(BestHero));

    static Window Of(string name, Func<VarStore>? about = null) =>
        new(name, () => API.UIService.Open(name, about?.Invoke()));

    /// <summary>Opens the windows one after the other, and saves a picture of each.</summary>
    /// <param name="words">The folder for the pictures, then the names of windows. Without names, all windows are
    /// opened.</param>
    /// <returns>Texts in the windows that can hardly be read, one per line.</returns>
    public static string Save(Driver player, string words)
    {
        if (words.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var folder, .. var names])
            throw new DriveException("Where shall the pictures go?");
        var misfits = new List<string>();
        Open(player, names, window =>
        {
            misfits.AddRange(TextLayoutFaults.In(window.Name));
            Shot.Save(Path.Combine(folder, window.Name + ".png"));
        });
        return string.Concat(misfits.Distinct().Select(static line => line + "\n"));
    }

    /// <param name="names">Names of the windows to open; empty for all.</param>
    /// <param name="see">Called while the window is open.</param>
    public static void Open(Driver player, string[] names, Action<Window> see)
    {
        var server = player.Server ?? throw new DriveException("Another server does not furnish them.");
        // Prepare the world only once: the neighbour stays in it.
        if (server.Loop.Ask(() => server.World.PlayerNamed(Other)) is null)
        {
            if (server.Loop.Ask(() => server.World.Players.Count) > 1)
                throw new DriveException("Their world has to begin with one player: take another --user-folder.");
            PrepareWorld(server);
        }
        if (API.Scene.CurSceneType != SceneType.MainScene)
            API.CommonUI.GotoWorldScene(API.Role.MainCityPos.x, API.Role.MainCityPos.y);
        player.Until(
            static () => API.Scene.CurSceneType == SceneType.MainScene && SceneView.Find("MainPanel") is not null,
            "The map does not open"
        );
        player.Wait(2);
        // Load the map again, because it doesn't know yet what was added directly on the server.
        WorldMapManager.Instance.QueryRangInfo(
            WorldMapManager.Instance.CurDataCoord.x,
            WorldMapManager.Instance.CurDataCoord.y,
            bForceFreshAll: true
        );
        player.Wait(1);
        OpenAll(OnTheMap);
        if (names.Length > 0 && !InTheCity.Any(window => names.Contains(window.Name)))
            return;
        Newcomer.EnterCity(player);
        OpenAll(InTheCity);

        void OpenAll(IEnumerable<Window> windows)
        {
            foreach (var window in windows.Where(window => names.Length == 0 || names.Contains(window.Name)))
            {
                window.Open();
                player.Until(window.Name);
                player.Wait(1);
                see(window);
                while (API.UIService.Back())
                    player.RunFrame();
                // Stop the messages of this window, so that they don't show in the next one.
                API.CommonUI.MessageBox?.Stop();
            }
        }
    }

    /// <summary>Gives the only player on the server something to see in each window, and a neighbour.</summary>
    public static void PrepareWorld(LocalServer server) =>
        server.Loop.Ask(() =>
        {
            var player = server.World.Players.Single();
            Newcomer.EnsurePlayer(server, Other.ToLowerInvariant(), Other);
            var owls = Alliances.Found(player, "Owls", "OWL", server.Clock.Now);
            var realm = server.Places.Realm!;
            Famous = realm.CentreOf(realm.Capitals[player.Thing.Int("BornRegion")]);
            Cities.Take(server, player, Cities.At(server, Famous.X, Famous.Y)!);
            (owls["level"], owls["orders"], owls["colour"]) = (2, 60, 4);
            Orders = () => server.Loop.Ask(() => owls.Int("orders"));
            Nations.SetRank(server, owls, NationRanks.Duchy);
            Alliances.Found(server.World.PlayerNamed(Other)!, Neighbours, "FOX", server.Clock.Now);
            var city = player.Own(Schema.CityOwner).Single();
            var buildings = city.Table("BuildingIndexRec");
            foreach (
                var plot in CityLand
                    .Plots()
                    .Where(static plot => plot.Int("AreaID") == 1 && plot.Int("ChunkID") != YardPlot)
            )
            {
                var row = buildings.RowBy("chunk id", plot.Int("ChunkID"))
                    ?? buildings.Add(
                        ("chunk id", plot.Int("ChunkID")),
                        ("area id", 1),
                        ("building type", int.Parse(plot.List("BuildTypeList")[0]))
                    );
                row["level"] = Level;
            }
            player.Thing["MainCityLevel"] = Level;
            server.Events.Tell(player, GameEvent.Built, Castle, Level);
            buildings.Add(
                ("chunk id", AcademyPlot),
                ("area id", 2),
                ("building type", BuildType.BUILD_TYPE_TECHNOLOGY_CENTER),
                ("level", 2)
            );
            foreach (var technology in (int[])[1, 2])
                player.Thing.Table("ScieTechFinishRec").Add(("technology id", technology));
            server.Events.Tell(player, GameEvent.Built, (int)BuildType.BUILD_TYPE_TECHNOLOGY_CENTER, 2);
            city.Table("BuildingQueueRec").Add(("chunk id of the queue slot", BarracksPlot));
            buildings.RowBy("chunk id", BarracksPlot)!["end time"] = server.Clock.Now + Work;
            var home = player.Thing.Table("city_rec").Rows[0];
            for (var kind = 0; kind <= 4; kind++)
                player
                    .Thing.Table("player_grid_rec")
                    .Add(
                        ("x", home.Int("x") + 2 + kind),
                        ("y", home.Int("y") + 2),
                        ("resource type", kind),
                        ("level", kind + 1),
                        ("base yield", 100 * kind)
                    );
            server
                .World.Only("frontier")
                .Table("singularity_rec")
                .Add(
                    ("x", home.Int("x") - StrangeBeside),
                    ("y", home.Int("y") + 1),
                    ("kind", 61001),
                    ("level", 1),
                    ("near", player.Uid),
                    ("found", 1),
                    ("value", 4200)
                );
            Estates.Add(player, home.Int("x") + 9, home.Int("y") + 2, 200, "Estate_Tower", server.Clock.Now);
            // A field of another player, for which the player fights
            var field = (
                from x in Enumerable.Range(-9, 19)
                from y in Enumerable.Range(-9, 19)
                where x * x + y * y > 9
                orderby x * x + y * y
                select (X: home.Int("x") + x, Y: home.Int("y") + y)
            ).First(place =>
                server.Places.ResourceAt(place.X, place.Y).Kind is > 0 and <= Purse.Kinds
                && !Sites.IsTaken(server, place.X, place.Y)
            );
            Fields.Take(server, server.World.PlayerNamed(Other)!, field.X, field.Y);
            Garrisons.Add(
                player,
                Armies.Led(player).Single(),
                field,
                ArmyStateOnGrid.GRID_STATUS_BATTLE,
                MarchType.PURPOSE_TYPE_FIGHT
            );
            foreach (
                var (kind, name, at) in ((int, string, int)[])[(144, "Owls' claw", WarFort), (143, "Owls' eye", Beacon)]
            )
                server.World.Add(Forts.Kind, fort =>
                    (fort["alliance"], fort["kind"], fort["name"], fort["level"], fort["x"], fort["y"]) = (
                        Alliances.Of(player)!.Uid,
                        kind,
                        name,
                        2,
                        home.Int("x") + at,
                        home["y"]
                    )
                );
            // The army that defends the field against the player
            Garrisons.Add(
                server.World.PlayerNamed(Other)!,
                Armies.Led(server.World.PlayerNamed(Other)!).Single(),
                field,
                ArmyStateOnGrid.GRID_STATUS_DEFEND,
                MarchType.PURPOSE_TYPE_Defend
            );
            player
                .Thing.Table("CollectPosRec")
                .Add(("x", home.Int("x") + 3), ("y", home.Int("y") + 2), ("name", "Field by the river"));
            player.Thing.Table("PubFavorRec").Add(("hero config id", Guest), ("favour", 34));
            player
                .Thing.Table("PubRecruitRec")
                .Add(
                    ("pool position", GuestPlace),
                    ("hero config id", Guest),
                    ("interaction", "2;3;4;5"),
                    ("state", 1)
                );
            foreach (var buff in (string[])["1", "7", "8"])
                server.Rules.GiveBuff(player, player.Uid, buff, Work);
            // Give large amounts, because they need the most room in windows.
            (player.Thing["ExploitCur"], player.Thing["GernalChallengLevel"]) = (1_234_567_890, 12);
            Rewards.Give(
                player,
                [
                    new(DropKind.Item, Chest, 6),
                    new(DropKind.Item, Letter, 1),
                    new(DropKind.Item, "SpeedUp1h", 12_345),
                    new(DropKind.Item, Medal, 2),
                    new(DropKind.Item, Steel, 12_000),
                    new(DropKind.Item, "EquipBlade1", 1),
                    new(DropKind.Item, "SoldierUpgrade11", 3),
                    new(DropKind.Item, Book, 12_345),
                    new(DropKind.Item, PubRules.FreshMap, 12_345),
                    new(DropKind.Item, "MedalAnvil", 1),
                    new(DropKind.Hero, "Hero4001", 1),
                    new(DropKind.Hero, "Hero5001", 1),
                    new(DropKind.Hero, "Hero3002", 1),
                    new(DropKind.Money, "Silver", 23_456),
                    new(DropKind.Money, "Copper", 1_250_000),
                    new(DropKind.Resource, "ResWood", 8000),
                ]
            );
            var army = Armies.Led(player).Single();
            foreach (var hero in Armies.HeroesOf(player, army))
                hero["SoldierCount"] = 40;
            Armies.UpdateTotals(player, army);
            foreach (var guard in GameTables.Get("npc_army_conf").Rows.Take(2))
            {
                var uid = server.World.NextUid('B');
                var mine = BattleSide.Of(player, army);
                var theirs = BattleSide.Of(guard);
                var battle = Battles.Fight(Battles.ArmyOf(player, army), Battles.ArmyOf(guard, 1), Drill);
                var prize = BattlePrize.Drill(army, guard.Int("ID"), (int)ChallengeType.CHALLENGE_FORMATION_RANK);
                BattleReports.AddReport(player, true, uid, Drill, server.Clock.Now, prize, mine, theirs, battle);
            }
            Arena.ReplaceEntries(player, [army.Uid]);
            (player.Thing["ArenaRegion"], player.Thing["ArenaTodayStatus"], player.Thing["ArenaScorePoint"]) = (
                1,
                (int)BattleState.State2,
                32_100
            );
            player
                .Thing.Table("CustomFormationRec")
                .Add(
                    ("formation uid", "F1"),
                    ("hero 1", Armies.HeroesOf(player, army).First().Uid),
                    ("name", "For the north"),
                    ("formation id", 1)
                );
            Reserves.Add(city, soldiers: 0, 500);
            foreach (var hero in player.Own(Schema.HeroOwner))
            {
                (hero["AssistJob"], hero["AssistLevel"]) = (1, 2);
                if (hero.Table("AssistSkillRec").Rows.Count == 0)
                    hero.Table("AssistSkillRec").Add(("skill id", OfficerSkills.Thrift), ("level", 2));
            }
            var fort = server.World.Add(Forts.Kind, fort =>
                (fort["alliance"], fort["kind"], fort["name"], fort["founder"], fort["x"], fort["y"], fort["level"]) = (
                    owls.Uid,
                    FortKind,
                    "Owls' rest",
                    player.Uid,
                    home.Int("x") + FortBeside,
                    home.Int("y"),
                    1
                )
            );
            Forts.Tell(fort, server.Clock.Now - Work, Fort_Log_TYPE.FORT_LOG_TYPE_BUILD, player.Name);
            Forts.Tell(
                fort,
                server.Clock.Now,
                Fort_Log_TYPE.FORT_LOG_TYPE_CARRIAGE,
                player.Name,
                500,
                1200,
                0,
                800,
                40,
                0,
                20
            );
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Forts.Add(fort, kind, 12_000 * kind);
            Forts.UpdateFounded(player);
            player.Thing.Table("PlayerDysPhotoRec").Add(("portrait id", 3), ("icon", "Hero5103"));
            Newcomer.EnsurePlayer(server, Member.ToLowerInvariant(), Member);
            var member = server.World.PlayerNamed(Member)!;
            Alliances.Join(owls, member, server.Clock.Now);
            Forts.MoveIn(member, Armies.Led(member).Single(), fort);
            SendShips(server, player, city);
            server.Rules.UpdateProduction(player);
        });

    static void SendShips(LocalServer server, Server.World.Player player, Server.World.Thing city)
    {
        foreach (var building in (int[])[Shipyard, Market])
            server.Events.Tell(player, GameEvent.Built, building, Level);
        var fleet = Armies.Of(player, city).First(static army => !Armies.IsLed(army));
        Armies.Join(
            player,
            fleet,
            player.Own(Schema.HeroOwner).First(static hero => hero.Text("ArmyUID").Length == 0),
            Armies.Chief
        );
        (fleet["MoveStatus"], fleet["TradeHouseSrcID"]) = (
            Voyage.Of(MarchType.PURPOSE_TYPE_TRADE_DST_TO_SRC)!.Status,
            Unloads
        );
        var orders = player.Thing.Table("trade_house_task_rec");
        orders.Add(
            ("task uid", "1"),
            ("source trade", Unloads),
            ("target trade", Harbour),
            ("army uid", fleet.Uid),
            ("state", 6),
            ("free count", 4),
            ("used count", 2),
            ("index list", "1:4"),
            ("item groups text", "SpeedUp15m,1:Copper,1500"),
            ("drop id", 431),
            ("profit", 2340),
            ("colour", 3)
        );
        orders.Add(
            ("task uid", "2"),
            ("source trade", 6),
            ("target trade", Waits),
            ("army uid", fleet.Uid),
            ("state", 2),
            ("buy price", 14),
            ("sale price", 9),
            ("free count", 1)
        );
    }
}
