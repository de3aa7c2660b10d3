using Common;
using Engine;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Tools;
using Ordovan.GameLogic.UI;
using Ordovan.Logic.InnerCity;

namespace Drive;

/// <summary>
/// The windows that a player can open in the world, with the data that they need. New windows must be added here, or to
/// the exceptions in CutJourney.
/// </summary>
public static partial class EveryWindow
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
    const int BuildingLevel = 9;

    /// <summary>A name as long as names can be. It shows whether windows have enough room for one.</summary>
    public const string NeighbourName = "Maximilianowski";

    const string NeighbourAlliance = "Foxes";
    const string MemberName = "Bartholomaea W";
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
    const int WarFortDistance = 40;
    const int BeaconDistance = 46;

    /// <summary>Seconds that the upgrade of the barracks takes.</summary>
    const long UpgradeSeconds = 3 * 3600;

    // The buildings that sea trade needs, and three harbours, each in another state.
    const int Shipyard = 55;
    const int Market = 13;
    const int HarbourWithOrders = 8;
    const int HarbourWithShip = 10;
    const string UnpaidTrade = "2";

    /// <summary>The flow ID that the reports of one attempt at a challenge share.</summary>
    const uint Drill = 7;

    /// <summary>Position of the famous city that the player's alliance holds.</summary>
    static (int X, int Y) FamousCity;

    /// <summary>The function that returns how many alliance orders the player's alliance has.</summary>
    static Func<int> CountOrders = static () => 0;

    /// <summary>A window, and how to open it.</summary>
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
            VarStores.Of(WorldMapManager.Instance.WorldBuild.GetBuildInfo(Singularity.x, Singularity.y))
        ),
        Of("SingularityArmySurePanel", static () =>
        {
            var plan = new MapMarch(MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY, Singularity.x, Singularity.y);
            return VarStores.Of(plan.PlanRoute(API.DataService.Running<ArmyInfoService>()!.GetArmies()[0]));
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
        Of("CollectionsPanel", static () => VarStores.Of(new CollectionsPanelService.Arguments(Medal))),
        Of("GiveCollectionsPanel", static () => VarStores.Of(new GiveCollectionsPanelService.Arguments(Medal))),
        Of("CollectionsDonatePanel", static () => VarStores.Of(new CollectionsDonatePanelService.Arguments(Medal))),
        Of("PlayerResInfoPanel", static () =>
            VarStores.Of(new PlayerResInfoPanelService.Arguments(PlayerResInfoPanel.InitShowType.ShowLandInfo))
        ),
        new("UIKingPanel", UIKingPanelService.OpenWindow),
        Of("ChooseArmySurePanel", static () =>
        {
            var home = API.Role.MainCityPos;
            var army = API.DataService.Running<ArmyInfoService>()!.GetArmies()[0];
            var plan = new MapMarch(MarchType.PURPOSE_TYPE_FIGHT, home.x + 4, home.y) { Troops = 60, Level = 1 };
            return VarStores.Of(new ChooseArmySurePanelService.Arguments(plan.PlanRoute(army)));
        }),
        Of("AllianceTransportPanel", static () =>
        {
            var home = API.Role.MainCityPos;
            var army = API.DataService.Running<ArmyInfoService>()!.GetArmies()[0];
            var plan = new MapMarch(MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT, home.x, home.y)
            {
                WorldBuildInfo = WorldMapManager.Instance.WorldBuild.GetBuildInfo(home.x, home.y),
            };
            return VarStores.Of(plan.PlanRoute(army));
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
                new ArmyToEdit(API.Role.MainCityUID, API.DataService.Running<ArmyInfoService>()!.GetArmies()[0].strUID)
            )
        ),
        Of("ArmyPanel"),
        Of("SoliderSourcePanel"),
        Of("SaveArmyPanel", static () => VarStores.Of(API.Role.MainCityUID)),
        Of("RecruitPanel", static () =>
            VarStores.Of(
                new RecruitPanelService.Arguments(
                    API.Role.MainCityUID,
                    API.DataService.Running<ArmyInfoService>()!.GetArmies()[0].strUID
                )
            )
        ),
        Of("PlayerLvlUpPanel", static () => VarStores.Of(new PlayerLvlUpPanelService.Arguments(Level: 2))),
        Of("RoleInfoPanel", static () =>
            VarStores.Of(new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromApply, NeighbourName))
        ),
        Of("OtherLordPanel", static () => VarStores.Of(new OtherLordPanelService.Arguments(NeighbourName))),
        Of("InformPlayerPanel", static () =>
            VarStores.Of(new InformPlayerPanelService.Arguments(NeighbourName, "Let me in"))
        ),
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
        Of("ObtainFreeTalentPanel", static () => VarStores.Of(new ObtainFreeTalentPanelService.Arguments(Book))),
        new("TalentTreePreviewPanel", static () => API.UITools.OnShowDropUI("TalentPages1")),
        Of("HeroEvoPanel", static () =>
            VarStores.Of(Ordovan.GameLogic.Xml.Serializer.DSerMgr.Ins.GetEvoInfoByHeroID("Hero4003"))
        ),
        Of("HeroCardMaterialPanel", static () =>
            VarStores.Of(API.DataService.Running<MaterialInfoService>()!.GetMaterialCard("SoldierUpgrade11"))
        ),
        Of("TrainGeneralPanel"),
        Of("AcquiringWayPanel", static () =>
            VarStores.Of(new AcquiringWayPanelService.Arguments(AcquirType.Soldier, Soldiers: Spears))
        ),
        Of("AssistInteractPanel"),
        Of("AssistLearnPanel", Hero),
        Of("AssistChoicePanel", static () =>
            VarStores.Of(new AssistChoicePanelService.Arguments(HeroAssistDef.OfficerType.OT_TALLAGE))
        ),
        Of("AssistInfoPanel", static () => VarStores.Of(new AssistInfoPanelService.Arguments(BestHero))),
        Of("AssistSkillInfoPanel", static () =>
            VarStores.Of(new AssistSkillItemData(OfficerSkills.Diligence, 2, HeroAssistDef.AssistJobType.AJT_OFFICER))
        ),
        Of("GrowthRewardPanel"),
        Of("HeroEquipPanel", Hero),
        Of("EquipPropPanel", static () => VarStores.Of(Equipment)),
        Of("HeroEquipSubPanel", static () => VarStores.Of(new HeroEquipSubPanelService.Arguments(Equipment, BestHero))),
        Of("EquipCompoundPanel", static () =>
            VarStores.Of(
                new EquipCompoundPanelService.Arguments(
                    API.DataService.Running<MaterialInfoService>()!.GetMaterialCard("EquipBlade1")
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
                    new PubCardPack { nCardPackId = 2, nSource = CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE }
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
                    API.DataService.Running<GeneralInfoService>()!.GetGeneralAll()[0]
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
                new ItemUsePanelService.Arguments(
                    API.DataService.Running<MaterialInfoService>()!.GetMaterialCard(Chest)!
                )
            )
        ),
        Of("ItemChoicePanel", static () => VarStores.Of(new ItemChoicePanelService.Arguments(Letter))),
        Of("FullRewardPanel", static () =>
            VarStores.Of(new FullRewardClass { items = [new(Chest, 2), new(Medal, 1)] })
        ),
        Of("WorldMapPanel"),
        Of("RedeployPanel", TileOfCity),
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
        Of("HistoryChatPanel", static () =>
            VarStores.Of(new HistoryChatPanelService.Arguments(ChatTypeData.CHATROOMTYPE_WORLD))
        ),
        Of("SharePosSubPanel", static () =>
            VarStores.Of(
                new SharePosSubPanelService.Arguments(SharePosSubPanelService.ShareType.DecarePos)
                {
                    Place = new("UIResType2", "3", Owner: "", 1200, 1300),
                }
            )
        ),
        Of("CollectPosPanel"),
        Of("CollectPosSubPanel", static () =>
            VarStores.Of(
                new CollectPosSubPanelService.Arguments(new(PlayerNames.Key("Land1"), "3", Owner: "", 4021, 377))
            )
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
                    (uint)(FamousCity.X << 16 | FamousCity.Y),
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
        Of("AllianceAssign", static () => VarStores.Of(new AllianceAssignService.Arguments(API.Role.Name))),
        Of("AllianceManager", static () =>
            VarStores.Of(
                new AllianceManagerService.Arguments(new MemberInfo { Name = API.Role.Name }, IsInGroup: false)
            )
        ),
        Of("OtherAlliancePanel", static () => VarStores.Of(new OtherAlliance { Name = NeighbourAlliance })),
        Of("CityPanle"),
        Of("ReSelectRegionPanel"),
        Of("BuyPassRightPanel", static () =>
            VarStores.Of(
                new BuyPassRightPanelService.Arguments(
                    (int)WorldMapManager.GetAreaId(API.Role.MainCityPos.x, API.Role.MainCityPos.y)
                )
            )
        ),
        Of("CityStatePanel", static () =>
            VarStores.Of(
                new CityStatePanelService.Arguments(
                    API.Role.MainCityPos.x,
                    API.Role.MainCityPos.y,
                    PlaceKind.OwnMainCity
                )
            )
        ),
        new("PersonalBuildPanel", static () =>
            API.UIService.Open<PersonalBuildPanelSvr>(
                new IntVector2(API.Role.MainCityPos.x + 9, API.Role.MainCityPos.y)
            )
        ),
        new("PersonalBuildUPanel", static () =>
            API.UIService.Open<PersonalBuildUPanelSvr>(
                new PersonalBuildUPanelSvr.Arguments(
                    new(API.Role.MainCityPos.x + 9, API.Role.MainCityPos.y + 2),
                    CityType.CONF_CITY_TYPE_PERSONAL_WARNNING
                )
            )
        ),
        new("AllianceFortMain", static () => API.UIService.Open<AllianceFortMainPanelService>(Fort)),
        new("AllianceBuildLogPanel", static () => API.UIService.Open<AllianceBuildLogPanelService>(Fort)),
        new("AllianceBuildPanel", static () => API.UIService.Open<AllianceBuildPanelService>(API.Role.MainCityPos)),
        new("AllianceBuildUPanel", static () =>
            API.UIService.Open<AllianceBuildUPanelSvr>(
                new AllianceBuildUPanelSvr.Arguments(Fort, CityType.CONF_CITY_TYPE_FORT)
            )
        ),
        new("FortUpgradePanel", static () =>
            API.UIService.Open<FortUpgradePanelService>(new FortUpgradePanelService.Arguments(Fort, "Owls' rest"))
        ),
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
        new("ConfirmConscriptPanel", static () => API.UIService.Open<ConfirmConscriptPanelService>(Fort)),
        new("AllianceFortEntrancePanel", static () => API.UIService.Open<AllianceFortEntrancePanelService>(Fort)),
        Of("WarFortSelPanel", static () =>
            VarStores.Of(new IntVector2(API.Role.MainCityPos.x + WarFortDistance, API.Role.MainCityPos.y))
        ),
        Of("WarWarnSelPanel", static () =>
            VarStores.Of(new IntVector2(API.Role.MainCityPos.x + BeaconDistance, API.Role.MainCityPos.y))
        ),
        Of("CityDeclarePanel", static () => VarStores.Of(
                new ReleaseChoice
                {
                    X = 1200,
                    Y = 1300,
                    Choice = ReleaseOption.Release,
                    Price = 2,
                    Orders = CountOrders(),
                }
            )),
        new("TrhowToneTipsPanel", static () => API.UIService.Open<ThrowToneTipsPanelSvr>(
                new CatapultState
                {
                    Result = ThrowToneErrCode.CATE_SUCCEED,
                    LoadedAt = 0,
                    Orders = CountOrders(),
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
                    NeighbourAlliance,
                    "Ashmere",
                    API.Role.MainCityPos.x,
                    API.Role.MainCityPos.y
                )
            )
        ),
        Of("AllianceWarPanel", static () =>
        {
            var fights = FightNotices.FindAll(API.DataService.Running<ArmyPosRecordService>()!.ArmyDatas);
            return VarStores.Of(
                new AllianceWarPanelService.Arguments(fights[0].armyInfo.strUID, fights[0].nDataX, fights[0].nDataY)
            );
        }),
        Of("WorldTreasurePanel", static () =>
            VarStores.Of(
                new WorldTreasurePanelService.Arguments(
                    API.Role.MainCityPos.x + 5,
                    API.Role.MainCityPos.y + 5,
                    Kind: (int)ResType.RESOURCE_TYPE_ROBBERS,
                    Level: 2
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
        Of("BoursePanel", static () => VarStores.Of(HarbourWithOrders)),
        Of("TradeExchangePanel", static () => VarStores.Of(HarbourWithOrders)),
        Of("EquipLotteryPanel", static () => VarStores.Of(HarbourWithShip)),
        Of("BourseRepayPanel", static () => VarStores.Of(new BourseRepayPanelService.Arguments(UnpaidTrade))),
        Of("UpgradeCityPanel", static () => VarStores.Of(new UpgradeCityPanelService.Arguments(API.Role.MainCityUID))),
        Of("RenameCityPanel", static () => VarStores.Of(new RenameCityPanelService.Arguments(API.Role.MainCityUID))),
    ];

    static General BestHero => API.DataService.Running<GeneralInfoService>()!.GetGeneralAll()[0];

    static SoldiersOfHero Soldiers(int type = Spears) => new(BestHero, type);

    static VarStore TileOfCity()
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

    /// <summary>Distance of the alliance's fort from the main city, in tiles.</summary>
    const int FortDistance = -8;

    static IntVector2 Fort => new(API.Role.MainCityPos.x + FortDistance, API.Role.MainCityPos.y);

    /// <summary>
    /// Distance of a singularity from the main city, in tiles. It must be in sight, because the window of one that the
    /// map doesn't know stays empty.
    /// </summary>
    const int SingularityDistance = 3;

    static IntVector2 Singularity => new(API.Role.MainCityPos.x - SingularityDistance, API.Role.MainCityPos.y + 1);

    static MaterialCard Equipment => new(HeroManager.Instance.GetHeroInfoByHeroId("EquipBlade1")!, 1, true, 1, 0);

    static VarStore Hero() => VarStores.Of(BestHero);

    static VarStore HeroPage() => VarStores.Of(new NewHeroCardInfoPanelSvr.Arguments(BestHero));

    static Window Of(string name, Func<VarStore>? arguments = null) =>
        new(name, () => API.UIService.Open(name, arguments?.Invoke()));
}
