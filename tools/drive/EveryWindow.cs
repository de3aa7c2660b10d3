using Common;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Tools;
using Ordovan.GameLogic.UI;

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

    // The buildings that sea trade needs, two harbours in different states, and a trade that waits for money.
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

    public static IReadOnlyList<Window> OnTheMap =>
        [.. OfLordAndArmies, .. OfHeroes, .. OfTasksAndMessages, .. OfAlliancesAndPlaces];

    static IReadOnlyList<Window> OfLordAndArmies { get; } =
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
            WorldMapManager.Instance.WorldBuild.GetBuildInfo(Singularity.x, Singularity.y)
        ),
        Of("SingularityArmySurePanel", static () =>
        {
            var plan = new MapMarch(MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY, Singularity.x, Singularity.y);
            return plan.PlanRoute(FirstArmy);
        }),
        Of("FacebookSharePanel"),
        Of("LordPanel"),
        Of("PlayerBuffPanel", static () => new PlayerBuffPanelService.Arguments(PlayerInfoHelper.InfoType.Role)),
        Of("NobilityPanel"),
        Of("ChangePortraitPanel"),
        Of("ChangeFramePanel"),
        Of("ChangeSkinPanel"),
        Of("CollectionsPanel", static () => new CollectionsPanelService.Arguments(Medal)),
        Of("GiveCollectionsPanel", static () => new GiveCollectionsPanelService.Arguments(Medal)),
        Of("CollectionsDonatePanel", static () => new CollectionsDonatePanelService.Arguments(Medal)),
        Of("PlayerResInfoPanel", static () =>
            new PlayerResInfoPanelService.Arguments(PlayerResInfoPanel.InitShowType.ShowLandInfo)
        ),
        new("UIKingPanel", UIKingPanelService.OpenWindow),
        Of("ChooseArmySurePanel", static () =>
        {
            var home = API.Role.MainCityPos;
            var army = FirstArmy;
            var plan = new MapMarch(MarchType.PURPOSE_TYPE_FIGHT, home.x + 4, home.y) { Troops = 60, Level = 1 };
            return new ChooseArmySurePanelService.Arguments(plan.PlanRoute(army));
        }),
        Of("AllianceTransportPanel", static () =>
        {
            var home = API.Role.MainCityPos;
            var army = FirstArmy;
            var plan = new MapMarch(MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT, home.x, home.y)
            {
                WorldBuildInfo = WorldMapManager.Instance.WorldBuild.GetBuildInfo(home.x, home.y),
            };
            return plan.PlanRoute(army);
        }),
        Of("AvoidWarTpsPanel", static () =>
            new AvoidWarTpsPanelService.Arguments(
                "CityAvoidTitle",
                API.Text.GetUIString("CityAvoidDesc", Wording.Duration(Truces.Length), Wording.Duration(Truces.Pause)),
                Confirm: static () => { },
                ConfirmForAll: static () => { }
            )
        ),
        Of("FightNoticePanel"),
        new("FormationPanel", static () =>
            API.UIService.Open<FormationService>(new ArmyToEdit(API.Role.MainCityUID, FirstArmy.strUID))
        ),
        Of("ArmyPanel"),
        Of("SoliderSourcePanel"),
        Of("SaveArmyPanel", static () => API.Role.MainCityUID),
        Of("RecruitPanel", static () => new RecruitPanelService.Arguments(API.Role.MainCityUID, FirstArmy.strUID)),
        Of("PlayerLvlUpPanel", static () => new PlayerLvlUpPanelService.Arguments(Level: 2, OldLevel: 1)),
        Of("RoleInfoPanel", static () =>
            new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromApply, NeighbourName)
        ),
        Of("OtherLordPanel", static () => new OtherLordPanelService.Arguments(NeighbourName)),
        Of("InformPlayerPanel", static () => new InformPlayerPanelService.Arguments(NeighbourName, "Let me in")),
        Of("ForceIncreasePanel"),
    ];

    static RedeployPanelService.Arguments TileOfCity()
    {
        var map = WorldMapManager.Instance;
        var home = API.Role.MainCityPos;
        return new(map.GetTileByDataCoord(home.x, home.y)!, map.WorldTile.GetTileInfo(home.x, home.y));
    }

    static IReadOnlyList<Window> OfTasksAndMessages { get; } =
    [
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
            Ordovan.GameLogic.Xml.Serializer.DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId("HeroPacket")
        ),
        Of("ItemDetailPanel", static () =>
            new ItemDetailPanelService.Arguments(new AwardItemCellData(Chest, count: 6), Amount: 6)
        ),
        Of("ItemUsePanel", static () => new ItemUsePanelService.Arguments(CardOf(Chest)!)),
        Of("ItemChoicePanel", static () => new ItemChoicePanelService.Arguments(Letter)),
        Of("FullRewardPanel", static () =>
            new FullRewardClass { items = [new(Chest, itemAmount: 2), new(Medal, itemAmount: 1)] }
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
        Of("HistoryChatPanel", static () => new HistoryChatPanelService.Arguments(ChatTypeData.CHATROOMTYPE_WORLD)),
        Of("SharePosSubPanel", static () =>
            new SharePosSubPanelService.Arguments(SharePosSubPanelService.ShareType.DecarePos)
            {
                Place = new("UIResType2", "3", Owner: "", 1200, 1300),
            }
        ),
        Of("CollectPosPanel"),
        Of("CollectPosSubPanel", static () =>
            new CollectPosSubPanelService.Arguments(new(PlayerNames.Key("Land1"), "3", Owner: "", 4021, 377))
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
    ];

    /// <summary>
    /// Distance of a singularity from the main city, in tiles. It must be in sight, because the window of one that the
    /// map doesn't know stays empty.
    /// </summary>
    const int SingularityDistance = 3;

    static IntVector2 Singularity => NearHome(-SingularityDistance, 1);

    static ArmyInfo FirstArmy => API.DataService.Running<ArmyInfoService>()!.GetArmies()[0];

    static MaterialCard? CardOf(string id) => API.DataService.Running<MaterialInfoService>()!.GetMaterialCard(id);

    /// <summary>Returns the tile at this distance from the player's main city.</summary>
    static IntVector2 NearHome(int right, int down) =>
        new(API.Role.MainCityPos.x + right, API.Role.MainCityPos.y + down);

    /// <param name="argument">Returns what the window gets when it opens. Null for windows that need nothing.</param>
    static Window Of(string name, Func<object?>? argument = null) =>
        new(name, () => API.UIService.Open(name, argument is null ? null : VarStores.Of(argument())));
}
