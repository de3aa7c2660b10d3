using static Ordovan.GameLogic.UI.RedeployButtonStyle;

namespace Ordovan.GameLogic.UI;

// What the buttons of the card do. A command either raises an event, which RedeployPanelService.Orders.cs handles, or
// opens a window of another feature.
public sealed partial class RedeployPanel
{
    /// <summary>Raised when the player wants to send an army. Value: the plan of the march.</summary>
    public const int CLICK_CHUZHEN = 1001;

    /// <summary>Raised when the player enters a city. Value: its tile.</summary>
    public const int CLICK_MAINCITY = 1003;

    /// <summary>
    /// Raised when the player makes a city the main city. Values: its kind, as in <see cref="CityConvertService"/>, and
    /// its uid.
    /// </summary>
    public const int CLICK_SUBCITY_SETMAINCITY = 1010;

    /// <summary>Raised when the player turns a branch city into an outpost. Value: its uid.</summary>
    public const int CLICK_SUBCITY_SETFUSHUCITY = 1011;

    /// <summary>Raised when the player turns an outpost into a branch city. Value: its uid.</summary>
    public const int CLICK_FUSHUCITY_SUBCITY = 1012;

    /// <summary>
    /// Raised when the player moves the main city. Values: the new tile, and whether the question must call it new
    /// land.
    /// </summary>
    public const int CLICK_MOVECITY = 1016;

    /// <summary>Raised when the player opens another player's profile. Value: that player's name.</summary>
    public const int CLICK_OHTER_LORD = 1017;

    /// <summary>Raised when the player wants to rename a city. Value: its uid.</summary>
    public const int CLICK_CHANGENAME = 1018;

    /// <summary>Raised when the player wants to pull down a fort of the alliance. Value: its tile.</summary>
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

    /// <summary>Raised when the player ends the truce of a city. Value: its tile.</summary>
    public const int CLICK_CANCLE_AVOID = 1028;

    /// <summary>
    /// Raised when the player asks what a famous city brings. Values: its name, the gains as text, and its province.
    /// </summary>
    public const int CLICK_OCCUPOTION_CITYS = 1030;

    /// <summary>
    /// Raised when the player calls the alliance to this place. Value: an <see cref="AllianceRally"/>.
    /// </summary>
    public const int CLICK_ASSEMBLY = 1031;

    /// <summary>
    /// Raised when the player ends the alliance's call to this place. Value: an <see cref="AllianceRally"/>.
    /// </summary>
    public const int CLICK_CANCEL_ASSEMBLY = 1032;

    /// <summary>Raised when the player moves to a town of the ruins for their battle. Value: its tile.</summary>
    public const int CLICK_MOVECITY_ACTIVITY = 1034;

    /// <summary>Raised when the player wants to pull down one of their own buildings. Value: its tile.</summary>
    public const int PullDownEstate = 2001;

    /// <summary>Raised when the player keeps a building that they were pulling down. Value: its tile.</summary>
    public const int KeepEstate = 2002;

    /// <summary>What a button of the card does, and when the card shows it.</summary>
    /// <param name="Do">Called when the player presses the button.</param>
    /// <param name="IsOffered">Returns whether the card shows the button for the clicked place.</param>
    sealed record Command(Action<RedeployPanel> Do, Func<RedeployPanel, bool> IsOffered);

    static readonly Dictionary<RedeployButtonStyle, Command> commands = new()
    {
        // Armies
        [Battle] = new(
            static panel => panel.OnClickChuZheng(MarchType.PURPOSE_TYPE_FIGHT),
            static panel => !IsSpared(panel.mBuildInfo) && panel.Permits(TileState.GRID_STATUS_BATTLE)
        ),
        [SaoDang] = March(MarchType.PURPOSE_TYPE_SWEEP, static panel => panel.MaySweep),
        [ZhuJun] = March(MarchType.PURPOSE_TYPE_Defend, TileState.GRID_STATUS_DEFEND),
        // Armies, reserves and goods can move between the player's own cities. Goods can also be sent to allies.
        [DiaoDong] = March(MarchType.PURPOSE_TYPE_TRANSFER, static panel =>
            panel.Home is null || Cities?.CityList.Count > 1 || HasArmiesInForts
        ),
        [YunShu] = March(MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT, static panel =>
            panel.Home is not null ? Cities?.CityList.Count > 1 : panel.mBuildInfo?.CitySort != eCitySort.FuShuCity
        ),
        [ForceAttack] = new(
            static panel => panel.OnClickStorm(),
            static panel =>
                panel.mBuildInfo is { CityType: not CityType.CONF_CITY_TYPE_S } city
                && Stratagems
                    ?.GetActiveStratagems((int)city.ServerX, (int)city.ServerY)
                    .Any(static used => used.stragemID == StratagemDataService.Storm && used.allianceName == Alliance)
                    == true
        ),
        [ThrowTone] = new(static panel => panel.OnClickThrowTone(), static panel => panel.MayThrow),
        [Declare] = new(
            static panel => panel.ConfirmRelease(CityDeclareEnum.OK),
            static panel => panel.MayRelease(CityDeclareEnum.OK)
        ),
        [CancelDeclare] = new(
            static panel => panel.ConfirmRelease(CityDeclareEnum.Cancel),
            static panel => panel.MayRelease(CityDeclareEnum.Cancel)
        ),
        [CaiJi] = March(MarchType.PURPOSE_TYPE_COLLECT, TileState.GRID_STATUS_COLLECT),
        [YanLian] = March(MarchType.PURPOSE_TYPE_TRAIN, TileState.GRID_STATUS_TRAIN),
        [SouXun] = March(MarchType.PURPOSE_TYPE_SEARCH, TileState.GRID_STATUS_SEARCH),
        [DaLao] = March(MarchType.PURPOSE_TYPE_SALVAGE, TileState.GRID_STATUS_SALVAGE),
        [SearchTreasure] = March(MarchType.PURPOSE_TYPE_SINGULARITY_HUNT, TileState.GRID_STATUS_SINGULARITY_HUNT),
        [Secrets] = March(MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS, TileState.GRID_STATUS_SINGULARITY_SECRETS),
        [Address] = March(MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING, TileState.GRID_STATUS_SINGULARITY_ADDRESSING),
        [Probe] = March(MarchType.PURPOSE_TYPE_SINGULARITY_PROBE, TileState.GRID_STATUS_SINGULARITY_PROBE),
        [PVP] = March(MarchType.PURPOSE_TYPE_PVP, static panel =>
            !InPeace && panel.mBuildInfo is { } city && API.UITools.bRuinsBattle(city.ServerX, city.ServerY)
        ),
        [Sea_Defend] = new(
            static panel => panel.GuardSea(),
            static panel =>
                IsOn("ShowSeaDefend")
                && Alliance.Length > 0
                && panel is { mBuildInfo: null, mTile: { } tile }
                && tile.GetTerrainType() == LayerSetting.TypeEnum.DepthSea
                && WorldMapManager.Instance.GetArea(tile.dataX, tile.dataY) is not null
        ),
        [AutoZhuJun] = PeacefulAutoCommand(MarchType.PURPOSE_TYPE_AUTO_DEFEND, static panel =>
            !InPeace && panel.Permits(TileState.GRID_STATUS_SEC_DEFEND)
        ),
        [AutoSaoDang] = PeacefulAutoCommand(MarchType.PURPOSE_TYPE_AUTO_SAODANG, static panel =>
            panel.MaySweep && IsSwitchedOn("OpenAutoSaoDang")
        ),
        [AutoExpedition] = AutoCommand(
            static panel => panel.OnClickChuZheng(MarchType.PURPOSE_TYPE_AUTO_EXPEDITION),
            static panel =>
                panel.mBuildInfo is { AllianceName: "" }
                && panel.Permits(TileState.GRID_STATUS_BATTLE)
                && !IsSpared(panel.mBuildInfo)
        ),

        // Cities
        [MainCity] = Order(CLICK_MAINCITY),
        [SetMainCity] = new(
            static panel => panel.Raise(CLICK_SUBCITY_SETMAINCITY, panel.CityKind, panel.CityUID),
            static panel => panel.CityUID.Length > 0
        ),
        [SetAffiliatedCity] = OrderForCity(CLICK_SUBCITY_SETFUSHUCITY),
        [SetSubCity] = OrderForCity(CLICK_FUSHUCITY_SUBCITY),
        [CityDefendUpgrade] = Window<UpgradeCityPanelService>(
            static panel => VarStores.Of(panel.CityUID),
            static panel => panel.CityUID.Length > 0
        ),
        [ChangeName] = OrderForCity(CLICK_CHANGENAME),
        [Avoid] = new(
            static panel => panel.OnClickAvoid(),
            static panel =>
                panel.TruceCity is { } city
                && city.CanManualOpenProtect()
                && !API.UITools.bRuinsBattle(city.ServerX, city.ServerY)
                && !RuinsBattleDataService.IsHidden(city.ServerX, city.ServerY)
        ),
        [CancelAvoid] = Order(CLICK_CANCLE_AVOID, static panel =>
            panel.TruceCity is { AvoidState: AvoidWarState.AVOID_WAR_MANUAL }
        ),
        [MoveCity] = new(static panel => panel.OnClickMoveCity(), static panel => panel.MayMoveHere),
        [ActivityMoveCity] = Order(CLICK_MOVECITY_ACTIVITY, static panel => panel.MayMoveToRuins),
        [OccupationEffect] = new(
            static panel => panel.OnClickCitySOccupationEffect(),
            static panel => panel.mTileDetailInfo?.strBarrier != "March_ForNewcomers"
        ),
        [Abandon] = new(
            static panel => panel.RaiseForLandOrCity(CLICK_ABANDON_TILE, CLICK_ABANDON_CITY),
            static panel => panel.MayGiveUp && panel.AbandonTime == 0
        ),
        [CancelAbandon] = new(
            static panel => panel.RaiseForLandOrCity(CLICK_CANCLE_ABANDON_TILE, CLICK_CANCLE_ABANDON_CITY),
            static panel => panel.MayGiveUp && panel.AbandonTime > 0
        ),

        // Windows of other features
        [CityStat] = Window<CityStatePanelService>(static panel =>
            VarStores.Of(
                new CityStatePanelService.Arguments(
                    panel.Place.x,
                    panel.Place.y,
                    panel.GetShowType(panel.mTile!, panel.mTileInfo)
                )
            )
        ),
        [BuyPass] = Window<BuyPassRightPanelService>(
            static panel => VarStores.Of((int)panel.mTile!.areaID),
            static panel =>
                Has(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP)
                && API.DataService.Running<WorldRegionService>() is { } land
                && (land.NeedsPassage(panel.mTile!.areaID) || land.HasBought(panel.mTile.areaID))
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
                panel.CheckTruceThenMarch(() => OpenInstead<ChooseFortPanelService>(target));
            },
            static panel => GreatOrders.Together && !IsSpared(panel.mBuildInfo) && panel.MayFight
        ),
        [GroupDefense] = OpenCommand<ChooseFortPanelService>(
            static panel => MarchFromFort(panel, MarchType.PURPOSE_TYPE_Defend),
            static _ => GreatOrders.Together
        ),
        [GroupConscript] = OpenCommand<ConfirmConscriptPanelService>(At, static _ => GreatOrders.Together),
        [AttackIntensify] = OpenCommand<WarFortSelPanelService>(At),
        [DefenseIntensify] = OpenCommand<WarWarnSelPanelService>(At),
        [DeclareWar] = Window<DeclaWarPanelService>(
            static panel =>
                VarStores.Of(
                    new DeclaWarPanelService.Arguments(
                        panel.mBuildInfo!.AllianceName,
                        panel.mBuildInfo.Name,
                        panel.mTile!.dataX,
                        panel.mTile.dataY
                    )
                ),
            static panel => WarTime.IsNow(panel.mBuildInfo)
        ),
        [Stratagem] = Window<StratagemPanelService>(
            static panel => VarStores.Of(new StratagemPanelService.Arguments(panel.mTile!.dataX, panel.mTile.dataY)),
            static panel =>
                panel.mBuildInfo is { DeclareType: WorldBuildInfo.DeclareTypeEnum.IsDeclaring }
                && Has(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP)
        ),
        [FortDetail] = OpenCommand<AllianceFortMainPanelService>(static panel =>
            VarStores.Of(
                new AllianceFortMainPanelService.Arguments(new(panel.mTile!.dataX, panel.mTile.dataY), panel.mBuildInfo)
            )
        ),
        [BuildAlliance] = HelpToBuild(),
        [BuildPersonal] = HelpToBuild(),
        [HelpBuildPersonal] = HelpToBuild(),
        [Fort] = OpenCommand<AllianceFortEntrancePanelService>(static panel => VarStores.Of(panel.Place)),
        [Delete] = Order(CLICK_DELETE, static panel => IsOurs(panel.mBuildInfo?.AllianceName ?? "")),
        // If nothing can be built here, tell the player why.
        [JianShe] = new(
            static panel =>
            {
                if (AllianceBuildPanelService.GetObstacle(panel.mTile!.dataX, panel.mTile.dataY) is { } refusal)
                    API.CommonUI.ShowSystemText(API.Text.GetStringPlus(refusal));
                else
                    OpenInstead<AllianceBuildPanelService>(
                        VarStores.Of(new IntVector2(panel.mTile.dataX, panel.mTile.dataY))
                    );
            },
            static panel =>
                panel.mTile is { } tile
                && Has(EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD)
                && AllianceBuildPanelService
                    .GetKinds(tile)
                    .Exists(kind => tile.resId == 0 || AllianceBuildPanelService.IsSuitableLand(kind, tile))
        ),
        [AllianceCitySUpgrade] = Window<FamousCityUpgradePanelService>(static panel => VarStores.Of(panel.mBuildInfo)),
        [NewPersonal] = new(
            static panel =>
            {
                if (PersonalBuildPanelSvr.GetObstacle(panel.mTile!.dataX, panel.mTile.dataY) is { } refusal)
                {
                    API.CommonUI.ShowSystemText(API.Text.GetStringPlus(refusal));
                    return;
                }
                OpenInstead<PersonalBuildPanelSvr>(
                    VarStores.Of(
                        new PersonalBuildPanelSvr.Arguments(
                            new(panel.mTile!.dataX, panel.mTile.dataY),
                            panel.mTile.resLevel,
                            panel.mTile.resId,
                            panel.mTile.areaID
                        )
                    )
                );
            },
            static panel =>
                !InPeace
                && EstateRules.IsSite(panel.mTile!.resId, panel.mTile.resLevel)
                && Tables.Get<DPersonalBuildInfoSer>()?.ContainsResType(panel.mTile.resId) == true
        ),
        [PersonalInfo] = Window<PersonalBuildUPanelSvr>(static panel =>
            VarStores.Of(
                new PersonalBuildUPanelSvr.Arguments(
                    PersonalBuildUPanelSvr.UIType.UpgradeBuild,
                    panel.Place,
                    WorldMapManager.Instance.GetTileByDataCoord(panel.Place.x, panel.Place.y)?.resLevel ?? 0,
                    WorldMapManager.GetRegionProvinceId(panel.mTile!.areaID),
                    (int)panel.mBuildInfo!.CityType,
                    panel.mBuildInfo.Level
                )
            )
        ),
        [DeletePersonal] = Order(PullDownEstate, static panel => panel.Estate is { lAbandonTime: 0 }),
        [CancelDeletePersonal] = Order(KeepEstate, static panel => panel.Estate is { lAbandonTime: > 0 }),
        [Trade_HomeToSrc] = new(static panel => panel.OnClickTrade_HomeToSrc(), static _ => true),
        [Trade_Trade] = new(
            static panel => API.CommonUI.OpenTrade((int)panel.mBuildInfo!.ServerX, (int)panel.mBuildInfo.ServerY),
            static panel => panel.Fleets.Exists(IsTrading)
        ),
        [Trade_Repay] = Window<BourseRepayPanelService>(
            static panel => VarStores.Of(panel.Harbour?.TradeID ?? 0),
            static panel => panel.Fleets.Exists(LacksMoney)
        ),
        [Help] = new(
            static _ =>
            {
                if (InPeace)
                    API.UIService.Open<HelpEra0PanelService>();
                else
                    API.UIService.Open<HelpEra1PanelService>();
            },
            static _ => true
        ),
    };

    /// <summary>Creates a command that raises an event with the place.</summary>
    static Command Order(int order, Func<RedeployPanel, bool>? isOffered = null) =>
        new(panel => panel.Raise(order, panel.Place), isOffered ?? (static _ => true));

    /// <summary>Creates a command that raises an event with the uid of the player's city.</summary>
    static Command OrderForCity(int order) => new(panel => panel.Raise(order, panel.CityUID), static _ => true);

    /// <summary>Creates a command that sends armies to help with the construction or upgrade of a building.</summary>
    static Command HelpToBuild() =>
        March(MarchType.PURPOSE_TYPE_BUILD_FORT, static panel =>
            panel.mBuildInfo is not null && panel.Permits(TileState.GRID_STATUS_BUILD)
        );

    static Command March(MarchType purpose, Func<RedeployPanel, bool> isOffered) =>
        new(panel => panel.SendTo(purpose), isOffered);

    static Command March(MarchType purpose, TileState action) => March(purpose, panel => panel.Permits(action));

    /// <summary>Creates a command for a march that the army continues by itself.</summary>
    static Command AutoCommand(Action<RedeployPanel> march, Func<RedeployPanel, bool> isOffered) =>
        new(panel => GreatOrders.StartAutoMarch(() => march(panel)), isOffered);

    /// <summary>
    /// Creates a command for an army that guards or sweeps by itself. It attacks nobody, so the player keeps their
    /// truce.
    /// </summary>
    static Command PeacefulAutoCommand(MarchType purpose, Func<RedeployPanel, bool> isOffered) =>
        AutoCommand(panel => panel.SendTo(purpose), panel => GreatOrders.Alone && isOffered(panel));

    /// <summary>Creates a command that opens a window above the card.</summary>
    static Command Window<T>(Func<RedeployPanel, VarStore> arguments, Func<RedeployPanel, bool>? isOffered = null)
        where T : BaseService => new(panel => API.UIService.Open<T>(arguments(panel)), isOffered ?? (static _ => true));

    /// <summary>Creates a command that opens a window instead of the card.</summary>
    static Command OpenCommand<T>(Func<RedeployPanel, VarStore> arguments, Func<RedeployPanel, bool>? isOffered = null)
        where T : BaseService => new(panel => OpenInstead<T>(arguments(panel)), isOffered ?? (static _ => true));

    /// <summary>
    /// Opens a window and closes this one, because the card and the commands would cover what the player wants to see.
    /// </summary>
    static void OpenInstead<T>(VarStore about)
        where T : BaseService
    {
        API.UIService.Open<T>(about);
        API.UIService.Close<RedeployPanelService>();
    }

    static bool Has(EAllianceRight right) => API.Role.HasGuildRight(right);

    static bool HasArmiesInForts =>
        API.DataService.Running<ArmyInfoService>()
            ?.GetArmyGeneralsUID()
            .Exists(static army => army.ArmyPos == ARMY_POS.GUILD_FORT) == true;
    static StratagemDataService? Stratagems => API.DataService.Running<StratagemDataService>();

    static bool IsOn(string setting) => API.Text.GetGameConfigString(setting) == "1";

    /// <summary>Returns whether a kind of sweep is available. A console command can enable all of them.</summary>
    static bool IsSwitchedOn(string sweep) => IsOn(sweep) || API.Setting.OpenAutoSaoDang;

    static bool InPeace => API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() == true;

    static string NameOf(RedeployPanel panel) => panel.mBuildInfo is { } build ? NameOf(build) : NameOf(panel.mTile!);

    static VarStore MarchFromFort(RedeployPanel panel, MarchType purpose) =>
        VarStores.Of(
            new ChooseFortPanelService.Arguments(new(panel.mTile!.dataX, panel.mTile.dataY), purpose, NameOf(panel))
        );

    /// <summary>
    /// The tile by which the clicked building is known, whichever of its tiles was clicked. Without a building, the
    /// clicked tile.
    /// </summary>
    IntVector2 Place => mBuildInfo is { } build ? new(build.ServerX, build.ServerY) : new(mTile!.dataX, mTile.dataY);

    /// <summary>Returns the place as arguments for a window.</summary>
    static VarStore At(RedeployPanel panel) => VarStores.Of(panel.Place.x, panel.Place.y);

    // ---------- conditions

    [Child("UI/SubGo/btns/Button")]
    CButton mFirst = null!;

    [Child("UI/SubGo/btns/Button2")]
    CButton mButtonItem = null!;

    readonly List<CButton> buttons = [];

    /// <summary>The command of each button, from top to bottom. Further buttons are hidden.</summary>
    List<RedeployButtonStyle> offered = [];

    /// <summary>The player's fields.</summary>
    List<PlayerGridInfo> ownFields = [];

    int ownFieldCount;

    /// <summary>The orders that a war fort nearby allows.</summary>
    RedeployButtonStyle[] warFortOrders = [];

    PlayerGridInfo? Held => mTile is { } tile ? ownFields.Find(own => own.EqualCoord(tile.dataX, tile.dataY)) : null;

    /// <summary>The player's own building on the clicked tile, or null.</summary>
    PersonalBuildRecordData? Estate =>
        mBuildInfo is { } build
            ? API.DataService.Get<PersonalBuildDataService>()?.GetPersonalData(build.ServerX, build.ServerY)
            : null;

    /// <summary>The city on the clicked tile if it belongs to the player, or null.</summary>
    WorldBuildInfo? Home => mBuildInfo is { } city && city.PlayerUID == API.Role.UniqueId ? city : null;

    /// <summary>
    /// The city on the clicked tile if the player can ask for a truce for it, or null. It must be their own or, for an
    /// officer, one of their alliance.
    /// </summary>
    WorldBuildInfo? TruceCity =>
        Home
        ?? (
            mBuildInfo is { PlayerUID.Length: > 0 } city
            && IsOurs(city.AllianceName)
            && Has(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD)
                ? city
                : null
        );

    /// <summary>
    /// Returns whether a famous city can't be attacked, because it is protected or, in a world with camps, because
    /// others hold it.
    /// </summary>
    internal static bool IsSpared(WorldBuildInfo? build) =>
        build is { CityType: CityType.CONF_CITY_TYPE_S } city
        && (
            city.bProtectSCity
            || city.AllianceName.Length > 0
                && API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_CAMP)
        );

    /// <summary>
    /// Whether armies can sweep the clicked place. At a wonder they can only after the peace of the first era.
    /// </summary>
    bool MaySweep =>
        mBuildInfo is { } city
            ? IsSwitchedOn("OpenFamousCitySaoDang") && !(InPeace && city.isWonder())
            : mTile is { resId: > 0 } land && (!IsForAlliances(land) || IsSwitchedOn("OpenGoldSaoDang"));

    /// <summary>
    /// Whether an attack is possible, at least for armies that march from a fort and so can go farther.
    /// </summary>
    bool MayFight =>
        Permits(TileState.GRID_STATUS_BATTLE) || mTileDetailInfo?.strBarrier is "March_TooFar" or "March_NeedsFort";

    /// <summary>Returns whether the server allows this action, according to the tile's details.</summary>
    bool Permits(TileState sign) => mTileDetailInfo?.EnableTileFun(sign) == true;

    /// <summary>Requests the tile's details again after something has changed what the player can do there.</summary>
    public void RefreshDetails()
    {
        if (mTile is { } tile)
            Helper.worldTileCache.RequestTileDedailInfo(tile.dataX, tile.dataY);
    }

    /// <summary>Updates the commands after the player has taken, lost or given up land.</summary>
    public void ShowLand(List<PlayerGridInfo> fields)
    {
        ownFields = fields;
        if (mTileDetailInfo is { } detail)
        {
            var isOwn = Held is not null;
            var wasOwn = detail.strOwnerName == API.Role.Name;
            var hasNewHolder = mBuildInfo is null && isOwn != wasOwn;
            // Other new land can bring the tile within reach of the armies.
            if (hasNewHolder || ownFieldCount != fields.Count)
                RefreshDetails();
        }
        ownFieldCount = fields.Count;
        ShowCommands();
    }

    /// <summary>
    /// Adds the orders that a war fort allows at the clicked place, to attack or to defend. Called with the server's
    /// answer.
    /// </summary>
    public void OnHasWarFort(VarStore args)
    {
        const int attacks = 2;
        const int has = 3;
        const int yes = 1;
        if (args.GetCount() <= has || args.GetInt(has) != yes)
            return;
        warFortOrders = args.GetInt(attacks) == yes ? [Battle, GroupAttack] : [GroupDefense];
        ShowCommands();
    }

    void StartCommands()
    {
        AddButton(mFirst);
        AddButton(mButtonItem);
    }

    void AddButton(CButton button)
    {
        var index = buttons.Count;
        buttons.Add(button);
        button.Clicked.Add(() =>
        {
            // Run the command that the button shows at the moment.
            if (mTile is not null && index < offered.Count)
                commands[offered[index]].Do(this);
        });
    }

    public void ShowRights()
    {
        RequestWarInfo();
        ShowCommands();
    }

    /// <summary>Shows a button for each command that is possible now.</summary>
    void ShowCommands()
    {
        offered = mTile is null
            ? []
            :
            [
                .. StyleOf(GetShowType(mTile, mTileInfo))
                    .Union(warFortOrders)
                    .Where(button => commands.GetValueOrDefault(button)?.IsOffered(this) == true),
            ];
        while (buttons.Count < offered.Count)
            AddButton(EngineObject.Copy(mButtonItem.Owner, mButtonItem.Transform.Parent).Get<CButton>()!);
        for (var i = 0; i < buttons.Count; i++)
        {
            buttons[i].Owner.SetActive(i < offered.Count);
            if (i < offered.Count)
                ShowCommand(buttons[i], offered[i]);
        }
        FitCommands();
    }

    void ShowCommand(CButton button, RedeployButtonStyle command)
    {
        if (Tables.Get<RedeployButtonSerializer>()?.GetButtonInfoById((int)command) is not { } row)
            return;
        var name = $"Button_{row.ID}";
        // Forget the click if the button now has another command, so that a double-click doesn't undo the first one.
        if (button.Owner.Name != name)
            Pointers.CancelTaps(button.Owner);
        button.Owner.Name = name;
        button.LooksDisabled =
            command == ThrowTone && catapult is not { Result: ThrowToneErrCode.CATE_SUCCEED }
            || command == ForceAttack && HasTruce;
        button.Transform.Find("Icon")!.Owner.Get<CImage>()!.ChangeSprite(row.Icon);
        button.Transform.Find("Text")!.Owner.Get<CText>()!.text = API.Text.GetUIString(row.Name);
    }

    /// <summary>
    /// Makes the buttons smaller if there are many, as for the player's own cities. They then end above the tasks and
    /// the icon of a fight. If there are even more, the buttons become so narrow that they fit beside that icon.
    /// </summary>
    void FitCommands()
    {
        const float line = 55;
        const float gap = 5;
        const float usualHeight = 330;
        const float aboveSign = 390;
        const float besideSign = 440;
        const int fewestBesideSign = 10;
        var height = Math.Max(usualHeight, offered.Count * line - gap);
        mCommands.Size = mCommands.Size with { Y = height };
        mCommands.LocalScale = new(Math.Min(1, (offered.Count < fewestBesideSign ? aboveSign : besideSign) / height));
        PlaceCommands();
    }
}
