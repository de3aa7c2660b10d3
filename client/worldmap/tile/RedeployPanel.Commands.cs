using static Ordovan.GameLogic.UI.RedeployButtonStyle;

namespace Ordovan.GameLogic.UI;

// The orders that the player can give on a tile. A command connects a row of the table with the feature behind it.
public sealed partial class RedeployPanel
{
    public const int CLICK_CHUZHEN = 1001;
    public const int CLICK_MAINCITY = 1003;
    public const int CLICK_OHTER_LORD = 1017;
    public const int CLICK_CHANGENAME = 1018;
    public const int CLICK_ABANDON_TILE = 1022;
    public const int CLICK_ABANDON_CITY = 1023;
    public const int CLICK_CANCLE_ABANDON_TILE = 1024;
    public const int CLICK_CANCLE_ABANDON_CITY = 1025;
    public const int CLICK_AVOID = 1027;
    public const int CLICK_CANCLE_AVOID = 1028;

    sealed record Command(Action<RedeployPanel> Do, Func<RedeployPanel, bool> Offered);

    static readonly Dictionary<RedeployButtonStyle, Command> commands = new()
    {
        // Armies
        [Battle] = new(
            static panel => panel.OnClickChuZheng(MarchType.PURPOSE_TYPE_FIGHT),
            static panel => !IsSpared(panel.mBuildInfo) && panel.Permits(TileState.GRID_STATUS_BATTLE)
        ),
        [SaoDang] = March(MarchType.PURPOSE_TYPE_SWEEP, static panel => panel.MaySweep),
        [ZhuJun] = March(MarchType.PURPOSE_TYPE_Defend, TileState.GRID_STATUS_DEFEND),
        // Armies and reserves can move between the player's cities, and goods can be sent to allies.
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
            static panel => panel.ConfirmLeaving(CityDeclareEnum.OK),
            static panel => panel.MayLeave(CityDeclareEnum.OK)
        ),
        [CancelDeclare] = new(
            static panel => panel.ConfirmLeaving(CityDeclareEnum.Cancel),
            static panel => panel.MayLeave(CityDeclareEnum.Cancel)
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
        [MainCity] = Tell(CLICK_MAINCITY, At, static _ => true),
        [SetMainCity] = new(
            static panel => Convert?.SetMainCity(panel.CityKind, panel.CityUID),
            static panel => panel.CityUID.Length > 0
        ),
        [SetAffiliatedCity] = new(
            static panel => Convert?.SubCityToFuShuCity(CITYCORFLAG.SUBTOFUSHU, panel.CityUID),
            static _ => true
        ),
        [SetSubCity] = new(
            static panel => Convert?.SubCityToFuShuCity(CITYCORFLAG.FUSHUTOSUB, panel.CityUID),
            static _ => true
        ),
        [CityDefendUpgrade] = Window<UpgradeCityPanelService>(
            static panel => VarStores.Of(panel.CityUID),
            static panel => panel.CityUID.Length > 0
        ),
        [ChangeName] = Tell(CLICK_CHANGENAME, static panel => VarStores.Of(panel.CityUID), static _ => true),
        [Avoid] = new(
            static panel => panel.OnClickAvoid(),
            static panel =>
                panel.TruceCity is { } city
                && city.CanManualOpenProtect()
                && !API.UITools.bRuinsBattle(city.ServerX, city.ServerY)
                && !RuinsBattleDataService.Hides(city.ServerX, city.ServerY)
        ),
        [CancelAvoid] = Tell(CLICK_CANCLE_AVOID, At, static panel =>
            panel.TruceCity is { AvoidState: AvoidWarState.AVOID_WAR_MANUAL }
        ),
        [MoveCity] = new(static panel => panel.OnClickMoveCity(), static panel => panel.MayMoveHere),
        [ActivityMoveCity] = new(
            static panel => Convert?.SetActivityMoveCity(panel.mBuildInfo!.ServerX, panel.mBuildInfo.ServerY),
            static panel => panel.MayMoveToRuins
        ),
        [OccupationEffect] = new(
            static panel => panel.OnClickCitySOccupationEffect(),
            static panel => panel.mTileDetailInfo?.strBarrier != "March_ForNewcomers"
        ),
        [Abandon] = new(
            static panel => panel.GiveUp(CLICK_ABANDON_TILE, CLICK_ABANDON_CITY),
            static panel => panel.MayGiveUp && panel.AbandonTime == 0
        ),
        [CancelAbandon] = new(
            static panel => panel.GiveUp(CLICK_CANCLE_ABANDON_TILE, CLICK_CANCLE_ABANDON_CITY),
            static panel => panel.MayGiveUp && panel.AbandonTime > 0
        ),

        // Windows of other features
        [CityStat] = Window<CityStatePanelService>(static panel =>
        {
            var about = At(panel);
            about.AddInt((int)panel.GetShowType(panel.mTile!, panel.mTileInfo));
            return about;
        }),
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
                var about = VarStores.Of(
                    panel.mTile!.dataX,
                    panel.mTile.dataY,
                    (int)MarchType.PURPOSE_TYPE_FIGHT,
                    NameOf(panel)
                );
                panel.CheckTruceThenMarch(() => OpenInstead<ChooseFortPanelService>(about));
            },
            static panel => GreatOrders.Together && !IsSpared(panel.mBuildInfo) && panel.MayFight
        ),
        [GroupDefense] = OpenCommand<ChooseFortPanelService>(
            static panel =>
                VarStores.Of(panel.mTile!.dataX, panel.mTile.dataY, (int)MarchType.PURPOSE_TYPE_Defend, NameOf(panel)),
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
            VarStores.Of(panel.mTile!.dataX, panel.mTile.dataY, 0, panel.mBuildInfo)
        ),
        [BuildAlliance] = HelpToBuild(),
        [BuildPersonal] = HelpToBuild(),
        [HelpBuildPersonal] = HelpToBuild(),
        [Fort] = OpenCommand<AllianceFortEntrancePanelService>(At),
        [Delete] = new(
            static panel =>
            {
                var place = At(panel);
                Spending.Ask(
                    API.Text.GetUIString("AllianceFortInfoPanel8"),
                    () => true,
                    () => Helper.Net.Send(FortOrders.CS_SUB_MSG_DISTORY_FORT, place.GetInt(0), place.GetInt(1))
                );
            },
            static panel => IsOurs(panel.mBuildInfo?.AllianceName ?? "")
        ),
        // If there is no room to build, tell the player why.
        [JianShe] = new(
            static panel =>
            {
                if (AllianceBuildPanelService.Refusal(panel.mTile!.dataX, panel.mTile.dataY) is { } refusal)
                    API.CommonUI.ShowSystemText(API.Text.GetStringPlus(refusal));
                else
                    OpenInstead<AllianceBuildPanelService>(VarStores.Of(panel.mTile.dataX, panel.mTile.dataY));
            },
            static panel =>
                panel.mTile is { } tile
                && Has(EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD)
                && AllianceBuildPanelService
                    .KindsFor(tile)
                    .Exists(kind => tile.resId == 0 || AllianceBuildPanelService.IsSuitableLand(kind, tile))
        ),
        [AllianceCitySUpgrade] = Window<FamousCityUpgradePanelService>(static panel => VarStores.Of(panel.mBuildInfo)),
        [NewPersonal] = new(
            static panel =>
            {
                if (PersonalBuildPanelSvr.Refusal(panel.mTile!.dataX, panel.mTile.dataY) is { } refusal)
                {
                    API.CommonUI.ShowSystemText(API.Text.GetStringPlus(refusal));
                    return;
                }
                OpenInstead<PersonalBuildPanelSvr>(
                    VarStores.Of(
                        panel.mTile!.dataX,
                        panel.mTile.dataY,
                        panel.mTile.resLevel,
                        panel.mTile.resId,
                        (int)panel.mTile.areaID
                    )
                );
            },
            static panel =>
                !InPeace
                && EstateRules.IsSite(panel.mTile!.resId, panel.mTile.resLevel)
                && Tables.Get<DPersonalBuildInfoSer>()?.ContainsResType(panel.mTile.resId) == true
        ),
        [PersonalInfo] = Window<PersonalBuildUPanelSvr>(static panel =>
        {
            var about = VarStores.Of((int)PersonalBuildUPanelSvr.UIType.UpgradeBuild);
            var place = At(panel);
            about.Append(place);
            var land = WorldMapManager.Instance.GetTileByDataCoord(place.GetInt(0), place.GetInt(1));
            about.Append(
                VarStores.Of(land?.resLevel ?? 0, land?.resId ?? 0, panel.mBuildInfo, (int)panel.mTile!.areaID)
            );
            return about;
        }),
        [DeletePersonal] = new(
            static panel =>
                Spending.Ask(
                    API.Text.GetUIString("Person_Delete"),
                    () => panel.Estate?.lAbandonTime,
                    () => Tell(EstateOrders.CS_PSBUILDING_DISTORY, At(panel))
                ),
            static panel => panel.Estate is { lAbandonTime: 0 }
        ),
        [CancelDeletePersonal] = new(
            static panel => Tell(EstateOrders.CS_PSBUILDING_CANCEL_DESTORY, At(panel)),
            static panel => panel.Estate is { lAbandonTime: > 0 }
        ),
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

    static Command Tell(int order, Func<RedeployPanel, VarStore> about, Func<RedeployPanel, bool> offered) =>
        new(panel => panel.Raise(order, about(panel)), offered);

    /// <summary>Sends armies to help with a building while it is built, and again for each level.</summary>
    static Command HelpToBuild() =>
        March(MarchType.PURPOSE_TYPE_BUILD_FORT, static panel =>
            panel.mBuildInfo is not null && panel.Permits(TileState.GRID_STATUS_BUILD)
        );

    static Command March(MarchType purpose, Func<RedeployPanel, bool> offered) =>
        new(panel => panel.SendTo(purpose), offered);

    static Command March(MarchType purpose, TileState sign) => March(purpose, panel => panel.Permits(sign));

    static Command AutoCommand(Action<RedeployPanel> march, Func<RedeployPanel, bool> offered) =>
        new(panel => GreatOrders.StartAutoMarch(() => march(panel)), offered);

    /// <summary>Lets an army guard or sweep by itself. It attacks nobody, so the player keeps their truce.</summary>
    static Command PeacefulAutoCommand(MarchType purpose, Func<RedeployPanel, bool> offered) =>
        AutoCommand(panel => panel.SendTo(purpose), panel => GreatOrders.Alone && offered(panel));

    static Command Window<T>(Func<RedeployPanel, VarStore> about, Func<RedeployPanel, bool>? offered = null)
        where T : BaseService =>
        new(panel => API.UIService.Open<T>(about(panel)), panel => offered?.Invoke(panel) != false);

    static Command OpenCommand<T>(Func<RedeployPanel, VarStore> about, Func<RedeployPanel, bool>? offered = null)
        where T : BaseService => new(panel => OpenInstead<T>(about(panel)), panel => offered?.Invoke(panel) != false);

    /// <summary>
    /// Opens a window and closes this one, because the card and the commands would cover what the player wants to see.
    /// </summary>
    static void OpenInstead<T>(VarStore about)
        where T : BaseService
    {
        API.UIService.Open<T>(about);
        API.UIService.Close<RedeployPanelService>();
    }

    static void Tell(EstateOrders order, VarStore place) => Helper.Net.Send(order, place.GetInt(0), place.GetInt(1));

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

    /// <summary>
    /// Returns the place of the building, whichever of its tiles was clicked, or that of a tile without a building.
    /// </summary>
    static VarStore At(RedeployPanel panel) =>
        panel.mBuildInfo is { } build
            ? VarStores.Of((int)build.ServerX, (int)build.ServerY)
            : VarStores.Of(panel.mTile!.dataX, panel.mTile.dataY);

    // ---------- conditions

    [Child("UI/SubGo/btns/Button")]
    CButton mFirst = null!;

    [Child("UI/SubGo/btns/Button2")]
    CButton mButtonItem = null!;

    readonly List<CButton> buttons = [];
    List<RedeployButtonStyle> offered = [];
    List<PlayerGridInfo> land = [];
    int fields;

    /// <summary>The orders that a war fort nearby allows.</summary>
    RedeployButtonStyle[] warFortOrders = [];

    PlayerGridInfo? Held => mTile is { } tile ? land.Find(held => held.EqualCoord(tile.dataX, tile.dataY)) : null;

    /// <summary>The player's own building there; null when there is none.</summary>
    PersonalBuildRecordData? Estate =>
        mBuildInfo is { } build
            ? API.DataService.Get<PersonalBuildDataService>()?.GetPersonalData(build.ServerX, build.ServerY)
            : null;

    /// <summary>The city there if it belongs to the player, or null.</summary>
    WorldBuildInfo? Home => mBuildInfo is { } city && city.PlayerUID == API.Role.UniqueId ? city : null;

    /// <summary>
    /// The city there if the player can ask for a truce for it, or null. It must be their own or, for an officer, one
    /// of their alliance.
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

    /// <summary>Whether armies can sweep there. At a wonder they can only after the peace of the first era.</summary>
    bool MaySweep =>
        mBuildInfo is { } city
            ? IsSwitchedOn("OpenFamousCitySaoDang") && !(InPeace && city.isWonder())
            : mTile is { resId: > 0 } land && (!IsForAlliances(land) || IsSwitchedOn("OpenGoldSaoDang"));

    /// <summary>Whether an attack is possible at least from a fort, which reaches farther than land.</summary>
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

    public void ShowLand(List<PlayerGridInfo> land)
    {
        this.land = land;
        // Request the details again if the player has taken or lost this field. Other new land can bring the tile
        // within reach of the armies.
        if (
            mTileDetailInfo is { } detail
            && (
                mBuildInfo is null && Held is not null != (detail.strOwnerName == API.Role.Name) || fields != land.Count
            )
        )
            RefreshDetails();
        fields = land.Count;
        ShowCommands();
    }

    /// <summary>
    /// Adds the orders that a war fort allows there, to attack or to defend. Called with the server's answer.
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
        buttons.AddRange(mFirst, mButtonItem);
        for (var i = 0; i < buttons.Count; i++)
            Answer(i);
    }

    void Answer(int place) =>
        buttons[place]
            .Clicked.Add(() =>
            {
                // Run the command that the button shows at the moment.
                if (mTile is not null && place < offered.Count)
                    commands[offered[place]].Do(this);
            });

    public void ShowRights()
    {
        RequestWarInfo();
        ShowCommands();
    }

    void ShowCommands()
    {
        offered = mTile is null
            ? []
            :
            [
                .. StyleOf(GetShowType(mTile, mTileInfo))
                    .Union(warFortOrders)
                    .Where(button => commands.GetValueOrDefault(button)?.Offered(this) == true),
            ];
        while (buttons.Count < offered.Count)
        {
            buttons.Add(EngineObject.Copy(mButtonItem.Owner, mButtonItem.Transform.Parent).Get<CButton>()!);
            Answer(buttons.Count - 1);
        }
        for (var i = 0; i < buttons.Count; i++)
        {
            buttons[i].Owner.SetActive(i < offered.Count);
            if (
                i >= offered.Count
                || Tables.Get<RedeployButtonSerializer>()?.GetButtonInfoById((int)offered[i]) is not { } row
            )
                continue;
            var name = $"Button_{row.ID}";
            // Forget the click if the button now has another order, so that a double-click doesn't undo the first one.
            if (buttons[i].Owner.Name != name)
                Pointers.Forget(buttons[i].Owner);
            buttons[i].Owner.Name = name;
            buttons[i].LooksDisabled =
                offered[i] == ThrowTone && catapult is not { Result: ThrowToneErrCode.CATE_SUCCEED }
                || offered[i] == ForceAttack && HasTruce;
            buttons[i].Transform.Find("Icon")!.Owner.Get<CImage>()!.ChangeSprite(row.Icon);
            buttons[i].Transform.Find("Text")!.Owner.Get<CText>()!.text = API.Text.GetUIString(row.Name);
        }
        // The player's own cities have many commands. They are made smaller, so that they stay above the tasks and the
        // sign of a fight. If there are even more, they are made narrow enough to fit beside that sign.
        const float line = 55;
        const float gap = 5;
        const float usual = 330;
        const float aboveSign = 390;
        const float besideSign = 440;
        const int fewest = 10;
        var height = Math.Max(usual, offered.Count * line - gap);
        mCommands.Size = mCommands.Size with { Y = height };
        mCommands.LocalScale = new(Math.Min(1, (offered.Count < fewest ? aboveSign : besideSign) / height));
        PlaceCommands();
    }
}
