using static Ordovan.GameLogic.UI.RedeployButtonStyle;

namespace Ordovan.GameLogic.UI;

// The commands of the card, one for each button. A command either raises an event, which RedeployPanelService.Orders.cs
// handles, or opens a window of another feature.
public sealed partial class RedeployPanel
{
    /// <summary>Raised when the player wants to send an army. Value: the plan of the march.</summary>
    public const int CLICK_CHUZHEN = 1001;

    /// <summary>Raised when the player enters a city. Value: its tile.</summary>
    public const int CLICK_MAINCITY = 1003;

    /// <summary>
    /// Raised when the player wants to make a city the main city. Values: its kind, as in
    /// <see cref="CityConvertService"/>, and its uid.
    /// </summary>
    public const int CLICK_SUBCITY_SETMAINCITY = 1010;

    /// <summary>Raised when the player wants to turn a branch city into an outpost. Value: its uid.</summary>
    public const int CLICK_SUBCITY_SETFUSHUCITY = 1011;

    /// <summary>Raised when the player wants to turn an outpost into a branch city. Value: its uid.</summary>
    public const int CLICK_FUSHUCITY_SUBCITY = 1012;

    /// <summary>
    /// Raised when the player wants to move the main city. Values: the new tile, and whether it lies in another region
    /// than the city. The second value is always false after the first era.
    /// </summary>
    public const int CLICK_MOVECITY = 1016;

    /// <summary>Raised when the player opens another player's profile. Value: that player's name.</summary>
    public const int CLICK_OHTER_LORD = 1017;

    /// <summary>Raised when the player wants to rename a city. Value: its uid.</summary>
    public const int CLICK_CHANGENAME = 1018;

    /// <summary>Raised when the player wants to pull down a building of the alliance. Value: its tile.</summary>
    public const int CLICK_DELETE = 1020;

    /// <summary>Raised when the player gives land up. Value: the tile.</summary>
    public const int CLICK_ABANDON_TILE = 1022;

    /// <summary>Raised when the player gives an outpost up. Value: its tile.</summary>
    public const int CLICK_ABANDON_CITY = 1023;

    /// <summary>Raised when the player keeps land that they were giving up. Value: the tile.</summary>
    public const int CLICK_CANCLE_ABANDON_TILE = 1024;

    /// <summary>Raised when the player keeps an outpost that they were giving up. Value: its tile.</summary>
    public const int CLICK_CANCLE_ABANDON_CITY = 1025;

    /// <summary>
    /// Raised when the player wants a truce for a city. Values: its tile, and whether the city is their own.
    /// </summary>
    public const int CLICK_AVOID = 1027;

    /// <summary>Raised when the player wants to end the truce of a city. Value: its tile.</summary>
    public const int CLICK_CANCLE_AVOID = 1028;

    /// <summary>
    /// Raised when the player asks what a famous city brings. Values: its name, the gains as text, and its province.
    /// </summary>
    public const int CLICK_OCCUPOTION_CITYS = 1030;

    /// <summary>
    /// Raised when the player wants to call the alliance to this place. Value: an <see cref="AllianceRally"/>.
    /// </summary>
    public const int CLICK_ASSEMBLY = 1031;

    /// <summary>
    /// Raised when the player wants to end the alliance's call to this place. Value: an <see cref="AllianceRally"/>.
    /// </summary>
    public const int CLICK_CANCEL_ASSEMBLY = 1032;

    /// <summary>
    /// Raised when the player wants to move their city to a town of the ruins, to take part in the battle. Value: the
    /// town's tile.
    /// </summary>
    public const int CLICK_MOVECITY_ACTIVITY = 1034;

    /// <summary>Raised when the player wants to pull down one of their own buildings. Value: its tile.</summary>
    public const int PullDownEstate = 2001;

    /// <summary>Raised when the player keeps a building that they were pulling down. Value: its tile.</summary>
    public const int KeepEstate = 2002;

    /// <summary>The action of a button on the card, and the condition for showing the button.</summary>
    /// <param name="Execute">Called when the player presses the button.</param>
    /// <param name="IsOffered">Returns whether the card shows the button for the clicked place.</param>
    sealed record Command(Action<RedeployPanel> Execute, Func<RedeployPanel, bool> IsOffered);

    static readonly Dictionary<RedeployButtonStyle, Command> commands = new()
    {
        // Armies
        [Battle] = new(
            static panel => panel.OnClickChuZheng(MarchType.PURPOSE_TYPE_FIGHT),
            static panel => panel.IsAllowed(TileState.GRID_STATUS_BATTLE)
        ),
        [SaoDang] = CreateMarch(MarchType.PURPOSE_TYPE_SWEEP, static panel => panel.CanSweep),
        [ZhuJun] = CreateMarch(MarchType.PURPOSE_TYPE_Defend, TileState.GRID_STATUS_DEFEND),
        // Show these at the player's own city only if armies or goods can come from another place.
        [DiaoDong] = CreateMarch(MarchType.PURPOSE_TYPE_TRANSFER, static panel =>
            panel.OwnBuilding is null || Cities?.CityList.Count > 1 || HasArmiesInForts
        ),
        [YunShu] = CreateMarch(MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT, static panel =>
            panel.OwnBuilding is not null
                ? Cities?.CityList.Count > 1
                : panel.mBuildInfo?.CitySort != eCitySort.FuShuCity
        ),
        [ForceAttack] = new(
            static panel => panel.OnClickStorm(),
            static panel =>
                panel.mBuildInfo is { CityType: not CityType.CONF_CITY_TYPE_S } city
                && Stratagems
                    ?.GetActiveStratagems((int)city.ServerX, (int)city.ServerY)
                    .Any(static stratagem =>
                        stratagem.stragemID == StratagemRules.Storm && stratagem.allianceName == Alliance
                    ) == true
        ),
        [ThrowTone] = new(static panel => panel.OnClickThrowTone(), static panel => panel.CanUseCatapult),
        [Declare] = new(
            static panel => panel.ConfirmRelease(CityDeclareEnum.OK),
            static panel => panel.CanRelease(CityDeclareEnum.OK)
        ),
        [CancelDeclare] = new(
            static panel => panel.ConfirmRelease(CityDeclareEnum.Cancel),
            static panel => panel.CanRelease(CityDeclareEnum.Cancel)
        ),
        [CaiJi] = CreateMarch(MarchType.PURPOSE_TYPE_COLLECT, TileState.GRID_STATUS_COLLECT),
        [YanLian] = CreateMarch(MarchType.PURPOSE_TYPE_TRAIN, TileState.GRID_STATUS_TRAIN),
        [SouXun] = CreateMarch(MarchType.PURPOSE_TYPE_SEARCH, TileState.GRID_STATUS_SEARCH),
        [DaLao] = CreateMarch(MarchType.PURPOSE_TYPE_SALVAGE, TileState.GRID_STATUS_SALVAGE),
        [SearchTreasure] = CreateMarch(MarchType.PURPOSE_TYPE_SINGULARITY_HUNT, TileState.GRID_STATUS_SINGULARITY_HUNT),
        [Secrets] = CreateMarch(MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS, TileState.GRID_STATUS_SINGULARITY_SECRETS),
        [Address] = CreateMarch(
            MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING,
            TileState.GRID_STATUS_SINGULARITY_ADDRESSING
        ),
        [Probe] = CreateMarch(MarchType.PURPOSE_TYPE_SINGULARITY_PROBE, TileState.GRID_STATUS_SINGULARITY_PROBE),
        [PVP] = CreateMarch(MarchType.PURPOSE_TYPE_PVP, static panel =>
            !IsPeace && panel.mBuildInfo is { } city && Ruins.Contains(city.ServerX, city.ServerY)
        ),
        [Sea_Defend] = new(
            static panel => panel.GuardSea(),
            static panel =>
                IsSettingOn("ShowSeaDefend")
                && Alliance.Length > 0
                && panel is { mBuildInfo: null, mTile: { } tile }
                && tile.GetTerrainType() == LayerSetting.TypeEnum.DepthSea
                && WorldMapManager.Instance.GetArea(tile.dataX, tile.dataY) is not null
        ),
        [AutoZhuJun] = CreateStandingOrder(
            static panel => panel.ChooseArmyFor(MarchType.PURPOSE_TYPE_AUTO_DEFEND),
            static panel => AdvancedOrders.AreUnlocked && !IsPeace && panel.IsAllowed(TileState.GRID_STATUS_SEC_DEFEND)
        ),
        [AutoSaoDang] = CreateStandingOrder(
            static panel => panel.ChooseArmyFor(MarchType.PURPOSE_TYPE_AUTO_SAODANG),
            static panel => AdvancedOrders.AreUnlocked && panel.CanSweep && IsSwitchedOn("OpenAutoSaoDang")
        ),
        [AutoExpedition] = CreateStandingOrder(
            static panel => panel.OnClickChuZheng(MarchType.PURPOSE_TYPE_AUTO_EXPEDITION),
            static panel => panel.mBuildInfo is { AllianceName: "" } && panel.IsAllowed(TileState.GRID_STATUS_BATTLE)
        ),

        // Cities
        [MainCity] = CreateEventCommand(CLICK_MAINCITY),
        [SetMainCity] = new(
            static panel =>
                panel.Raise(
                    CLICK_SUBCITY_SETMAINCITY,
                    panel.OwnCity is null ? CityConvertService.ExtraCity : CityConvertService.SubCity,
                    panel.CityUID
                ),
            static panel => panel.CityUID.Length > 0
        ),
        [SetAffiliatedCity] = CreateCityCommand(CLICK_SUBCITY_SETFUSHUCITY),
        [SetSubCity] = CreateCityCommand(CLICK_FUSHUCITY_SUBCITY),
        [CityDefendUpgrade] = CreateWindowCommand<UpgradeCityPanelService>(
            static panel => new UpgradeCityPanelService.Arguments(panel.CityUID),
            static panel => panel.CityUID.Length > 0
        ),
        [ChangeName] = CreateCityCommand(CLICK_CHANGENAME),
        [Avoid] = new(
            static panel => panel.OnClickAvoid(),
            static panel =>
                panel.TruceCity is { } city
                && city.CanManualOpenProtect()
                && !Ruins.Contains(city.ServerX, city.ServerY)
                && !Island.IsHidden(city.ServerX, city.ServerY)
        ),
        [CancelAvoid] = CreateEventCommand(CLICK_CANCLE_AVOID, static panel =>
            panel.TruceCity is { AvoidState: AvoidWarState.AVOID_WAR_MANUAL }
        ),
        [MoveCity] = new(static panel => panel.OnClickMoveCity(), static panel => panel.CanMoveHere),
        [ActivityMoveCity] = CreateEventCommand(CLICK_MOVECITY_ACTIVITY, static panel => panel.CanMoveToRuins),
        [OccupationEffect] = new(
            static panel => panel.OnClickCitySOccupationEffect(),
            static panel => panel.mTileDetailInfo?.strBarrier != MarchRefusals.ForNewcomers
        ),
        [Abandon] = new(
            static panel => panel.RaiseForLandOrCity(CLICK_ABANDON_TILE, CLICK_ABANDON_CITY),
            static panel => panel.CanGiveUp && panel.AbandonTime == 0
        ),
        [CancelAbandon] = new(
            static panel => panel.RaiseForLandOrCity(CLICK_CANCLE_ABANDON_TILE, CLICK_CANCLE_ABANDON_CITY),
            static panel => panel.CanGiveUp && panel.AbandonTime > 0
        ),

        // Windows of other features
        [CityStat] = CreateWindowCommand<CityStatePanelService>(static panel => new CityStatePanelService.Arguments(
            panel.BuildingTile.x,
            panel.BuildingTile.y,
            panel.GetShowType(panel.mTile!, panel.mTileInfo)
        )),
        [BuyPass] = CreateWindowCommand<BuyPassRightPanelService>(
            static panel => new BuyPassRightPanelService.Arguments(panel.mTile!.areaID),
            static panel =>
                HasRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP)
                && API.DataService.Running<WorldRegionService>() is { } land
                && (land.NeedsPassage(panel.mTile!.areaID) || land.HasBoughtPassage(panel.mTile.areaID))
                && land.GetRelationByAllianceName(panel.mBuildInfo?.AllianceName ?? "")
                    != eGuideRelation.GUILD_RELATION_ENEMY
        ),
        [mMarshall] = new(static panel => panel.OnClickAllianceMarshall(), static panel => !panel.IsRallyPoint),
        [mCancelMarshall] = new(
            static panel => panel.OnClickCancelAllianceMarshall(),
            static panel => panel.IsRallyPoint
        ),
        [GroupAttack] = new(
            static panel =>
            {
                var target = MarchFromFort(panel, MarchType.PURPOSE_TYPE_FIGHT);
                panel.ConfirmThenMarch(() => OpenInstead<ChooseFortPanelService>(target));
            },
            static panel => AdvancedOrders.CanSendTogether && panel.CanAttack
        ),
        [GroupDefense] = CreateOpenCommand<ChooseFortPanelService>(
            static panel => MarchFromFort(panel, MarchType.PURPOSE_TYPE_Defend),
            static _ => AdvancedOrders.CanSendTogether
        ),
        [GroupConscript] = CreateOpenCommand<ConfirmConscriptPanelService>(
            static panel => panel.BuildingTile,
            static _ => AdvancedOrders.CanSendTogether
        ),
        [AttackIntensify] = CreateOpenCommand<WarFortSelPanelService>(static panel => panel.BuildingTile),
        [DefenseIntensify] = CreateOpenCommand<WarWarnSelPanelService>(static panel => panel.BuildingTile),
        [DeclareWar] = CreateWindowCommand<DeclaWarPanelService>(
            static panel => new DeclaWarPanelService.Arguments(
                panel.mBuildInfo!.AllianceName,
                panel.mBuildInfo.Name,
                panel.mTile!.dataX,
                panel.mTile.dataY
            ),
            static panel => WarDeclaration.IsPossibleNow(panel.mBuildInfo)
        ),
        [Stratagem] = CreateWindowCommand<StratagemPanelService>(
            static panel => new StratagemPanelService.Arguments(panel.mTile!.dataX, panel.mTile.dataY),
            static panel =>
                panel.mBuildInfo is { IsAtWar: true } && HasRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP)
        ),
        [FortDetail] = CreateOpenCommand<AllianceFortMainPanelService>(static panel => panel.BuildingTile),
        [BuildAlliance] = CreateBuildCommand(),
        [BuildPersonal] = CreateBuildCommand(),
        [HelpBuildPersonal] = CreateBuildCommand(),
        [Fort] = CreateOpenCommand<AllianceFortEntrancePanelService>(static panel => panel.BuildingTile),
        [Delete] = CreateEventCommand(CLICK_DELETE, static panel =>
            IsOwnAlliance(panel.mBuildInfo?.AllianceName ?? "")
        ),
        [JianShe] = new(
            static panel => panel.ChooseBuilding<AllianceBuildPanelService>(BuildSite.FortRefusal),
            static panel =>
                panel.mTile is { } tile
                && HasRight(EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD)
                && AllianceBuildPanelService
                    .GetKinds(tile)
                    .Exists(kind => AllianceBuildPanelService.IsSuitableLand(kind, tile))
        ),
        [AllianceCitySUpgrade] = CreateWindowCommand<FamousCityUpgradePanelService>(static panel => panel.mBuildInfo!),
        [NewPersonal] = new(
            static panel => panel.ChooseBuilding<PersonalBuildPanelSvr>(BuildSite.EstateRefusal),
            static panel =>
                !IsPeace
                && Tables.Get<DPersonalBuildInfoSer>()?.GetAllBuildConfig()?.Any(kind => kind.IsOfferedOn(panel.mTile!))
                    == true
        ),
        [PersonalInfo] = CreateWindowCommand<PersonalBuildUPanelSvr>(
            static panel => new PersonalBuildUPanelSvr.Arguments(
                PersonalBuildUPanelSvr.UIType.UpgradeBuild,
                panel.BuildingTile,
                panel.mBuildInfo!.CityType
            )
        ),
        [DeletePersonal] = CreateEventCommand(PullDownEstate, static panel => panel.OwnEstate is { lAbandonTime: 0 }),
        [CancelDeletePersonal] = CreateEventCommand(KeepEstate, static panel =>
            panel.OwnEstate is { lAbandonTime: > 0 }
        ),
        [Trade_HomeToSrc] = new(static panel => panel.OnClickTrade_HomeToSrc(), static _ => true),
        [Trade_Trade] = new(
            static panel => API.CommonUI.OpenTrade((int)panel.mBuildInfo!.ServerX, (int)panel.mBuildInfo.ServerY),
            static panel => panel.HasTradeFleet
        ),
        [Trade_Repay] = CreateWindowCommand<BourseRepayPanelService>(
            static panel => new BourseRepayPanelService.Arguments(panel.TradeHouse?.TradeID ?? 0),
            static panel => panel.Fleets.Exists(LacksMoney)
        ),
        [Help] = new(
            static _ =>
            {
                if (IsPeace)
                    API.UIService.Open<HelpEra0PanelService>();
                else
                    API.UIService.Open<HelpEra1PanelService>();
            },
            static _ => true
        ),
    };

    /// <summary>Creates a command that raises an event, whose value is the tile of the place.</summary>
    static Command CreateEventCommand(int eventId, Func<RedeployPanel, bool>? isOffered = null) =>
        new(panel => panel.Raise(eventId, panel.BuildingTile), isOffered ?? (static _ => true));

    /// <summary>Creates a command that raises an event with the uid of the player's city.</summary>
    static Command CreateCityCommand(int eventId) =>
        new(panel => panel.Raise(eventId, panel.CityUID), static _ => true);

    /// <summary>Creates a command that sends armies to help with the construction or upgrade of a building.</summary>
    static Command CreateBuildCommand() =>
        CreateMarch(MarchType.PURPOSE_TYPE_BUILD_FORT, static panel =>
            panel.mBuildInfo is not null && panel.IsAllowed(TileState.GRID_STATUS_BUILD)
        );

    static Command CreateMarch(MarchType purpose, Func<RedeployPanel, bool> isOffered) =>
        new(panel => panel.ChooseArmyFor(purpose), isOffered);

    static Command CreateMarch(MarchType purpose, TileState action) =>
        CreateMarch(purpose, panel => panel.IsAllowed(action));

    /// <summary>Creates a command that gives an army a standing order for the place.</summary>
    static Command CreateStandingOrder(Action<RedeployPanel> chooseArmy, Func<RedeployPanel, bool> isOffered) =>
        new(panel => AdvancedOrders.StartStandingOrder(() => chooseArmy(panel)), isOffered);

    /// <summary>Creates a command that opens a window above the card.</summary>
    static Command CreateWindowCommand<T>(
        Func<RedeployPanel, object> arguments,
        Func<RedeployPanel, bool>? isOffered = null
    )
        where T : BaseService => new(panel => API.UIService.Open<T>(arguments(panel)), isOffered ?? (static _ => true));

    /// <summary>Creates a command that opens a window instead of the card.</summary>
    static Command CreateOpenCommand<T>(
        Func<RedeployPanel, object> arguments,
        Func<RedeployPanel, bool>? isOffered = null
    )
        where T : BaseService => new(panel => OpenInstead<T>(arguments(panel)), isOffered ?? (static _ => true));

    /// <summary>
    /// Opens a window and closes this one, because the card and the commands would cover what the player wants to see.
    /// </summary>
    static void OpenInstead<T>(object arguments)
        where T : BaseService
    {
        API.UIService.Open<T>(arguments);
        API.UIService.Close<RedeployPanelService>();
    }

    /// <summary>
    /// Opens a window in which the player chooses what to build here. If nothing can stand here, tells them why.
    /// </summary>
    void ChooseBuilding<T>(Func<int, int, Func<int, int, SiteTile?>, string?> findRefusal)
        where T : BaseService
    {
        var (x, y) = (mTile!.dataX, mTile.dataY);
        if (findRefusal(x, y, WorldMapManager.GetSiteTile) is { } refusal)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(refusal));
        else
            OpenInstead<T>(new IntVector2(x, y));
    }

    static bool HasRight(EAllianceRight right) => API.Role.HasGuildRight(right);

    static bool HasArmiesInForts =>
        API.DataService.Running<ArmyInfoService>()
            ?.GetArmyGeneralsUID()
            .Exists(static army => army.ArmyPos == ARMY_POS.GUILD_FORT) == true;
    static StratagemDataService? Stratagems => API.DataService.Running<StratagemDataService>();

    static bool IsSettingOn(string setting) => API.Text.GetGameConfigString(setting) == "1";

    /// <summary>Returns whether a kind of sweep is available. A console command can enable all of them.</summary>
    static bool IsSwitchedOn(string setting) => IsSettingOn(setting) || API.Setting.OpenAutoSaoDang;

    static bool IsPeace => API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() == true;

    static string GetName(RedeployPanel panel) =>
        panel.mBuildInfo is { } build ? GetName(build) : GetName(panel.mTile!);

    static ChooseFortPanelService.Arguments MarchFromFort(RedeployPanel panel, MarchType purpose) =>
        new(new(panel.mTile!.dataX, panel.mTile.dataY), purpose, GetName(panel));

    /// <summary>
    /// The position of the clicked building, which is the same for all its tiles. If there is no building, the clicked
    /// tile.
    /// </summary>
    IntVector2 BuildingTile =>
        mBuildInfo is { } build ? new(build.ServerX, build.ServerY) : new(mTile!.dataX, mTile.dataY);
}
